#include "db/financial/LedgerEntryTypeDAO.h"

#include "records/financial/LedgerEntryType.h"

TableDescription LedgerEntryTypeDAO::describe() {
    return {
        .table = "tblledgerentrytypes",
        .entity = "LedgerEntryType",
        .one = "payment type",
        .many = "payment types",
        .record = LedgerEntryType::describe(),
        .columns = {"LedgerEntryTypeName", "LedgerEntryTypeDescription"},
        .isSent = true,
        .referrers = {{"tblledgerentries", "LedgerEntryTypeID"}},
    };
}
