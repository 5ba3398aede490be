#pragma once

#include "db/TableDAO.h"

// Saved selections for the calendar.
struct CalendarFilterDAO : TableDAOOf<CalendarFilterDAO> {
    static TableDescription describe();
};
