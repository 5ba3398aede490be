#include "db/addressbook/RelationshipTypeDAO.h"

#include "records/addressbook/RelationshipType.h"

TableDescription RelationshipTypeDAO::describe() {
    return {
        .table = "tblrelationshiptypes",
        .entity = "RelationshipType",
        .one = "relationship type",
        .many = "relationship types",
        .record = RelationshipType::describe(),
        .columns = {"RelationshipTypeName", "RelationshipTypeDescription"},
        .nameColumn = "RelationshipTypeName",
        .referrers = {{"jtbluserrelationship", "RelationshipTypeID"}},
    };
}
