#pragma once

#include "db/products/ProductDAO.h"
#include "dbCache/RecordCache.h"
#include "records/products/Product.h"

class ProductDbCache : public RecordCache<Product, ProductDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

    // For searches: items of these types ("Photo", "Session", "Package"), or of any when there are none.
    static SearchFilter ofTypes(const QStringList &types) { return ProductDAO::ofTypes(types); }

protected:
    void keepFault(const QueueItemPtr &item, const SqlAnswer &answer) override {
        recordIn(item)->dbError = faultReport(item, answer, "product");
    }
};
