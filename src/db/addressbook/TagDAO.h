#pragma once

#include "db/TableDAO.h"

// The tags of a studio.
class TagDAO : public TableDAO {
public:
    TagDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
