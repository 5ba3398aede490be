/*
 * Gives the record system its description of a supplier category, in one table that is built on
 * first use and then shared.
 */
#include "records/products/VendorType.h"

#include "records/RecordTable.h"

const RecordTable &VendorType::describe() {
    // Every field except vendorTypeID, studioID and name is marked Xml::No, including the change
    // and deletion fields. Those come from the base under the names modifiedBy and modifiedOn, and
    // no .modifiedOn is set for this table.
    static const RecordTable table{
        .name = "VendorType",
        .fields =
            {
                {&VendorType::localModifiedBy, "localModifiedBy", "VendorTypeLocalLastModifiedBy", Xml::No},
                {&VendorType::localModifiedOn, "localModifiedOn", "VendorTypeLocalLastModifiedOn", Xml::No},
                {&VendorType::localDeletedOn, "localDeletedOn", "VendorTypeLocalDeletedOn", Xml::No},
                {&VendorType::lastSentSynch, "lastSentSynch", "VendorTypeLastSentSynch", Xml::No},
                {&VendorType::lastReceivedSynch, "lastReceivedSynch", "VendorTypeLastReceivedSynch", Xml::No},
                {&VendorType::vendorTypeID, "vendorTypeID", "VendorTypeID"},
                {&VendorType::studioID, "studioID", "StudioID"},
                {&VendorType::name, "name", "VendorTypeName"},
                {&VendorType::modifiedBy, "modifiedBy", "VendorTypeLastModifiedBy", Xml::No},
                {&VendorType::modifiedOn, "modifiedOn", "VendorTypeLastModifiedOn", Xml::No},
                {&VendorType::deletedOn, "deletedOn", "VendorTypeDeletedOn", Xml::No},
            },
        .id = &VendorType::vendorTypeID,
        .localID = &VendorType::localID,
        .idAttribute = false,
    };
    return table;
}
