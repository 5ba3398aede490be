#pragma once

#include "db/TableDAO.h"

// The places where sessions take place.
class LocationDAO : public TableDAO {
public:
    LocationDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
