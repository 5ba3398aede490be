#pragma once

#include "db/products/ProductDAO.h"
#include "dbCache/RecordCache.h"
#include "records/products/Product.h"

class ProductDbCache : public RecordCache<Product, ProductDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

protected:
    void keepFault(const QueueItemPtr &item, const SqlAnswer &answer) override {
        recordIn(item)->dbError = faultReport(item, answer, "product");
    }
};
