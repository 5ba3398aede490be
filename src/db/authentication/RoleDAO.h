#pragma once

#include "db/TableDAO.h"

// The roles of a studio's employees. Who has which is read and written with people: "UserRole" in UserDAO.
struct RoleDAO : TableDAOOf<RoleDAO> {
    static TableDescription describe();

    // Gives another role to a person who has one. The second form also changes the person's ID.
    void updateUserRole(int userID, int roleID) {
        updateRows("updateUserRole", "jtbluserrole", {{"RoleID", roleID}}, {{"UserID", userID}});
    }
    void updateUserRoleByLocalID(int userID, int oldUserID, int roleID, int oldRoleID) {
        updateRows("updateUserRoleByLocalID", "jtbluserrole", {{"UserID", userID}, {"RoleID", roleID}},
                   {{"UserID", oldUserID}, {"RoleID", oldRoleID}});
    }
};
