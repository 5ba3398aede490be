#pragma once

#include "db/TableDAO.h"

// The bookkeeping accounts of a studio.
struct AccountDAO : TableDAOOf<AccountDAO> {
    static TableDescription describe();

    // The account's opening balance plus what was booked since; without a time frame, all of it.
    void getAccountBalance(const Studio &studio, int accountID);
    void getAccountBalanceInTimeFrame(const Studio &studio, int accountID, qint64 from, qint64 to);
};
