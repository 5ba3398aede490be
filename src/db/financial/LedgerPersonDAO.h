#pragma once

#include "db/TableDAO.h"

// Those who pay the studio or are paid by it.
struct LedgerPersonDAO : TableDAOOf<LedgerPersonDAO> {
    static TableDescription describe();

    // Those that stand for a contact.
    void getLedgerPersonByUserID(const Studio &studio, int userID);
};
