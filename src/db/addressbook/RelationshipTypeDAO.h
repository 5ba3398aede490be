#pragma once

#include "db/TableDAO.h"

// The kinds of relationship between two people.
struct RelationshipTypeDAO : TableDAOOf<RelationshipTypeDAO> {
    static TableDescription describe();
};
