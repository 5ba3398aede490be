#include "records/addressbook/Organization.h"

#include "records/RecordTable.h"
#include "records/addressbook/OrganizationUser.h"

namespace {

// Each member's ID, followed by a comma.
void writeMemberIDs(const Record &record, XmlElement element) {
    QByteArray ids;
    for (const OrganizationUserPtr &member : static_cast<const Organization &>(record).members)
        ids += QByteArray::number(member->userID) + ',';
    if (!ids.isEmpty())
        element.text().set(ids.constData());
}

} // namespace

const RecordTable &Organization::describe() {
    static const RecordTable table{
        .name = "Organization",
        .fields =
            {
                {&Organization::syncID, "syncID"},
                {&Organization::localID, "localID"},
                {&Organization::localModifiedBy, "localModifiedBy", "OrganizationLocalLastModifiedBy"},
                {&Organization::localModifiedOn, "localModifiedOn", "OrganizationLocalLastModifiedOn"},
                {&Organization::localDeletedOn, "localDeletedOn", "OrganizationLocalDeletedOn"},
                {&Organization::lastSentSynch, "lastSentSynch", "OrganizationLastSentSynch"},
                {&Organization::lastReceivedSynch, "lastReceivedSynch", "OrganizationLastReceivedSynch"},
                {&Organization::syncedWithServer, "syncedWithServer"},
                {&Organization::organizationID, "organizationID", "OrganizationID"},
                {&Organization::name, "name", "OrganizationName"},
                {&Organization::type, "type", "OrganizationType"},
                {&Organization::address, "address", "OrganizationAddress"},
                {&Organization::city, "city", "OrganizationCity"},
                {&Organization::state, "state", "OrganizationState"},
                {&Organization::postal, "postal", "OrganizationPostal"},
                {&Organization::phone, "phone", "OrganizationPhone"},
                {&Organization::fax, "fax", "OrganizationFax"},
                {&Organization::onLocation, "onLocation"},
                {&Organization::website, "website", "OrganizationWebsite"},
                {&Organization::notes, "notes", "OrganizationNotes"},
                {&Organization::modifiedBy, "modifiedBy", "OrganizationLastModifiedBy"},
                {&Organization::modifiedOn, "modifiedOn", "OrganizationLastModifiedOn"},
                {&Organization::deletedOn, "deletedOn", "OrganizationDeletedOn"},
                {&Organization::members, "members"},
                {"userID", nullptr, writeMemberIDs},
                {&Organization::userIDStr, "userIDStr", nullptr, Xml::In},
                {&Organization::errorCode, "errorCode", nullptr, Xml::No},
            },
        .text = {"organizationID", "name", "type", "address", "city", "state", "postal", "phone", "fax",
                 "website", "notes", "modifiedBy", "modifiedOn", "errorCode"},
        .few = {"organizationID", "name", "type", "address", "city", "state", "postal", "phone", "fax",
                "website", "notes", "onLocation", "modifiedBy", "modifiedOn", "userID"},
        .id = &Organization::organizationID,
        .localID = &Organization::localID,
    };
    return table;
}

XmlElement Organization::addXML(XmlElement parent) const {
    const XmlElement element = Record::addXML(parent);
    xml::setAttribute(element, "type", type);
    return element;
}

int Organization::getMemberIndexByUserID(int userID) const {
    const auto found =
        std::ranges::find(members, userID, [](const OrganizationUserPtr &member) { return member->userID; });
    return found == members.end() ? -1 : static_cast<int>(found - members.begin());
}

bool Organization::removeMemberByUserID(int userID) {
    const int index = getMemberIndexByUserID(userID);
    if (index >= 0)
        members.removeAt(index);
    return index >= 0;
}
