#pragma once

#include "db/TableDAO.h"

// Saved selections for the calendar.
class CalendarFilterDAO : public TableDAO {
public:
    CalendarFilterDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
