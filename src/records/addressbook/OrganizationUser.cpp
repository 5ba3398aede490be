#include "records/addressbook/OrganizationUser.h"

#include "records/RecordTable.h"

const RecordTable &OrganizationUser::describe() {
    static const RecordTable table{
        .name = "OrganizationUser",
        .fields =
            {
                {&OrganizationUser::organizationUserID, "organizationUserID", "OrganizationUserID"},
                {&OrganizationUser::organizationID,
                 "organizationID",
                 "OrganizationID",
                 Xml::InOut,
                 {.refersTo = "Organization"}},
                {&OrganizationUser::organization, "organization", "OrganizationName"},
                {&OrganizationUser::userID, "userID", "UserID", Xml::InOut, {.refersTo = "User"}},
                {&OrganizationUser::user, "user"},
                {&OrganizationUser::title, "title", "UserTitle"},
            },
        .few = {"organizationID", "organizationUserID", "userID", "user", "title"},
        .id = &OrganizationUser::organizationUserID,
        .tracksChanges = false,
    };
    return table;
}

void OrganizationUser::fromDB(const SqlRow &row) {
    Record::fromDB(row);
    user = row.text("UserLast") + QLatin1String(", ") + row.text("UserFirst");
}
