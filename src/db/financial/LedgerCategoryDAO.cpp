#include "db/financial/LedgerCategoryDAO.h"

#include "records/financial/LedgerCategory.h"

TableDescription LedgerCategoryDAO::describe() {
    return {
        .table = "tblledgercategories",
        .entity = "LedgerCategory",
        .record = LedgerCategory::describe(),
        .columns = {"MetaLedgerCategoryID", "LedgerCategoryName", "LedgerCategoryDescription",
                    "LedgerCategoryIsRevenue", "LedgerCategoryIsDefaultPayment",
                    "LedgerCategoryIsIncludedInCost"},
        .nameColumn = "LedgerCategoryName",
        .referrers = {{"tblledgerentries", "LedgerCategoryID"}},
    };
}
