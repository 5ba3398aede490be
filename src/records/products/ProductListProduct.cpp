/*
 * Describes a price-list item to the record system and fills it from a catalogue product. The
 * table pairs each field with its names and XML rules.
 */
#include "records/products/ProductListProduct.h"

#include "records/RecordTable.h"
#include "records/products/Product.h"

const RecordTable &ProductListProduct::describe() {
    // The names in .text and .knownBy are plain strings that match the field names above, so a
    // renamed field must be changed in both places.
    static const RecordTable table{
        .name = "ProductListProduct",
        .fields =
            {
                {&ProductListProduct::productListProductID, "productListProductID", "ProductListProductID"},
                {&ProductListProduct::productListID,
                 "productListID",
                 "ProductListID",
                 Xml::InOut,
                 {.refersTo = "ProductList"}},
                {&ProductListProduct::product,
                 "product",
                 "ProductID",
                 Xml::InOut,
                 {.element = "Product", .replaces = true, .around = "()"}},
                {&ProductListProduct::price, "price", "ProductListPrice"},
                {&ProductListProduct::cost, "cost", "ProductListCost"},
                {&ProductListProduct::priority, "priority", "ProductListPriority"},
                {&ProductListProduct::name, "name", nullptr, Xml::No},
            },
        .text = {"productListProductID", "productListID", "product", "price", "cost", "priority"},
        .id = &ProductListProduct::productListProductID,
        .localID = &ProductListProduct::localID,
        .knownBy = {"product"},
        .isPart = true,
        .tracksChanges = false,
    };
    return table;
}

// Price, cost and name are copied as they stand now, so a later change to the product doesn't
// reach them. The IDs and priority keep their values.
void ProductListProduct::importFromProduct(const std::shared_ptr<Product> &source) {
    product = source;
    price = source->price;
    cost = source->cost;
    name = source->name;
}

// Reads through the product, which must be set, and not from the copied name.
QString ProductListProduct::listName() const {
    return product->name;
}
