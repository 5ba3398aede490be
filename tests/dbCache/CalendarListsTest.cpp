/*
 * Checks the caches of session types, calendar filters and equipment against a real database. Rows
 * go in either as plain SQL or through save(), which also plays the service when its last argument
 * is true; results are read back through the caches' asynchronous calls or straight from the
 * tables. Records made on the device carry negative IDs until an answer brings the service's
 * number, and several expectations depend on that.
 */
#include "dbCache/LocalChanges.h"
#include "dbCache/calendar/CalendarFilterDbCache.h"
#include "dbCache/calendar/EquipmentDbCache.h"
#include "dbCache/calendar/SessionTypeDbCache.h"
#include "records/support/InternalError.h"
#include "testing/Caches.h"

#include <gtest/gtest.h>

namespace {

// The lists from which sessions are put together.
struct CalendarListsTest : CacheTest {};

} // namespace

TEST_F(CalendarListsTest, TypesAreSearchedByLevelAndCountedAlike) {
    SessionTypeDbCache types(database.connection, studio);
    // Types 1 to 3 are the ones to be found. Type 4 has the same name as type 1 but was deleted on
    // the device, and type 5 belongs to another studio.
    database.run("INSERT INTO tblsessiontypes (SessionTypeID, StudioID, ParentID, SessionTypeName, "
                 "SessionTypeLocalDeletedOn) VALUES (1, 'north', 0, 'Wedding', 0), (2, 'north', 1, 'Wedding "
                 "party', 0), (3, 'north', 1, 'Ceremony', 0), (4, 'north', 0, 'Wedding', 9), (5, 'south', 0, "
                 "'Wedding', 0)");
    struct Case {
        int level;
        const char *text;
        QList<int> found;
    };
    // Level 0 means types without a parent and 1 those with one. Other numbers, such as -1 and 5,
    // don't filter at all. Results come by name, so Ceremony (3) stands before Wedding (1) and
    // Wedding party (2).
    const Case cases[] = {{0, "", {1}},     {1, "", {3, 2}},  {-1, "", {3, 1, 2}},  {5, "", {3, 1, 2}},
                          {0, "wedd", {1}}, {1, "wedd", {2}}, {-1, "wedd", {1, 2}}, {1, "none", {}}};
    for (const Case &given : cases) {
        const SearchFilter level = SessionTypeDbCache::ofLevel(given.level);
        const auto page = answerOf<SessionTypeDbCache::Records>(
            [&](auto callback) { types.findByNamePaged(studio, given.text, 0, 25, callback, level); });
        QList<int> found;
        for (const SessionTypePtr &type : page)
            found.append(type->sessionTypeID);
        EXPECT_EQ(found, given.found) << given.level << given.text;
        // The count takes the same text and level as the search. If the two differed, a paged list
        // would promise more or fewer items than it can show.
        EXPECT_EQ(answerOf<int>([&](auto callback) {
                      types.getCountFindByNamePaged(studio, given.text, callback, level);
                  }),
                  given.found.size())
            << given.level << given.text;
    }
    // The name must match as a whole: "Wedding party" isn't among the results, nor is the other
    // studio's type 5.
    const auto named = answerOf<SessionTypeDbCache::Records>(
        [&](auto callback) { types.getItemByName(studio, "Wedding", callback); });
    EXPECT_EQ(named.size(), 2); // the deleted one, too
}

TEST_F(CalendarListsTest, WhatBelongsToATypeFollowsItToItsNewID) {
    SessionTypeDbCache types(database.connection, studio);
    // Type -3 still waits for its number. Type 8 refers to it as its parent, and two sessions
    // refer to it in the join table.
    database.run("INSERT INTO tblsessiontypes (SessionTypeID, StudioID, ParentID) VALUES (-3, 'north', 0), "
                 "(8, 'north', -3)");
    database.run("INSERT INTO jtblsessionsessiontype (SessionID, SessionTypeID) VALUES (1, -3), (2, -3)");
    const auto answer = fromXML<SessionType>("<SessionType><localID>-3</localID>"
                                             "<sessionTypeID>57</sessionTypeID></SessionType>");
    ASSERT_TRUE(save(types, answer, answer, true));
    EXPECT_EQ(database.value("SELECT group_concat(SessionTypeID || ':' || ParentID) FROM tblsessiontypes"),
              "8:57,57:0");
    EXPECT_EQ(database.value("SELECT group_concat(SessionTypeID) FROM jtblsessionsessiontype"), "57,57");
}

TEST_F(CalendarListsTest, EachNewFilterGetsARowOfItsOwnAndKeepsItsLists) {
    CalendarFilterDbCache filters(database.connection, studio);
    for (const char *name : {"Weddings", "Mine"}) {
        const auto filter = std::make_shared<CalendarFilter>();
        filter->name = name;
        filter->photographers = {"3", "12", "-4"};
        ASSERT_TRUE(save(filters, filter, filter));
    }
    // Each row is its ID, photographers and locations without a gap: "-33,12,-4" is filter -3 with
    // the list "3,12,-4" and no locations.
    EXPECT_EQ(database.value("SELECT group_concat(CalendarFilterID || CalendarFilterPhotographers || "
                             "CalendarFilterLocations, ' ') FROM tblcalendarfilters"),
              "-33,12,-4 -23,12,-4");
    const auto read = stored<CalendarFilter>(filters, -2);
    EXPECT_EQ(read->photographers, (QStringList{"3", "12", "-4"}));
    EXPECT_TRUE(read->locations.isEmpty());
    // Without its table the write has to fail, and the record itself must then say what kind of
    // data was concerned.
    database.run("DROP TABLE tblcalendarfilters");
    EXPECT_FALSE(save(filters, read, read));
    EXPECT_EQ(read->dbError->dataType, "calendarFilter");
}

TEST_F(CalendarListsTest, DownloadedEquipmentIsNoChangeOfThisDevice) {
    EquipmentDbCache equipment(database.connection, studio);
    const auto lamp = fromXML<Equipment>("<Equipment><equipmentID>6</equipmentID><name>Lamp</name>"
                                         "<modifiedOn>5</modifiedOn></Equipment>");
    ASSERT_TRUE(save(equipment, lamp, {}, true));
    Async<QString> changes = localChanges::describe(database.connection);
    // The coroutine doesn't run by itself here: it is resumed once, waited for, and only then
    // asked for its result.
    changes.handle().resume();
    ASSERT_TRUE(waitFor([&] { return changes.done(); }));
    EXPECT_EQ(changes.await_resume(), "");
    // The deletion comes as a newer version of the same record, 7 after 5, and takes the lamp out
    // of getData.
    const auto deleted = fromXML<Equipment>("<Equipment><equipmentID>6</equipmentID><name>Lamp</name>"
                                            "<modifiedOn>7</modifiedOn><deletedOn>7</deletedOn></Equipment>");
    ASSERT_TRUE(save(equipment, deleted, {}, true));
    EXPECT_TRUE(answerOf<EquipmentDbCache::Records>([&](auto callback) {
                    equipment.getData(studio, callback);
                }).isEmpty());
}
