/*
 * Describes the accounts table and computes balances in SQL, as the starting balance plus what
 * LedgerEntryDAO's text gives for the account. Both balance methods end in one query.
 */
#include "db/financial/AccountDAO.h"

#include "db/financial/LedgerEntryDAO.h"
#include "records/financial/Account.h"
#include "records/global/Studio.h"

#include <limits>

TableDescription AccountDAO::describe() {
    return {
        .table = "tblaccounts",
        .entity = "Account",
        .one = "account",
        .many = "accounts",
        .record = Account::describe(),
        .columns = {"AccountName", "AccountType", "AccountDescription", "AccountIsDefaultPayment",
                    "AccountStartingBalance"},
        .nameColumn = "AccountName",
        .isSent = true,
        .referrers = {{"tblledgerentries", "AccountID"}},
    };
}

void AccountDAO::getAccountBalance(const Studio &studio, int accountID) {
    using Time = std::numeric_limits<qint64>;
    // The widest bounds of qint64 let the same query serve without a time frame.
    getAccountBalanceInTimeFrame(studio, accountID, Time::min(), Time::max());
}

void AccountDAO::getAccountBalanceInTimeFrame(const Studio &studio, int accountID, qint64 from, qint64 to) {
    // IFNULL makes a missing account or a NULL starting balance count as 0.
    static const QString text =
        QStringLiteral(
            "SELECT IFNULL((SELECT AccountStartingBalance FROM main.tblaccounts WHERE StudioID = ? "
            "AND AccountID = ?), 0) + %1 AS Balance;")
            .arg(LedgerEntryDAO::bookedText("AccountID"));
    // The first studio and account serve the starting balance, the other four values the text put
    // in for %1. Both methods run under this one operation name.
    query("getAccountBalance", text, {studio.studioName, accountID, studio.studioName, accountID, from, to});
}
