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
                 {.refersTo = "Organization", .leads = true}},
                {&OrganizationUser::organization, "organization", "OrganizationName"},
                {&OrganizationUser::userID, "userID", "UserID", Xml::InOut, {.refersTo = "User"}},
                {&OrganizationUser::user, "user"},
                {&OrganizationUser::title, "title", "UserTitle"},
            },
        .few = {"organizationID", "organizationUserID", "userID", "user", "title"},
        .id = &OrganizationUser::organizationUserID,
        .knownBy = {"organizationID", "userID"},
        .tracksChanges = false,
    };
    return table;
}

void OrganizationUser::fromDB(const SqlRow &row) {
    Record::fromDB(row);
    const QString last = row.text("UserLast"), first = row.text("UserFirst");
    user = last.isEmpty() && first.isEmpty() ? QString() : last + QLatin1String(", ") + first;
}
