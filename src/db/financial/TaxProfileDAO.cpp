#include "db/financial/TaxProfileDAO.h"

#include "records/financial/TaxProfile.h"

const TableTexts &TaxProfileDAO::table() {
    return described([] {
        return TableDescription{
            .table = "tbltaxprofiles",
            .entity = "TaxProfile",
            .record = TaxProfile::describe(),
            .columns = {"TaxProfileName", "TaxProfileDescription", "FirstTaxName", "FirstTaxValue",
                        "SecondTaxName", "SecondTaxValue", "ThirdTaxName", "ThirdTaxValue"},
            .endsInCache = true,
        };
    });
}
