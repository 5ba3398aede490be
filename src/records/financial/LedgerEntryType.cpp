/*
 * Describes the payment method to the record code through one shared table of its members, their
 * field names and their database columns.
 */
#include "records/financial/LedgerEntryType.h"

#include "records/RecordTable.h"
#include "records/global/Studio.h"

using Type = LedgerEntryType;

const RecordTable &Type::describe() {
    // Created on the first call and kept for the life of the program. Unlike in LedgerCategory,
    // modifiedBy and modifiedOn are not marked Xml::No, while the local, synch and deletion fields
    // are. The type is also known by its name, not just by its ID, so changing a name affects how
    // it is recognized. Names in .text, .few and .knownBy must match the field strings above them
    // exactly.
    static const RecordTable table{
        .name = "LedgerEntryType",
        .fields =
            {
                {&Type::ledgerEntryTypeID, "ledgerEntryTypeID", "LedgerEntryTypeID"},
                {&Type::name, "name", "LedgerEntryTypeName"},
                {&Type::description, "description", "LedgerEntryTypeDescription"},
                {&Type::modifiedBy, "modifiedBy", "LedgerEntryTypeLastModifiedBy"},
                {&Type::modifiedOn, "modifiedOn", "LedgerEntryTypeLastModifiedOn"},
                {&Type::localModifiedBy, "localModifiedBy", "LedgerEntryTypeLocalLastModifiedBy", Xml::No},
                {&Type::localModifiedOn, "localModifiedOn", "LedgerEntryTypeLocalLastModifiedOn", Xml::No},
                {&Type::localDeletedOn, "localDeletedOn", "LedgerEntryTypeLocalDeletedOn", Xml::No},
                {&Type::lastSentSynch, "lastSentSynch", "LedgerEntryTypeLastSentSynch", Xml::No},
                {&Type::lastReceivedSynch, "lastReceivedSynch", "LedgerEntryTypeLastReceivedSynch", Xml::No},
                {&Type::deletedOn, "deletedOn", "LedgerEntryTypeDeletedOn", Xml::No},
                {&Type::errorCode, "errorCode", nullptr, Xml::No},
                {&Type::studio, "studio", nullptr, Xml::No},
            },
        .text = {"ledgerEntryTypeID", "name", "description", "modifiedBy", "modifiedOn", "errorCode"},
        .few = {"ledgerEntryTypeID", "name", "description", "modifiedBy", "modifiedOn"},
        .id = &Type::ledgerEntryTypeID,
        .localID = &Type::localID,
        .knownBy = {"name"},
        .idPrefix = "LET_",
        .textBrackets = "()",
    };
    return table;
}
