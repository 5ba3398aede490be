#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct ProductListProduct;
struct Studio;

// A price list: a named selection of catalogue items, each with the price it has here.
struct ProductList : RecordOf<ProductList> {
    static const RecordTable &describe();

    void readXMLData(XmlElement element) override;

    int localID = 0;
    int productListID = -1;
    QString name;
    int priority = 0;
    Lazy<Studio> studio;
    QList<std::shared_ptr<ProductListProduct>> products;
};

using ProductListPtr = std::shared_ptr<ProductList>;
