#pragma once

#include "db/TableDAO.h"

// The addresses of people. Each belongs to one person.
class AddressDAO : public TableDAO {
public:
    AddressDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
