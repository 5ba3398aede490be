/*
 * Reads product lists with their items, then the rows that describe the packages among them.
 */
#include "dbCache/products/ProductListDbCache.h"

#include "records/products/Product.h"
#include "records/products/ProductListProduct.h"

Async<> ProductListDbCache::readOwnedRows(const RecordList &records) {
    // Copied because the caller's reference may be gone once the coroutine resumes after an await.
    const RecordList lists = records;
    co_await RecordCache::readOwnedRows(lists);
    RecordList packages;
    for (const RecordPtr &list : lists)
        for (const auto &item : std::static_pointer_cast<ProductList>(list)->products)
            if (item->product->type == QLatin1String("Package"))
                packages.append(item->product.get());
    co_await readDescribedRows(connected(m_productDAO), packages);
}
