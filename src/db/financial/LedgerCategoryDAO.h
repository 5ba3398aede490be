#pragma once

#include "db/TableDAO.h"

// The headings under which a studio books its income and expenses.
class LedgerCategoryDAO : public TableDAO {
public:
    LedgerCategoryDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
