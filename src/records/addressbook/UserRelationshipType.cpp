#include "records/addressbook/UserRelationshipType.h"

#include "records/RecordTable.h"
#include "records/addressbook/User.h"

const RecordTable &UserRelationshipType::describe() {
    using Link = UserRelationshipType;
    static const RecordTable table{
        .name = "UserRelationship",
        .fields =
            {
                {&Link::userRelationshipID, "userRelationshipID", "UserRelationshipID"},
                {&Link::relationshipTypeID,
                 "relationshipTypeID",
                 "RelationshipTypeID",
                 Xml::InOut,
                 {.refersTo = "RelationshipType", .leads = true}},
                {&Link::relationshipTypeName, "relationshipTypeName", "RelationshipTypeName"},
                {&Link::userID, "userID", "SecondaryUserID", Xml::InOut, {.refersTo = "User", .leads = true}},
                {&Link::clientName, "clientName"},
                {&Link::clientFirstName, "clientFirstName", nullptr, Xml::No},
                {&Link::clientLastName, "clientLastName", nullptr, Xml::No},
                {&Link::secondaryRelation, "secondaryRelation", nullptr, Xml::No},
            },
        .few = {"userRelationshipID", "relationshipTypeID", "relationshipTypeName", "userID", "clientName",
                "secondaryRelation"},
        .fewName = "RelationshipType",
        .id = &Link::userRelationshipID,
        .localID = &Link::localUserRelationshipID,
        .knownBy = {"relationshipTypeID", "userID"},
        .isPart = true,
        .tracksChanges = false,
    };
    return table;
}

void UserRelationshipType::fromDB(const SqlRow &row) {
    Record::fromDB(row);
    clientName = User::nameForSorting(row.text("UserLast"), row.text("UserFirst"), row.text("UserBusiness"));
}

// The service has two forms for the other direction; the second one counts where it sends both.
void UserRelationshipType::readXMLData(XmlElement element) {
    Record::readXMLData(element);
    XmlElement other = element.child("secondaryRelation").child("UserRelationshipType");
    if (!other)
        other = element.child("UserRelationship");
    if (other) {
        secondaryRelation = std::make_shared<UserRelationshipType>();
        secondaryRelation->readXMLData(other);
    }
}

XmlElement UserRelationshipType::addXML(XmlElement parent) const {
    const XmlElement element = Record::addXML(parent);
    if (secondaryRelation)
        secondaryRelation->addXML(element);
    return element;
}
