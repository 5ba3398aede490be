#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Product;

// One member of a package.
struct PackageProduct : RecordOf<PackageProduct> {
    static const RecordTable &describe();

    QString listName() const override;
    void importFromProduct(const std::shared_ptr<Product> &source) { product = source; }

    int packageProductID = -1;
    int packageID = -1;
    double quantity = 1;
    int priority = 0;
    QString packageName; // this and what follows come from the service and aren't stored
    double packagePrice = 0;
    QString productName;
    QString packageDescription;
    Lazy<Product> product;
};

using PackageProductPtr = std::shared_ptr<PackageProduct>;
