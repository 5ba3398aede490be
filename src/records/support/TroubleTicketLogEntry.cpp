/*
 * Gives the record system its description of one entry in a ticket's log. The entry carries the ID
 * of its ticket in troubleTicketID, and the ticket's own table lists the entries as a field. As
 * with the ticket, one table is built on first use and shared.
 */
#include "records/support/TroubleTicketLogEntry.h"

#include "records/RecordTable.h"

const RecordTable &TroubleTicketLogEntry::describe() {
    using Entry = TroubleTicketLogEntry;
    // The attachments use "uploadedFiles" as their element and "file" as the name for an entry in
    // it. approved is marked Xml::No, so its starting value of true isn't set from the XML. The
    // names in .text choose the fields for the entry's text form and leave out timeSpent and
    // internalEntry, among others. They are strings that must match the field names above, which
    // the compiler doesn't check.
    static const RecordTable table{
        .name = "TroubleTicketLogEntry",
        .fields =
            {
                {&Entry::localModifiedBy, "localModifiedBy", "TroubleTicketLogEntryLocalLastModifiedBy",
                 Xml::No},
                {&Entry::localModifiedOn, "localModifiedOn", "TroubleTicketLogEntryLocalLastModifiedOn",
                 Xml::No},
                {&Entry::localDeletedOn, "localDeletedOn", "TroubleTicketLogEntryLocalDeletedOn", Xml::No},
                {&Entry::lastSentSynch, "lastSentSynch", "TroubleTicketLogEntryLastSentSynch", Xml::No},
                {&Entry::lastReceivedSynch, "lastReceivedSynch", "TroubleTicketLogEntryLastReceivedSynch",
                 Xml::No},
                {&Entry::troubleTicketLogEntryID, "troubleTicketLogEntryID", "TroubleTicketLogEntryID"},
                {&Entry::troubleTicketID, "troubleTicketID", "TroubleTicketID"},
                {&Entry::studioID, "studioID"},
                {&Entry::studioName, "studioName"},
                {&Entry::userID, "userID", "UserID"},
                {&Entry::username, "username"},
                {&Entry::dateSubmitted, "dateSubmitted", "TroubleTicketLogEntrySubmitted"},
                {&Entry::entry, "entry", "TroubleTicketLogEntryText"},
                {&Entry::timeSpent, "timeSpent", "TroubleTicketLogEntryTimeSpent"},
                {&Entry::internalEntry, "internalEntry", "TroubleTicketLogEntryInternal"},
                {&Entry::fromKestrow, "fromKestrow"},
                {&Entry::files, "files", nullptr, Xml::InOut, {.element = "uploadedFiles", .entry = "file"}},
                {&Entry::approved, "approved", "TroubleTicketLogEntryApproved", Xml::No},
                {&Entry::xmlDetails, "xmlDetails", "TroubleTicketLogEntryXML", Xml::No},
                {&Entry::modifiedBy, "modifiedBy", "TroubleTicketLogEntryLastModifiedBy", Xml::No},
                {&Entry::modifiedOn, "modifiedOn", "TroubleTicketLogEntryLastModifiedOn", Xml::No},
                {&Entry::deletedOn, "deletedOn", "TroubleTicketLogEntryDeletedOn", Xml::No},
            },
        .text = {"troubleTicketLogEntryID", "studioID", "studioName", "userID", "username", "dateSubmitted",
                 "entry", "files"},
        .id = &Entry::troubleTicketLogEntryID,
        .localID = &Entry::localID,
    };
    return table;
}
