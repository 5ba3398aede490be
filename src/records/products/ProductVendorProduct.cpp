/*
 * Describes the link between a product and a vendor's item, and fills that link from the item.
 */
#include "records/products/ProductVendorProduct.h"

#include "records/RecordTable.h"
#include "records/products/VendorProduct.h"

const RecordTable &ProductVendorProduct::describe() {
    static const RecordTable table{
        .name = "ProductVendorProduct",
        .fields =
            {
                {&ProductVendorProduct::productVendorProductID, "productVendorProductID"},
                {&ProductVendorProduct::productID, "productID"},
                {&ProductVendorProduct::vendorProductID, "vendorProductID"},
                {&ProductVendorProduct::vendorProductName, "vendorProductName", nullptr, Xml::No},
                {&ProductVendorProduct::vendorProductPrice, "vendorProductPrice"},
                {&ProductVendorProduct::quantity, "quantity"},
            },
        .id = &ProductVendorProduct::productVendorProductID,
        .idAttribute = false,
    };
    return table;
}

// Takes the item's ID and a copy of its name and price, so later price changes don't carry over.
// productID isn't touched and has to be set separately. Any earlier quantity is replaced by 1.
void ProductVendorProduct::importFromVendorProduct(const VendorProduct &item) {
    vendorProductID = item.vendorProductID;
    vendorProductName = item.name;
    vendorProductPrice = item.price;
    quantity = 1;
}
