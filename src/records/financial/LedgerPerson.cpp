/*
 * Describes the payer or payee of a ledger entry to the record code, with one shared table that
 * links its members to field names and columns.
 */
#include "records/financial/LedgerPerson.h"

#include "records/RecordTable.h"
#include "records/addressbook/User.h"
#include "records/global/Studio.h"

using Person = LedgerPerson;

const RecordTable &Person::describe() {
    // Made once, on the first call. Of the three flags only expense may appear in XML; revenue and
    // customer are marked Xml::No, though all three are in .text. The space after the brackets in
    // the rule for user belongs to the text form and should not be trimmed. Like LedgerEntry, this
    // record is marked as a part and has no ID attribute, and in an entry it stands under the
    // element name "LedgerPerson". It has no .idPrefix, unlike the category and the payment
    // method.
    static const RecordTable table{
        .name = "LedgerPerson",
        .fields =
            {
                {&Person::ledgerPersonID, "ledgerPersonID", "LedgerPersonID"},
                {&Person::name, "name", "LedgerPersonName"},
                {&Person::expense, "expense", "LedgerPersonIsExpense"},
                {&Person::revenue, "revenue", "LedgerPersonIsRevenue", Xml::No},
                {&Person::customer, "customer", "LedgerPersonIsCustomer", Xml::No},
                {&Person::user, "user", "UserID", Xml::No, {.around = "[] "}},
                {&Person::localModifiedBy, "localModifiedBy", "LedgerPersonLocalLastModifiedBy", Xml::No},
                {&Person::localModifiedOn, "localModifiedOn", "LedgerPersonLocalLastModifiedOn", Xml::No},
                {&Person::localDeletedOn, "localDeletedOn", "LedgerPersonLocalDeletedOn", Xml::No},
                {&Person::lastSentSynch, "lastSentSynch", "LedgerPersonLastSentSynch", Xml::No},
                {&Person::lastReceivedSynch, "lastReceivedSynch", "LedgerPersonLastReceivedSynch", Xml::No},
                {&Person::modifiedBy, "modifiedBy", "LedgerPersonLastModifiedBy", Xml::No},
                {&Person::modifiedOn, "modifiedOn", "LedgerPersonLastModifiedOn", Xml::No},
                {&Person::deletedOn, "deletedOn", "LedgerPersonDeletedOn", Xml::No},
                {&Person::errorCode, "errorCode", nullptr, Xml::No},
                {&Person::studio, "studio", nullptr, Xml::No},
            },
        .text = {"ledgerPersonID", "name", "expense", "revenue", "customer", "user", "modifiedBy",
                 "modifiedOn", "errorCode"},
        .few = {"ledgerPersonID", "name", "expense"},
        .id = &Person::ledgerPersonID,
        .localID = &Person::localID,
        .knownBy = {"name"},
        .isPart = true,
        .idAttribute = false,
        .textBrackets = "()",
    };
    return table;
}
