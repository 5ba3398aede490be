#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Equipment;
struct InternalError;
struct Location;
struct SessionType;
struct Studio;
struct User;

// One appointment of the studio's calendar, with the people, equipment and places booked for it.
struct Session : RecordOf<Session> {
    static const RecordTable &describe();

    // The ID of the session in an invoice that has none.
    static constexpr int None = -1;

    void readXMLData(XmlElement element) override;
    XmlElement addXML(XmlElement parent) const override;
    // The session as an invoice's due date.
    XmlDocument toDueDateXML() const;
    XmlElement addDueDateXML(XmlElement parent) const;
    int getEventColor() const;
    // Also gives the studio to the session's types and people.
    void setStudio(const std::shared_ptr<Studio> &owner);

    int localID = 0;
    int sessionID = 0;
    int sessionNumber = 0;
    bool typeSession = false;
    QString name;
    QString notes;
    QString startDateTime; // the decimal text of milliseconds since 1970, as is endDateTime
    QString endDateTime;
    QString eventColor; // the decimal text of an RGB number
    bool sendReminder = false;
    bool onLocation = false;
    bool overrideConflict = false;
    QString sessionXML; // the service's own markup, which goes back to it unchanged
    int marketingCampaignID = 0;
    bool recurring = false;
    QString rrules; // null when the session has none, as are the next three
    QString exrules;
    QString rdates;
    QString exdates;
    int canceledBy = 0;
    qint64 canceledOn = 0;
    QString canceledReason;
    qint64 confirmed = 0;
    bool alertFired = false;
    int isCorrupted = 0;
    qint64 diskSpace = 0; // of the session's files
    QString resourceId;
    QString clientFirstName;
    QString clientLastName;
    std::shared_ptr<InternalError> dbError; // of the last write that failed
    Lazy<Studio> studio;
    Lazy<SessionType> primarySessionType;
    QList<std::shared_ptr<SessionType>> sessionTypes; // sub-types of the primary type
    QList<std::shared_ptr<User>> photographers;
    QList<std::shared_ptr<User>> assistants;
    QList<std::shared_ptr<User>> customers; // the first one is the session's client
    QList<std::shared_ptr<Equipment>> equipment;
    QList<std::shared_ptr<Location>> locations;
    QList<std::shared_ptr<Session>> conflictList; // at the same time, with the same people or things
};

using SessionPtr = std::shared_ptr<Session>;
