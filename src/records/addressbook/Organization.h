#pragma once

#include "records/Record.h"

struct InternalError;
struct OrganizationUser;

// A business or other group in the address book, with its members.
struct Organization : RecordOf<Organization> {
    static const RecordTable &describe();

    XmlElement addXML(XmlElement parent) const override;

    // The place of a person among the members, or -1.
    int getMemberIndexByUserID(int userID) const;
    bool removeMemberByUserID(int userID);

    int localID = 0;
    int organizationID = 0;
    QString name;
    QString type; // the kind of organization as free text
    QString address;
    QString city;
    QString state;
    QString postal;
    QString phone;
    QString fax;
    QString website;
    QString notes;
    bool onLocation = false;
    QString userIDStr; // as the service sends it; nothing reads it
    std::shared_ptr<InternalError> dbError;
    QList<std::shared_ptr<OrganizationUser>> members;
};

using OrganizationPtr = std::shared_ptr<Organization>;
