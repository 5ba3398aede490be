#pragma once

#include "db/TableDAO.h"

// The bookkeeping accounts of a studio.
struct AccountDAO : TableDAOOf<AccountDAO> {
    static TableDescription describe();

    // What the account began with and what was booked since; without a time frame, all of it.
    void getAccountBalance(const Studio &studio, int accountID);
    void getAccountBalanceInTimeFrame(const Studio &studio, int accountID, qint64 from, qint64 to);
};
