#include "db/addressbook/RelationshipTypeDAO.h"

#include "records/addressbook/RelationshipType.h"

const TableTexts &RelationshipTypeDAO::table() {
    return described([] {
        return TableDescription{
            .table = "tblrelationshiptypes",
            .entity = "RelationshipType",
            .record = RelationshipType::describe(),
            .columns = {"RelationshipTypeName", "RelationshipTypeDescription"},
            .nameColumn = "RelationshipTypeName",
            .referrers = {{"jtbluserrelationship", "RelationshipTypeID"}},
        };
    });
}
