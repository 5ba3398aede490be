#pragma once

#include "db/BaseDAO.h"

// The entries of a ticket's log, one by one, and the files attached to them. A ticket is read and written
// with its log.
struct TroubleTicketLogEntryDAO : BaseDAO {
    void deleteItem(int entryID) {
        deleteRows("deleteItem", "tbltroubleticketlogentries", {{"TroubleTicketLogEntryID", entryID}});
    }

    // By their addresses, in the order in which they were attached.
    void getFilesForEntry(int entryID) {
        selectRows("getFilesForEntry", "TroubleTicketFileUrl", "tbltroubleticketfiles",
                   {{"TroubleTicketLogEntryID", entryID}});
    }
    void createFileForEntry(int entryID, const QString &url) {
        insertRow("createFileForEntry", "tbltroubleticketfiles",
                  {{"TroubleTicketLogEntryID", entryID}, {"TroubleTicketFileUrl", url}});
    }
    void deleteFilesForEntry(int entryID) {
        deleteRows("deleteFilesForEntry", "tbltroubleticketfiles", {{"TroubleTicketLogEntryID", entryID}});
    }
};
