#pragma once

#include "db/TableDAO.h"

// The roles of a studio's employees.
struct RoleDAO : TableDAOOf<RoleDAO> {
    static TableDescription describe();
};
