#pragma once

#include "db/TableDAO.h"

// The price lists of a studio, with their items.
struct ProductListDAO : TableDAOOf<ProductListDAO> {
    static TableDescription describe();
};
