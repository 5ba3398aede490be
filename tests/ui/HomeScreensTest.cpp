/*
 * Drives the app through taps, key presses and direct calls to its shell, and checks which screen
 * shows afterwards, how deep the navigator's stack is and what the database holds. The fixture
 * opens the first screen before each test, so a depth of 1 means that the way back has been used
 * up. Tests that need clients or tags insert the rows with SQL before they open the screen that
 * lists them.
 */
#include "ui/ScreenTest.h"

#include <QDir>
#include <QTest>

namespace {

class HomeScreensTest : public ScreenTest {
protected:
    HomeScreensTest()
        : ScreenTest("Home") {
        app->shell.showHome();
    }
};

} // namespace

TEST_F(HomeScreensTest, TheBackKeyGoesBackThroughTheSectionsToTheFirstScreen) {
    const auto pressBack = [&] { QTest::keyClick(window, Qt::Key_Back); };
    tap("More");
    answer("Setup");
    tap("Setup Tags");
    tap("New tag");
    ASSERT_TRUE(sees("Save"));
    pressBack();
    ASSERT_TRUE(seesNot("Save"));
    ASSERT_TRUE(sees("Manage Tags"));
    pressBack();
    ASSERT_TRUE(sees("Setup Tags"));
    pressBack();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    // The first screen is showing already, so one more press has to leave it on the stack.
    pressBack();
    EXPECT_EQ(app->shell.navigator.depth(), 1);
}

TEST_F(HomeScreensTest, TheBackKeyLeavesASectionThatWasChosenInTheMenu) {
    for (const QSize size : {QSize(1180, 820), QSize(820, 1180), QSize(390, 844), QSize(844, 390)}) {
        window->resize(size);
        app->application.switchViews("Calendar");
        for (const char *section : {"Clients", "Scheduler", "Calendar"}) {
            // Kept to compare addresses: the same view on top means that the choice opened
            // nothing.
            const View *before = app->shell.navigator.top();
            tap("Calendar"); // the way to the sections bears the name
            tap(section);
            // The calendar is showing already, so choosing it must keep the same view. Clients and
            // Scheduler must put another view on top, from which one press of the back key returns
            // to the calendar.
            const bool stays = section == QString("Calendar");
            ASSERT_TRUE(waitFor([&] { return (app->shell.navigator.top() == before) == stays; })) << section;
            ASSERT_TRUE(seesNot("Prospective Clients")); // the menu has gone
            if (stays)
                break;
            QTest::keyClick(window, Qt::Key_Back);
            EXPECT_EQ(app->shell.navigator.top(), before) << section << ' ' << size.width();
        }
        // The loop ends on the calendar in either case, one step above the first screen.
        QTest::keyClick(window, Qt::Key_Back);
        EXPECT_EQ(app->shell.navigator.depth(), 1);
    }
}

TEST_F(HomeScreensTest, AScreenThatIsLeftEarlyComplainsOfNothing) {
    // Makes 60 customers with different last names: 1 gives A1, 25 gives Y25, 26 gives @26 because
    // 26 % 26 is 0, and 27 gives A27.
    stored(
        "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 60) INSERT INTO tblusers "
        "(UserID, StudioID, UserFirst, UserLast, UserType, UserShownInList) SELECT i, 'kestrow', 'Ann', "
        "char(64 + i % 26) || i, 'Customer', 1 FROM n");
    window->resize(390, 844);
    for (const char *section : {"Clients", "Calendar", "Agenda", "Setup", "Invoices", "Tasks"})
        for (const int moment : {0, 2, 15, 40}) {
            // Each section is left at once and after 2, 15 and 40 ms, to meet different stages of
            // its loading. The wait after back() lets work that is still under way finish when its
            // screen has been left.
            app->application.switchViews(section);
            QTest::qWait(moment);
            app->shell.navigator.top()->back();
            QTest::qWait(moment);
        }
    EXPECT_TRUE(sees("Welcome to Kestrow!")); // and no test passes in which a screen complained
}

TEST_F(HomeScreensTest, OnlyTheScreensRightBelowKeepTheirPictures) {
    for (int i = 0; i < 30; ++i)
        app->application.switchViews("Setup");
    ASSERT_TRUE(sees("Setup Tags"));
    int pictures = 0;
    // A std::function rather than auto, because the lambda calls itself for the children.
    const std::function<void(QQuickItem *)> count = [&](QQuickItem *item) {
        // An item with the section's title counts as a picture if it is not a focus scope; the
        // condition adds 0 or 1.
        pictures += item->property("title") == "Setup Kestrow" && !item->isFocusScope();
        for (QQuickItem *child : item->childItems())
            count(child);
    };
    count(window->contentItem());
    EXPECT_LT(pictures, 10);
    // One step back for each switch must end on the first screen, however few pictures were kept.
    for (int i = 0; i < 30; ++i)
        app->shell.navigator.top()->back();
    EXPECT_TRUE(sees("Welcome to Kestrow!"));
}

TEST_F(HomeScreensTest, AResetForgetsTheStudioAndLeavesNoWayBack) {
    const auto studio = std::make_shared<Studio>();
    studio->studioName = "north";
    app->application.updateStudio(studio);
    // Written to its file as well, so that the start at the end would find "north" again if the
    // reset left the file behind.
    ASSERT_TRUE(app->application.writeDataObject(studio, app->application.getStudioFile()));
    stored("INSERT INTO tbltags (TagID, StudioID, TagName) VALUES (1, 'north', 'Family')");
    QFile stamp(device.storage.filePath("42_users_timestamp.txt"));
    ASSERT_TRUE(stamp.open(QIODevice::WriteOnly));

    tap("More");
    answer("Reset");
    tap("Reset this device");
    ASSERT_TRUE(sees("Cancel"));
    QTest::keyClick(window, Qt::Key_Back); // means no
    ASSERT_TRUE(seesNot("Cancel"));
    EXPECT_EQ(stored("SELECT COUNT(*) FROM tbltags"), "1");
    // This makes a folder with the name of a database, which is enough for the question to mention
    // a damaged one.
    QDir(device.storage.path()).mkpath("damaged/1.s3db");
    tap("Reset this device");
    ASSERT_TRUE(
        sees("The studio's data will be removed from this device. So will the damaged database that was "
             "set aside: changes that are only in it can't be saved afterwards."));
    answer("Reset");
    // The reset goes on after the answer, so the tables and files are looked at only when the
    // state is Ready again.
    ASSERT_TRUE(waitFor([&] { return app->application.state() == KestrowMobilePOS::Ready; }));
    EXPECT_EQ(stored("SELECT COUNT(*) FROM tbltags"), "0");
    EXPECT_EQ(app->shell.navigator.depth(), 1);
    EXPECT_FALSE(stamp.exists());
    EXPECT_TRUE(sees("Login With A Kestrow Account"));
    start();
    EXPECT_EQ(app->application.studio->studioName, "kestrow");
}

TEST_F(HomeScreensTest, AQuestionCanBeAnsweredBeforeItsScreenIsClosed) {
    stored("INSERT INTO tblusers (UserID, StudioID, UserFirst, UserLast, UserType, UserShownInList) VALUES "
           "(4, 'kestrow', 'Ann', 'Lee', 'Customer', 1)");
    app->application.switchViews("Clients");
    tap("Lee");
    tap("Delete");
    ASSERT_TRUE(sees("Delete Client"));
    // Leaves the client's screen while its question is still open. The answer then has to do its
    // work without that screen.
    app->shell.whenSaved([&] { app->shell.showLogin(); });
    QTest::qWait(1); // a screen that has gone is deleted
    answer("OK");
    ASSERT_TRUE(sees("Login With A Kestrow Account"));
    // The row stays in the table and is marked with the time of its deletion, so the query still
    // finds it.
    EXPECT_EQ(stored("SELECT UserLocalDeletedOn > 0 FROM tblusers"), "1");
}

TEST_F(HomeScreensTest, WhatIsBeingTypedIsSeenUntilItIsSavedOrLeft) {
    const QString hint = "Please save this first, or leave it.";
    for (const QSize size : {QSize(1180, 820), QSize(390, 844), QSize(820, 1180)}) {
        window->resize(size);
        app->application.switchViews("Clients");
        tap("New client");
        ASSERT_TRUE(sees("Save"));
        fill({"", "Nora", "Quist"});
        // Buries the form under other screens, so that whenSaved has to bring it up again instead
        // of going to the first screen.
        for (int i = 0; i < 8; ++i)
            app->application.switchViews("Setup");
        ASSERT_TRUE(sees("Setup Tags"));
        app->shell.whenSaved([&] { app->shell.showHome(); });
        ASSERT_TRUE(sees("Quist")) << size.width();
        ASSERT_TRUE(sees(hint));
        // Clears the hint and waits for more than a second, in which it must not come again by
        // itself.
        app->shell.showHint({});
        QTest::qWait(1100);
        EXPECT_EQ(app->shell.hint(), ""); // it is said once
        app->application.switchViews("Calendar");
        ASSERT_TRUE(sees(hint));
        ASSERT_TRUE(sees("Quist"));
        // The form was opened from Clients, yet leaving it must end on the first screen, where the
        // waiting showHome leads.
        tap("Back without saving");
        ASSERT_TRUE(sees("Welcome to Kestrow!"));
        EXPECT_EQ(app->shell.navigator.depth(), 1);
        EXPECT_EQ(app->shell.hint(), "");
    }
}

TEST_F(HomeScreensTest, AFormComesBackFromBelowWhatWasLookedUpMeanwhile) {
    stored("INSERT INTO tbltags (TagID, StudioID, TagName) VALUES (1, 'kestrow', 'Family')");
    app->application.switchViews("Setup");
    tap("Setup Tags");
    tap("New tag");
    ASSERT_TRUE(sees("Save"));
    type("Wedding");
    tap("Family");
    ASSERT_TRUE(sees("Delete"));
    // In this upright size the list has to be opened with a tap of its own, and so it lies above
    // the form that is sought.
    window->resize(820, 1180);
    tap("Show the list");
    ASSERT_TRUE(sees("New tag"));
    app->shell.whenSaved([&] { app->shell.showHome(); });
    ASSERT_TRUE(seesNot("New tag"));
    ASSERT_TRUE(sees("Wedding"));
    // Saving removes what held showHome back, so the first screen follows without another tap.
    tap("Save");
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_EQ(stored("SELECT COUNT(*) FROM tbltags WHERE TagName = 'Wedding'"), "1");
}

TEST_F(HomeScreensTest, NoKeyClosesAMessageWithoutButtons) {
    // The signal alone opens the message; no snapshot is being restored here.
    emit app->application.extracting(true);
    ASSERT_TRUE(sees("Restoring Snapshot"));
    for (const Qt::Key key : {Qt::Key_Escape, Qt::Key_Back, Qt::Key_Space, Qt::Key_Return})
        QTest::keyClick(window, key);
    // Gives a message that was closing time to vanish, so that find can't meet one that is only
    // fading.
    QTest::qWait(300);
    EXPECT_TRUE(find("Restoring Snapshot"));
    emit app->application.extracting(false);
    EXPECT_TRUE(seesNot("Restoring Snapshot"));
}

// Not a test: takes pictures of the screens to look at, in KESTROW_PICTURES.
TEST_F(HomeScreensTest, DISABLED_Pictures) {
    // GoogleTest passes over names that begin with DISABLED_ unless it is told to run them too.
    // Each call of pictures takes the current screen in three sizes: "home" gives home-phone,
    // home-portrait and home-landscape.
    const QSize landscape(1180, 820), portrait(820, 1180), phone(390, 844);
    const auto pictures = [&](const QString &name) {
        picture(name + "-phone", phone);
        picture(name + "-portrait", portrait);
        picture(name + "-landscape", landscape);
    };
    pictures("home");
    tap("Sections");
    pictures("home-sections");
    QTest::keyClick(window, Qt::Key_Escape);
    // Lets the menu disappear before the next tap.
    QTest::qWait(400);
    tap("More");
    answer("Reset");
    pictures("home-reset");
    tap("Back");
    tap("Get Kestrow's Desktop Business Program For Free");
    pictures("home-desktop");
}
