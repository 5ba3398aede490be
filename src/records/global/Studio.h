#pragma once

#include "records/Record.h"

// The tenant: one business account on the online service. Everything the device stores belongs to one.
struct Studio : RecordOf<Studio> {
    static const RecordTable &describe();

    const QString &getStudioPrefix() const { return studioPrefix; }
    void setStudioPrefix(const QString &prefix) { studioPrefix = prefix; }

    int localStudioID = 0; // the ID under which the row is stored
    int studioID = 0;      // the service's number of the account
    QString studioName;    // the business ID typed at login, and the StudioID text of every other table
    QString displayName;
    QString studioPrefix;
    QString studioContactFirst;
    QString studioContactLast;
    QString studioContactEmail;
    QString studioStreet;
    QString studioCity;
    QString studioState;
    QString studioZip;
    QString studioCountryCode;
    QString studioArea;
    QString studioPhone;
    QString country;
    QString language; // a locale name such as "en_US"
    QString timezone;
    QString logo = QStringLiteral("defaultLogo.jpg");
    QString website;
    QString referal; // where the account came from
    QString created; // as the service writes it
    QString lastLoggedIn;
    int loginCount = 0;
    QString pin;
    bool optedOutAnnouncements = false;
    bool optedOutCriticalAnnouncements = false;
    bool optedOutThirdParty = false;
};

using StudioPtr = std::shared_ptr<Studio>;
