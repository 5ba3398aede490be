#include "db/addressbook/UserTypeDAO.h"

#include "records/addressbook/PersonTypes.h"

TableDescription UserTypeDAO::describe() {
    return {
        .table = "tblusertypes",
        .entity = "UserType",
        .record = UserType::describe(),
        .columns = {"UserTypeName", "UserTypeDescription", "UserTypeLogin"},
        .nameColumn = "UserTypeName",
        .referrers = {{"tblusers", "UserTypeID"}, {"jtblsessionuser", "UserTypeID"}},
    };
}
