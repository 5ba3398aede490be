#include "stores/support/TroubleTicketDAO.h"

#include "records/global/Studio.h"
#include "records/support/TroubleTicket.h"
#include "records/support/TroubleTicketLogEntry.h"

TableDescription TroubleTicketDAO::describe() {
    return {
        .table = "tbltroubletickets",
        .entity = "TroubleTicket",
        .record = TroubleTicket::describe(),
        .columns = {{"StudioID", nullptr,
                     "(SELECT IFNULL(MAX(StudioID), 0) FROM main.tblstudios WHERE StudioName = ?)"},
                    "TroubleTicketType",
                    "TroubleTicketForProduct",
                    "TroubleTicketSubmitted",
                    "TroubleTicketSubmittedBy",
                    "TroubleTicketLastModifiedByName",
                    "TroubleTicketLastModifiedDate",
                    "TroubleTicketStatus",
                    "TroubleTicketParentID",
                    "TroubleTicketTitle",
                    "TroubleTicketAssignedToUserID",
                    "TroubleTicketAssignedToUsername",
                    "TroubleTicketXML"},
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

void TroubleTicketDAO::getData(const Studio &studio) {
    static const QString text = table().select + QLatin1String("WHERE tbltroubletickets.StudioName = ?;");
    query("getData", text, {studio.studioName});
}

void TroubleTicketDAO::getDataNotSynched(const Studio &studio) {
    static const QString text =
        table().select +
        QLatin1String("WHERE tbltroubletickets.StudioName = ? AND"
                      " TroubleTicketLocalLastModifiedOn > TroubleTicketLastReceivedSynch LIMIT 1;");
    query("getDataNotSynched", text, {studio.studioName});
}

void TroubleTicketDAO::getFilesForEntry(int entryID) {
    query("getFilesForEntry",
          QStringLiteral("SELECT TroubleTicketFileUrl FROM main.tbltroubleticketfiles"
                         " WHERE TroubleTicketLogEntryID = ? ORDER BY rowid;"),
          {entryID});
}

void TroubleTicketDAO::createFileForEntry(int entryID, const QString &url) {
    query("createFileForEntry",
          QStringLiteral("INSERT INTO main.tbltroubleticketfiles (TroubleTicketLogEntryID,"
                         " TroubleTicketFileUrl) VALUES (?, ?);"),
          {entryID, url});
}

void TroubleTicketDAO::deleteFilesForEntry(int entryID) {
    query("deleteFilesForEntry",
          QStringLiteral("DELETE FROM main.tbltroubleticketfiles WHERE TroubleTicketLogEntryID = ?;"),
          {entryID});
}
