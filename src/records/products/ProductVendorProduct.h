#pragma once

#include "records/Record.h"

struct VendorProduct;

// A part of a product's cost: how much of a vendor's item it uses.
struct ProductVendorProduct : RecordOf<ProductVendorProduct> {
    static const RecordTable &describe();

    void importFromVendorProduct(const VendorProduct &item);

    int productVendorProductID = 0;
    int productID = 0;
    int vendorProductID = 0;
    QString vendorProductName; // never sent
    double vendorProductPrice = 0;
    double quantity = 0;
};
