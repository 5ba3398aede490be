#include "db/authentication/RoleDAO.h"

#include "records/authentication/Role.h"
#include "records/global/Studio.h"

namespace {

const TableDescription Table{
    .table = "tblroles",
    .entity = "Role",
    .record = Role::describe(),
    .columns = {"RoleName", "RoleDescription", "RolePermissions"},
};
const TableTexts Texts(Table);

} // namespace

const QString RoleDAO::getUserRoleText =
    QStringLiteral("SELECT %1 FROM main.tblroles LEFT JOIN main.jtbluserrole ON tblroles.RoleID = "
                   "jtbluserrole.RoleID WHERE %2 AND jtbluserrole.UserID = ?;")
        .arg(Texts.columns, Texts.live);
const QString RoleDAO::createUserRoleText = sql::insert("jtbluserrole", {"UserID", "RoleID"});
const QString RoleDAO::updateUserRoleByLocalIDText =
    QStringLiteral("UPDATE main.jtbluserrole SET UserID = ?, RoleID = ? WHERE UserID = ? AND RoleID = ?;");
const QString RoleDAO::updateUserRoleText =
    QStringLiteral("UPDATE main.jtbluserrole SET RoleID = ? WHERE UserID = ?;");
const QString RoleDAO::updateAllUserRolesText =
    QStringLiteral("UPDATE main.jtbluserrole SET RoleID = ? WHERE RoleID = ?;");

RoleDAO::RoleDAO()
    : TableDAO(Table, Texts) {}

void RoleDAO::getUserRole(const Studio &studio, int userID) {
    run("getUserRole", {getUserRoleText, {studio.studioName, userID}});
}

void RoleDAO::createUserRole(int userID, int roleID) {
    run("create", {createUserRoleText, {userID, roleID}});
}

void RoleDAO::updateUserRoleByLocalID(int userID, int oldUserID, int roleID, int oldRoleID) {
    run("updateUserRoleByLocalID", {updateUserRoleByLocalIDText, {userID, roleID, oldUserID, oldRoleID}});
}

void RoleDAO::updateUserRole(int userID, int roleID) {
    run("updateUserRole", {updateUserRoleText, {roleID, userID}});
}

void RoleDAO::updateAllUserRoles(int oldRoleID, int newRoleID) {
    run("updateAllUserRoles", {updateAllUserRolesText, {newRoleID, oldRoleID}});
}
