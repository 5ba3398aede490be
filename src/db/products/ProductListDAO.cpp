#include "db/products/ProductListDAO.h"

#include "db/products/ProductDAO.h"
#include "records/products/ProductList.h"

TableDescription ProductListDAO::describe() {
    return {
        .table = "tblproductlists",
        .entity = "ProductList",
        .one = "price list",
        .many = "price lists",
        .record = ProductList::describe(),
        .columns = {"ProductListName", "ProductListPriority"},
        .nameColumn = "ProductListName",
        .uploadOrder = "tblproductlists.ProductListLastModifiedOn DESC",
        .referrers = {{"jtblproductlistproduct", "ProductListID"}},
        .owned = {{.field = "products",
                   .name = "ProductListProducts",
                   .table = "jtblproductlistproduct",
                   .owner = "ProductListID",
                   .columns = {"ProductID", "ProductListPrice", "ProductListCost", "ProductListPriority"},
                   .key = "ProductListProductID",
                   .linked = ProductDAO::table,
                   .goWithRecord = true,
                   .needs = "product"}},
    };
}

void ProductListDAO::productListNameExists(const Studio &studio, const ProductList &list) {
    query("productListNameExists",
          QStringLiteral("SELECT COUNT(*) FROM main.tblproductlists WHERE StudioID = ? AND"
                         " ProductListName = ? AND ProductListID != ?;"),
          texts().scope(studio) + QList<SqlValue>{list.name, list.productListID});
}
