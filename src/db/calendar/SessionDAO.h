#pragma once

#include "db/TableDAO.h"

// The appointments of the studio's calendar, with the links to everyone and everything booked for them.
// Invoices and tasks bring their own: "InvoiceSessions" in InvoiceDAO, "TaskSessions" in TaskDAO.
struct SessionDAO : TableDAOOf<SessionDAO> {
    static TableDescription describe();

    // The sessions that start at one of the two times or between them, in order.
    static const QString &getDataBetweenDatesText();
    void getDataBetweenDates(const Studio &studio, qint64 from, qint64 to);

    // Takes the session from all tasks.
    void deleteAllTaskSessionsBySessionID(int sessionID) {
        deleteRows("deleteAllTaskSessionsBySessionID", "jtbltasksession", {{"SessionID", sessionID}});
    }
};
