#include "db/financial/LedgerPersonDAO.h"

#include "records/financial/LedgerPerson.h"

TableDescription LedgerPersonDAO::describe() {
    return {
        .table = "tblledgerpersons",
        .entity = "LedgerPerson",
        .record = LedgerPerson::describe(),
        .columns = {"UserID", "LedgerPersonName", "LedgerPersonIsExpense", "LedgerPersonIsRevenue",
                    "LedgerPersonIsCustomer"},
        .referrers = {{"tblledgerentries", "PersonID"}},
    };
}

void LedgerPersonDAO::getLedgerPersonByUserID(const Studio &studio, int userID) {
    getLive("getLedgerPersonByUserID", studio,
            {QStringLiteral(" AND tblledgerpersons.UserID = ?"), {userID}});
}
