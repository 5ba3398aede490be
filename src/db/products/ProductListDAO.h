#pragma once

#include "db/TableDAO.h"

struct ProductList;

// The price lists of a studio, with their items.
struct ProductListDAO : TableDAOOf<ProductListDAO> {
    static TableDescription describe();

    // How many other lists have the name of this one; deleted ones count, too.
    void productListNameExists(const Studio &studio, const ProductList &list);
};
