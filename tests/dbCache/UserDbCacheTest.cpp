/*
 * Checks the cache of people: the searches for clients, the list of employees, logins,
 * relationships, roles and the move to a studio's name at the first login. Rows are mostly put in
 * by SQL, then read through the cache and written back through save, whose last argument marks a
 * copy from the service. A relationship is stored as a row from one person to another, and a way
 * back is a second row in the other direction. Reading a person pairs the two, so a change on one
 * side has to keep the other side right.
 */
#include "dbCache/addressbook/UserDbCache.h"
#include "records/Named.h"
#include "records/addressbook/UserRelationshipType.h"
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
    // Keeps the order of the list, so a comparison checks sorting as well as content.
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

    static UserRelationshipTypePtr link(int type, int to) {
        const auto link = std::make_shared<UserRelationshipType>();
        link->relationshipTypeID = type;
        link->userID = to;
        return link;
    }
    // The way back names no person, since its target is whoever gets saved with this link. For
    // example, link(2, 2, 1) saved with person 1 reads there as "Mother of 2 (Son)" and with
    // person 2 as "Son of 1 (Mother)".
    static UserRelationshipTypePtr link(int type, int to, int back) {
        const auto both = link(type, to);
        both->secondaryRelation = link(back, 0);
        return both;
    }
    // The relationships of a person as the cache reads them: "Son of 2 (Mother)".
    QString relationships(int id) {
        QStringList texts;
        const UserPtr person = stored<User>(people, id);
        for (const UserRelationshipTypePtr &link : person->userRelationships)
            texts.append(
                QStringLiteral("%1 of %2").arg(link->relationshipTypeName).arg(link->userID) +
                (link->secondaryRelation ? " (" + link->secondaryRelation->relationshipTypeName + ')' : ""));
        return texts.join(", ");
    }
};

} // namespace

TEST_F(UserDbCacheTest, SearchesFindTheClientsThatListsShow) {
    database.run(
        "INSERT INTO tblusertypes (UserTypeID, StudioID, UserTypeName) VALUES (4, 'north', 'Customer')");
    // Persons 4 to 11 each differ from a plain client in one respect, so a wrong number in a
    // result points to the condition that failed. Person 12 has no type name of her own and counts
    // as a customer through type 4.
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
    // The order is by last name without regard to case, then by first name: Adams, Lee, lee, Moss.
    // Joanne is found by "ANN" because the text may stand anywhere in a name. With both clients
    // and prospective off, the search returns the same people as with both on. An underscore
    // stands for any character here, unlike in a login name.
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
        // Splitting an empty text would give one empty part, so empty parts are skipped to count 0
        // for "nobody". The sizes can agree because each result fits on a page of 25.
        EXPECT_EQ(count, found.split(' ', Qt::SkipEmptyParts).size());
    }
    // Offset 1 skips person 3 and the limit of 2 leaves out person 12. An offset equal to the
    // number found gives an empty page.
    EXPECT_EQ(found({}, 1, 2), "1 2");
    EXPECT_EQ(found({}, 4, 25), "");

    // In no set order.
    const auto all = [](auto read) {
        QList<UserPtr> people = answerOf<QList<UserPtr>>(read);
        std::ranges::sort(people, {}, &User::userID);
        return ids(people);
    };
    // Unlike the paged search, this one includes person 6. The last of the four, findAll, also
    // returns prospective, archived and hidden people, but neither the deleted ones nor the owner
    // nor those of another studio.
    EXPECT_EQ(all([&](auto callback) { people.findByName(studio, {.text = "lee"}, callback); }), "1 2 6");
    EXPECT_EQ(all([&](auto callback) { people.findByFirstName(studio, "ann", callback); }), "1 3 12");
    EXPECT_EQ(all([&](auto callback) { people.findByLastName(studio, "oss", callback); }), "12");
    EXPECT_EQ(all([&](auto callback) { people.findAll(studio, callback); }), "1 2 3 4 5 6 10 12");
}

TEST_F(UserDbCacheTest, EachEmployeeIsListedOnceAndWhole) {
    person(1, "Ann", "Lee");
    person(2, "Bob", "moss", "UserStatus, UserNotes", "5, 'Mondays off'");
    person(3, "Cy", "Adams", "UserStatus", "5");
    person(4, "Di", "Lee", "UserStatus, UserDeletedOn", "5, 9");
    // Two types for one person would list Bob twice if a join were not reduced to one row per
    // person.
    database.run("INSERT INTO jtbluserusertype VALUES (2, 'Photographer'), (2, 'Manager')");
    database.run("INSERT INTO tblroles (RoleID, StudioID, RoleName) VALUES (8, 'north', 'Boss')");
    database.run("INSERT INTO jtbluserrole VALUES (2, 8)");
    // getUsers takes the limit before the offset, the other way round from findByNamePaged.
    const auto employees = [&](int limit, int offset) {
        return answerOf<QList<UserPtr>>(
            [&](auto callback) { people.getUsers(studio, callback, limit, offset); });
    };
    const QList<UserPtr> all = employees(-1, -1);
    // Person 1 lacks status 5 and person 4 is deleted. Adams comes before moss, so Bob is at index
    // 1 below.
    ASSERT_EQ(ids(all), "3 2");
    EXPECT_EQ(all[1]->notes, "Mondays off");
    EXPECT_EQ(all[1]->role->roleID, 8);
    EXPECT_EQ(ids(employees(1, 1)), "2");
    // Paging needs both numbers: with an offset of -1 the limit of 1 has no effect.
    EXPECT_EQ(ids(employees(1, -1)), "3 2");
    database.run(
        "INSERT INTO tblusertypes (StudioID, UserTypeName) VALUES ('north', 'Boss'), ('south', 'X')");
    EXPECT_EQ(answerOf<QStringList>([&](auto callback) { people.getUserTypes(studio, callback); }),
              QStringList("Boss"));
}

TEST_F(UserDbCacheTest, ALoginFindsThePersonWithThatNameAndPassword) {
    // The extra columns and values start with a comma, because they are appended to the name and
    // password.
    const auto login = [&](int id, const char *name, const char *password, const char *more,
                           const char *values) {
        person(id, "Ann", "Lee", QStringLiteral("UserName, UserPassword") + more,
               QStringLiteral("'%1', '%2'%3").arg(name, password, values));
    };
    // Three people share the name when case is ignored, and just the third is an employee who
    // isn't deleted. The name "a%" would also match "ann" if it were used as a pattern.
    login(1, "ann", "client", "", "");
    login(2, "ann", "old", ", UserStatus, UserDeletedOn", ", 5, 9");
    login(3, "Ann", "Secret", ", UserStatus", ", 5");
    login(4, "gone", "Secret", ", UserStatus, UserLocalDeletedOn", ", 5, 9");
    login(5, "a%", "Secret", ", UserStatus", ", 5");
    // A download that leaves the password out locks nobody out.
    const auto download =
        fromXML<User>("<User><userID>3</userID><username>Ann</username><status>5</status></User>");
    ASSERT_TRUE(save(people, download, {}, true));
    // What was typed at a login that the service accepted opens the device from then on.
    const auto changed =
        fromXML<User>("<User><userID>5</userID><username>a%</username><status>5</status></User>");
    changed->password = "New";
    ASSERT_TRUE(save(people, changed, {}, true));
    // A snapshot's schema may know no collations.
    database.run("ALTER TABLE tblusers RENAME TO old");
    database.run("CREATE TABLE tblusers AS SELECT * FROM old");

    struct Case {
        const char *name, *password;
        const char *found;
        int authenticated;
    };
    // Names match in either case, passwords exactly. Person 4 is still found by name although
    // deleted on the device, but can't log in. Wildcards and quotes count as plain text, so "a%"
    // finds person 5 alone.
    const Case cases[] = {
        {"ann", "Secret", "3", 3},  {"ANN", "Secret", "3", 3}, {"ann", "secret", "3", -1},
        {"ann", "client", "3", -1}, {"ann", "old", "3", -1},   {"gone", "Secret", "4", -1},
        {"a_n", "Secret", "", -1},  {"%", "%", "", -1},        {"a%", "New", "5", 5},
        {"ann", "' OR 1", "3", -1},
    };
    // The rows hold "north", so the studio's name must also match without regard to case.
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

TEST_F(UserDbCacheTest, RelationshipsShowOnBothSidesAndEachSideKeepsItsOwn) {
    database.run(
        "INSERT INTO tblrelationshiptypes (RelationshipTypeID, StudioID, RelationshipTypeName) VALUES"
        " (1, 'north', 'Son'), (2, 'north', 'Mother'), (3, 'north', 'Client'), (4, 'north', 'Agent')");
    person(1, "Ann", "Lee");
    person(2, "Bob", "Lee");
    person(3, "Cy", "Ray");
    const UserPtr ann = stored<User>(people, 1);
    // The first two links have a way back and take two rows each, the third takes one: five rows
    // in total. Person 3 shows nothing, because a link without a way back is visible on one side
    // only.
    ann->userRelationships = {link(2, 2, 1), link(3, 2, 4), link(3, 3)};
    ASSERT_TRUE(save(people, ann, ann));
    const QString ofAnn = "Mother of 2 (Son), Client of 2 (Agent), Client of 3";
    EXPECT_EQ(relationships(1), ofAnn);
    EXPECT_EQ(relationships(2), "Son of 1 (Mother), Agent of 1 (Client)");
    EXPECT_EQ(relationships(3), "");

    // Saving the others changes nothing for Ann, nor does saving her again.
    for (const int id : {2, 3, 1}) {
        const UserPtr other = stored<User>(people, id);
        ASSERT_TRUE(save(people, other, other));
        EXPECT_EQ(relationships(1), ofAnn) << id;
    }
    const UserPtr bob = stored<User>(people, 2);
    // Removes "Son of 1 (Mother)", which has to take the row from Ann to Bob along. Three of the
    // five rows remain.
    bob->userRelationships.removeFirst();
    ASSERT_TRUE(save(people, bob, bob));
    EXPECT_EQ(relationships(1), "Client of 2 (Agent), Client of 3");
    EXPECT_EQ(database.value("SELECT COUNT(*) FROM jtbluserrelationship"), "3");
    // The cast turns the pointer to a member of the derived class into the base class type that
    // write takes. This is valid because people really is a UserDbCache.
    EXPECT_TRUE(write(people,
                      static_cast<void (BaseDbCache::*)(const QueueItemPtr &)>(
                          &UserDbCache::deleteAllUserPrimaryRelationships),
                      std::make_shared<QueueItem>(QueueItem::DeleteConst, stored<User>(people, 1))));
    EXPECT_EQ(relationships(1), "");
    // The deletion covers the rows that start from Ann. Bob's own row to her stays and has lost
    // its way back.
    EXPECT_EQ(relationships(2), "Agent of 1");
}

TEST_F(UserDbCacheTest, ARelationshipBringsNobodyBack) {
    database.run("INSERT INTO tblrelationshiptypes (RelationshipTypeID, StudioID, RelationshipTypeName)"
                 " VALUES (1, 'north', 'Friend')");
    for (const int id : {1, 2, 3, 4, 5})
        person(id, "Ann", QString::number(id));
    // The last one names her without being named.
    database.run("INSERT INTO jtbluserrelationship (RelationshipTypeID, PrimaryUserID, SecondaryUserID)"
                 " VALUES (1, 1, 2), (1, 1, 3), (1, 1, 4), (1, 5, 1)");
    database.run("UPDATE tblusers SET UserDeletedOn = 9 WHERE UserID = 2");
    database.run("UPDATE tblusers SET UserLocalDeletedOn = 9 WHERE UserID = 3");
    // The copy keeps the state before the change. If both names meant one object, clearing the
    // list would empty the earlier state too, and nobody would seem to have lost a relationship.
    const UserPtr ann = stored<User>(people, 1), read = ann->copy();
    EXPECT_EQ(namesOf(ann->userRelationships), "4, Ann");
    ann->userRelationships.clear();
    ASSERT_TRUE(save(people, ann, read));
    // A local change time later than the other one marks a person as edited. Ann and person 4 lose
    // a relationship and are marked. The deleted 2 and 3 must not be, or they would come up as
    // changed, and 5 was never in Ann's list.
    EXPECT_EQ(database.value("SELECT group_concat(UserID) FROM tblusers"
                             " WHERE UserLocalLastModifiedOn > UserLastModifiedOn"),
              "1,4");
}

TEST_F(UserDbCacheTest, ABusinessIsRelatedByItsName) {
    database.run("INSERT INTO tblrelationshiptypes (RelationshipTypeID, StudioID, RelationshipTypeName)"
                 " VALUES (3, 'north', 'Client')");
    person(1, "Ann", "Lee");
    person(2, "", "", "UserBusiness", "'Print & Co'");
    const UserPtr ann = stored<User>(people, 1);
    ann->userRelationships = {link(3, 2)};
    ASSERT_TRUE(save(people, ann, ann));
    // The link was saved with an ID alone, so the name comes from reading person 2, who has
    // nothing but a business name.
    EXPECT_EQ(stored<User>(people, 1)->userRelationships[0]->listName(), "Print & Co");
}

TEST_F(UserDbCacheTest, AWayBackBelongsToTheRelationshipBeforeIt) {
    database.run(
        "INSERT INTO tblrelationshiptypes (RelationshipTypeID, StudioID, RelationshipTypeName) VALUES"
        " (1, 'north', 'Son'), (2, 'north', 'Mother'), (3, 'north', 'Client'), (4, 'north', 'Agent')");
    person(1, "Ann", "Lee");
    person(2, "Bob", "Lee");
    struct Case {
        const char *rows; // type, from, to
        const char *ofAnn;
    };
    // The order of the rows decides which ones belong together. In the first case Son follows
    // Mother and belongs to her, which leaves Client without a way back. In the fourth, Son is
    // Bob's last row before Ann's and pairs with it, while Agent remains his alone. In the last,
    // two rows each way pair in order: Mother with Son, Client with Agent.
    const Case cases[] = {
        {"(3, 1, 2), (2, 1, 2), (1, 2, 1)", "Client of 2, Mother of 2 (Son)"},
        {"(2, 1, 2), (1, 2, 1), (3, 1, 2)", "Mother of 2 (Son), Client of 2"},
        {"(3, 1, 2), (2, 1, 2), (1, 2, 1), (3, 1, 2), (4, 2, 1)",
         "Client of 2, Mother of 2 (Son), Client of 2 (Agent)"},
        {"(4, 2, 1), (1, 2, 1), (2, 1, 2)", "Mother of 2 (Son)"},
        {"(2, 1, 2), (3, 1, 2), (1, 2, 1), (4, 2, 1)", "Mother of 2 (Son), Client of 2 (Agent)"},
    };
    for (const Case &given : cases) {
        database.run("DELETE FROM jtbluserrelationship");
        database.run(
            QString("INSERT INTO jtbluserrelationship (RelationshipTypeID, PrimaryUserID, SecondaryUserID)"
                    " VALUES ") +
            given.rows);
        EXPECT_EQ(relationships(1), given.ofAnn);
        // Bob's side is compared with itself, before and after Ann is saved, to show that
        // rewriting her rows leaves his pairs as they were.
        const QString ofBob = relationships(2);
        const UserPtr ann = stored<User>(people, 1);
        ASSERT_TRUE(save(people, ann, ann));
        EXPECT_EQ(relationships(1), given.ofAnn);
        EXPECT_EQ(relationships(2), ofBob);
    }
}

TEST_F(UserDbCacheTest, TheServicesRelationshipsReplaceTheDevices) {
    database.run(
        "INSERT INTO tblrelationshiptypes (RelationshipTypeID, StudioID, RelationshipTypeName) VALUES"
        " (1, 'north', 'Son'), (2, 'north', 'Mother'), (3, 'north', 'Aunt')");
    person(2, "Bob", "Lee");
    const auto ann = std::make_shared<User>();
    ann->userRelationships = {link(2, 2, 1)};
    ASSERT_TRUE(save(people, ann, ann));
    // The first argument fills localUserID: -2 ties the answer to the person made on the device,
    // while 0 ties it to no local number.
    const auto answer = [](const QString &type, const QString &relationships) {
        return fromXML<User>(QStringLiteral("<User><userID>57</userID><localUserID>%1</localUserID>%2</User>")
                                 .arg(type, relationships));
    };
    const QString fromService =
        "<Relationships><UserRelationship><userRelationshipID>70</userRelationshipID>"
        "<relationshipTypeID>%1</relationshipTypeID><userID>2</userID><UserRelationship>"
        "<userRelationshipID>71</userRelationshipID><relationshipTypeID>1</relationshipTypeID>"
        "<userID>57</userID></UserRelationship></UserRelationship></Relationships>";
    // The answer renumbers Ann from -2 to 57, and Bob's row must then point to 57 as well.
    ASSERT_TRUE(save(people, answer("-2", fromService.arg(2)), ann, true));
    EXPECT_EQ(relationships(57), "Mother of 2 (Son)");
    EXPECT_EQ(relationships(2), "Son of 57 (Mother)");
    ASSERT_TRUE(save(people, answer("0", fromService.arg(3)), {}, true));
    EXPECT_EQ(relationships(2), "Son of 57 (Aunt)");
    // An answer without the Relationships element says nothing about them, so they stay. An empty
    // element, as in the next save, means there are none and clears Ann's side.
    ASSERT_TRUE(save(people, answer("0", ""), {}, true));
    EXPECT_EQ(relationships(57), "Aunt of 2 (Son)");
    // Of one person's copy, the other one's side is none of its business.
    ASSERT_TRUE(save(people, answer("0", "<Relationships/>"), {}, true));
    EXPECT_EQ(relationships(57), "");
    EXPECT_EQ(relationships(2), "Son of 57");
    // Bob counts as edited, since he has got a relationship; once that is sent, his copy counts.
    const auto bob = [](const QString &more) {
        return fromXML<User>("<User><userID>2</userID><modifiedOn>1800000000000</modifiedOn>" + more +
                             "</User>");
    };
    // Bob has a change that isn't sent yet, so this copy must not overwrite his relationship. The
    // next save passes his stored state as the one that was sent, which confirms it, and after
    // that the same empty list takes effect.
    ASSERT_TRUE(save(people, bob("<Relationships/>"), {}, true));
    EXPECT_EQ(relationships(2), "Son of 57");
    ASSERT_TRUE(save(people, bob(""), stored<User>(people, 2), true));
    ASSERT_TRUE(save(people, bob("<Relationships/>"), {}, true));
    EXPECT_EQ(database.value("SELECT COUNT(*) FROM jtbluserrelationship"), "0");
}

TEST_F(UserDbCacheTest, ARoleIsGivenAndChangedButNeverTakenBySaying0) {
    database.run(
        "INSERT INTO tblroles (RoleID, StudioID, RoleName) VALUES (8, 'north', 'Boss'), (9, 'north', 'Aid')");
    person(1, "Ann", "Lee");
    const UserPtr ann = stored<User>(people, 1);
    // Role 9 must replace 8 and not join it, since the join table could hold both. The closing 0
    // must leave 9 in place. Ann is passed as both the new and the earlier state, so a comparison
    // of the two could not reveal the change.
    for (const int role : {0, 8, 9, 0}) {
        ann->role = {};
        ann->role->roleID = role;
        ASSERT_TRUE(save(people, ann, ann));
    }
    EXPECT_EQ(database.value("SELECT group_concat(UserID || ' ' || RoleID) FROM jtbluserrole"), "1 9");
}

TEST_F(UserDbCacheTest, TheFirstLoginTakesOverWhatWasMadeBeforeIt) {
    // The move reaches well beyond the table of people, so a table missing from it would keep rows
    // under the old name.
    const QStringList tables{"tblusers",    "jtblusertag",      "tblsessions", "jtblsessionequipment",
                             "tblinvoices", "tblledgerentries", "tblproducts"};
    for (const QString &table : tables)
        database.run("INSERT INTO " + table + " (StudioID) VALUES ('kestrow'), ('south')");
    const auto move = [&](const QueueValue &name) {
        return write(people, &BaseDbCache::updateStudioID,
                     std::make_shared<QueueItem>(QueueItem::UpdateConst, name, QStringLiteral("kestrow")));
    };
    // Without a new name the write must fail and leave the rows alone. The second move then still
    // finds them under the old name.
    EXPECT_FALSE(move({}));
    EXPECT_TRUE(move(QStringLiteral("north")));
    for (const QString &table : tables)
        EXPECT_EQ(database.value("SELECT group_concat(StudioID) FROM " + table), "north,south")
            << table.toStdString();
}
