#pragma once

#include "db/TableDAO.h"

// The headings under which a studio books its income and expenses.
struct LedgerCategoryDAO : TableDAOOf<LedgerCategoryDAO> {
    static TableDescription describe();
};
