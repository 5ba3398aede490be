#pragma once

#include "db/TableDAO.h"

// The places where sessions take place.
struct LocationDAO : TableDAOOf<LocationDAO> {
    static TableDescription describe();
};
