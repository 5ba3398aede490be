#pragma once

#include "db/TableDAO.h"

// The payment methods of a studio.
class LedgerEntryTypeDAO : public TableDAO {
public:
    LedgerEntryTypeDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
