/*
 * Checks how a RecordCollection finds, replaces, merges and removes records. The fixture fills one
 * collection of tags in which ID 2 occurs twice, so a case can tell the first match from the last.
 * The lists compared hold shared pointers, so equality means the same objects in the same order,
 * and two versions with one ID count as different.
 */
#include "stores/lists/RecordCollection.h"

#include "records/addressbook/PersonTypes.h"
#include "records/addressbook/Tag.h"
#include "stores/Records.h"

namespace {

struct RecordCollectionTest : testing::Test {
    RecordCollectionTest() { tags.replaceAll({one, two, again, three}); }

    // Declared before tags, which takes it on construction; members are initialized in this order.
    Notifier notifier;
    RecordCollection<Tag> tags{notifier, "tags"};
    const TagPtr one = make<Tag>(1), two = make<Tag>(2), again = make<Tag>(2), three = make<Tag>(3);
};

} // namespace

TEST_F(RecordCollectionTest, FindsTheFirstOrTheLast) {
    EXPECT_EQ(tags.firstIndex(two), 1);
    EXPECT_EQ(tags.lastIndex(two), 2);
    EXPECT_EQ(tags.firstByID(2), two);
    EXPECT_EQ(tags.lastByID(2), again);
    EXPECT_EQ(tags.lastIndexByID(9), -1);
    EXPECT_EQ(tags.firstIndexByID(9), -1);
    EXPECT_EQ(tags.lastIndex(nullptr), -1);
    EXPECT_EQ(tags.lastByID(9), nullptr);
    // An unknown ID gives a blank tag here, and the size checked next shows that it isn't added.
    EXPECT_EQ(tags.lastByIDOrNew(9)->tagID, 0);
    EXPECT_EQ(tags->size(), 4);
}

TEST_F(RecordCollectionTest, UpdatesEveryEntryAlsoUnderTheDevicesID) {
    // The second tag has ID 7 but matches the entry with ID -5 through its localID.
    const TagPtr version = make<Tag>(2), confirmed = make<Tag>(7, &Tag::localID, -5);
    tags.append(make<Tag>(-5));
    EXPECT_TRUE(tags.update(version));
    EXPECT_TRUE(tags.update(confirmed));
    EXPECT_FALSE(tags.update(make<Tag>(9)));
    EXPECT_EQ(*tags, (QList{one, version, version, three, confirmed}));
}

TEST_F(RecordCollectionTest, PassesOverEmptyEntries) {
    RecordCollection<PhoneType> types(notifier, "phoneTypes");
    const auto type = make<PhoneType>(4);
    types.replaceAll({nullptr, make<PhoneType>(4)});
    types.update(type);
    EXPECT_EQ(*types, (QList{std::shared_ptr<PhoneType>(), type}));
}

TEST_F(RecordCollectionTest, MergesAndRemovesPages) {
    const TagPtr version = make<Tag>(2), fresh = make<Tag>(8), fresher = make<Tag>(8);
    // The page's tag 2 replaces only the first entry with that ID. Of the two with ID 8, the first
    // is appended and the second then takes its place.
    tags.mergePage({version, fresh, fresher});
    EXPECT_EQ(*tags, (QList{one, version, again, three, fresher}));
    // Matching goes by ID, one entry for each record of the page: two takes out version, and again
    // stays.
    tags.removePage({two, make<Tag>(9), one});
    EXPECT_EQ(*tags, (QList{again, three, fresher}));
}

TEST_F(RecordCollectionTest, TellsTheCallerWhichOfAPageWereNew) {
    const TagPtr version = make<Tag>(2), newer = make<Tag>(2), fresh = make<Tag>(8);
    QList<TagPtr> page{fresh, version, newer};
    // Here the page has two tags with ID 2, and each takes an entry of its own. The page itself is
    // cut down to what was appended.
    tags.mergePageAndTell(page);
    EXPECT_EQ(*tags, (QList{one, version, newer, three, fresh}));
    EXPECT_EQ(page, QList{fresh});
}

// The list that a cache hands out may well come back to it.
TEST_F(RecordCollectionTest, SurvivesBeingGivenItself) {
    const QList<TagPtr> before = *tags;
    tags.replaceAll(*tags);
    tags.mergePageAndTell(*tags);
    EXPECT_EQ(*tags, before);
    tags.removePage(*tags);
    EXPECT_TRUE(tags->isEmpty());
}

TEST_F(RecordCollectionTest, SharesTheListThatItIsGiven) {
    const auto given = std::make_shared<QList<TagPtr>>();
    tags.share(given);
    // Appended behind the collection's back, to show that it reads the given list and not a copy.
    given->append(two);
    EXPECT_EQ(tags.firstIndex(two), 0);
    EXPECT_EQ(tags.shared(), given);
}
