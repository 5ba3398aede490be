#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Studio;

// A kind of appointment: a primary type, or a sub-type of one. Its colour is that of its sessions on the
// calendar.
struct SessionType : RecordOf<SessionType> {
    static const RecordTable &describe();

    // As a session's primary type, the element is called so.
    XmlDocument toXML(bool primary = false) const;
    int getColor() const;
    QString getSubSessionsString() const;

    int localID = 0;
    int sessionTypeID = 0;
    int parentID = 0; // 0 for a primary type, otherwise the primary type that it belongs to
    QString name;
    QString description;
    QString color;                  // the decimal text of an RGB number
    qint64 defaultLength = 1800000; // of a session, in milliseconds
    bool onLocation = false;
    bool assigned = true;
    Lazy<Studio> studio;
    QList<std::shared_ptr<SessionType>> subSessionTypes;
};

using SessionTypePtr = std::shared_ptr<SessionType>;
