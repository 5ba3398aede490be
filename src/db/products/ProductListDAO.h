#pragma once

#include "db/TableDAO.h"

// The price lists of a studio, with their items.
class ProductListDAO : public TableDAO {
public:
    ProductListDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
