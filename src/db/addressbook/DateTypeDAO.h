#pragma once

#include "db/TableDAO.h"

// The kinds of dates that a studio remembers of people.
struct DateTypeDAO : TableDAOOf<DateTypeDAO> {
    static TableDescription describe();
};
