#include "records/products/PackageProduct.h"

#include "records/RecordTable.h"
#include "records/products/Product.h"

const RecordTable &PackageProduct::describe() {
    static const RecordTable table{
        .name = "PackageProduct",
        .fields =
            {
                {&PackageProduct::packageProductID,
                 "packageProductID",
                 "PackageProductID",
                 Xml::InOut,
                 {.leadingNumber = true}},
                {&PackageProduct::packageID,
                 "packageID",
                 "PackageID",
                 Xml::InOut,
                 {.leadingNumber = true, .refersTo = "Product"}},
                {&PackageProduct::product,
                 "product",
                 "ProductID",
                 Xml::InOut,
                 {.element = "Product", .leads = true}},
                {&PackageProduct::quantity, "quantity", "PackageProductQuantity"},
                {&PackageProduct::priority, "priority", "PackageProductPriority"},
                {&PackageProduct::packageName, "packageName"},
                {&PackageProduct::packagePrice, "packagePrice"},
                {&PackageProduct::productName, "productName"},
                {&PackageProduct::packageDescription, "packageDescription"},
            },
        .text = {"packageProductID", "packageID", "product", "quantity", "priority"},
        .id = &PackageProduct::packageProductID,
        .knownBy = {"product"},
        .isPart = true,
        .tracksChanges = false,
    };
    return table;
}

QString PackageProduct::listName() const {
    return product->name;
}
