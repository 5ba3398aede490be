#include "db/financial/AccountDAO.h"

#include "records/financial/Account.h"

TableDescription AccountDAO::describe() {
    return {
        .table = "tblaccounts",
        .entity = "Account",
        .record = Account::describe(),
        .columns = {"AccountName", "AccountType", "AccountDescription", "AccountIsDefaultPayment",
                    "AccountStartingBalance"},
        .nameColumn = "AccountName",
        .isSent = true,
        .referrers = {{"tblledgerentries", "AccountID"}},
    };
}
