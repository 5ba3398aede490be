#include "db/authentication/RoleDAO.h"

#include "records/authentication/Role.h"

const TableTexts &RoleDAO::table() {
    return described([] {
        return TableDescription{
            .table = "tblroles",
            .entity = "Role",
            .record = Role::describe(),
            .columns = {"RoleName", "RoleDescription", "RolePermissions"},
            .referrers = {{"jtbluserrole", "RoleID"}},
        };
    });
}
