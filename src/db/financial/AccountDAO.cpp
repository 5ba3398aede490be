#include "db/financial/AccountDAO.h"

#include "records/financial/Account.h"

const TableTexts &AccountDAO::table() {
    return described([] {
        return TableDescription{
            .table = "tblaccounts",
            .entity = "Account",
            .record = Account::describe(),
            .columns = {"AccountName", "AccountType", "AccountDescription", "AccountIsDefaultPayment",
                        "AccountStartingBalance"},
            .nameColumn = "AccountName",
            .isSent = true,
            .referrers = {{"tblledgerentries", "AccountID"}},
        };
    });
}
