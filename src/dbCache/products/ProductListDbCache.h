#pragma once

#include "db/products/ProductDAO.h"
#include "db/products/ProductListDAO.h"
#include "dbCache/RecordCache.h"
#include "records/products/ProductList.h"

class ProductListDbCache : public RecordCache<ProductList, ProductListDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

protected:
    // An item that is a package comes with its members.
    Async<> readOwnedRows(const RecordList &records) override;

private:
    std::unique_ptr<ProductDAO> m_productDAO;
};
