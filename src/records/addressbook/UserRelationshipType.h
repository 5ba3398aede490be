#pragma once

#include "records/Record.h"

// One link between two people as one of them sees it.
struct UserRelationshipType : RecordOf<UserRelationshipType> {
    static const RecordTable &describe();

    void fromDB(const SqlRow &row) override;
    void readXMLData(XmlElement element) override;
    XmlElement addXML(XmlElement parent) const override;
    // The service knows all of it, the other direction included.
    void keepUncarried(const Record &) override {}
    // The other person's name; none where the kind of link isn't known.
    QString listName() const override { return relationshipTypeName.isEmpty() ? QString() : clientName; }
    // The context menu of lists knows a relationship by this text.
    QString toString() const override { return QStringLiteral("[object UserRelationshipType]"); }

    int localUserRelationshipID = 0;
    int userRelationshipID = 0; // 0 until stored
    int relationshipTypeID = 0; // the kind of link in this direction
    QString relationshipTypeName;
    int userID = 0; // the other person
    QString clientName;
    QString clientFirstName;
    QString clientLastName;
    std::shared_ptr<UserRelationshipType> secondaryRelation; // the same link as the other person sees it
};

using UserRelationshipTypePtr = std::shared_ptr<UserRelationshipType>;
