/*
 * Drives the app's real screens with taps and typed text against a demo service, and checks the
 * local database, the app's state and the sentences on screen. A test usually logs in first and
 * waits for the home screen; helpers such as logIn and tap only set things going, so the outcome
 * has to be awaited before anything is compared. Faults are ordered from the service in advance
 * with "trouble?", naming a kind and often an operation and a number of times, and "peace" ends
 * them. Posting "calls" starts a new record of requests, and reading it back empty shows that the
 * device managed alone. Calling start() in mid-test stands for a restart of the app on the same
 * data.
 */
#include "testing/DemoStudio.h"
#include "ui/ScreenTest.h"
#include "ui/views/home/DetailSettingsView.h"
#include "ui/views/sync/FlowView.h"

#include <QDir>
#include <QTest>

#include <JlCompress.h>
#include <quazip.h>
#include <quazipfile.h>

namespace {

// The studio's service is there before the app is.
class LoginScreensTest : public DemoStudio, public ScreenTest {
protected:
    // Returns right after the tap, with the log-in still running, so the caller has to wait for
    // the result it expects. A failed ASSERT in here ends only this helper and not the test that
    // called it.
    void logIn(const QString &password = "demo", const QString &username = "ann",
               const QString &business = "Northlight") {
        ASSERT_TRUE(sees("Login With A Kestrow Account"));
        fillIn(password, username, business);
        tap("Login With A Kestrow Account");
    }
    void fillIn(const QString &password, const QString &username = "ann",
                const QString &business = "Northlight") {
        window->grabWindow();                          // lays out what has just appeared
        const QQuickItem *label = find("Business ID"); // stands above its field
        // The point is in the label's own coordinates, 20 from its left and 30 below its lower
        // edge, and mapToScene turns it into a place in the window. For a label 20 high that is y
        // = 50, measured from its top.
        tap(label->mapToScene({20, label->height() + 30}).toPoint());
        // The values go in the order of the fields on screen, while the parameters begin with the
        // password so that a test can give that alone.
        fill({business, username, password});
    }
    // The record of calls is started anew last, so that a later look at it tells only what was
    // asked after the log-out.
    void logOut() {
        tap("Logout");
        ASSERT_TRUE(sees("Login With A Kestrow Account"));
        service.post("calls");
    }
    // Gives the photographers' role other rights at the service.
    void closeAllButClients(const QString &roleID) {
        // The inner permissions are escaped because they travel as the text of one element, not as
        // elements of the role. Clients is the only section they open.
        service.write(
            QString("<Role><roleID>%1</roleID><name>Photographer</name><permissions>&lt;permissions&gt;"
                    "&lt;permissions&gt;&lt;MobileDevices&gt;10&lt;/MobileDevices&gt;&lt;MobileAccess&gt;"
                    "&lt;Clients&gt;1&lt;/Clients&gt;&lt;/MobileAccess&gt;&lt;/permissions&gt;"
                    "&lt;/permissions&gt;</permissions></Role>")
                .arg(roleID));
    }
    // Reads the id from this device's database, so it works only after a log-in has brought the
    // users.
    void dismissMarco() {
        service.write(QString("<User><userID>%1</userID><username>marco</username></User>")
                          .arg(stored("SELECT UserID FROM tblusers WHERE UserName = 'marco'")),
                      "&deleted");
    }
    // What the first download has brought.
    bool hasTheStudio() {
        // Tags with negative ids were made by the tests on this device, so they are left out: the
        // count stays 8 even beside a tag with the id -2.
        return stored("SELECT COUNT(*) FROM tblusers WHERE UserStatus = 0") == "60" &&
               stored("SELECT COUNT(*) FROM tbltags WHERE TagID > 0") == "8";
    }
    // The backup that the service hands out. Tests overwrite, remove or copy this file to change
    // what a log-in or a restore gets.
    QString snapshot() const { return service.folder() + "/files/1_0_Northlight.sip"; }
    // Replaces whatever the file held. It is closed when the function returns, so the content is
    // complete before the app or the service reads it.
    static void put(const QString &path, const QByteArray &content) {
        QFile file(path);
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(content);
    }
};

} // namespace

TEST_F(LoginScreensTest, AfterTheFirstLoginTheDeviceKnowsItsUsers) {
    auto *flow = app->shell.navigator.top()->property("flow").value<Flow *>();
    double share = 0;
    // The share has to be caught at the very moment this text appears, because the flow has moved
    // on by the time the test can look. With the flow as context, the connection ends when the
    // flow does.
    QObject::connect(flow, &Flow::changed, flow, [&share, flow] {
        if (flow->text() == "Authenticated Successfully")
            share = flow->share();
    });
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_EQ(share, 1);
    EXPECT_TRUE(hasTheStudio());
    // This rate comes with the backup, so here and in later tests 8.25 means that the backup was
    // loaded and 0 that it wasn't.
    EXPECT_EQ(app->application.settings.taxSettings.firstTaxValue, 8.25);

    logOut();
    // The record of calls covers this attempt too, so a wrong password has to be turned down on
    // the device itself, without asking the service.
    logIn("wrong");
    ASSERT_TRUE(sees("Login Failed."));
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_EQ(service.get("calls"), ""); // all of that was known here
}

TEST_F(LoginScreensTest, WhatOnlyThisDeviceHasIsGivenUpByNobodyButTheUser) {
    // Both rows are there before the first log-in. Only the tag has a local time of change, so the
    // question further down counts 1 tag and doesn't mention the task.
    stored("INSERT INTO tbltags (TagID, StudioID, TagName, TagLocalLastModifiedOn) VALUES (-2, 'south', "
           "'Mine', 5)");
    stored("INSERT INTO tbltasks (TaskID, StudioID, TaskName) VALUES (-12, 'kestrow', 'Made before')");
    logIn();
    ASSERT_TRUE(
        sees("This device holds changes that aren't at the online service: 1 tag. If its data is replaced "
             "now, they are lost."));
    answer("Keep My Data");
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_EQ(stored("SELECT TagName FROM tbltags WHERE TagID = -2"), "Mine");
    // What was made under 'kestrow' passes to the studio that logs in: the task keeps its id and
    // gets the studio's name.
    EXPECT_EQ(stored("SELECT StudioID FROM tbltasks WHERE TaskID = -12"), "Northlight");
    EXPECT_TRUE(hasTheStudio());
}

TEST_F(LoginScreensTest, AHotspotsPageIsNoBackup) {
    // A web page stands where the archive should be. The log-in has to notice that this can't be
    // loaded and ask, instead of replacing the data here with it.
    put(snapshot(), "<!DOCTYPE html><html><title>Welcome to our hotspot");
    stored("INSERT INTO tbltags (TagID, StudioID, TagName) VALUES (7, 'south', 'Old')");
    logIn();
    ASSERT_TRUE(sees("Load Backup"));
    answer("No");
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    // Going on without a backup must not empty the database: the old tag stays, and the users
    // arrive all the same.
    EXPECT_EQ(stored("SELECT TagName FROM tbltags WHERE TagID = 7"), "Old");
    EXPECT_TRUE(stored("SELECT COUNT(*) FROM tblusers") != "0");
}

TEST_F(LoginScreensTest, ABackupOfAnotherStudioIsNotTaken) {
    Database other; // its people have the keys of this studio's
    // LIMIT ends the recursion after 999 rows, so the ids run from 1 to 999, all under
    // 'Southlight'. Ids alone would seem to match this studio; only the name shows that the rows
    // are another's.
    other.run(
        "INSERT INTO tblusers (UserID, StudioID) WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 "
        "FROM n LIMIT 999) SELECT i, 'Southlight' FROM n");
    ASSERT_TRUE(JlCompress::compressFile(snapshot(), other.path()));
    logIn();
    ASSERT_TRUE(sees("Load Backup"));
    answer("No");
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    // The same file is refused a second way: declined during the log-in, it is now asked for
    // outright, and the refusal has to leave the downloaded records as they are.
    tap("Restore Your Backup From Kestrow's Cloud Storage");
    tap("Restore Snapshot");
    EXPECT_TRUE(
        sees("What was downloaded holds nothing of this studio: please back it up again with Kestrow's "
             "desktop software. Nothing has changed on this device."));
    EXPECT_TRUE(hasTheStudio());
}

TEST_F(LoginScreensTest, EveryTroubleEndsInASentenceAndAButtonThatWorks) {
    // Each trouble strikes once, so a round doesn't spoil the next. The first two hit the log-in
    // itself; the third lets the log-in through and breaks off what follows.
    const struct {
        const char *trouble, *says;
    } cases[] = {
        {"trouble?kind=garbage&operation=getLogin&times=1", "Server Communication Error"},
        {"trouble?kind=refuse&operation=getLogin&times=1",
         "Your Business ID, Username, or Password is incorrect."},
        {"trouble?kind=lost&operation=getServerTime&times=1", "Server Communication Error"},
    };
    // Every logIn first looks for its button. A screen that stayed stuck after one trouble would
    // therefore fail in the next round, or in the log-in after "peace".
    for (const auto &[trouble, says] : cases) {
        service.post(trouble);
        logIn();
        ASSERT_TRUE(sees(says)) << trouble;
    }
    service.post("peace");
    logIn();
    EXPECT_TRUE(sees("Welcome to Kestrow!"));
}

TEST_F(LoginScreensTest, ADownloadThatWasCutOffCanBeFinishedFromTheHomeScreen) {
    // The log-in itself is answered and only a later request is lost, which leaves a device that
    // knows the user but lacks the studio's records.
    service.post("trouble?kind=lost&operation=getServerTime&times=1");
    logIn();
    ASSERT_TRUE(sees("Server Communication Error"));
    start(); // this device knows the user by now, and lets her work
    ASSERT_TRUE(sees("Download the rest"));
    EXPECT_FALSE(hasTheStudio());
    // The second attempt fails as well, to show that the offer outlives a failure and can be
    // tapped again.
    service.post("trouble?kind=lost&operation=getLogin&times=1");
    tap("Download the rest");
    ASSERT_TRUE(sees("Error"));
    answer("OK");
    tap("Download the rest");
    // The home screen greets the user even while the rest is missing, so the button has to vanish
    // first; waiting for the greeting alone could succeed before the download has done anything.
    ASSERT_TRUE(seesNot("Download the rest"));
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_FALSE(find("Download the rest"));
    EXPECT_TRUE(hasTheStudio());
}

TEST_F(LoginScreensTest, ASyncBringsTheRestToo) {
    service.post("trouble?kind=lost&operation=getServerTime&times=1");
    logIn();
    ASSERT_TRUE(sees("Server Communication Error"));
    start();
    ASSERT_TRUE(sees("Download the rest"));
    // An ordinary sync takes the place of the button here and has to make the offer disappear just
    // the same.
    tap("Sync");
    ASSERT_TRUE(seesNot("Sections")); // the sync covers the home screen
    ASSERT_TRUE(sees("Sections"));
    EXPECT_FALSE(find("Download the rest"));
    EXPECT_TRUE(hasTheStudio());
}

// Settings, taxes and ledger categories travel with it alone.
TEST_F(LoginScreensTest, ABackupThatWasCutOffIsMissedUntilItIsLoadedOrDeclined) {
    // The first round gets the backup after all; in the second it is gone from the service and the
    // user declines to load one. Both have to end the offer.
    for (const bool loads : {true, false}) {
        // The slow answer keeps the download of the backup open long enough for the restart below
        // to cut it off.
        service.post("trouble?kind=slow&operation=getFile&times=1");
        logIn();
        ASSERT_TRUE(waitFor([&] { return find("Downloading Backup"); }));
        start();
        ASSERT_TRUE(sees("Download the rest"));
        tap("Sync");
        ASSERT_TRUE(waitFor([&] { return !app->shell.flows.isBusy(); }));
        // Unlike in the test above, the sync doesn't end the offer: the records are here, but the
        // backup isn't, as the tax rate of 0 on the next line shows.
        ASSERT_TRUE(sees("Download the rest"));
        EXPECT_EQ(app->application.settings.taxSettings.firstTaxValue, 0);
        // Has to happen before the tap, which asks for the file again. Without it the question
        // "Load Backup" comes up.
        if (!loads)
            QFile::remove(snapshot());
        tap("Download the rest");
        if (!loads) {
            ASSERT_TRUE(sees("Load Backup"));
            answer("No");
        }
        ASSERT_TRUE(waitFor([&] { return !app->shell.flows.isBusy(); }));
        ASSERT_TRUE(sees("Welcome to Kestrow!"));
        EXPECT_FALSE(find("Download the rest"));
        EXPECT_EQ(app->application.settings.taxSettings.firstTaxValue, loads ? 8.25 : 0);
        // Takes the studio off the device, since the next round's logIn needs the log-in screen.
        // Resetting goes on in the background, so the app has to be ready again before it is
        // restarted.
        app->application.resetApp();
        ASSERT_TRUE(waitFor([&] { return app->application.state() == KestrowMobilePOS::Ready; }));
        start();
    }
}

TEST_F(LoginScreensTest, APasswordChangedElsewhereCanBeLearnt) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    const QString id = stored("SELECT UserID FROM tblusers WHERE UserName = 'ann'");
    // Changes the password at the service only; the device goes on with the one it stored at the
    // first log-in.
    service.write(QString("<User><userID>%1</userID><username>ann</username><password>changed</password>"
                          "<Role><roleID>1</roleID><name>Administrator</name></Role></User>")
                      .arg(id));
    logOut();
    logIn("changed");
    // The device judges users it knows by its own copy, so the new password is wrong here until a
    // log-in that also syncs has fetched it.
    ASSERT_TRUE(sees("Login Failed."));
    tap("Sync with login");
    ASSERT_TRUE(sees("Login And Sync"));
    fillIn("changed");
    tap("Login And Sync");
    // Both conditions are needed: "Back" can be there while the flow still runs, and the password
    // is sure to be stored only once nothing is busy.
    ASSERT_TRUE(waitFor([&] { return find("Back") && app->shell.flows.isBusy() == false; }));
    tap("Back");
    EXPECT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_EQ(stored("SELECT UserPassword FROM tblusers WHERE UserName = 'ann'"), "changed");
}

TEST_F(LoginScreensTest, TheNextStartLogsTheSameUserInAndLogoutEndsThat) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    start();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    logOut();
    // With a depth of 1 only the log-in screen is left, and no step back leads to the last user's
    // screens.
    EXPECT_EQ(app->shell.navigator.depth(), 1);
    tap("Sync with login"); // whoever stands here now doesn't find the last user's password
    ASSERT_TRUE(sees("Login And Sync"));
    // Tapped without filling anything in: a password left over from the last user would start a
    // log-in instead of this complaint.
    tap("Login And Sync");
    EXPECT_TRUE(sees("Please include your Business ID, Username, and Password."));
}

TEST_F(LoginScreensTest, AStudioThatCameBackHasItsSettingsAtOnce) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    // Moving the app to another studio drops the settings, so the rate falls from 8.25 to 0 and
    // its return below can be told apart from never having left.
    const auto other = std::make_shared<Studio>();
    other->studioName = "Southlight";
    app->application.updateStudio(other);
    EXPECT_EQ(app->application.settings.taxSettings.firstTaxValue, 0);
    // The records can't be synced this time, so the settings have to return without a sync that
    // succeeds.
    service.post("trouble?kind=lost&operation=getServerTime&times=1");
    app->application.switchViews("Sync");
    ASSERT_TRUE(sees("Login And Sync"));
    fillIn("demo");
    tap("Login And Sync");
    app->shell.navigator.top()->back(); // the log-in goes on
    // Opens a screen while the log-in still runs in the background. It has to give way to the home
    // screen once the studio changes.
    app->application.switchViews("Setup");
    ASSERT_TRUE(sees("Welcome to Kestrow!")); // what was open belongs to the other studio
    EXPECT_TRUE(waitFor([&] { return !app->shell.flows.isBusy(); }));
    EXPECT_EQ(app->application.settings.taxSettings.firstTaxValue, 8.25);
}

TEST_F(LoginScreensTest, ADatabaseWithAMissingTableIsReplacedByALogin) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    stored("DROP TABLE tbltags");
    start();
    // A missing table is found at the start, and the way out leads through a new log-in, because
    // no user can be let in on such a database.
    ASSERT_TRUE(sees("Corruption"));
    answer("OK");
    tap("Login With A Kestrow Account");
    // Changes in a table that is gone can't be counted, so the question names data that can't be
    // read instead of a number.
    ASSERT_TRUE(sees("This device holds changes that aren't at the online service: data that can't be read "
                     "any more. If its data is replaced now, they are lost."));
    answer("Replace");
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_TRUE(hasTheStudio());
}

TEST_F(LoginScreensTest, ADamagedDatabaseIsReplacedByItsBackupAndTheRestOfItGoesUp) {
    const auto damage = [&](const QString &table) {
        // SQLite numbers its pages from 1, and the first begins at offset 0, hence the minus 1.
        const QString page =
            stored(QString("SELECT rootpage - 1 FROM sqlite_master WHERE name = '%1'").arg(table));
        stored("PRAGMA wal_checkpoint"); // what is in a journal would mend it
        QFile file(KestrowMobilePOS::databaseFile());
        ASSERT_TRUE(file.open(QIODevice::ReadWrite));
        // With pages of 4096 bytes, a table whose root is page 5 gives 4 here and is overwritten
        // from byte 16384. Only this one page is spoilt, so the other tables stay readable.
        file.seek(page.toLongLong() * 4096);
        file.write(QByteArray(4096, 'x'));
    };
    // Answers the question about lost changes, but first checks that the product is at the service
    // already: what can still be read has to go up before the user decides, and only the remainder
    // is named as lost.
    const auto replace = [&](const QString &product,
                             const QString &lost = "data that can't be read any more") {
        ASSERT_TRUE(sees("This device holds changes that aren't at the online service: " + lost +
                         ". If its data is replaced now, they are lost."));
        EXPECT_TRUE(service.get("records?studio=1&kind=Product").contains(product));
        answer("Replace");
    };
    // Leaves a product that the service hasn't got: it has a negative id and a local time of
    // change.
    const auto sell = [&](const QString &product) {
        stored(
            QString("INSERT INTO tblproducts (ProductID, StudioID, ProductName, ProductLocalLastModifiedOn) "
                    "VALUES (-2, 'Northlight', '%1', 5)")
                .arg(product));
    };
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    sell("Oak frame");
    // Damage in the tasks doesn't keep the app from opening; it comes to light only when the
    // restore looks for unsent changes.
    damage("tbltasks");
    start();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    tap("Restore Your Backup From Kestrow's Cloud Storage");
    tap("Restore Snapshot");
    replace("Oak frame");
    ASSERT_TRUE(sees("Restoration Complete"));
    ASSERT_TRUE(waitFor([&] { return !app->shell.flows.isBusy(); }));

    sell("Pine frame");
    // Sets the local time of change one above the service's, for example 101 against 100, so that
    // ann counts as changed here. She is the "1 client or employee" in the question below.
    stored("UPDATE tblusers SET UserLocalLastModifiedOn = UserLastModifiedOn + 1 WHERE UserName = 'ann'");
    damage("tblusers");
    start(); // logs in, which only the service can do
    replace("Pine frame", "1 client or employee");
    ASSERT_TRUE(sees("Welcome to Kestrow!"));

    damage("tblsettings");
    // Damaged settings alone cost nothing: no question is asked, and the rate is back at 8.25.
    start();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_EQ(app->application.settings.taxSettings.firstTaxValue, 8.25);

    sell("Ash frame");
    // A dropped table, unlike a spoilt page, is reported as corruption at once, yet the product
    // still has to go up before the database is replaced.
    stored("DROP TABLE tbltasks");
    start();
    ASSERT_TRUE(sees("Corruption"));
    answer("OK");
    tap("Login With A Kestrow Account");
    replace("Ash frame");
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_TRUE(hasTheStudio());
}

TEST_F(LoginScreensTest, ARestoreUnderWayIsNeverCutOff) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    QString hint;
    // Tries a reset and a second restore while the first has the database closed. It is queued, so
    // it runs from the event loop after the signal has been delivered, and it runs once, though
    // the state changes again later.
    const auto interfere = [&] {
        DetailSettingsView(app->shell).reset();
        hint = app->shell.hint();
        // Started before it is pushed, because the navigator takes ownership and the pointer is
        // empty after the move.
        auto again = FlowView::loginToRestore(app->shell);
        static_cast<FlowView &>(*again).start();
        app->shell.navigator.push(std::move(again));
    };
    // As soon as the database is closed to be replaced.
    QObject::connect(&app->application, &KestrowMobilePOS::stateChanged, window, interfere,
                     Qt::ConnectionType(Qt::QueuedConnection | Qt::SingleShotConnection));
    tap("Restore Your Backup From Kestrow's Cloud Storage");
    tap("Restore Snapshot");
    // The hint stays empty until the interference has run, so this wait proves that it really fell
    // into the restore.
    ASSERT_TRUE(waitFor([&] { return !hint.isEmpty(); }));
    EXPECT_EQ(hint, "Please wait until the studio's backup is restored.");
    ASSERT_TRUE(sees("Restoration Complete"));
    EXPECT_EQ(app->application.state(), KestrowMobilePOS::Ready);
}

TEST_F(LoginScreensTest, ATagOfAColleagueArrivesWithASync) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    service.write("<Tag><tagID>0</tagID><name>Colleague's</name></Tag>");
    tap("Sync");
    // The sync works in the background, so the database is asked again until the tag is there. The
    // doubled quote is SQL's way of writing the one in the name.
    ASSERT_TRUE(waitFor(
        [&] { return stored("SELECT COUNT(*) FROM tbltags WHERE TagName = 'Colleague''s'") == "1"; }));
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    // The second sync fails after its screen has been left, so the failure has to be told over the
    // home screen.
    service.post("trouble?kind=lost&operation=getServerTime&times=1");
    tap("Sync");
    app->shell.navigator.top()->back(); // it runs on, and says so when it fails
    ASSERT_TRUE(sees("Error"));
    answer("OK");
    EXPECT_TRUE(sees("Welcome to Kestrow!"));
}

TEST_F(LoginScreensTest, ATapThatASyncWasTooQuickForIsForNobody) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    app->application.switchViews("Clients");
    ASSERT_TRUE(sees("Search Clients"));
    // Remembered to tell later that this very screen is on top again, and not another like it.
    const View *clients = app->shell.navigator.top();
    // Far longer than the test runs, so the key and the tap below both fall into the span after
    // the sync has closed its own screen, and neither may do anything.
    app->shell.taps.reaction = 3600000;
    tap("Sync");
    ASSERT_TRUE(waitFor([&] { return app->shell.navigator.top() == clients; }));
    QTest::keyClick(window, Qt::Key_Back);
    tap("New client");
    EXPECT_EQ(app->shell.navigator.top(), clients);
    EXPECT_FALSE(app->shell.navigator.isEdited());
    // With no span left, the same tap counts again and opens the form, which shows that it was the
    // span and nothing else that held it back.
    app->shell.taps.reaction = 0;
    app->shell.taps.closedByItself();
    tap("New client");
    EXPECT_TRUE(sees("Save"));
}

TEST_F(LoginScreensTest, ANewPasswordReplacesTheOneThatComesMeanwhile) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    app->application.user->password.clear(); // as at the next start
    QWindow keychain;                        // may ask first
    keychain.show();
    keychain.requestActivate();
    // The other window has to hold the focus first, so that the stored password arrives while the
    // app's window is inactive.
    ASSERT_TRUE(waitFor([&] { return !window->isActive(); }));
    const auto open = [&] {
        app->shell.navigator.push(FlowView::loginToSync(app->shell));
        ASSERT_TRUE(sees("Login And Sync"));
    };
    const auto password = [&] {
        // Asks the flow, not the field on screen, because the flow's password is the one that
        // would be sent.
        return app->shell.navigator.top()->property("flow").value<Flow *>()->property("password").toString();
    };
    open();
    ASSERT_TRUE(waitFor([&] { return password() == "demo"; }));
    window->requestActivate();
    ASSERT_TRUE(waitFor([&] { return window->isActive(); }));
    // Typing has to replace what was filled in: the result is "new" and not "demonew".
    type("new");
    EXPECT_EQ(password(), "new");
    app->shell.navigator.top()->back();
    open();
    // Leaves the password field before the stored password arrives. The "x" typed afterwards must
    // land elsewhere and leave "demo" alone.
    QTest::keyClick(window, Qt::Key_Backtab);
    ASSERT_TRUE(waitFor([&] { return password() == "demo"; }));
    type("x");
    EXPECT_EQ(password(), "demo");
}

TEST_F(LoginScreensTest, ARestoreBringsTheBackupBack) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    stored("INSERT INTO tbltags (TagID, StudioID, TagName, TagLocalLastModifiedOn) VALUES (-2, 'Northlight', "
           "'Mine', 5)");
    tap("Restore Your Backup From Kestrow's Cloud Storage");
    tap("Restore Snapshot");
    ASSERT_TRUE(sees("Changes On This Device"));
    // Declining restores nothing and keeps the screen usable, so the restore can be asked for
    // again straight away.
    answer("Keep My Data");
    ASSERT_TRUE(sees("The snapshot wasn't restored."));
    tap("Restore Snapshot");
    ASSERT_TRUE(sees("Changes On This Device"));
    answer("Replace");
    ASSERT_TRUE(sees("Restoration Complete"));
    EXPECT_EQ(stored("SELECT COUNT(*) FROM tbltags"), "0"); // as in the backup; the next sync brings them
    tap("Back");
    ASSERT_TRUE(sees("Download the rest"));
    tap("Sync");
    EXPECT_TRUE(waitFor([&] { return stored("SELECT COUNT(*) FROM tbltags") == "8"; }));
}

TEST_F(LoginScreensTest, AnotherWindowTakesTheStudioAwayFromThisOneToo) {
    // A second app object on the same storage plays the other window. It starts only after the
    // log-in, so that it finds the studio it is to take away.
    KestrowMobilePOS other;
    const auto otherStarts = [&] {
        other.start();
        ASSERT_TRUE(waitFor([&] { return other.state() == KestrowMobilePOS::Ready; }));
    };
    const auto south = std::make_shared<Studio>();
    south->studioName = "Southlight";
    // The studio is taken away in two ways: by a reset, and by writing another studio into the
    // shared file. Lambdas have types of their own, and std::function gives the list one type in
    // common.
    for (const auto &takeAway : {std::function([&] { other.resetApp(); }), std::function([&] {
                                     other.writeDataObject(south, other.getStudioFile());
                                 })}) {
        logIn();
        ASSERT_TRUE(sees("Welcome to Kestrow!"));
        otherStarts();
        takeAway();
        // Nothing is tapped in this window: it has to notice the other's change by itself and go
        // back to the log-in.
        ASSERT_TRUE(sees("Login With A Kestrow Account"));
        ASSERT_TRUE(waitFor([&] { return app->application.state() == KestrowMobilePOS::Ready; }));
        EXPECT_NE(app->application.studio->studioName, "Northlight");
        EXPECT_EQ(app->shell.navigator.depth(), 1);
    }
}

TEST_F(LoginScreensTest, SupportGetsTheDataWithoutItsPasswords) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    // Every user gets the same conspicuous password, so one word is enough to search the whole
    // backup for.
    stored("UPDATE tblusers SET UserPassword = 'secret-word'");
    // Puts the word into a plain file beside the database too, so the search doesn't rest on the
    // database alone.
    put(device.storage.filePath("notes.txt"), QByteArray::fromHex("d96c24c5eb6308e0") + "secret-word");
    tap("Send Backup To Kestrow Support");
    service.post("trouble?kind=garbage&operation=putFile"); // a hotspot's page says that all is well
    tap("Send Backup");
    ASSERT_TRUE(sees("The backup couldn't be sent."));
    service.post("peace");
    tap("Send Backup");
    ASSERT_TRUE(sees("Backup Sent"));
    const QDir files(service.folder() + "/files");
    // The pattern also matches the studio's own 1_0_Northlight.sip, so the filter keeps only names
    // whose second number begins with 1 to 9, such as 1_3_Northlight.sip.
    const QStringList sent =
        files.entryList({"1_*_Northlight.sip"}, QDir::Files).filter(QRegularExpression("^1_[1-9]"));
    // Exactly one: the attempt that failed must not have left a file behind.
    ASSERT_EQ(sent.size(), 1);
    QuaZip zip(files.filePath(sent.first()));
    ASSERT_TRUE(zip.open(QuaZip::mdUnzip));
    // Each entry is unpacked before it is searched, since the word wouldn't be recognisable in
    // compressed data.
    for (bool more = zip.goToFirstFile(); more; more = zip.goToNextFile()) {
        QuaZipFile entry(&zip);
        ASSERT_TRUE(entry.open(QIODevice::ReadOnly));
        EXPECT_FALSE(entry.readAll().contains("secret-word")) << zip.getCurrentFileName().toStdString();
    }
}

TEST_F(LoginScreensTest, WhoeverHasLeftHearsWhatHasFailed) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    service.post("trouble?kind=refuse&operation=putFile");
    tap("Send Backup To Kestrow Support");
    tap("Send Backup");
    // Nobody is on the screen any more when the refusal arrives, so it has to come as a pop-up,
    // with its reason.
    app->shell.navigator.top()->back();
    EXPECT_TRUE(sees("The backup couldn't be sent.\n\nThe online storage refuses this."));
    answer("OK");

    tap("Send Backup To Kestrow Support");
    tap("Send Backup");
    ASSERT_TRUE(sees("The backup couldn't be sent.")); // here it is seen
    EXPECT_FALSE(find("Error"));
}

TEST_F(LoginScreensTest, ANewStudioSignsUpAndLogsIn) {
    // Returns while the service is still deciding, which lets the second use below leave the
    // screen before the outcome is known.
    const auto signUp = [&](const QString &username) {
        tap("Create account");
        ASSERT_TRUE(sees("Username"));
        fill({"new@studio.example", username, "pass"});
        tap("Create Account");
    };
    signUp("Newlight");
    ASSERT_TRUE(sees("Success"));
    answer("OK");
    ASSERT_TRUE(sees("Login With A Kestrow Account"));
    // The same name again is meant to fail, as the first sign-up has taken it.
    signUp("Newlight");
    tap("Back"); // the outcome is told all the same
    ASSERT_TRUE(sees("Error Signing Up"));
    answer("OK");
    // The new studio's business ID is the name it signed up with, hence the same word twice.
    fillIn("pass", "Newlight", "Newlight");
    tap("Login With A Kestrow Account");
    ASSERT_TRUE(sees("Load Backup"));
    answer("No");
    EXPECT_TRUE(sees("Welcome to Kestrow!"));
}

TEST_F(LoginScreensTest, SetupOpensWhatTheRoleOpens) {
    // Pairs each row of the setup screen with the section named in the refusal; a null section
    // means that the row opens for this role.
    const struct {
        const char *row, *section; // none: it opens
    } cases[] = {
        {"Setup Accounts", "Bookkeeping"}, {"Setup Categories", "Bookkeeping"},
        {"Setup Packages", "Invoices"},    {"Setup Price Lists", "Invoices"},
        {"Setup Calendar Types", nullptr}, {"Setup Client Pipelines", nullptr},
        {"Setup Organizations", nullptr},
    };
    // Begins and ends on the home screen, so it can be repeated after a restart or for another
    // user.
    const auto tryAll = [&] {
        ASSERT_TRUE(sees("Welcome to Kestrow!"));
        tap("More");
        answer("Setup");
        for (const auto &[row, section] : cases) {
            tap(row);
            ASSERT_TRUE(sees(section ? QString("Your role doesn't open %1.").arg(section) : "Back")) << row;
            if (!section)
                QTest::keyClick(window, Qt::Key_Back);
            ASSERT_TRUE(sees("Setup Kestrow"));
        }
        QTest::keyClick(window, Qt::Key_Back);
    };
    logIn("demo", "marco");
    tryAll();
    // The rights have to hold after a restart too, when the user is logged in without typing a
    // password.
    start();
    tryAll();
    logOut();
    logIn("demo", "priya");
    tryAll();
    logOut();
    // The counterpart: ann's role opens the accounts that marco and priya were refused.
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    tap("More");
    answer("Setup");
    tap("Setup Accounts");
    EXPECT_TRUE(sees("Manage Accounts"));
}

TEST_F(LoginScreensTest, WhatBeganBeforeALogOutLogsNobodyIn) {
    logIn("demo", "marco");
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    tap("More");
    answer("Sync with login");
    ASSERT_TRUE(sees("Login And Sync"));
    EXPECT_TRUE(find("Sections"));
    // Keeps ann's log-in waiting at the service, so that marco's log-out comes before its answer.
    service.post("trouble?kind=slow&operation=getLogin&times=1");
    fillIn("demo");
    tap("Login And Sync");
    tap("Back");
    logOut();
    ASSERT_TRUE(waitFor([&] { return !app->shell.flows.isBusy(); }));
    // Ann's answer has arrived by now, and it must neither make her the user nor open the home
    // screen.
    EXPECT_EQ(app->application.user->username, "marco");
    tap("Sync with login");
    ASSERT_TRUE(sees("Login And Sync"));
    tap("Login And Sync");
    EXPECT_TRUE(sees("Please include your Business ID, Username, and Password."));
}

TEST_F(LoginScreensTest, AColleaguesLoginClosesWhatWasOpenedMeanwhile) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    tap("More");
    answer("Sync with login");
    ASSERT_TRUE(sees("Login And Sync"));
    service.post("trouble?kind=slow&operation=getLogin&times=1");
    fillIn("demo", "marco");
    tap("Login And Sync");
    // Opens ann's invoices while marco's log-in is still on its way. They have to be closed when
    // he comes in, though nobody goes back.
    tap("Sections");
    tap("Invoices");
    ASSERT_TRUE(sees("New Invoice"));
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_EQ(app->application.user->username, "marco");
    EXPECT_FALSE(find("Invoices"));
}

TEST_F(LoginScreensTest, NobodyGetsAMessageForTheLastUser) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    app->application.switchViews("Sync");
    ASSERT_TRUE(sees("Login And Sync"));
    service.post("trouble?kind=slow&operation=getLogin&times=1");
    fillIn("demo", "marco");
    tap("Login And Sync");
    app->application.setNotice("Ann's invoice was changed.");
    // While a log-in is under way the message is held back, since it isn't known yet who will read
    // it.
    EXPECT_FALSE(app->shell.popUps.current());
    ASSERT_TRUE(waitFor([&] { return !app->shell.flows.isBusy(); }));
    EXPECT_EQ(app->application.user->username, "marco");
    // Marco has taken over, so ann's message has to be dropped, not shown late.
    EXPECT_FALSE(app->shell.popUps.current());
}

TEST_F(LoginScreensTest, WhoeverTakesOverFromADismissedColleagueStaysLoggedIn) {
    logIn("demo", "marco");
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    dismissMarco();
    tap("Clients");
    tap("New client");
    ASSERT_TRUE(sees("Save"));
    // Leaves a form with unsaved text open, which has to outlast the change of user.
    fill({"", "Nora", "Quist"});
    // Slows the sync that will learn of marco's dismissal, so that priya's log-in is asked for
    // while it still runs.
    service.post("trouble?kind=slow&operation=getServerTime&times=1");
    tap("Sync");
    app->application.switchViews("Sync");
    ASSERT_TRUE(sees("Login And Sync"));
    fillIn("demo", "priya");
    tap("Login And Sync"); // after the sync that finds the dismissal
    // The form comes back with its text and can be saved. Only then does the home screen follow,
    // and the dismissal of marco must not log priya out.
    ASSERT_TRUE(sees("Quist"));
    ASSERT_TRUE(waitFor([&] { return !app->shell.flows.isBusy(); }));
    tap("Save");
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_EQ(app->application.user->username, "priya");
}

TEST_F(LoginScreensTest, ALogOutLeavesARestoreAlone) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    // Hides the fixture's helper of the same name on purpose of timing: it goes straight to the
    // shell, with no button to find and nothing to wait for.
    const auto logOut = [&] { app->shell.logOut(); };
    // As soon as the database is closed to be replaced.
    QObject::connect(&app->application, &KestrowMobilePOS::stateChanged, window, logOut,
                     Qt::ConnectionType(Qt::QueuedConnection | Qt::SingleShotConnection));
    tap("Restore Your Backup From Kestrow's Cloud Storage");
    tap("Restore Snapshot");
    ASSERT_TRUE(sees("Login With A Kestrow Account"));
    ASSERT_TRUE(waitFor([&] { return !app->shell.flows.isBusy(); }));
    EXPECT_EQ(stored("SELECT COUNT(*) FROM tbltags"), "0"); // as in the backup
    EXPECT_EQ(app->shell.navigator.depth(), 1);
    service.post("calls");
    // The restored database has to know its users, so this log-in gets by without a single call.
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_EQ(service.get("calls"), "");
}

TEST_F(LoginScreensTest, EachBusinessOnTheDeviceOpensWithoutTheService) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    logOut();
    tap("Create account");
    ASSERT_TRUE(sees("Username"));
    fill({"new@studio.example", "Newlight", "pass"});
    tap("Create Account");
    ASSERT_TRUE(sees("Success"));
    answer("OK");
    tap("Sync with login");
    ASSERT_TRUE(sees("Login And Sync"));
    // Adds a second business to the device; the first one's data has to stay, as the log-ins
    // further down show.
    fillIn("pass", "Newlight", "Newlight");
    tap("Login And Sync");
    ASSERT_TRUE(waitFor([&] { return find("Back") && !app->shell.flows.isBusy(); }));
    tap("Back");
    EXPECT_TRUE(sees("Download the rest")); // this studio's backup has never been here
    app->shell.logOut();
    service.post("calls");
    // Names neither an operation nor a number of times, so it remains in force for the rest of the
    // test.
    service.post("trouble?kind=lost");
    logIn("wrong");
    ASSERT_TRUE(sees("Login Failed."));
    // A failed log-in to Northlight must leave the app with the studio it had.
    EXPECT_EQ(app->application.studio->studioName, "Newlight");
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_EQ(app->application.studio->studioName, "Northlight");
    EXPECT_EQ(service.get("calls"), "");
    logOut();
    // Changing back works as well, so each studio's data outlasts the other's log-in.
    logIn("pass", "Newlight", "Newlight");
    EXPECT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_EQ(service.get("calls"), "");
}

TEST_F(LoginScreensTest, AStudioThatWasRenamedKeepsItsData) {
    logIn();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    service.write("<Studio><studioID>1</studioID><studioName>Southlight</studioName></Studio>", "&studio=0");
    // Its backup is from before.
    QFile::copy(snapshot(), QString(snapshot()).replace("Northlight", "Southlight"));
    logOut();
    logIn("demo", "ann", "Southlight");
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_TRUE(hasTheStudio());
    // Lists the different names in one string: a row left behind under the old name would show up
    // as a second name beside "Southlight".
    EXPECT_EQ(stored("SELECT group_concat(DISTINCT StudioID) FROM tblusers"), "Southlight");
    EXPECT_EQ(app->application.settings.taxSettings.firstTaxValue, 8.25);
}

TEST_F(LoginScreensTest, WhoeverHasAnotherRoleLearnsItFromTheNextSync) {
    logIn("demo", "marco");
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    const auto sync = [&] {
        tap("Sync");
        ASSERT_TRUE(waitFor([&] { return !app->shell.flows.isBusy(); }));
    };
    // Read before the table is emptied, because the id is needed to change the role at the
    // service.
    const QString role = stored("SELECT RoleID FROM tblroles WHERE RoleName = 'Photographer'");
    stored("DELETE FROM tblroles"); // one that isn't here says nothing
    sync();
    ASSERT_TRUE(sees("Projects"));
    closeAllButClients(role);
    tap("Calendar");
    // The greeting has to be gone first; otherwise the wait for it after the sync could be met by
    // the home screen from before.
    ASSERT_TRUE(seesNot("Welcome to Kestrow!"));
    sync();
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_EQ(app->shell.navigator.depth(), 1); // no way leads back to the calendar
    EXPECT_TRUE(find("Clients"));
    EXPECT_FALSE(find("Projects"));

    dismissMarco();
    sync();
    ASSERT_TRUE(sees("Your account no longer lets you work with Northlight on this device."));
    answer("OK");
    EXPECT_TRUE(sees("Login With A Kestrow Account"));
}

TEST_F(LoginScreensTest, WhatIsTypedCanBeSavedBeforeASyncClosesItsScreen) {
    logIn("demo", "marco");
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    // Starts a slow sync, leaves its screen and types into a form while it runs, so that the sync
    // finds unsaved text when it ends.
    const auto syncBehind = [&](const QString &section, const QString &form, const QString &typed) {
        service.post("trouble?kind=slow&operation=getServerTime&times=1");
        tap("Sync");
        app->shell.navigator.top()->back();
        tap(section);
        tap(form);
        ASSERT_TRUE(sees("Save"));
        type(typed);
        // A form in a callout stays as it is. Otherwise Agenda is opened, so that the form isn't
        // on top when the sync ends.
        if (!app->shell.callouts.top())
            app->application.switchViews("Agenda");
        // If the sync were over already, the typing wouldn't have come in between and the test
        // would show nothing.
        ASSERT_TRUE(app->shell.flows.isBusy());
        ASSERT_TRUE(waitFor([&] { return !app->shell.flows.isBusy(); }));
        // Keeps the event loop going for another second, so that a screen closed late would still
        // be noticed.
        QTest::qWait(1000);
    };
    closeAllButClients(stored("SELECT RoleID FROM tblroles WHERE RoleName = 'Photographer'"));
    syncBehind("Tasks", "New task", "Order prints");
    tap("Save");
    // Saving comes first, and only then does the screen close that the new role no longer opens.
    ASSERT_TRUE(sees("Welcome to Kestrow!"));
    EXPECT_FALSE(find("Tasks"));
    EXPECT_EQ(stored("SELECT COUNT(*) FROM tbltasks WHERE TaskName = 'Order prints'"), "1");

    dismissMarco();
    syncBehind("Clients", "New client", "Quist & Co");
    ASSERT_TRUE(sees("Quist & Co"));
    // Completes the client after marco has been dismissed; the save still has to reach the
    // database before he is logged out.
    fill({"Quist & Co", "Nora", "Quist"});
    tap("Save");
    ASSERT_TRUE(sees("Your account no longer lets you work with Northlight on this device."));
    answer("OK");
    EXPECT_TRUE(sees("Login With A Kestrow Account"));
    EXPECT_EQ(stored("SELECT COUNT(*) FROM tblusers WHERE UserLast = 'Quist'"), "1");
}

// GoogleTest skips tests with this prefix unless told to run them too. This one takes pictures of
// the screens to be looked at.
TEST_F(LoginScreensTest, DISABLED_Pictures) {
    const auto pictures = [&](const QString &name) {
        picture(name + "-phone", {390, 844});
        picture(name + "-portrait", {820, 1180});
        picture(name + "-landscape", {1180, 820});
    };
    pictures("login");
    tap("Create account");
    pictures("login-account");
    tap("Back");
    logIn("wrong");
    // Nobody is known on this device yet, so the service judges the password and this is its
    // sentence; a user the device knows gets "Login Failed." instead.
    ASSERT_TRUE(sees("Your Business ID, Username, or Password is incorrect."));
    pictures("login-refused");
    logIn();
    // Taken without waiting for anything, as the screen shows the running log-in only briefly.
    picture("login-running");
    EXPECT_TRUE(sees("Welcome to Kestrow!"));
    pictures("login-home");
    app->application.switchViews("Sync");
    pictures("login-sync");
}
