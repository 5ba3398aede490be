#include "records/calendar/Session.h"

#include "platform/text/Numbers.h"
#include "records/RecordTable.h"
#include "records/addressbook/User.h"
#include "records/calendar/Equipment.h"
#include "records/calendar/Location.h"
#include "records/calendar/SessionType.h"
#include "records/global/Studio.h"

const RecordTable &Session::describe() {
    static const auto afresh = [](const char *element) {
        return FieldRules{.element = element, .replaces = true};
    };
    static const FieldRules canBeAbsent{.canBeAbsent = true}, ownMarkup{.markup = true, .asElement = true},
        time{.together = true};
    static const RecordTable table{
        .name = "Session",
        .fields =
            {
                {&Session::localID, "localID", nullptr, Xml::In},
                {&Session::sessionID, "sessionID", "SessionID"},
                {&Session::syncID, "syncID", "SyncUniqueID", Xml::InOut, {.keepUnlessSaid = true}},
                {&Session::sessionNumber, "sessionNumber", "SessionNumber"},
                {&Session::typeSession, "typeSession"},
                {&Session::name, "name", "SessionName"},
                {&Session::startDateTime, "startDateTime", "SessionStartDateTime", Xml::InOut, time},
                {&Session::endDateTime, "endDateTime", "SessionEndDateTime", Xml::InOut, time},
                {&Session::eventColor, "eventColor", "SessionColor"},
                {&Session::notes, "notes", "SessionNote"},
                {&Session::onLocation, "onLocation"},
                {&Session::alertFired, "alertFired"},
                {&Session::primarySessionType, "primarySessionType", nullptr, Xml::InOut,
                 afresh("PrimarySessionType")},
                {&Session::modifiedBy, "modifiedBy", "SessionLastModifiedBy"},
                {&Session::modifiedOn, "modifiedOn", "SessionLastModifiedOn"},
                {&Session::studio, "studio", nullptr, Xml::InOut, {.element = "Studio"}},
                {&Session::marketingCampaignID, "marketingCampaignID", "MarketingCampaignID"},
                {&Session::sendReminder, "sendReminder", "SessionReminder"},
                {&Session::recurring, "recurring", "SessionRecurring"},
                {&Session::rrules, "rrules", "SessionRRules", Xml::InOut, canBeAbsent},
                {&Session::exrules, "exrules", "SessionExRules", Xml::InOut, canBeAbsent},
                {&Session::rdates, "rdates", "SessionRDates", Xml::InOut, canBeAbsent},
                {&Session::exdates, "exdates", "SessionExDates", Xml::InOut, canBeAbsent},
                {&Session::canceledBy, "canceledBy", "CanceledBy"},
                {&Session::canceledOn, "canceledOn", "CanceledOn"},
                {&Session::canceledReason, "canceledReason", "CanceledReason"},
                {&Session::confirmed, "confirmed", "Confirmed"},
                {&Session::overrideConflict, "overrideConflict", "OverrideConflict"},
                {&Session::sessionXML, "sessionXML", "SessionXML", Xml::InOut, ownMarkup},
                {&Session::sessionTypes, "sessionTypes", nullptr, Xml::InOut, afresh("SessionTypes")},
                {&Session::photographers, "photographers", nullptr, Xml::InOut, afresh("Photographers")},
                {&Session::assistants, "assistants", nullptr, Xml::InOut, afresh("Assistants")},
                {&Session::customers, "customers", nullptr, Xml::InOut, afresh("Customers")},
                {&Session::equipment, "equipment", nullptr, Xml::InOut, afresh("Equipment")},
                {&Session::locations, "locations", nullptr, Xml::InOut, afresh("Locations")},
                {&Session::deletedOn, "deletedOn", "SessionDeletedOn", Xml::In},
                {&Session::isCorrupted, "isCorrupted", "IsCorrupted", Xml::No},
                {&Session::localModifiedBy, "localModifiedBy", "SessionLocalLastModifiedBy", Xml::No},
                {&Session::localModifiedOn, "localModifiedOn", "SessionLocalLastModifiedOn", Xml::No},
                {&Session::localDeletedOn, "localDeletedOn", "SessionLocalDeletedOn", Xml::No},
                {&Session::lastSentSynch, "lastSentSynch", "SessionLastSentSynch", Xml::No},
                {&Session::lastReceivedSynch, "lastReceivedSynch", "SessionLastReceivedSynch", Xml::No},
                {&Session::errorCode, "errorCode", nullptr, Xml::No},
                {&Session::diskSpace, "diskSpace", nullptr, Xml::No},
                {&Session::resourceId, "resourceId", nullptr, Xml::No},
                {&Session::clientFirstName, "clientFirstName", nullptr, Xml::No},
                {&Session::clientLastName, "clientLastName", nullptr, Xml::No},
                {&Session::conflictList, "conflictList", nullptr, Xml::No},
            },
        .text = {"sessionID", "sessionNumber", "studio", "typeSession", "name", "startDateTime",
                 "endDateTime", "eventColor", "primarySessionType", "photographers", "assistants",
                 "customers", "equipment", "locations", "modifiedBy", "modifiedOn", "errorCode"},
        .few = {"sessionID",   "sessionNumber", "typeSession", "name",         "startDateTime",
                "endDateTime", "eventColor",    "notes",       "onLocation",   "modifiedBy",
                "modifiedOn",  "alertFired",    "recurring",   "rrules",       "exrules",
                "rdates",      "exdates",       "studio",      "sessionTypes", "photographers",
                "assistants",  "customers",     "locations",   "equipment",    "primarySessionType"},
        .id = &Session::sessionID,
        .localID = &Session::localID,
        .knownBy = {"name", "startDateTime"},
        .idPrefix = "S_",
    };
    return table;
}

void Session::readXMLData(XmlElement element) {
    Record::readXMLData(element);
    setStudio(studio);
}

void Session::setStudio(const std::shared_ptr<Studio> &owner) {
    studio = primarySessionType->studio = owner;
    for (const auto &type : sessionTypes)
        type->studio = owner;
    for (const auto &people : {photographers, assistants, customers})
        for (const auto &person : people)
            person->studio = owner;
}

XmlElement Session::addXML(XmlElement parent) const {
    if (sessionID == None) {
        XmlElement element = parent.append_child("Session");
        xml::setAttribute(element, "id", QStringLiteral("S_-1"));
        addFields(element, {"sessionID"});
        return element;
    }
    return Record::addXML(parent);
}

XmlDocument Session::toDueDateXML() const {
    XmlDocument document;
    addDueDateXML(document.top());
    return document;
}

XmlElement Session::addDueDateXML(XmlElement parent) const {
    XmlElement element = addXML(parent);
    element.set_name("dueDateSession");
    for (const char *left :
         {"syncID", "canceledBy", "canceledOn", "canceledReason", "confirmed", "overrideConflict"})
        element.remove_child(left);
    return element;
}

int Session::getEventColor() const {
    return numbers::toInt(eventColor.toStdString());
}
