#pragma once

#include "db/TableDAO.h"

// The payment methods of a studio.
struct LedgerEntryTypeDAO : TableDAOOf<LedgerEntryTypeDAO> {
    static TableDescription describe();
};
