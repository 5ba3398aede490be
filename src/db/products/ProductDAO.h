#pragma once

#include "db/TableDAO.h"

// The catalogue of a studio: products, services, and packages with their members.
class ProductDAO : public TableDAO {
public:
    ProductDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();

    // For searches: items of these types, or of any when there are none.
    static SearchFilter ofTypes(const QStringList &types);
};
