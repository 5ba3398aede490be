#pragma once

#include "db/TableDAO.h"

// The kinds of dates that a studio remembers of people. The dates themselves are read and written with
// people: "UserDates" in UserDAO.
struct DateTypeDAO : TableDAOOf<DateTypeDAO> {
    static TableDescription describe();
};
