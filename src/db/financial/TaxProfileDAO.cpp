#include "db/financial/TaxProfileDAO.h"

#include "records/financial/TaxProfile.h"

TableDescription TaxProfileDAO::describe() {
    return {
        .table = "tbltaxprofiles",
        .entity = "TaxProfile",
        .one = "tax profile",
        .many = "tax profiles",
        .record = TaxProfile::describe(),
        .columns = {"TaxProfileName", "TaxProfileDescription", "FirstTaxName", "FirstTaxValue",
                    "SecondTaxName", "SecondTaxValue", "ThirdTaxName", "ThirdTaxValue"},
        .endsInCache = true,
    };
}
