/*
 * Checks the store that the screens share: which changes it announces, what clearing it leaves
 * behind, and how it finds records in its lists. The fixture listens from the start and keeps each
 * notice, so a test can compare the whole sequence of changed fields, including the absence of
 * further ones. Lists are changed in place and mostly without a notice, while assigning another
 * value to a property sends one.
 */
#include "stores/StudioCache.h"

#include "stores/Records.h"

using testing::ElementsAre;

namespace {

struct StudioCacheTest : testing::Test {
    StudioCacheTest() {
        cache.addEventListener(Notifier::PropertyChange,
                               std::make_shared<Notifier::Listener>([this](const Notice &notice) {
                                   EXPECT_EQ(notice.source, &cache);
                                   notices.push_back(notice);
                               }));
    }
    // The names in the order of the notices. A field told twice appears twice, so ElementsAre also
    // catches superfluous notices.
    std::vector<QString> fields() const {
        std::vector<QString> names;
        for (const Notice &notice : notices)
            names.push_back(notice.field);
        return names;
    }

    StudioCache cache;
    std::vector<Notice> notices;
};

} // namespace

TEST_F(StudioCacheTest, ClearsAllButWhatOutlivesALogin) {
    cache.updateUserColl({make<User>(1)});
    cache.employees->append(make<User>(2));
    cache.addTypeOfLead("Phone");
    cache.addVendors({make<Vendor>(3)});
    cache.currentBottomLineReportInfo->totalSales = 12;
    cache.currentBottomLineReportInfo->sales.append(make<Invoice>(4));
    // Holds on to the list itself, to show that clearing empties this very object and doesn't just
    // put a new one in its place; whoever still has the old list sees it empty.
    const auto users = cache.users.shared();

    cache.clearData();
    EXPECT_TRUE(users->isEmpty());
    EXPECT_TRUE(cache.vendors->isEmpty());
    EXPECT_EQ(cache.employees->size(), 1);
    EXPECT_EQ(cache.typeOfLeads->size(), 1);
    EXPECT_EQ(cache.appointmentColors.get().size(), 39);
    // The report stays the same object with its total of 12, and only its list of sales is
    // emptied.
    EXPECT_EQ(cache.currentBottomLineReportInfo->totalSales, 12);
    EXPECT_TRUE(cache.currentBottomLineReportInfo->sales.isEmpty());
    // All seven come from clearData(), since filling the lists above told of nothing.
    EXPECT_THAT(fields(), ElementsAre("studioUsage", "onlineGallerySettings", "onlineGallerySettingsAC",
                                      "onlineGallery", "websiteObject", "loggedInUser", "employeeSettings"));
}

TEST_F(StudioCacheTest, TellsOfAnotherValueOnly) {
    const UserPtr before = cache.loggedInUser, user = make<User>(7);
    cache.loggedInUser = user;
    cache.loggedInUser = user;
    // A change within the record goes unnoticed, as the property still holds the same pointer.
    cache.loggedInUser->firstName = "Ann";
    cache.updateTagsColl({make<Tag>(1)});
    cache.setAlbum(nullptr);
    // Kept in a variable so that both assignments pass the same hook, and the second one counts as
    // no change.
    const Hook redraw = [] {};
    cache.updateOverviewGraph = redraw;
    cache.updateOverviewGraph = redraw;
    // Stops the test if the number is wrong, because the lines below reach into notices by index.
    ASSERT_THAT(fields(), ElementsAre("loggedInUser", "updateOverviewGraph"));
    // any_cast needs the exact type, so this also shows that the values travel as UserPtr.
    EXPECT_EQ(std::any_cast<UserPtr>(notices[0].oldValue), before);
    EXPECT_EQ(std::any_cast<UserPtr>(notices[0].newValue), user);
}

TEST_F(StudioCacheTest, RedrawsTheOverviewAfterTellingOfItsTotals) {
    int redrawn = 0;
    // Counts a redraw only if the totals were the last thing told, which would fail if the hook
    // ran before the notice. Assigning the hook sends a notice itself, so fields() isn't empty
    // here.
    cache.updateOverviewGraph = [&] { redrawn += fields().back() == "currentBottomLineReportInfo"; };
    const auto totals = std::make_shared<BLTotals>();
    cache.updateCurrentBottomLineReportInfoColl(totals);
    // The same totals again send no second notice but still redraw, as their content may have
    // changed. Hence two redraws and one notice.
    cache.updateCurrentBottomLineReportInfoColl(totals);
    EXPECT_EQ(redrawn, 2);
    EXPECT_THAT(fields(), ElementsAre("updateOverviewGraph", "currentBottomLineReportInfo"));
}

TEST_F(StudioCacheTest, KeepsListsOfTheSameKindApart) {
    cache.updateUserColl({make<User>(1)});
    cache.employees->append(make<User>(2));
    cache.updateProspectiveUserColl({make<User>(3)});
    cache.updateSessionColl({make<Session>(1)});
    cache.updateArchivedImagesSessionColl({make<Session>(2)});
    cache.updateTaskColl({make<Task>(1)});
    cache.updateSubtaskColl({make<Task>(2)});
    cache.updateWorkflowColl({make<Workflow>(1)});
    cache.updateSubWorkflowColl({make<Workflow>(2)});
    cache.updateProductColl({make<Product>(1)});
    cache.updatePackageColl({make<Product>(2)});
    cache.updateLocalAlbum({make<Album>(1)});
    cache.updateOnlineGallery({make<Album>(2)});
    // Each list has one record with an ID of its own. For ID 2, first and third are -1 and second
    // is 0, so a lookup that searched a neighbouring list would give itself away. ID 3 is in none
    // of the lists that come in pairs.
    for (const int id : {1, 2, 3}) {
        SCOPED_TRACE(id);
        const int first = id == 1 ? 0 : -1, second = id == 2 ? 0 : -1, third = id == 3 ? 0 : -1;
        // A new object with the same ID, so the lookup has to compare IDs and not pointers.
        const auto user = make<User>(id);
        EXPECT_EQ(cache.getUserIndex(user), first);
        EXPECT_EQ(cache.getUserIndexByID(id), first);
        // An unknown ID gives a user with ID 0 and not a null pointer.
        EXPECT_EQ(cache.getUserByID(id)->userID, id == 1 ? id : 0);
        EXPECT_EQ(cache.getEmployeeIndex(user), second);
        EXPECT_EQ(cache.getEmployeeIndexByID(id), second);
        EXPECT_EQ(cache.getEmployeeByID(id)->userID, id == 2 ? id : 0);
        EXPECT_EQ(cache.getProspectiveUserIndex(user), third);
        EXPECT_EQ(cache.getProspectiveUserIndexByID(id), third);
        EXPECT_EQ(cache.getProspectiveUserByID(id)->userID, id == 3 ? id : 0);
        EXPECT_EQ(cache.getSessionIndex(make<Session>(id)), first);
        EXPECT_EQ(cache.getArchivedImagesSessionIndex(make<Session>(id)), second);
        EXPECT_EQ(cache.getTaskIndex(make<Task>(id)), first);
        EXPECT_EQ(cache.getSubtaskIndex(make<Task>(id)), second);
        EXPECT_EQ(cache.getWorkflowIndex(make<Workflow>(id)), first);
        EXPECT_EQ(cache.getSubWorkflowIndex(make<Workflow>(id)), second);
        EXPECT_EQ(cache.getProductIndex(make<Product>(id)), first);
        EXPECT_EQ(cache.getPackageIndex(make<Product>(id)), second);
    }
    EXPECT_EQ(idsOf(*cache.albums), QList{1});
    EXPECT_EQ(idsOf(*cache.albumsOnline), QList{2});
}

TEST_F(StudioCacheTest, KnowsAlbumsByTheirNameAndRemovesThemByID) {
    const auto named = [](int id, const char *name, bool published = false) {
        const auto album = make<Album>(id);
        album->description = name;
        album->published = published;
        return album;
    };
    cache.updateCHANGEMEAlbumColl({named(1, "Lee"), named(2, "Lee"), named(3, "Kim")});
    // ID 9 is in no list, so the name decides, and of the two albums called Lee the later one, at
    // index 1, is found.
    EXPECT_EQ(cache.getAlbumIndex(named(9, "Lee")), 1);
    // Of the two albums called Poe only the published one ends up in albums. The three from before
    // remain in originalAlbums.
    cache.updateOGAlbumColl({named(4, "Poe"), named(5, "Poe", true)});
    EXPECT_EQ(idsOf(*cache.albums), QList{5});
    EXPECT_EQ(idsOf(*cache.originalAlbums), (QList{1, 2, 3}));

    cache.addOGAlbumsToList({named(6, "Lee"), named(7, "Lee")});
    // Here the name is wrong and the ID right: album 7 goes although it is called Lee, and 6
    // stays.
    cache.removeOnlineAlbum(named(7, "Kim"));
    EXPECT_EQ(idsOf(*cache.albumsOnline), QList{6});
    EXPECT_THAT(fields(), ElementsAre("albumsOnline"));
}

TEST_F(StudioCacheTest, SendsMailFromTheFirstDefaultAccount) {
    const auto account = make<EmailAccount>(2), other = make<EmailAccount>(3);
    account->defaultSend = other->defaultSend = true;
    cache.updateEmailAccountsColl({make<EmailAccount>(1), account, other});
    // Accounts 2 and 3 are both marked as default, and the order in the list decides.
    EXPECT_EQ(cache.getDefaultEmailAccount(), account);
    EXPECT_FALSE(cache.checkVerifiedAccount());
    // Verifying account 3 is enough, although mail would go out from account 2.
    other->accountVerified = true;
    EXPECT_TRUE(cache.checkVerifiedAccount());
    cache.removeDefaultEmailAccount();
    // Account 3 was marked as default too, but doesn't move up: the answer is an account with ID
    // 0.
    EXPECT_EQ(cache.getDefaultEmailAccount()->emailAccountID, 0);
}
