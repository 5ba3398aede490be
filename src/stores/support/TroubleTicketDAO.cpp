/*
 * Describes how tickets and their log entries lie in the database, and adds two statements to
 * those that the base derives from that description. Both start from text that `table()` supplies,
 * so a change in the description reaches them too. Values are bound by position and must follow
 * the order of the question marks.
 */
#include "stores/support/TroubleTicketDAO.h"

#include "records/global/Studio.h"
#include "records/support/TroubleTicket.h"
#include "records/support/TroubleTicketLogEntry.h"

// The log table appears twice: as a referrer, because its rows carry the ticket's ID, and as owned
// rows that make up `logEntries`. An entry belongs to the log only while both of its deletion
// stamps are 0; with stamps 0 and 5 it is left out.
TableDescription TroubleTicketDAO::describe() {
    return {
        .table = "tbltroubletickets",
        .entity = "TroubleTicket",
        .record = TroubleTicket::describe(),
        .columns = {onlyNew("StudioID", "studioID"), "TroubleTicketType", "TroubleTicketForProduct",
                    "TroubleTicketSubmitted", "TroubleTicketSubmittedBy", "TroubleTicketLastModifiedByName",
                    "TroubleTicketLastModifiedDate", "TroubleTicketStatus", "TroubleTicketParentID",
                    "TroubleTicketTitle", "TroubleTicketAssignedToUserID", "TroubleTicketAssignedToUsername",
                    "TroubleTicketXML"},
        .dueSinceReceived = " LIMIT 1",
        .studioColumn = "StudioName",
        .endsInCache = true,
        .referrers = {{"tbltroubleticketlogentries", "TroubleTicketID"}},
        .owned = {{
            .field = "logEntries",
            .name = "LogEntries",
            .table = "tbltroubleticketlogentries",
            .owner = "TroubleTicketID",
            .columns = {"StudioID", "UserID", "TroubleTicketLogEntrySubmitted", "TroubleTicketLogEntryText",
                        "TroubleTicketLogEntryTimeSpent", "TroubleTicketLogEntryInternal",
                        "TroubleTicketLogEntryApproved", "TroubleTicketLogEntryXML",
                        "TroubleTicketLogEntryLastModifiedBy", "TroubleTicketLogEntryLastModifiedOn",
                        "TroubleTicketLogEntryDeletedOn", "TroubleTicketLogEntryLastSentSynch",
                        "TroubleTicketLogEntryLastReceivedSynch", "TroubleTicketLogEntryLocalLastModifiedBy",
                        "TroubleTicketLogEntryLocalLastModifiedOn", "TroubleTicketLogEntryLocalDeletedOn"},
            .key = "TroubleTicketLogEntryID",
            .where = "TroubleTicketLogEntryDeletedOn = 0 AND TroubleTicketLogEntryLocalDeletedOn = 0",
            .goWithRecord = true,
        }},
    };
}

// The text is built once, at the first call. `select` has to end in white space, since `WHERE` is
// joined on directly.
void TroubleTicketDAO::getData(const Studio &studio) {
    static const QString text = table().select + QLatin1String("WHERE tbltroubletickets.StudioName = ?;");
    query("getData", text, {studio.studioName});
}

// Puts two more assignments in front of the usual ones: `SET a = ?` becomes `SET
// TroubleTicketLastModifiedByName = ?, TroubleTicketLastModifiedDate = ?, a = ?`. The added text
// ends in a comma, so at least one assignment must follow.
void TroubleTicketDAO::deleteItem(const RecordPtr &record, const Studio &studio) {
    static const QString text =
        QString(table().deleteItemText)
            .replace(QLatin1String(" SET "), QLatin1String(" SET TroubleTicketLastModifiedByName = ?,"
                                                           " TroubleTicketLastModifiedDate = ?, "));
    // The cast isn't checked: the record must be a ticket.
    const auto &ticket = static_cast<const TroubleTicket &>(*record);
    // The name and the date come first because their question marks do.
    query("deleteItem", text,
          QList<SqlValue>{ticket.lastModifiedByName, ticket.lastModifiedDate} +
              table().changes(ticket, studio) + table().scope(studio) +
              QList<SqlValue>{ticket.troubleTicketID});
}
