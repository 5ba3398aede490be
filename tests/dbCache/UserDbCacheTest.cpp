#include "dbCache/addressbook/UserDbCache.h"
#include "records/authentication/Role.h"
#include "testing/Caches.h"

#include <gtest/gtest.h>

namespace {

struct UserDbCacheTest : CacheTest {
    UserDbCache people{database.connection, studio};

    // One person as a service's snapshot holds them; the texts name columns and their values.
    void person(int id, const QString &first, const QString &last, const QString &columns = {},
                const QString &values = {}) {
        const SqlAnswer stored = database.run(
            QStringLiteral("INSERT INTO tblusers (UserID, UserFirst, UserLast, UserType, UserShownInList%1%2)"
                           " VALUES (?, ?, ?, 'Customer', 1%3%4)")
                .arg(columns.contains("StudioID") ? "" : ", StudioID",
                     columns.isEmpty() ? "" : ", " + columns, columns.contains("StudioID") ? "" : ", 'north'",
                     values.isEmpty() ? "" : ", " + values),
            {id, first, last});
        ASSERT_FALSE(stored.error) << stored.error.toString().toStdString();
    }
    static QString ids(const QList<UserPtr> &people) {
        QStringList ids;
        for (const UserPtr &person : people)
            ids.append(QString::number(person->userID));
        return ids.join(' ');
    }
    QString found(const ClientFilter &filter, int offset = 0, int limit = 25) {
        return ids(answerOf<QList<UserPtr>>(
            [&](auto callback) { people.findByNamePaged(studio, filter, offset, limit, callback); }));
    }
};

} // namespace

TEST_F(UserDbCacheTest, SearchesFindTheClientsThatListsShow) {
    database.run(
        "INSERT INTO tblusertypes (UserTypeID, StudioID, UserTypeName) VALUES (4, 'north', 'Customer')");
    person(1, "Ann", "Lee");
    person(2, "Bob", "lee");
    person(3, "Joanne", "Adams");
    person(4, "Cy", "Lee", "UserProspective", "1");
    person(5, "Di", "Lee", "UserArchive", "1");
    person(6, "Ed", "Lee", "UserStatus", "5");
    person(7, "Flo", "Lee", "UserDeletedOn", "9");
    person(8, "Gus", "Lee", "UserLocalDeletedOn", "9");
    person(9, "Hal", "Lee", "StudioID", "'south'");
    person(10, "Ida", "Lee");
    person(11, "Jo", "Lee");
    person(12, "Ann", "Moss");
    database.run("UPDATE tblusers SET UserShownInList = 0 WHERE UserID = 10");
    database.run("UPDATE tblusers SET UserType = 'Owner' WHERE UserID = 11");
    database.run("UPDATE tblusers SET UserType = '', UserTypeID = 4 WHERE UserID = 12");

    struct Case {
        ClientFilter filter;
        const char *found;
    };
    const Case cases[] = {
        {{}, "3 1 2 12"},
        {{.text = "ANN"}, "3 1 12"},
        {{.text = "lee"}, "1 2"},
        {{.text = "nobody"}, ""},
        {{.prospective = true, .clients = false}, "4"},
        {{.prospective = true}, "3 1 2 4 12"},
        {{.clients = false}, "3 1 2 4 12"},
        {{.text = "lee", .includeArchived = true}, "1 2 5"},
        {{.text = "lee", .includeHidden = true}, "1 2 10"},
        {{.text = "A_n"}, "3 1 12"},
    };
    for (const Case &given : cases) {
        const QString found = this->found(given.filter);
        EXPECT_EQ(found, QString(given.found)) << given.filter.text.toStdString();
        const int count = answerOf<int>(
            [&](auto callback) { people.getCountFindByNamePaged(studio, given.filter, callback); });
        EXPECT_EQ(count, found.split(' ', Qt::SkipEmptyParts).size());
    }
    EXPECT_EQ(found({}, 1, 2), "1 2");
    EXPECT_EQ(found({}, 4, 25), "");
}

TEST_F(UserDbCacheTest, EachEmployeeIsListedOnceAndWhole) {
    person(1, "Ann", "Lee");
    person(2, "Bob", "moss", "UserStatus, UserNotes", "5, 'Mondays off'");
    person(3, "Cy", "Adams", "UserStatus", "5");
    person(4, "Di", "Lee", "UserStatus, UserDeletedOn", "5, 9");
    database.run("INSERT INTO jtbluserusertype VALUES (2, 'Photographer'), (2, 'Manager')");
    database.run("INSERT INTO tblroles (RoleID, StudioID, RoleName) VALUES (8, 'north', 'Boss')");
    database.run("INSERT INTO jtbluserrole VALUES (2, 8)");
    const auto employees = [&](int limit, int offset) {
        return answerOf<QList<UserPtr>>(
            [&](auto callback) { people.getUsers(studio, callback, limit, offset); });
    };
    const QList<UserPtr> all = employees(-1, -1);
    ASSERT_EQ(ids(all), "3 2");
    EXPECT_EQ(all[1]->notes, "Mondays off");
    EXPECT_EQ(all[1]->role->roleID, 8);
    EXPECT_EQ(ids(employees(1, 1)), "2");
    EXPECT_EQ(ids(employees(1, -1)), "3 2");
}

TEST_F(UserDbCacheTest, ALoginFindsThePersonWithThatNameAndPassword) {
    const auto login = [&](int id, const char *name, const char *password, const char *more,
                           const char *values) {
        person(id, "Ann", "Lee", QStringLiteral("UserName, UserPassword") + more,
               QStringLiteral("'%1', '%2'%3").arg(name, password, values));
    };
    login(1, "ann", "client", "", "");
    login(2, "ann", "old", ", UserStatus, UserDeletedOn", ", 5, 9");
    login(3, "Ann", "Secret", ", UserStatus", ", 5");
    login(4, "gone", "Secret", ", UserStatus, UserLocalDeletedOn", ", 5, 9");
    login(5, "a%", "Secret", ", UserStatus", ", 5");
    // A snapshot's schema may know no collations.
    database.run("ALTER TABLE tblusers RENAME TO old");
    database.run("CREATE TABLE tblusers AS SELECT * FROM old");

    struct Case {
        const char *name, *password;
        const char *found;
        int authenticated;
    };
    const Case cases[] = {
        {"ann", "Secret", "3", 3},  {"ANN", "Secret", "3", 3}, {"ann", "secret", "3", -1},
        {"ann", "client", "3", -1}, {"ann", "old", "3", -1},   {"gone", "Secret", "4", -1},
        {"a_n", "Secret", "", -1},  {"%", "%", "", -1},        {"a%", "Secret", "5", 5},
        {"ann", "' OR 1", "3", -1},
    };
    studio->studioName = "NORTH";
    for (const Case &given : cases) {
        EXPECT_EQ(ids(answerOf<QList<UserPtr>>(
                      [&](auto callback) { people.getItemByUsername(studio, given.name, callback); })),
                  given.found)
            << given.name;
        EXPECT_EQ(answerOf<int>([&](auto callback) {
                      people.authenticateUser(studio, given.name, given.password, callback);
                  }),
                  given.authenticated)
            << given.name << ' ' << given.password;
    }
}
