#pragma once

#include "db/TableDAO.h"

// The people and businesses that pay the studio or are paid by it.
struct LedgerPersonDAO : TableDAOOf<LedgerPersonDAO> {
    static TableDescription describe();

    // The rows that stand for that contact.
    void getLedgerPersonByUserID(const Studio &studio, int userID);
};
