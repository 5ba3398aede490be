#pragma once

#include "db/TableDAO.h"

// The people of a studio: clients, prospective clients and employees.
class UserDAO : public TableDAO {
public:
    UserDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
