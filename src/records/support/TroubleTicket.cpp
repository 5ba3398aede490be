/*
 * Gives the record system its description of a support ticket, including the log entries that it
 * contains. The table is created once, on the first call to describe(), and returned by reference.
 * The ticket's header only forward-declares the entry type, so the full definition is included
 * here, where the list of entries becomes a field.
 */
#include "records/support/TroubleTicket.h"

#include "records/RecordTable.h"
#include "records/support/TroubleTicketLogEntry.h"

const RecordTable &TroubleTicket::describe() {
    // The log entries have no second name, only the element name "Entries" for the XML. xmlDetails
    // and deletedOn are marked Xml::No like the local and synch fields. The ticket's change time
    // is called lastModifiedDate, so .modifiedOn has to point to it explicitly. People appear
    // twice, as an ID and as a name (assignedToID with assignedToName, for example), and each is a
    // separate field that nothing here keeps in step.
    static const RecordTable table{
        .name = "TroubleTicket",
        .fields =
            {
                {&TroubleTicket::localModifiedBy, "localModifiedBy", "TroubleTicketLocalLastModifiedBy",
                 Xml::No},
                {&TroubleTicket::localModifiedOn, "localModifiedOn", "TroubleTicketLocalLastModifiedOn",
                 Xml::No},
                {&TroubleTicket::localDeletedOn, "localDeletedOn", "TroubleTicketLocalDeletedOn", Xml::No},
                {&TroubleTicket::lastSentSynch, "lastSentSynch", "TroubleTicketLastSentSynch", Xml::No},
                {&TroubleTicket::lastReceivedSynch, "lastReceivedSynch", "TroubleTicketLastReceivedSynch",
                 Xml::No},
                {&TroubleTicket::troubleTicketID, "troubleTicketID", "TroubleTicketID"},
                {&TroubleTicket::studioID, "studioID", "StudioID"},
                {&TroubleTicket::studioName, "studioName", "StudioName"},
                {&TroubleTicket::type, "type", "TroubleTicketType"},
                {&TroubleTicket::product, "product", "TroubleTicketForProduct"},
                {&TroubleTicket::dateSubmitted, "dateSubmitted", "TroubleTicketSubmitted"},
                {&TroubleTicket::submittedBy, "submittedBy", "TroubleTicketSubmittedBy"},
                {&TroubleTicket::lastModifiedBy, "lastModifiedBy", "TroubleTicketLastModifiedBy"},
                {&TroubleTicket::lastModifiedByName, "lastModifiedByName", "TroubleTicketLastModifiedByName"},
                {&TroubleTicket::lastModifiedDate, "lastModifiedDate", "TroubleTicketLastModifiedDate"},
                {&TroubleTicket::status, "status", "TroubleTicketStatus"},
                {&TroubleTicket::parentID, "parentID", "TroubleTicketParentID"},
                {&TroubleTicket::title, "title", "TroubleTicketTitle"},
                {&TroubleTicket::assignedToID, "assignedToID", "TroubleTicketAssignedToUserID"},
                {&TroubleTicket::assignedToName, "assignedToName", "TroubleTicketAssignedToUsername"},
                {&TroubleTicket::logEntries, "logEntries", nullptr, Xml::InOut, {.element = "Entries"}},
                {&TroubleTicket::xmlDetails, "xmlDetails", "TroubleTicketXML", Xml::No},
                {&TroubleTicket::deletedOn, "deletedOn", "TroubleTicketDeletedOn", Xml::No},
            },
        .id = &TroubleTicket::troubleTicketID,
        .localID = &TroubleTicket::localID,
        .modifiedOn = &TroubleTicket::lastModifiedDate,
    };
    return table;
}
