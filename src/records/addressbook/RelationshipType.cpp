#include "records/addressbook/RelationshipType.h"

#include "records/RecordTable.h"

const RecordTable &RelationshipType::describe() {
    using Type = RelationshipType;
    static const RecordTable table{
        .name = "RelationshipType",
        .fields =
            {
                {&Type::syncID, "syncID", nullptr, Xml::Out},
                {&Type::localID, "localID"},
                {&Type::localModifiedBy, "localModifiedBy", "RelationshipTypeLocalLastModifiedBy"},
                {&Type::localModifiedOn, "localModifiedOn", "RelationshipTypeLocalLastModifiedOn"},
                {&Type::localDeletedOn, "localDeletedOn", "RelationshipTypeLocalDeletedOn"},
                {&Type::lastSentSynch, "lastSentSynch", "RelationshipTypeLastSentSynch"},
                {&Type::lastReceivedSynch, "lastReceivedSynch", "RelationshipTypeLastReceivedSynch"},
                {&Type::syncedWithServer, "syncedWithServer"},
                {&Type::relationshipTypeID, "relationshipTypeID", "RelationshipTypeID"},
                {&Type::name, "name", "RelationshipTypeName"},
                {&Type::description, "description", "RelationshipTypeDescription"},
                {&Type::modifiedBy, "modifiedBy", "RelationshipTypeLastModifiedBy"},
                {&Type::modifiedOn, "modifiedOn", "RelationshipTypeLastModifiedOn"},
                {&Type::deletedOn, "deletedOn", "RelationshipTypeDeletedOn"},
                {&Type::errorCode, "errorCode", nullptr, Xml::No},
            },
        .text = {"relationshipTypeID", "name", "modifiedBy", "modifiedOn", "errorCode"},
        .few = {"relationshipTypeID", "name"},
        .fewName = "Relationship",
        .id = &Type::relationshipTypeID,
        .localID = &Type::localID,
    };
    return table;
}
