/*
 * Describes the table of user types and reads and writes the links between people and those types.
 * A link holds the type's name under UserType and not its key, so the link methods take texts.
 * They share one table name and find links by UserID.
 */
#include "db/addressbook/UserTypeDAO.h"

#include "records/addressbook/PersonTypes.h"
#include "records/addressbook/User.h"

namespace {

constexpr const char *OfPeople = "jtbluserusertype";

} // namespace

TableDescription UserTypeDAO::describe() {
    return {
        .table = "tblusertypes",
        .entity = "UserType",
        .record = UserType::describe(),
        .columns = {"UserTypeName", "UserTypeDescription", "UserTypeLogin"},
        .nameColumn = "UserTypeName",
        .dueSinceReceived = " LIMIT 1",
        .referrers = {{"tblusers", "UserTypeID"}, {"jtblsessionuser", "UserTypeID"}},
    };
}

void UserTypeDAO::getUserUserTypes(const User &user) {
    selectRows("getUserUserTypes", "UserType", OfPeople, {{"UserID", user.userID}});
}

void UserTypeDAO::getUserUserTypeByName(const User &user, const QString &type) {
    // A person with a negative localUserID is looked up under that key: with localUserID -5 and
    // userID 12, the rows of -5 are read. The other methods go by userID.
    const int userID = user.localUserID < 0 ? user.localUserID : user.userID;
    selectRows("getUserUserTypeByName", "UserType", OfPeople, {{"UserID", userID}, {"UserType", type}});
}

void UserTypeDAO::createUserUserType(const User &user, const QString &type) {
    insertRow("createUserUserType", OfPeople, {{"UserID", user.userID}, {"UserType", type}});
}

void UserTypeDAO::updateUserUserType(const User &user, const User &previous, const QString &type,
                                     const QString &previousType) {
    // The previous pair finds the link and the new pair replaces it, so one call can change the
    // person's key and the type together.
    updateRows("updateUserUserType", OfPeople, {{"UserID", user.userID}, {"UserType", type}},
               {{"UserID", previous.userID}, {"UserType", previousType}});
}

void UserTypeDAO::deleteUserUserType(const User &user, const QString &type) {
    deleteRows("deleteUserUserType", OfPeople, {{"UserID", user.userID}, {"UserType", type}});
}

void UserTypeDAO::deleteAllUserTypesForUser(int userID) {
    deleteRows("deleteAllUserTypesForUser", OfPeople, {{"UserID", userID}});
}
