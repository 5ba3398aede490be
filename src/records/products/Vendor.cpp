/*
 * Gives the record system its description of a supplier: which members are fields, what they are
 * called and which stay out of the XML. The table is built on the first call to describe() and the
 * same object is returned from then on, so callers share it by reference.
 */
#include "records/products/Vendor.h"

#include "records/RecordTable.h"

const RecordTable &Vendor::describe() {
    // The five local and synch fields and deletedOn aren't declared in Vendor but come from its
    // base. They are listed here because the table has to name inherited fields too. The change
    // time is Vendor's own lastModifiedOn, which .modifiedOn points to.
    static const RecordTable table{
        .name = "Vendor",
        .fields =
            {
                {&Vendor::localModifiedBy, "localModifiedBy", "VendorLocalLastModifiedBy", Xml::No},
                {&Vendor::localModifiedOn, "localModifiedOn", "VendorLocalLastModifiedOn", Xml::No},
                {&Vendor::localDeletedOn, "localDeletedOn", "VendorLocalDeletedOn", Xml::No},
                {&Vendor::lastSentSynch, "lastSentSynch", "VendorLastSentSynch", Xml::No},
                {&Vendor::lastReceivedSynch, "lastReceivedSynch", "VendorLastReceivedSynch", Xml::No},
                {&Vendor::vendorID, "vendorID", "VendorID"},
                {&Vendor::studioID, "studioID", "StudioID"},
                {&Vendor::vendorTypeID, "vendorTypeID", "VendorTypeID"},
                {&Vendor::name, "name", "VendorName"},
                {&Vendor::address, "address", "VendorAddress"},
                {&Vendor::city, "city", "VendorCity"},
                {&Vendor::state, "state", "VendorState"},
                {&Vendor::postal, "postal", "VendorPostal"},
                {&Vendor::phone, "phone", "VendorPhone"},
                {&Vendor::fax, "fax", "VendorFax"},
                {&Vendor::website, "website", "VendorWebsite"},
                {&Vendor::notes, "notes", "VendorNotes"},
                {&Vendor::xmlDetails, "xmlDetails", "VendorXML", Xml::InOut, {.markup = true}},
                {&Vendor::deletedOn, "deletedOn", "VendorDeletedOn"},
                {&Vendor::lastModifiedBy, "lastModifiedBy", "VendorLastModifiedBy"},
                {&Vendor::lastModifiedOn, "lastModifiedOn", "VendorLastModifiedOn"},
            },
        .id = &Vendor::vendorID,
        .localID = &Vendor::localID,
        .idAttribute = false,
        .modifiedOn = &Vendor::lastModifiedOn,
    };
    return table;
}
