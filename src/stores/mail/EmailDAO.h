#pragma once

#include "db/TableDAO.h"

// The stored e-mail messages of a studio.
class EmailDAO : public TableDAO {
public:
    EmailDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
