#pragma once

#include "db/TableDAO.h"

// The places where sessions take place. They are booked with the sessions: "SessionLocations" in SessionDAO.
struct LocationDAO : TableDAOOf<LocationDAO> {
    static TableDescription describe();
};
