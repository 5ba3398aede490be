#include "records/authentication/Role.h"

#include "records/RecordTable.h"

const RecordTable &Role::describe() {
    static const RecordTable table{
        .name = "Role",
        .fields =
            {
                {&Role::localID, "localID", nullptr, Xml::No},
                {&Role::localModifiedBy, "localModifiedBy", "RoleLocalLastModifiedBy", Xml::No},
                {&Role::localModifiedOn, "localModifiedOn", "RoleLocalLastModifiedOn", Xml::No},
                {&Role::localDeletedOn, "localDeletedOn", "RoleLocalDeletedOn", Xml::No},
                {&Role::lastSentSynch, "lastSentSynch", "RoleLastSentSynch", Xml::No},
                {&Role::lastReceivedSynch, "lastReceivedSynch", "RoleLastReceivedSynch", Xml::No},
                {&Role::roleID, "roleID", "RoleID"},
                {&Role::name, "name", "RoleName"},
                {&Role::description, "description", "RoleDescription"},
                {&Role::permissions, "permissions", "RolePermissions", Xml::InOut, {.markup = true}},
                {&Role::modifiedBy, "modifiedBy", "RoleLastModifiedBy"},
                {&Role::modifiedOn, "modifiedOn", "RoleLastModifiedOn"},
                {&Role::deletedOn, "deletedOn", "RoleDeletedOn", Xml::No},
                {&Role::errorCode, "errorCode", nullptr, Xml::No},
            },
        .text = {"roleID", "name", "permissions", "modifiedBy", "modifiedOn", "errorCode"},
        .few = {"roleID", "name", "description", "modifiedBy", "modifiedOn", "permissions"},
        .id = &Role::roleID,
        .localID = &Role::localID,
        .textBrackets = "()",
    };
    return table;
}
