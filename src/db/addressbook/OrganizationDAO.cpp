#include "db/addressbook/OrganizationDAO.h"

#include "records/addressbook/Organization.h"
#include "records/addressbook/OrganizationUser.h"

TableDescription OrganizationDAO::describe() {
    return {
        .table = "tblorganizations",
        .entity = "Organization",
        .one = "organization",
        .many = "organizations",
        .record = Organization::describe(),
        .columns = {"OrganizationName", "OrganizationType", "OrganizationAddress", "OrganizationCity",
                    "OrganizationState", "OrganizationPostal", "OrganizationPhone", "OrganizationFax",
                    "OrganizationWebsite", "OrganizationNotes"},
        .nameColumn = "OrganizationName",
        .referrers = {{"jtblorganizationuser", "OrganizationID"}},
        .owned = {{
            .field = "members",
            .name = "OrganizationUsers",
            .table = "jtblorganizationuser",
            .owner = "OrganizationID",
            .columns = {"StudioID", "UserID", "UserTitle"},
            .key = "OrganizationUserID",
            .alsoRead = Names,
            .joins = NamesJoined,
        }},
    };
}
