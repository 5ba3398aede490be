#pragma once

#include "db/TableDAO.h"

// The organizations to which people belong.
class OrganizationDAO : public TableDAO {
public:
    OrganizationDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
