#pragma once

#include "db/TableDAO.h"

// The kinds of relationship between two people.
class RelationshipTypeDAO : public TableDAO {
public:
    RelationshipTypeDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
