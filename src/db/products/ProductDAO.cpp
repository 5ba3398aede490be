#include "db/products/ProductDAO.h"

#include "records/products/Product.h"

TableDescription ProductDAO::describe() {
    return {
        .table = "tblproducts",
        .entity = "Product",
        .one = "product, service or package",
        .many = "products, services or packages",
        .record = Product::describe(),
        .columns = {"ProductTypeName", "ProductCode", "ProductName", "ProductDescription", "ProductPrice",
                    "ProductCost", "ProductCostIsFixed", "ProductOnlineGallery", "ProductTaxStatus",
                    "ProductWidth", "ProductHeight", "ProductIsFrame", "ProductImageUrl", "PackageTotalPoses",
                    "DefaultWorkflowID"},
        .lastColumns = {"TrackInventory", "TotalInStock", "ReorderPoint", "Archived", "SyncUniqueID"},
        .nameColumn = "ProductName",
        .uploadOrder = "tblproducts.ProductTypeName DESC", // packages after their members
        .isSent = true,
        .referrers = {{"jtblproductvendorproduct", "ProductID"},
                      {"jtblinvoiceproduct", "ProductID"},
                      {"jtblinvoiceproduct", "PackageID"},
                      {"jtblproductlistproduct", "ProductID"},
                      {"jtblpackageproduct", "ProductID"},
                      {"jtblpackageproduct", "PackageID"}},
        .owned = {{.field = "packageChildren",
                   .name = "PackageProducts",
                   .table = "jtblpackageproduct",
                   .owner = "PackageID",
                   .columns = {"ProductID", "PackageProductQuantity", "PackageProductPriority"},
                   .key = "PackageProductID",
                   .alsoRead = "tblproducts.*",
                   .joins = " INNER JOIN main.tblproducts AS package ON"
                            " package.ProductID = jtblpackageproduct.PackageID"
                            " LEFT JOIN main.tblproducts ON"
                            " tblproducts.ProductID = jtblpackageproduct.ProductID AND"
                            " tblproducts.StudioID = package.StudioID AND"
                            " tblproducts.ProductDeletedOn = 0 AND tblproducts.ProductLocalDeletedOn = 0",
                   .goWithRecord = true,
                   .needs = "product"}},
    };
}

SearchFilter ProductDAO::ofTypes(const QStringList &types) {
    if (types.isEmpty())
        return {};
    const QStringList places(types.size(), QStringLiteral("?"));
    return {QStringLiteral(" AND tblproducts.ProductTypeName IN (%1)").arg(places.join(u',')),
            {types.begin(), types.end()}};
}

void ProductDAO::getOnlineGalleryProducts(const Studio &studio) {
    query("getOnlineGalleryProducts",
          texts().select + QLatin1String("WHERE tblproducts.StudioID = ? AND ProductOnlineGallery = 1;"),
          texts().scope(studio));
}

void ProductDAO::packageNameExists(const Studio &studio, const Product &package) {
    query("packageNameExists",
          QStringLiteral("SELECT COUNT(*) FROM main.tblproducts WHERE StudioID = ? AND ProductName = ?"
                         " AND ProductTypeName = 'Package' AND ProductID != ?;"),
          texts().scope(studio) + QList<SqlValue>{package.name, package.productID});
}

void ProductDAO::getNextLocalIDForPackageProduct() {
    query("getNextLocalIDForPackageProduct",
          QStringLiteral("SELECT MIN(PackageProductID) AS PackageProductID FROM main.jtblpackageproduct"
                         " WHERE PackageProductID <= 0;"),
          {});
}
