#pragma once

#include "db/TableDAO.h"

// The headings under which a studio books its income and expenses.
struct LedgerCategoryDAO : TableDAOOf<LedgerCategoryDAO> {
    static TableDescription describe();

    // The sum that was booked under the category.
    void getCategoryBalanceInTimeFrame(const Studio &studio, int categoryID, qint64 from, qint64 to);
};
