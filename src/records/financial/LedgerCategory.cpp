/*
 * Describes the ledger category to the record code: which members it has, under what names they
 * are read and written, and which of them make up its text forms. The one method hands out a
 * single shared table, which ties each member to a field name and, for stored fields, to a column
 * name.
 */
#include "records/financial/LedgerCategory.h"

#include "records/RecordTable.h"
#include "records/global/Studio.h"

using Category = LedgerCategory;

const RecordTable &Category::describe() {
    // Built on the first call and then shared, so callers get a reference that stays valid. The
    // lists in .text and .few name fields by their strings, so a renamed field must be changed
    // there too, and the compiler will not notice a miss. errorCode and studio have no column
    // name. localID is not among the fields and is made known through .localID alone.
    static const RecordTable table{
        .name = "LedgerCategory",
        .fields =
            {
                {&Category::ledgerCategoryID, "ledgerCategoryID", "LedgerCategoryID"},
                {&Category::name, "name", "LedgerCategoryName"},
                {&Category::description, "description", "LedgerCategoryDescription"},
                {&Category::revenue, "revenue", "LedgerCategoryIsRevenue"},
                {&Category::paymentDefault, "paymentDefault", "LedgerCategoryIsDefaultPayment"},
                {&Category::includeExpenseCalculations, "includeExpenseCalculations",
                 "LedgerCategoryIsIncludedInCost"},
                {&Category::metaLedgerCategoryID, "metaLedgerCategoryID", "MetaLedgerCategoryID"},
                {&Category::localModifiedBy, "localModifiedBy", "LedgerCategoryLocalLastModifiedBy", Xml::No},
                {&Category::localModifiedOn, "localModifiedOn", "LedgerCategoryLocalLastModifiedOn", Xml::No},
                {&Category::localDeletedOn, "localDeletedOn", "LedgerCategoryLocalDeletedOn", Xml::No},
                {&Category::lastSentSynch, "lastSentSynch", "LedgerCategoryLastSentSynch", Xml::No},
                {&Category::lastReceivedSynch, "lastReceivedSynch", "LedgerCategoryLastReceivedSynch",
                 Xml::No},
                {&Category::modifiedBy, "modifiedBy", "LedgerCategoryLastModifiedBy", Xml::No},
                {&Category::modifiedOn, "modifiedOn", "LedgerCategoryLastModifiedOn", Xml::No},
                {&Category::deletedOn, "deletedOn", "LedgerCategoryDeletedOn", Xml::No},
                {&Category::errorCode, "errorCode", nullptr, Xml::No},
                {&Category::studio, "studio", nullptr, Xml::No},
            },
        .text = {"ledgerCategoryID", "name", "description", "revenue", "paymentDefault", "modifiedBy",
                 "modifiedOn", "errorCode", "metaLedgerCategoryID"},
        .few = {"ledgerCategoryID", "name", "description", "revenue", "paymentDefault",
                "includeExpenseCalculations", "metaLedgerCategoryID"},
        .id = &Category::ledgerCategoryID,
        .localID = &Category::localID,
        .idPrefix = "LC_",
        .textBrackets = "( )",
    };
    return table;
}
