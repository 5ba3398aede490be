#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Product;

// One item of a price list: a catalogue item with the price that it has there.
struct ProductListProduct : RecordOf<ProductListProduct> {
    static const RecordTable &describe();

    // Makes the product itself, not a copy, the item's product.
    void importFromProduct(const std::shared_ptr<Product> &source);
    QString listName() const override;

    int localID = 0;
    int productListProductID = -1;
    int productListID = -1;
    double price = 0;
    double cost = 0;
    int priority = 0;
    QString name; // the product's, when the item was made from one; never stored or sent
    Lazy<Product> product;
};

using ProductListProductPtr = std::shared_ptr<ProductListProduct>;
