#include "db/addressbook/RelationshipTypeDAO.h"

#include "records/addressbook/RelationshipType.h"

namespace {

const TableDescription Table{
    .table = "tblrelationshiptypes",
    .entity = "RelationshipType",
    .record = RelationshipType::describe(),
    .columns = {"RelationshipTypeName", "RelationshipTypeDescription"},
    .nameColumn = "RelationshipTypeName",
    .sharedLookup = true,
};
const TableTexts Texts(Table);

} // namespace

RelationshipTypeDAO::RelationshipTypeDAO()
    : TableDAO(Table, Texts) {}
