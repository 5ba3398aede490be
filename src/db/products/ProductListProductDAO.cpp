#include "db/products/ProductListProductDAO.h"

#include "db/TableTexts.h"
#include "records/products/Product.h"
#include "records/products/ProductListProduct.h"

namespace {

constexpr const char *Table = "jtblproductlistproduct", *Key = "ProductListProductID";

} // namespace

void ProductListProductDAO::getNextLocalID() {
    run("getNextLocalID", {QStringLiteral("SELECT MIN(%2) AS %2 FROM main.%1 WHERE %2 <= 0;")
                               .arg(QLatin1String(Table), QLatin1String(Key))});
}

void ProductListProductDAO::create(const ProductListProduct &item) {
    static const QString text =
        QLatin1String("INSERT ") + sql::insert(Table,
                                               {Key, "ProductListID", "ProductID", "ProductListPrice",
                                                "ProductListCost", "ProductListPriority"},
                                               {sql::freeKey(Table, Key), "?", "?", "?", "?", "?"});
    run("create", {text,
                   {item.productListProductID, item.productListID, item.product->productID, item.price,
                    item.cost, item.priority}});
}

void ProductListProductDAO::updateItem(const ProductListProduct &item) {
    updateRows("updateItem", Table,
               {{"ProductListPrice", item.price},
                {"ProductListCost", item.cost},
                {"ProductListPriority", item.priority}},
               {{Key, item.productListProductID}});
}

void ProductListProductDAO::updateItemByLocalID(const ProductListProduct &item) {
    updateRows("updateItemByLocalID", Table,
               {{Key, item.productListProductID},
                {"ProductListPrice", item.price},
                {"ProductListCost", item.cost},
                {"ProductListPriority", item.priority}},
               {{Key, item.localID}});
}

void ProductListProductDAO::deleteItem(const ProductListProduct &item) {
    deleteRows("deleteItem", Table, {{Key, item.productListProductID}});
}
