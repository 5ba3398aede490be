#include "records/products/ProductList.h"

#include "records/RecordTable.h"
#include "records/global/Studio.h"
#include "records/products/ProductListProduct.h"

const RecordTable &ProductList::describe() {
    static const RecordTable table{
        .name = "ProductList",
        .fields =
            {
                {&ProductList::localID, "localID"},
                {&ProductList::localModifiedBy, "localModifiedBy", "ProductListLocalLastModifiedBy"},
                {&ProductList::localModifiedOn, "localModifiedOn", "ProductListLocalLastModifiedOn"},
                {&ProductList::localDeletedOn, "localDeletedOn", "ProductListLocalDeletedOn"},
                {&ProductList::lastSentSynch, "lastSentSynch", "ProductListLastSentSynch"},
                {&ProductList::lastReceivedSynch, "lastReceivedSynch", "ProductListLastReceivedSynch"},
                {&ProductList::syncedWithServer, "syncedWithServer"},
                {&ProductList::productListID, "productListID", "ProductListID"},
                {&ProductList::studio, "studio", nullptr, Xml::No, {.around = "()"}},
                {&ProductList::name, "name", "ProductListName"},
                {&ProductList::priority, "priority", "ProductListPriority"},
                {&ProductList::products, "products", nullptr, Xml::In},
                {&ProductList::modifiedBy, "modifiedBy", "ProductListLastModifiedBy"},
                {&ProductList::modifiedOn, "modifiedOn", "ProductListLastModifiedOn"},
                {&ProductList::deletedOn, "deletedOn", "ProductListDeletedOn"},
                {&ProductList::errorCode, "errorCode", nullptr, Xml::In},
                {&ProductList::syncID, "syncID", nullptr, Xml::Out},
            },
        .text = {"productListID", "studio", "name", "priority", "products", "modifiedBy", "modifiedOn",
                 "errorCode"},
        .id = &ProductList::productListID,
        .localID = &ProductList::localID,
    };
    return table;
}

void ProductList::readXMLData(XmlElement element) {
    if (!element)
        return;
    Record::readXMLData(element);
    products.clear();
    // The items may be spread over several elements.
    for (const XmlElement items : element.children("products"))
        for (const XmlElement item : items.children("ProductListProduct"))
            products.emplaceBack(std::make_shared<ProductListProduct>())->readXMLData(item);
}
