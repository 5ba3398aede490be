#include "db/financial/LedgerEntryTypeDAO.h"

#include "records/financial/LedgerEntryType.h"

const TableTexts &LedgerEntryTypeDAO::table() {
    return described([] {
        return TableDescription{
            .table = "tblledgerentrytypes",
            .entity = "LedgerEntryType",
            .record = LedgerEntryType::describe(),
            .columns = {"LedgerEntryTypeName", "LedgerEntryTypeDescription"},
            .isSent = true,
            .referrers = {{"tblledgerentries", "LedgerEntryTypeID"}},
        };
    });
}
