#pragma once

#include "db/TableDAO.h"

// The support tickets of a studio, with their log.
struct TroubleTicketDAO : TableDAOOf<TroubleTicketDAO> {
    static TableDescription describe();

    // Deleted tickets, too.
    void getData(const Studio &studio) override;
    // One that was changed here since it last came.
    void getDataNotSynched(const Studio &studio) override;

    // The files attached to an entry of a ticket's log, by their addresses.
    void getFilesForEntry(int entryID);
    void createFileForEntry(int entryID, const QString &url);
    void deleteFilesForEntry(int entryID);
};
