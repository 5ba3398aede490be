#include "db/addressbook/UserTypeDAO.h"

#include "records/addressbook/PersonTypes.h"

const TableTexts &UserTypeDAO::table() {
    return described([] {
        return TableDescription{
            .table = "tblusertypes",
            .entity = "UserType",
            .record = UserType::describe(),
            .columns = {"UserTypeName", "UserTypeDescription", "UserTypeLogin"},
            .nameColumn = "UserTypeName",
            .referrers = {{"tblusers", "UserTypeID"}, {"jtblsessionuser", "UserTypeID"}},
        };
    });
}
