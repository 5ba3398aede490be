/*
 * Describes a tax profile to the shared record code. The table ties each member to a field name
 * and, except for the error, to a second name that mostly carries a TaxProfile prefix. Besides the
 * profile's own members it lists bookkeeping ones that come from the base record, such as the
 * local changes and the synch times.
 */
#include "records/financial/TaxProfile.h"

#include "records/RecordTable.h"

using Profile = TaxProfile;

const RecordTable &Profile::describe() {
    // The text takes just a part of the fields: the local changes, the synch times and the
    // deletion are left out of it. A new field therefore needs an entry in .fields, and one in
    // .text only if it should show up there. localID has no entry in the list and is known to the
    // table through .localID alone.
    static const RecordTable table{
        .name = "TaxProfile",
        .fields =
            {
                {&Profile::taxProfileID, "taxProfileID", "TaxProfileID", Xml::No},
                {&Profile::name, "name", "TaxProfileName", Xml::No},
                {&Profile::description, "description", "TaxProfileDescription", Xml::No},
                {&Profile::firstTaxName, "firstTaxName", "FirstTaxName", Xml::No},
                {&Profile::firstTaxValue, "firstTaxValue", "FirstTaxValue", Xml::No},
                {&Profile::secondTaxName, "secondTaxName", "SecondTaxName", Xml::No},
                {&Profile::secondTaxValue, "secondTaxValue", "SecondTaxValue", Xml::No},
                {&Profile::thirdTaxName, "thirdTaxName", "ThirdTaxName", Xml::No},
                {&Profile::thirdTaxValue, "thirdTaxValue", "ThirdTaxValue", Xml::No},
                {&Profile::localModifiedBy, "localModifiedBy", "TaxProfileLocalLastModifiedBy", Xml::No},
                {&Profile::localModifiedOn, "localModifiedOn", "TaxProfileLocalLastModifiedOn", Xml::No},
                {&Profile::localDeletedOn, "localDeletedOn", "TaxProfileLocalDeletedOn", Xml::No},
                {&Profile::lastSentSynch, "lastSentSynch", "TaxProfileLastSentSynch", Xml::No},
                {&Profile::lastReceivedSynch, "lastReceivedSynch", "TaxProfileLastReceivedSynch", Xml::No},
                {&Profile::lastModifiedBy, "lastModifiedBy", "TaxProfileLastModifiedBy", Xml::No},
                {&Profile::lastModifiedOn, "lastModifiedOn", "TaxProfileLastModifiedOn", Xml::No},
                {&Profile::deletedOn, "deletedOn", "TaxProfileDeletedOn", Xml::No},
                {&Profile::error, "error", nullptr, Xml::No},
            },
        .text = {"taxProfileID", "name", "description", "firstTaxName", "firstTaxValue", "secondTaxName",
                 "secondTaxValue", "thirdTaxName", "thirdTaxValue", "lastModifiedBy", "lastModifiedOn",
                 "error"},
        .id = &Profile::taxProfileID,
        .localID = &Profile::localID,
        .modifiedOn = &Profile::lastModifiedOn,
    };
    return table;
}
