#pragma once

#include "db/BaseDAO.h"

struct ProductListProduct;

// The items of all price lists, one by one. A price list is read and written with its items.
struct ProductListProductDAO : BaseDAO {
    // The lowest key that was given on the device.
    void getNextLocalID();
    // An item without a key gets a new one.
    void create(const ProductListProduct &item);
    // Its price, cost and priority; by the key that it had on the device, it also takes its own.
    void updateItem(const ProductListProduct &item);
    void updateItemByLocalID(const ProductListProduct &item);
    // Removes the row.
    void deleteItem(const ProductListProduct &item);
};
