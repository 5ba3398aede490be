#pragma once

#include "records/Record.h"

struct TroubleTicketLogEntry;

// A question or problem that the studio raised with support.
struct TroubleTicket : RecordOf<TroubleTicket> {
    static const RecordTable &describe();

    void readFromXML(XmlElement element) { readXMLData(element); }

    int localID = 0;
    int studioID = 0;
    QString studioName;
    int troubleTicketID = 0;
    QString type;
    QString product;
    qint64 dateSubmitted = 0;
    int submittedBy = 0;
    int lastModifiedBy = 0; // a person's ID
    QString lastModifiedByName;
    qint64 lastModifiedDate = 0;
    QString status;
    int parentID = 0;
    QString title;
    int assignedToID = 0;
    QString assignedToName;
    QString xmlDetails; // a document
    QList<std::shared_ptr<TroubleTicketLogEntry>> logEntries;
};
