/*
 * Checks that the rows linking users to an organization outlast what happens to the organization
 * itself: its move from a local ID to the service's, an answer that lists no members, and a
 * deletion. Records go in through the cache, while the link table is read with plain SQL, so the
 * checks see what is stored and not what the cache hands back. The steps of the first test build
 * on each other.
 */
#include "dbCache/addressbook/OrganizationDbCache.h"
#include "records/addressbook/OrganizationUser.h"
#include "testing/Caches.h"

#include <gtest/gtest.h>

struct OrganizationDbCacheTest : CacheTest {
    OrganizationDbCache organizations{database.connection, studio};

    QString members() {
        // Without an ORDER BY, the expected strings rely on the order in which SQLite visits the
        // rows. A row with a NULL in one of the three columns would be missing from the result,
        // since || then yields NULL and group_concat skips it.
        return database.value("SELECT group_concat(OrganizationID || ' ' || UserID || ' ' || UserTitle, ', ')"
                              " FROM jtblorganizationuser");
    }
};

TEST_F(OrganizationDbCacheTest, MembersStayMembersOfADeletedOrganization) {
    database.run(
        "INSERT INTO tblusers (UserID, StudioID, UserFirst, UserLast) VALUES (1, 'north', 'Ann', 'Lee'),"
        " (2, 'north', 'Bob', 'Ray')");
    const auto school = std::make_shared<Organization>();
    school->name = "School";
    for (const int id : {1, 2}) {
        school->members.append(std::make_shared<OrganizationUser>());
        school->members.last()->userID = id;
        school->members.last()->title = "Teacher";
    }
    ASSERT_TRUE(save(organizations, school, school));
    EXPECT_EQ(members(), "-2 2 Teacher, -2 1 Teacher");
    EXPECT_EQ(stored<Organization>(organizations, -2)->members.value(0)->user, "Lee, Ann");

    // Its download knows nothing of the members.
    const auto answer = fromXML<Organization>("<Organization><organizationID>9</organizationID>"
                                              "<localID>-2</localID><name>School</name></Organization>");
    // The organization's row goes from -2 to 9 and its links must go with it. The empty member
    // list of the answer must not count as a removal.
    ASSERT_TRUE(save(organizations, answer, school, true));
    EXPECT_EQ(members(), "9 2 Teacher, 9 1 Teacher");

    const auto deleted = stored<Organization>(organizations, 9);
    deleted->localDeletedOn = 5;
    ASSERT_TRUE(write(organizations, &BaseDbCache::deleteItem,
                      std::make_shared<QueueItem>(QueueItem::DeleteConst, deleted)));
    EXPECT_EQ(members(), "9 2 Teacher, 9 1 Teacher");
    ASSERT_TRUE(save(organizations, deleted, deleted, false, QueueItem::DeleteConst));
    EXPECT_EQ(members(), "9 2 Teacher, 9 1 Teacher"); // other tablets may still have it
    EXPECT_EQ(database.value("SELECT OrganizationLocalDeletedOn FROM tblorganizations"), "5");
}

TEST_F(OrganizationDbCacheTest, MembersThatCameBeforeTheirOrganizationStay) {
    database.run("INSERT INTO jtblorganizationuser (StudioID, OrganizationID, UserID, UserTitle) VALUES"
                 " ('north', 9, 1, 'Teacher')");
    ASSERT_TRUE(save(organizations,
                     fromXML<Organization>("<Organization><organizationID>9</organizationID></Organization>"),
                     {}, true));
    EXPECT_EQ(members(), "9 1 Teacher");
}
