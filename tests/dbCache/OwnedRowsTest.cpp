/*
 * Checks how a cache stores the rows that a record owns, here the carriers of a tag, together with
 * the record. Both saves of a test use the same tag: the first writes the new IDs back into its
 * carriers, so the second meets rows that already exist. The IDs in memory are compared with those
 * in the table, also after a fault.
 */
#include "dbCache/SharedTag.h"
#include "testing/Database.h"

#include <gtest/gtest.h>

namespace {

struct OwnedRowsTest : testing::Test {
    Database database;
    StudioPtr studio = std::make_shared<Studio>();
    std::unique_ptr<SharedTagDbCache> cache;
    std::shared_ptr<SharedTag> tag = std::make_shared<SharedTag>();

    OwnedRowsTest() {
        studio->studioName = "north";
        cache = std::make_unique<SharedTagDbCache>(database.connection, studio);
        // An ID of 0 marks a new carrier. The second one already holds -2, so the new ones get the
        // next free IDs downwards: 0, -2, 0 becomes -3, -2, -4.
        for (const int id : {0, -2, 0}) {
            tag->carriers.append(std::make_shared<UserTag>());
            tag->carriers.last()->userTagID = id;
            tag->carriers.last()->userID = 40;
        }
    }
    bool save() {
        // Stays empty while the save is under way, so that a fault, which sets it to false, ends
        // the wait too.
        std::optional<bool> saved;
        const auto item = std::make_shared<QueueItem>(QueueItem::UpdateConst, tag);
        item->callback = [&](const QueueItemPtr &) { saved = true; };
        item->faultCallback = [&](const QueueItemPtr &) { saved = false; };
        cache->updateItem(item);
        EXPECT_TRUE(waitFor([&] { return saved.has_value(); }));
        return saved.value_or(false);
    }
    QList<int> linkIDs() const {
        QList<int> ids;
        for (const auto &carrier : tag->carriers)
            ids.append(carrier->userTagID);
        return ids;
    }
    QString stored() { return database.value("SELECT group_concat(UserTagID) FROM jtblusertag"); }
};

} // namespace

TEST_F(OwnedRowsTest, RowsWithAnIDKeepItAndTheListKeepsItsOrder) {
    ASSERT_TRUE(save());
    EXPECT_EQ(linkIDs(), QList<int>({-3, -2, -4}));
    EXPECT_EQ(stored(), "-4,-3,-2");
    ASSERT_TRUE(save());
    EXPECT_EQ(stored(), "-4,-3,-2");
}

TEST_F(OwnedRowsTest, AFaultInTheMiddleBringsEverythingBack) {
    ASSERT_TRUE(save());
    const QString before = stored();
    // Only user 41 is refused. The new carrier of user 40 passes the trigger, so it is missing
    // afterwards only if the save is undone as a whole.
    database.run("CREATE TRIGGER broken BEFORE INSERT ON jtblusertag WHEN new.UserID = 41 "
                 "BEGIN SELECT RAISE(ABORT, 'no'); END");
    tag->carriers.append({std::make_shared<UserTag>(), std::make_shared<UserTag>()});
    tag->carriers[3]->userID = 40;
    tag->carriers[4]->userID = 41;
    EXPECT_FALSE(save());
    EXPECT_EQ(stored(), before);
    // The new carriers are back at 0 and would count as new again in another save.
    EXPECT_EQ(linkIDs(), QList<int>({-3, -2, -4, 0, 0}));
}

TEST_F(OwnedRowsTest, ARecordIsReadWithItsRows) {
    ASSERT_TRUE(save());
    std::optional<int> carriers;
    cache->getData(studio, {cache.get(), [&](const QList<TagPtr> &tags) {
                                carriers = std::static_pointer_cast<SharedTag>(tags.first())->carriers.size();
                            }});
    ASSERT_TRUE(waitFor([&] { return carriers.has_value(); }));
    EXPECT_EQ(*carriers, 3);
}
