/*
 * Describes the table of roles and names jtbluserrole as the place that refers to them by RoleID.
 */
#include "db/authentication/RoleDAO.h"

#include "records/authentication/Role.h"

TableDescription RoleDAO::describe() {
    return {
        .table = "tblroles",
        .entity = "Role",
        .record = Role::describe(),
        .columns = {"RoleName", "RoleDescription", "RolePermissions"},
        .referrers = {{"jtbluserrole", "RoleID"}},
    };
}
