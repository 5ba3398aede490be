#pragma once

#include "db/TableDAO.h"

// The phone numbers of people. Each belongs to one person.
class PhoneDAO : public TableDAO {
public:
    PhoneDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
