#include "records/calendar/SessionType.h"

#include "platform/text/Numbers.h"
#include "records/RecordTable.h"
#include "records/global/Studio.h"

const RecordTable &SessionType::describe() {
    static const auto element = [](const char *name) { return FieldRules{.element = name}; };
    static const RecordTable table{
        .name = "SessionType",
        .fields =
            {
                {&SessionType::syncID, "syncID", "SyncUniqueID", Xml::No},
                {&SessionType::localID, "localID"},
                {&SessionType::localModifiedBy, "localModifiedBy", "SessionTypeLocalLastModifiedBy",
                 Xml::Out},
                {&SessionType::localModifiedOn, "localModifiedOn", "SessionTypeLocalLastModifiedOn",
                 Xml::Out},
                {&SessionType::localDeletedOn, "localDeletedOn", "SessionTypeLocalDeletedOn", Xml::Out},
                {&SessionType::lastSentSynch, "lastSentSynch", "SessionTypeLastSentSynch", Xml::Out},
                {&SessionType::lastReceivedSynch, "lastReceivedSynch", "SessionTypeLastReceivedSynch",
                 Xml::Out},
                {&SessionType::syncedWithServer, "syncedWithServer", nullptr, Xml::Out},
                {&SessionType::sessionTypeID, "sessionTypeID", "SessionTypeID"},
                {&SessionType::parentID, "parentID", "ParentID"},
                {&SessionType::description, "description", "SessionTypeDescription"},
                {&SessionType::name, "name", "SessionTypeName"},
                {&SessionType::color, "color", "SessionTypeColor"},
                {&SessionType::defaultLength, "defaultLength", "DefaultLength", Xml::No},
                {&SessionType::onLocation, "onLocation", nullptr, Xml::No},
                {&SessionType::assigned, "assigned", nullptr, Xml::No},
                {&SessionType::modifiedBy, "modifiedBy", "SessionTypeLastModifiedBy"},
                {&SessionType::modifiedOn, "modifiedOn", "SessionTypeLastModifiedOn"},
                {&SessionType::deletedOn, "deletedOn", "SessionTypeDeletedOn"},
                {&SessionType::errorCode, "errorCode", nullptr, Xml::In},
                {&SessionType::studio, "studio", nullptr, Xml::In, element("Studio")},
                {&SessionType::subSessionTypes, "subSessionTypes", nullptr, Xml::Out,
                 element("SubsessionTypes")},
            },
        .text = {"sessionTypeID", "studio", "parentID", "name", "description", "color", "subSessionTypes",
                 "modifiedBy", "modifiedOn", "errorCode"},
        .few = {"sessionTypeID", "parentID", "description", "name", "color", "subSessionTypes", "studio"},
        .id = &SessionType::sessionTypeID,
        .localID = &SessionType::localID,
    };
    return table;
}

XmlDocument SessionType::toXML(bool primary) const {
    XmlDocument document = Record::toXML();
    if (primary)
        document.root().set_name("PrimarySessionType");
    return document;
}

int SessionType::getColor() const {
    return numbers::toInt(color.toStdString());
}

QString SessionType::getSubSessionsString() const {
    QString text;
    for (const SessionTypePtr &type : subSessionTypes)
        text += type->toString();
    return text;
}
