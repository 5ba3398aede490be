/*
 * Describes the group of ledger categories to the record code in one shared table; a
 * LedgerCategory points to its group by metaLedgerCategoryID.
 */
#include "records/financial/MetaLedgerCategory.h"

#include "records/RecordTable.h"
#include "records/global/Studio.h"

using Group = MetaLedgerCategory;

const RecordTable &Group::describe() {
    // Built on the first call, then returned by reference each time. Only the ID, the name and
    // expense may appear in XML, and the same three make up .few; everything else is marked
    // Xml::No. expense is the one field here with a rule of its own, keepUnlessSaid, which
    // LedgerEntry also gives to uncollectable. A new field needs its entry in .fields, and its
    // string has to be repeated in .text or .few if it is to show up there.
    static const RecordTable table{
        .name = "MetaLedgerCategory",
        .fields =
            {
                {&Group::metaLedgerCategoryID, "metaLedgerCategoryID", "MetaLedgerCategoryID"},
                {&Group::name, "name", "MetaLedgerCategoryName"},
                {&Group::expense,
                 "expense",
                 "MetaLedgerCategoryIsExpense",
                 Xml::InOut,
                 {.keepUnlessSaid = true}},
                {&Group::localModifiedBy, "localModifiedBy", "MetaLedgerCategoryLocalLastModifiedBy",
                 Xml::No},
                {&Group::localModifiedOn, "localModifiedOn", "MetaLedgerCategoryLocalLastModifiedOn",
                 Xml::No},
                {&Group::localDeletedOn, "localDeletedOn", "MetaLedgerCategoryLocalDeletedOn", Xml::No},
                {&Group::lastSentSynch, "lastSentSynch", "MetaLedgerCategoryLastSentSynch", Xml::No},
                {&Group::lastReceivedSynch, "lastReceivedSynch", "MetaLedgerCategoryLastReceivedSynch",
                 Xml::No},
                {&Group::modifiedBy, "modifiedBy", "MetaLedgerCategoryLastModifiedBy", Xml::No},
                {&Group::modifiedOn, "modifiedOn", "MetaLedgerCategoryLastModifiedOn", Xml::No},
                {&Group::deletedOn, "deletedOn", "MetaLedgerCategoryDeletedOn", Xml::No},
                {&Group::errorCode, "errorCode", nullptr, Xml::No},
                {&Group::studio, "studio", nullptr, Xml::No},
            },
        .text = {"metaLedgerCategoryID", "name", "expense", "modifiedBy", "modifiedOn", "errorCode"},
        .few = {"metaLedgerCategoryID", "name", "expense"},
        .id = &Group::metaLedgerCategoryID,
        .localID = &Group::localID,
        .idPrefix = "MLC_",
        .textBrackets = "()",
    };
    return table;
}
