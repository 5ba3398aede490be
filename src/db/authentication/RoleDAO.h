#pragma once

#include "db/TableDAO.h"

// The roles of a studio's employees, and who has which. A person has one role.
class RoleDAO : public TableDAO {
public:
    RoleDAO();

    void getUserRole(const Studio &studio, int userID);
    void createUserRole(int userID, int roleID);
    void updateUserRoleByLocalID(int userID, int oldUserID, int roleID, int oldRoleID);
    void updateUserRole(int userID, int roleID);
    void updateAllUserRoles(int oldRoleID, int newRoleID);

    static const QString getUserRoleText, createUserRoleText, updateUserRoleByLocalIDText, updateUserRoleText,
        updateAllUserRolesText;
};
