/*
 * Gives the record system its description of an item that a supplier offers. The single table made
 * on the first call serves every later one, and it ties the item to its supplier and studio
 * through their ID numbers.
 */
#include "records/products/VendorProduct.h"

#include "records/RecordTable.h"

const RecordTable &VendorProduct::describe() {
    // The local and synch fields are marked Xml::No, while deletedOn and the two lastModified
    // fields are not. localID has no row of its own and is known to the table only through
    // .localID. The designated members must stay in the order in which RecordTable declares them,
    // or this won't compile.
    static const RecordTable table{
        .name = "VendorProduct",
        .fields =
            {
                {&VendorProduct::localModifiedBy, "localModifiedBy", "VendorProductLocalLastModifiedBy",
                 Xml::No},
                {&VendorProduct::localModifiedOn, "localModifiedOn", "VendorProductLocalLastModifiedOn",
                 Xml::No},
                {&VendorProduct::localDeletedOn, "localDeletedOn", "VendorProductLocalDeletedOn", Xml::No},
                {&VendorProduct::lastSentSynch, "lastSentSynch", "VendorProductLastSentSynch", Xml::No},
                {&VendorProduct::lastReceivedSynch, "lastReceivedSynch", "VendorProductLastReceivedSynch",
                 Xml::No},
                {&VendorProduct::vendorProductID, "vendorProductID", "VendorProductID"},
                {&VendorProduct::studioID, "studioID", "StudioID"},
                {&VendorProduct::vendorID, "vendorID", "VendorID"},
                {&VendorProduct::name, "name", "VendorProductName"},
                {&VendorProduct::price, "price", "VendorProductPrice"},
                {&VendorProduct::description, "description", "VendorProductDescription"},
                {&VendorProduct::deletedOn, "deletedOn", "VendorProductDeletedOn"},
                {&VendorProduct::lastModifiedBy, "lastModifiedBy", "VendorProductLastModifiedBy"},
                {&VendorProduct::lastModifiedOn, "lastModifiedOn", "VendorProductLastModifiedOn"},
            },
        .id = &VendorProduct::vendorProductID,
        .localID = &VendorProduct::localID,
        .idAttribute = false,
        .modifiedOn = &VendorProduct::lastModifiedOn,
    };
    return table;
}
