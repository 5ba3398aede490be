#pragma once

#include "db/TableDAO.h"

// The organizations to which people belong, with their members. People bring their own memberships:
// "UserOrganizations" in UserDAO.
struct OrganizationDAO : TableDAOOf<OrganizationDAO> {
    static TableDescription describe();

    // The names on both sides of a membership, for reads of its rows.
    static constexpr const char *Names =
        "tblorganizations.OrganizationName, tblusers.UserFirst, tblusers.UserLast, tblusers.UserBusiness";
    static constexpr const char *NamesJoined =
        " LEFT JOIN main.tblorganizations"
        " ON tblorganizations.OrganizationID = jtblorganizationuser.OrganizationID"
        " AND tblorganizations.OrganizationDeletedOn = 0 AND tblorganizations.OrganizationLocalDeletedOn = 0"
        " LEFT JOIN main.tblusers ON tblusers.UserID = jtblorganizationuser.UserID";
};
