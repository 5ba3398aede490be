/*
 * Checks how the studio's people are kept: clients and prospective clients in two lists, kinds of
 * leads, roles, and the links that have to be held on two sides. Memberships are held by a person
 * and by an organization, relationships by both persons. The cases fill the lists with small
 * records from the helpers below, call an update on one side and look at the other. Many calls are
 * made twice, to show that repeating them adds nothing.
 */
#include "stores/studio/StudioPeople.h"

#include "records/addressbook/OrganizationUser.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/UserRelationshipType.h"
#include "stores/Records.h"

namespace {

UserPtr person(int id, bool prospective = false) {
    const auto user = make<User>(id);
    user->prospective = prospective;
    return user;
}

OrganizationUserPtr membership(int organizationID, int userID) {
    const auto link = std::make_shared<OrganizationUser>();
    link->organizationID = organizationID;
    link->userID = userID;
    return link;
}

// One direction of a relationship: the person it points to and the type. The opposite direction
// goes into its secondaryRelation, which stays empty unless a case sets it.
UserRelationshipTypePtr relation(int userID, int typeID) {
    const auto half = std::make_shared<UserRelationshipType>();
    half->userID = userID;
    half->relationshipTypeID = typeID;
    return half;
}

struct StudioPeopleTest : testing::Test {
    StudioPeople people;
};

} // namespace

TEST_F(StudioPeopleTest, TakesItsOwnListsAsPages) {
    people.updateUserColl({person(1, true), person(2), person(3), person(4)});
    // The page is the very list that shrinks, and three neighbours have to go, so an entry skipped
    // on the way would show. Person 1 stays because he is prospective; in the other list person 5
    // stays because he isn't.
    people.removeLimitedUsers(*people.users);
    people.updateProspectiveUserColl({person(5), person(6, true), person(7, true), person(8, true)});
    people.removeLimitedProspectiveUsers(*people.prospectiveCustomers);
    EXPECT_EQ(idsOf(*people.users), QList{1});
    EXPECT_EQ(idsOf(*people.prospectiveCustomers), QList{5});
}

TEST_F(StudioPeopleTest, KeepsAClientsPhonesWhenTheServiceConfirmsHim) {
    // Both cached clients have ID -4, which the confirmed one carries as localUserID.
    const UserPtr known = person(-4), twin = person(-4), confirmed = make<User>(9, &User::localUserID, -4);
    known->phones.append(std::make_shared<Phone>());
    confirmed->lastName = "Lee";
    people.updateUserColl({known, twin});
    // Matching by the local ID, this fills the cached object instead of replacing it: known gets
    // ID 9 and the name, and keeps the phone that confirmed lacks. Only the first match changes,
    // so twin keeps -4.
    people.updateUser(confirmed);
    EXPECT_EQ(*people.users, (QList{known, twin}));
    EXPECT_EQ(known->userID, 9);
    EXPECT_EQ(known->lastName, "Lee");
    EXPECT_EQ(known->phones.size(), 1);
    EXPECT_EQ(twin->userID, -4);

    // Now known has ID 9 itself, so the same call matches by ID and puts confirmed in its place.
    people.updateUser(confirmed);
    EXPECT_EQ(people.users->first(), confirmed);
}

TEST_F(StudioPeopleTest, SortsClientsFromProspectiveOnes) {
    const QList<UserPtr> both{person(1), person(2, true)};
    const auto before = people.users.shared();
    people.addUsersToList(both);
    people.addProspectiveUsersToList(both);
    EXPECT_EQ(idsOf(*people.users), QList{1});
    EXPECT_EQ(idsOf(*people.prospectiveCustomers), QList{2});
    // The list behind users has been exchanged, so whoever still holds the earlier one has a
    // different list.
    EXPECT_NE(people.users.shared(), before);

    // What counts is the flag of the record in the page: the cached person 1 isn't prospective,
    // but this version of him is, so nothing is removed.
    people.removeLimitedUsers({person(1, true)});
    EXPECT_EQ(idsOf(*people.users), QList{1});
    people.removeLimitedUsers({person(1)});
    people.removeLimitedProspectiveUsers(both);
    EXPECT_TRUE(people.users->isEmpty());
    EXPECT_TRUE(people.prospectiveCustomers->isEmpty());
}

TEST_F(StudioPeopleTest, ListsEachKindOfLeadOnce) {
    // The first spelling is kept, a later one that differs only in case is dropped, and an empty
    // type is no kind at all.
    for (const char *type : {"Phone", "", "PHONE", "Fair"}) {
        // Appending straight to the list keeps all four although they share ID 1.
        people.prospectiveCustomers->append(person(1, true));
        people.prospectiveCustomers->last()->leadType = type;
    }
    people.initializeTypeOfLeads();
    EXPECT_EQ(*people.typeOfLeads, (QStringList{"Phone", "Fair"}));
}

TEST_F(StudioPeopleTest, HoldsAMembershipOnBothSides) {
    const auto club = make<Organization>(5);
    const UserPtr ann = person(1);
    club->name = "Club";
    club->modifiedOn = 70;
    // Person 8 is not among the users, so only the first membership has a person to go to.
    club->members = {membership(5, 1), membership(5, 8)};
    people.updateUserColl({ann});
    people.updateOrganizationsColl({club});

    people.updateOrganizationMembers(club);
    people.updateOrganizationMembers(club);
    // Both sides hold the same object, not two equal ones, and the second call hasn't added it
    // again.
    ASSERT_EQ(ann->organizations, QList{club->members[0]});
    EXPECT_EQ(ann->organizations[0]->organization, "Club");
    EXPECT_EQ(ann->modifiedOn, 70);

    ann->modifiedOn = 80;
    // Nothing changes in the club, so it doesn't take over her modifiedOn of 80 either.
    people.updateUserOrganizations(ann); // the club lists her already
    EXPECT_EQ(club->modifiedOn, 70);
    // With true the membership is taken away from the other side. The club keeps person 8 and now
    // gets the 80; her own list still has the membership, which the next call puts back.
    people.updateUserOrganizations(ann, true);
    EXPECT_EQ(club->members.size(), 1);
    EXPECT_EQ(club->modifiedOn, 80);
    people.updateUserOrganizations(ann);
    EXPECT_EQ(club->members.last(), ann->organizations[0]);
    people.updateOrganizationMembers(club, true);
    EXPECT_TRUE(ann->organizations.isEmpty());
}

TEST_F(StudioPeopleTest, MirrorsARelationshipOnceAndTakesItAway) {
    constexpr int MotherOf = 1, ChildOf = 2;
    const UserPtr mother = person(10), child = person(11);
    const auto relationship = relation(11, MotherOf);
    relationship->secondaryRelation = relation(10, ChildOf);
    mother->modifiedBy = "Ann";
    // The first entry has no secondaryRelation, so it doesn't say what the mother is to the child;
    // only the second one leads to a mirror.
    mother->userRelationships = {relation(11, MotherOf), relationship};
    people.updateUserColl({mother, child});

    people.updateRelationships(mother);
    people.updateRelationships(mother);
    ASSERT_EQ(child->userRelationships.size(), 1);
    const auto mirror = child->userRelationships[0];
    // The mirror is the relationship with its halves exchanged: it points to 10 as ChildOf, and
    // its secondaryRelation points back to 11 as MotherOf.
    EXPECT_EQ(mirror->userID, 10);
    EXPECT_EQ(mirror->relationshipTypeID, ChildOf);
    EXPECT_EQ(mirror->secondaryRelation->userID, 11);
    EXPECT_EQ(mirror->secondaryRelation->relationshipTypeID, MotherOf);
    EXPECT_EQ(child->modifiedBy, "Ann");

    // This removes the mirror from the child only; the mother keeps both of her entries.
    people.updateRelationships(mother, true);
    EXPECT_TRUE(child->userRelationships.isEmpty());
    EXPECT_EQ(mother->userRelationships.size(), 2);
}

TEST_F(StudioPeopleTest, ProcessesNewRoles) {
    qsizetype seen = 0;
    people.updateRolesColl({make<Role>(1)});
    // Set after the first list went in. It counts 2, so it runs when the new roles are already in
    // place; run earlier, it would count 1.
    people.processRoles = [&] { seen = people.roles->size(); };
    people.updateRolesColl({make<Role>(1), make<Role>(2)});
    EXPECT_EQ(seen, 2);
}
