#include "db/financial/LedgerEntryTypeDAO.h"

#include "records/financial/LedgerEntryType.h"

TableDescription LedgerEntryTypeDAO::describe() {
    return {
        .table = "tblledgerentrytypes",
        .entity = "LedgerEntryType",
        .record = LedgerEntryType::describe(),
        .columns = {"LedgerEntryTypeName", "LedgerEntryTypeDescription"},
        .isSent = true,
        .referrers = {{"tblledgerentries", "LedgerEntryTypeID"}},
    };
}
