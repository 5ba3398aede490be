#pragma once

#include "db/TableDAO.h"

// The organizations to which people belong.
struct OrganizationDAO : TableDAOOf<OrganizationDAO> {
    static TableDescription describe();
};
