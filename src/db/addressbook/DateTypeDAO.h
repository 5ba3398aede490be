#pragma once

#include "db/TableDAO.h"

// The kinds of dates that a studio remembers of people.
class DateTypeDAO : public TableDAO {
public:
    DateTypeDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
