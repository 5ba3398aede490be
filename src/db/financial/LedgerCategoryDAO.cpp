#include "db/financial/LedgerCategoryDAO.h"

#include "db/financial/LedgerEntryDAO.h"
#include "records/financial/LedgerCategory.h"
#include "records/global/Studio.h"

TableDescription LedgerCategoryDAO::describe() {
    return {
        .table = "tblledgercategories",
        .entity = "LedgerCategory",
        .one = "ledger category",
        .many = "ledger categories",
        .record = LedgerCategory::describe(),
        .columns = {"MetaLedgerCategoryID", "LedgerCategoryName", "LedgerCategoryDescription",
                    "LedgerCategoryIsRevenue", "LedgerCategoryIsDefaultPayment",
                    "LedgerCategoryIsIncludedInCost"},
        .nameColumn = "LedgerCategoryName",
        .referrers = {{"tblledgerentries", "LedgerCategoryID"}},
    };
}

void LedgerCategoryDAO::getCategoryBalanceInTimeFrame(const Studio &studio, int categoryID, qint64 from,
                                                      qint64 to) {
    static const QString text =
        QStringLiteral("SELECT %1 AS Balance;").arg(LedgerEntryDAO::bookedText("LedgerCategoryID"));
    query("getCategoryBalanceInTimeFrame", text, {studio.studioName, categoryID, from, to});
}
