#pragma once

#include "db/TableDAO.h"

// The roles of a studio's employees.
class RoleDAO : public TableDAO {
public:
    RoleDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
