/*
 * Drives the studio and settings caches through their callback-based calls, then checks the result
 * with plain SQL on the same database. Reads go through answerOf, which turns a callback into a
 * return value, and writes through save or write, whose result tells whether they succeeded. A
 * studio starts with a number made on the device and takes the service's number once an answer
 * names that local one. Other tables refer to a studio by name, so a rename has to reach them too.
 */
#include "dbCache/global/StudioDbCache.h"
#include "dbCache/global/SettingsDbCache.h"
#include "testing/Caches.h"

#include <gtest/gtest.h>

struct StudioDbCacheTest : CacheTest {};

TEST_F(StudioDbCacheTest, AStudioIsFoundByItsNameAndTakesTheServicesNumber) {
    StudioDbCache studios(database.connection, studio);
    // Gives 0 when the cache answers with no studio, so a miss compares like an ID.
    const auto found = [&](const QString &name) {
        const auto found = answerOf<StudioPtr>([&](auto callback) { studios.getItemByName(name, callback); });
        return found ? found->studioID : 0;
    };
    const auto made = std::make_shared<Studio>();
    made->studioName = "Nor%th";
    made->pin = "1234";
    ASSERT_TRUE(save(studios, made, made));
    EXPECT_EQ(made->studioID, -2);
    EXPECT_EQ(found("nOR%TH"), -2);
    // The underscore must count as a plain character: as a LIKE wildcard it would match the
    // percent sign in Nor%th and find -2.
    EXPECT_EQ(found("Nor_th"), 0);

    // What the service can't carry stays.
    const auto answer = fromXML<Studio>("<Studio><studioID>12</studioID><studioName>Nor%th</studioName>"
                                        "<studioCity>Umea</studioCity></Studio>");
    // Ties the answer to the row made on the device, so -2 becomes 12 and no second row appears.
    // The XML has no pin, yet 1234 must remain.
    answer->localStudioID = -2;
    ASSERT_TRUE(save(studios, answer, made, true));
    EXPECT_EQ(database.value("SELECT group_concat(StudioID || StudioCity || StudioPin) FROM tblstudios"),
              "12Umea1234");

    // It stays for good, whoever deletes it.
    answer->localDeletedOn = 5;
    ASSERT_TRUE(write(studios, &BaseDbCache::deleteItem,
                      std::make_shared<QueueItem>(QueueItem::DeleteConst, answer)));
    EXPECT_EQ(database.value("SELECT StudioLocalDeletedOn FROM tblstudios"), "0");
    database.run(
        "INSERT INTO tblstudios (StudioID, StudioName, StudioLocalLastModifiedOn) VALUES (13, '', 9)");
    const auto all = [&](void (StudioDbCache::*read)(SelectCallback<QList<StudioPtr>>)) {
        return answerOf<QList<StudioPtr>>([&](auto callback) { (studios.*read)(callback); }).size();
    };
    EXPECT_EQ(all(&StudioDbCache::getAllData), 1);
    EXPECT_EQ(all(&StudioDbCache::getSupportData), 2);
    EXPECT_EQ(all(&StudioDbCache::getSupportDataNotSynched), 1);
}

TEST_F(StudioDbCacheTest, EverythingFollowsAStudioThatTheServiceCallsOtherwise) {
    StudioDbCache studios(database.connection, studio);
    database.run("INSERT INTO tblstudios (StudioID, StudioName) VALUES (1, 'north'), (2, 'south')");
    // StudioID in these tables holds the studio's name, not the number that tblstudios keeps in
    // its column of that name.
    for (const char *name : {"north", "south"})
        for (const char *table : {"tblroles", "tblinvoices", "tblsettings", "jtblusertag"})
            database.run(QString("INSERT INTO %1 (StudioID) VALUES ('%2')").arg(table, name));
    ASSERT_TRUE(
        save(studios,
             fromXML<Studio>("<Studio><studioID>1</studioID><studioName>Northlight</studioName></Studio>"),
             nullptr, true));
    for (const char *table : {"tblroles", "tblinvoices", "tblsettings", "jtblusertag"})
        EXPECT_EQ(database.value(QString("SELECT group_concat(StudioID) FROM %1").arg(table)),
                  "Northlight,south")
            << table;
    EXPECT_EQ(database.value("SELECT group_concat(StudioID || StudioName) FROM tblstudios"),
              "1Northlight,2south");
    // A copy without a name leaves it as it is.
    ASSERT_TRUE(save(studios, fromXML<Studio>("<Studio><studioID>2</studioID></Studio>"), nullptr, true));
    EXPECT_EQ(database.value("SELECT group_concat(StudioID) FROM tblroles"), "Northlight,south");
    EXPECT_EQ(database.value("SELECT StudioName FROM tblstudios WHERE StudioID = 2"), "south");
}

TEST_F(StudioDbCacheTest, AStudioHasOneRowOfSettings) {
    QList<QueueItemPtr> ended;
    // The callback refers to ended, which is declared first and so outlives the cache.
    SettingsDbCache cache(database.connection, studio, [&](const QueueItemPtr &item) { ended.append(item); });
    const auto settings = [&] {
        return answerOf<QList<SettingsPtr>>([&](auto callback) { cache.getData(studio, callback); });
    };
    EXPECT_TRUE(settings().isEmpty());
    database.run("INSERT INTO tblsettings (SettingsID, StudioID, SalesTax, SettingsDeletedOn)"
                 " VALUES (6, 'south', 1, 0), (7, 'north', 8.25, NULL)");
    ASSERT_EQ(settings().size(), 1);
    EXPECT_EQ(settings()[0]->salesTax, 8.25);
    const auto south = std::make_shared<Studio>();
    south->studioName = "south";
    // Both arguments point at row 6, yet row 7 comes back: the cache goes by the studio it was
    // built with.
    const auto own =
        answerOf<QList<SettingsPtr>>([&](auto callback) { cache.getItemByID(south, 6, callback); });
    ASSERT_EQ(own.size(), 1);
    EXPECT_EQ(own[0]->salesTax, 8.25);

    // The new settings carry neither ID nor studio, so row 7 must be changed in place, without a
    // third row. The write may end after updateItem returns, hence the wait.
    const auto changed = std::make_shared<Settings>();
    changed->salesTax = 9;
    cache.updateItem(std::make_shared<QueueItem>(QueueItem::UpdateConst, changed, changed));
    ASSERT_TRUE(waitFor([&] { return !ended.isEmpty(); }));
    EXPECT_EQ(database.value("SELECT group_concat(SettingsID || StudioID || SalesTax) FROM tblsettings"),
              "6south1.0,7north9.0");
}
