#pragma once

#include "db/TableDAO.h"

// The bookkeeping accounts of a studio.
class AccountDAO : public TableDAO {
public:
    AccountDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
