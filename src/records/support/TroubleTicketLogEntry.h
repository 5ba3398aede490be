#pragma once

#include "records/Record.h"

#include <QStringList>

// One entry in a support ticket's log.
struct TroubleTicketLogEntry : RecordOf<TroubleTicketLogEntry> {
    static const RecordTable &describe();

    int localID = 0;
    int studioID = 0;
    QString studioName;
    int troubleTicketLogEntryID = 0;
    int troubleTicketID = 0;
    int userID = 0;
    QString username;
    qint64 dateSubmitted = 0;
    QString entry;
    int timeSpent = 0;
    bool internalEntry = false;
    bool fromKestrow = false;
    bool approved = true;
    QString xmlDetails; // a document
    QStringList files;  // the addresses of the attachments
};

using TroubleTicketLogEntryPtr = std::shared_ptr<TroubleTicketLogEntry>;
