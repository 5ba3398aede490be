#include "db/financial/LedgerPersonDAO.h"

#include "records/financial/LedgerPerson.h"

const TableTexts &LedgerPersonDAO::table() {
    return described([] {
        return TableDescription{
            .table = "tblledgerpersons",
            .entity = "LedgerPerson",
            .record = LedgerPerson::describe(),
            .columns = {"UserID", "LedgerPersonName", "LedgerPersonIsExpense", "LedgerPersonIsRevenue",
                        "LedgerPersonIsCustomer"},
            .referrers = {{"tblledgerentries", "PersonID"}},
        };
    });
}

void LedgerPersonDAO::getLedgerPersonByUserID(const Studio &studio, int userID) {
    getLive("getLedgerPersonByUserID", studio,
            {QStringLiteral(" AND tblledgerpersons.UserID = ?"), {userID}});
}
