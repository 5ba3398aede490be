#include "records/addressbook/OrganizationUser.h"

#include "records/RecordTable.h"
#include "records/addressbook/User.h"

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
                 {.refersTo = "Organization", .leads = true}},
                {&OrganizationUser::organization, "organization", "OrganizationName"},
                {&OrganizationUser::userID, "userID", "UserID", Xml::InOut, {.refersTo = "User"}},
                {&OrganizationUser::user, "user"},
                {&OrganizationUser::title, "title", "UserTitle"},
            },
        .few = {"organizationID", "organizationUserID", "userID", "user", "title"},
        .id = &OrganizationUser::organizationUserID,
        .knownBy = {"organizationID", "userID"},
        .isPart = true,
        .tracksChanges = false,
    };
    return table;
}

void OrganizationUser::fromDB(const SqlRow &row) {
    Record::fromDB(row);
    user = User::nameForSorting(row.text("UserLast"), row.text("UserFirst"), row.text("UserBusiness"));
}
