#pragma once

#include "db/TableDAO.h"

// The catalogue of a studio: products, services, and packages with their members.
struct ProductDAO : TableDAOOf<ProductDAO> {
    static TableDescription describe();

    // For searches: items of these types, or of any when there are none.
    static SearchFilter ofTypes(const QStringList &types);
};
