#include "db/products/ProductListDAO.h"

#include "db/products/ProductDAO.h"
#include "records/products/ProductList.h"

TableDescription ProductListDAO::describe() {
    return {
        .table = "tblproductlists",
        .entity = "ProductList",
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
