/*
 * Runs the application object against a test device and real SQLite files, and checks what it
 * keeps through first starts, restarts, resets, damage, full disks and two launches at once. The
 * fixture lays out a storage folder and an install folder with a seed database; started() then
 * makes an App and waits until it has left Starting. Tags are the sample data: addTag() and tags()
 * go through the application's own cache, so they show that the database behind it works. Database
 * work ends in callbacks, so the tests wait for a flag or a state before they look.
 */
#include "app/KestrowMobilePOS.h"

#include "dbCache/addressbook/DateTypeDbCache.h"
#include "dbCache/addressbook/RelationshipTypeDbCache.h"
#include "dbCache/addressbook/TagDbCache.h"
#include "dbCache/authentication/RoleDbCache.h"
#include "platform/sql/SqlFile.h"
#include "testing/Database.h"
#include "testing/TestDevice.h"

#include <QDir>
#include <QLockFile>
#include <QThread>

#include <gmock/gmock.h>

#include <csignal>
#include <sys/resource.h>

using namespace Qt::StringLiterals;

namespace {

struct Tablet : TestDevice {
    // A fixed value makes the sync IDs predictable: 0.25 comes back as their last part, 2500000.
    double random() const override { return 0.25; }
    QStringList hardwareAddresses() const override { return addresses; }
    // The two folders lie side by side, so a test can remove the whole storage folder and still
    // have the seed in the install folder.
    QString storageFolder() const override { return storage.filePath("storage"); }
    QString installFolder() const override { return storage.filePath("install"); }

    QStringList addresses;
};

struct App : KestrowMobilePOS {
    using KestrowMobilePOS::KestrowMobilePOS;
    // Keeps the text in memory, where FailedWritesReachTheLogHook reads it.
    void addLogFileContent(const QString &text) override { log.append(text); }
    QStringList log;
};

// No file can grow past some size while this lives, as on a full disk.
class FullDisk {
public:
    // The limit counts for the whole process, so it also hits the threads that work on the
    // database and the files a test writes itself.
    explicit FullDisk(rlim_t bytes) {
        getrlimit(RLIMIT_FSIZE, &m_before);
        // Only the soft limit goes down. The hard one stays as it was, because a process without
        // privileges couldn't raise it again in the destructor.
        const rlimit little{bytes, m_before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &little);
        // A write beyond the limit raises SIGXFSZ, which ends the process by default. Once it is
        // ignored, the write fails with an error that the code under test can handle.
        m_handler = std::signal(SIGXFSZ, SIG_IGN);
    }
    ~FullDisk() {
        std::signal(SIGXFSZ, m_handler);
        setrlimit(RLIMIT_FSIZE, &m_before);
    }

private:
    rlimit m_before{};
    void (*m_handler)(int);
};

struct KestrowMobilePOSTest : testing::Test {
    KestrowMobilePOSTest() {
        QDir().mkpath(tablet.storageFolder() + "/db");
        QDir().mkpath(tablet.installFolder() + "/db");
        // The qualified call goes past Tablet's override to the folder of the base class, where
        // the seed is copied from. A plain installFolder() would name the copy's own folder.
        EXPECT_TRUE(QFile::copy(tablet.TestDevice::installFolder() + "/db/BaseKestrow.s3db", seed()));
    }

    QString stored(const QString &name) const { return tablet.storageFolder() + '/' + name; }
    QString database() const { return stored("db/Kestrow.s3db"); }
    QString seed() const { return tablet.installFolder() + "/db/BaseKestrow.s3db"; }

    // A missing file yields a text of its own, so that a comparison tells it apart from an empty
    // file.
    static QByteArray content(const QString &path) {
        QFile file(path);
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray("no such file");
    }
    // Replaces whatever the file held. A failed ASSERT leaves only this function, so the test that
    // called it goes on with the failure recorded.
    static void put(const QString &path, const QByteArray &content) {
        QFile file(path);
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(content);
    }
    // Hidden files are listed too, so leftovers with a leading dot can't slip through the checks
    // for an exact list. Folders are left out.
    QStringList files(const QString &folder = {}) const {
        return QDir(stored(folder)).entryList(QDir::Files | QDir::Hidden);
    }

    // Failed ends the wait as well as Ready, so the caller has to check which of them it got.
    std::unique_ptr<App> started() {
        auto app = std::make_unique<App>(secrets);
        app->start();
        EXPECT_TRUE(waitFor([&] { return app->state() != App::Starting; }));
        return app;
    }
    // Returns after the success callback has come, so a following query or a restart can count on
    // the tag.
    static void addTag(App &app, const QString &name) {
        const auto tag = std::make_shared<Tag>();
        tag->name = name;
        bool saved = false;
        app.tagDbCache->createItem(std::make_shared<QueueItem>(QueueItem::CreateConst, tag, nullptr,
                                                               [&](const QueueItemPtr &) { saved = true; }));
        EXPECT_TRUE(waitFor([&] { return saved; }));
    }
    static QStringList tags(App &app) {
        // An optional tells "no answer yet" from an answer without tags; waiting for a list that
        // isn't empty would never end for an empty database.
        std::optional<QStringList> names;
        // The studio is the one the application has at this moment, so assigning another one
        // changes which tags are found.
        app.tagDbCache->getData(app.studio, {&app, [&](const QList<std::shared_ptr<Tag>> &tags) {
                                                 names.emplace();
                                                 for (const auto &tag : tags)
                                                     names->append(tag->name);
                                             }});
        EXPECT_TRUE(waitFor([&] { return names.has_value(); }));
        return names.value_or(QStringList());
    }
    static StudioPtr named(const QString &name) {
        const auto studio = std::make_shared<Studio>();
        studio->studioName = name;
        return studio;
    }

    Tablet tablet;
    // Outlives the App objects of a test and is handed to each of them, so a password stored by
    // one is there for the next, as after a restart.
    std::shared_ptr<SecretStore> secrets = std::make_shared<SecretStore>();
};

// Contents that can't be read as a saved user, among them JSON that breaks off, an array, a record
// of another kind and bytes that are not valid UTF-8.
const QByteArray Foreign[] = {"", "{", "[1, 2]", R"({"kind": "Invoice", "value": {}})",
                              QByteArray(5000, '\xff')};

} // namespace

TEST_F(KestrowMobilePOSTest, TheFirstStartMakesAnEmptyDatabaseForNobody) {
    // The fixture has already made the folder, so it goes first; the start has to make it again.
    ASSERT_TRUE(QDir(tablet.storageFolder()).removeRecursively());
    const auto app = started();
    ASSERT_EQ(app->state(), App::Ready) << app->trouble().toStdString();
    EXPECT_EQ(app->studio->studioName, "kestrow");
    EXPECT_EQ(app->user->userID, 0);
    EXPECT_TRUE(app->isDBNew);
    // Stays 0 on a first start although dbv.txt holds 4 by then, so the field can't stand in for
    // the file's content.
    EXPECT_EQ(app->dbVersion, 0);
    EXPECT_EQ(app->notice(), "");
    EXPECT_TRUE(app->dateTypeDbCache && app->relationshipTypeDbCache && app->roleDbCache);
    EXPECT_EQ(tags(*app), QStringList());
    EXPECT_EQ(files(), QStringList("dbv.txt"));
    EXPECT_EQ(content(stored("dbv.txt")), "4");
    // Customer data lies in here, so neither the group nor others may read the folder.
    EXPECT_FALSE(QFile::permissions(tablet.storageFolder()) & (QFile::ReadOther | QFile::ReadGroup));
}

TEST_F(KestrowMobilePOSTest, ARestartFindsTheLoginAndTheDataAgain) {
    {
        // The block destroys this application before the next one opens the same files.
        const auto app = started();
        const StudioPtr studio = named("north");
        studio->pin = "4711-pin";
        const auto user = std::make_shared<User>();
        user->userID = 12;
        user->username = "Zoë";
        user->password = "secret-word";
        user->role->name = "Employee";
        user->role->permissions = "<permissions/>";
        user->studio = studio;
        app->updateStudio(studio);
        app->updateUser(user);
        EXPECT_TRUE(app->writeDataObject(studio, app->getStudioFile()));
        EXPECT_TRUE(app->writeDataObject(user, app->getUserFile()));
        addTag(*app, "Wedding");
    }
    // The user's file names the studio too, since the user refers to it. The pin and the password
    // must not be readable in either file.
    for (const char *file : {"business.obj", "user.obj"}) {
        EXPECT_TRUE(content(stored(file)).contains("north"));
        EXPECT_FALSE(content(stored(file)).contains("4711-pin"));
        EXPECT_FALSE(content(stored(file)).contains("secret-word"));
    }
    // A version that isn't a number must not stop the start; the file is written again as 4.
    put(stored("dbv.txt"), "abc");
    // Without a seed the start can't make a new database, so the tag found below must come from
    // the old one.
    QFile::remove(seed());

    const auto app = started();
    ASSERT_EQ(app->state(), App::Ready) << app->trouble().toStdString();
    EXPECT_FALSE(app->isDBNew);
    EXPECT_EQ(content(stored("dbv.txt")), "4");
    EXPECT_EQ(app->studio->studioName, "north");
    EXPECT_EQ(app->studio->pin, "");
    EXPECT_EQ(app->user->username, "Zoë");
    EXPECT_EQ(app->user->role->permissions, "<permissions/>");
    EXPECT_EQ(tags(*app), QStringList("Wedding"));

    // The start leaves the password empty. It comes from the secret store, and only once
    // restorePassword() has called back.
    EXPECT_EQ(app->user->password, "");
    bool restored = false;
    app->restorePassword(app.get(), [&] { restored = true; });
    EXPECT_TRUE(waitFor([&] { return restored; }));
    EXPECT_EQ(app->user->password, "secret-word");
}

TEST_F(KestrowMobilePOSTest, AResetLoginCountsAsNobodyAndForgetsThePassword) {
    secrets->write("password", "secret-word");
    // Only writes the two records and is never started. They are default-made, which is what a
    // login looks like after it was reset.
    App before(secrets);
    before.writeDataObject(std::make_shared<Studio>(), before.getStudioFile());
    before.writeDataObject(std::make_shared<User>(), before.getUserFile());
    const auto app = started();
    EXPECT_EQ(app->studio->studioName, "kestrow");
    EXPECT_EQ(app->notice(), "");
    bool restored = false;
    // The callback has to come although there is nobody to restore a password for; the one in the
    // store stays unused.
    app->restorePassword(app.get(), [&] { restored = true; });
    EXPECT_TRUE(waitFor([&] { return restored; }));
    EXPECT_EQ(app->user->password, "");
}

TEST_F(KestrowMobilePOSTest, AForeignFileCountsAsMissingAndIsNeverOverwritten) {
    for (const QByteArray &foreign : Foreign) {
        put(stored("user.obj"), foreign);
        const auto app = started();
        EXPECT_EQ(app->state(), App::Ready);
        EXPECT_EQ(app->user->userID, 0);
        EXPECT_NE(app->notice(), "");
        // Starting alone must leave the bytes as they are. Only the write below may take the name,
        // and it moves the foreign file aside first.
        EXPECT_EQ(content(stored("user.obj")), foreign);

        EXPECT_TRUE(app->writeDataObject(app->user, app->getUserFile()));
        EXPECT_TRUE(app->getDataObject(app->getUserFile()).record());
        // The dot at the end of the filter matches names such as user.obj.1800000000000 but not
        // user.obj itself.
        const QStringList kept = files().filter("user.obj.");
        ASSERT_EQ(kept.size(), 1);
        EXPECT_EQ(content(stored(kept.first())), foreign);
        // Otherwise the next round would find two files set aside and the count of 1 would fail.
        QFile::remove(stored(kept.first()));
    }
}

TEST_F(KestrowMobilePOSTest, ATextIsKeptInAFileOfItsOwn) {
    App app(secrets);
    const QString file = stored("SaveInvoiceTime.obj");
    EXPECT_FALSE(app.getDataObject(file));
    // The last text is a null string: its file must still count as present, which is why the
    // object and its text are checked separately.
    for (const QString &text : {u"Last 30 Days"_s, u"Today"_s, QString()}) {
        EXPECT_TRUE(app.writeDataObject(text, file));
        EXPECT_TRUE(app.getDataObject(file));
        EXPECT_EQ(app.getDataObject(file).text(), text);
    }
    // Three writes leave one file, so nothing temporary remains beside it.
    EXPECT_EQ(files(), QStringList("SaveInvoiceTime.obj"));
}

TEST_F(KestrowMobilePOSTest, AFullDiskLeavesWhatWasSaved) {
    App app(secrets);
    ASSERT_TRUE(app.writeDataObject(named("north"), app.getStudioFile()));
    {
        // 100 bytes are too few for the studio's record and for a copy of the seed, so both the
        // write and the start fail.
        const FullDisk full(100);
        EXPECT_FALSE(app.writeDataObject(named("south"), app.getStudioFile()));
        EXPECT_NE(app.notice(), "");
        app.start();
        // Checked without waiting: when the database can't be made, the state is already Failed as
        // start() returns.
        EXPECT_EQ(app.state(), App::Failed);
        EXPECT_NE(app.trouble(), "");
    }
    // The studio was never set on this object, so the name was read from the file, which the
    // failed write of "south" has left whole.
    EXPECT_EQ(app.studio->studioName, "north");
    // A copy of the seed that broke off must not stay, or the next start would take it for the
    // database.
    EXPECT_EQ(files("db"), QStringList());
}

TEST_F(KestrowMobilePOSTest, AStorageFolderThatCannotBeMadeIsToldToTheUser) {
    ASSERT_TRUE(QDir(tablet.storageFolder()).removeRecursively());
    // A plain file now has the folder's name, so the folder can't be made.
    put(tablet.storageFolder(), "in the way");
    const auto app = started();
    EXPECT_EQ(app->state(), App::Failed);
    EXPECT_NE(app->trouble(), "");
    EXPECT_EQ(content(tablet.storageFolder()), "in the way");
}

TEST_F(KestrowMobilePOSTest, ADamagedDatabaseStaysUntilTheUserResetsIt) {
    // An empty file counts as damaged too. SQLite by itself would open it as a new database, and
    // the loss would go unnoticed.
    for (const QByteArray &damaged : {QByteArray(), QByteArray(5000, 'x')}) {
        put(database(), damaged);
        const auto app = started();
        EXPECT_EQ(app->state(), App::Failed);
        EXPECT_THAT(app->trouble().toStdString(), testing::HasSubstr("damaged"));
        EXPECT_EQ(content(database()), damaged);

        // A reset is allowed from Failed, and it clears the trouble as well.
        app->resetDB();
        EXPECT_TRUE(waitFor([&] { return app->state() == App::Ready; }));
        EXPECT_EQ(app->trouble(), "");
        EXPECT_EQ(tags(*app), QStringList());
    }
}

TEST_F(KestrowMobilePOSTest, ADamagedSeedNeverBecomesTheWorkingDatabase) {
    const QByteArray sound = content(seed());
    QByteArray torn = sound;
    // Overwrites 5000 bytes in the middle with as many others. The size stays the same, so only a
    // look at the content can show the damage.
    torn.replace(sound.size() / 2, 5000, QByteArray(5000, 'x'));
    for (const QByteArray &damaged : {QByteArray(), torn, sound.left(sound.size() / 2)}) {
        put(seed(), damaged);
        const auto app = started();
        EXPECT_EQ(app->state(), App::Failed);
        EXPECT_NE(app->trouble(), "");
        // Each bad seed has to leave the folder empty; a partial copy would otherwise be opened in
        // the next round instead of the seed.
        EXPECT_EQ(files("db"), QStringList());
    }
    put(seed(), sound);
    const auto app = started();
    addTag(*app, "Wedding");
    QFile::remove(seed());
    // Without a seed a reset can't make a new database. It must keep the old one with its tag, get
    // Ready again and tell so in a notice.
    app->resetDB();
    EXPECT_TRUE(waitFor([&] { return app->state() == App::Ready; }));
    EXPECT_NE(app->notice(), "");
    EXPECT_FALSE(app->isDBNew);
    EXPECT_EQ(tags(*app), QStringList("Wedding"));
}

TEST_F(KestrowMobilePOSTest, AResetStartsAgainWithAnEmptyDatabaseAndTheStudioOfThatMoment) {
    const auto app = started();
    app->updateStudio(named("north"));
    addTag(*app, "Wedding");
    bool told = false;
    const auto unfinished = std::make_shared<QueueItem>(QueueItem::CreateConst, std::make_shared<Tag>());
    // Both outcomes set the flag, since it doesn't matter here whether the write still succeeds.
    // What counts is that a waiting caller gets an answer.
    unfinished->callback = unfinished->faultCallback = [&](const QueueItemPtr &) { told = true; };
    app->tagDbCache->createItem(unfinished);
    // A write-ahead log left from the old database must not be found next to the new one, because
    // SQLite looks for it by this name.
    put(database() + "-wal", "left behind");
    app->resetDB();
    // A second reset while the first is under way must neither fail nor start another round.
    app->resetDB();
    // Changes the studio while the reset is running. The application must end up with "south", not
    // with the one it had when the reset began.
    app->updateStudio(named("south"));
    EXPECT_EQ(app->state(), App::Starting);
    ASSERT_TRUE(waitFor([&] { return app->state() == App::Ready; }));
    EXPECT_TRUE(told);
    EXPECT_TRUE(app->isDBNew);
    EXPECT_EQ(tags(*app), QStringList());
    EXPECT_FALSE(files("db").contains("Kestrow.s3db-wal"));

    addTag(*app, "Portrait");
    EXPECT_EQ(tags(*app), QStringList("Portrait"));
    // "Portrait" was saved for "south", so a query for "north" finds nothing.
    app->studio = named("north");
    EXPECT_EQ(tags(*app), QStringList());
}

TEST_F(KestrowMobilePOSTest, AClosedDatabaseHoldsAllThatWasSavedAndServesOpenListsAgain) {
    const auto app = started();
    app->updateStudio(named("north"));
    // Shares the connection object but is not one of the application's own caches, so nobody
    // renews it when the database opens again.
    TagDbCache list(app->dbConn, app->studio); // as a screen has one
    int saved = 0, failed = 0;
    // The updates are queued without waiting for any of them, so that closing meets a queue that
    // is still full.
    for (int i = 0; i < 50; ++i) {
        const auto tag = std::make_shared<Tag>();
        tag->name = QString::number(i);
        const auto item = std::make_shared<QueueItem>(QueueItem::UpdateConst, tag, tag,
                                                      [&](const QueueItemPtr &) { ++saved; });
        item->faultCallback = [&](const QueueItemPtr &) { ++failed; };
        app->tagDbCache->updateItem(item);
    }
    bool closed = false;
    app->closeDB([&] { closed = true; });
    ASSERT_TRUE(waitFor([&] { return closed; }));
    // Looked at right after the callback of closeDB(), with no further wait: closing may report
    // its end only after the writes waiting before it have been answered.
    EXPECT_EQ(saved, 50);
    EXPECT_EQ(failed, 0);
    app->initDatabase();
    ASSERT_TRUE(waitFor([&] { return app->state() == App::Ready; }));
    std::optional<int> listed;
    // The list was made before the closing and is used as it is, so reopening has to serve the
    // same connection object.
    list.getCountFindByNamePaged(app->studio, {}, {&list, [&](int count) { listed = count; }});
    ASSERT_TRUE(waitFor([&] { return listed.has_value(); }));
    EXPECT_EQ(*listed, 50);
}

TEST_F(KestrowMobilePOSTest, TheApplicationMayGoBeforeItsDatabaseIsOpen) {
    auto app = std::make_unique<App>(secrets);
    app->start();
    // This copy keeps the connection alive after the application is gone. The opening must still
    // finish without reaching back into the destroyed object.
    const auto connection = app->dbConn; // as the cache of a screen holds it
    app.reset();
    EXPECT_TRUE(waitFor([&] { return connection->isConnected(); }));
}

TEST_F(KestrowMobilePOSTest, AnArchiveThatCannotBeTakenOverLeavesTheDatabase) {
    const auto app = started();
    addTag(*app, "Wedding");
    std::optional<bool> replaced;
    app->replaceDatabase(stored("missing"), [&](bool success) { replaced = success; });
    // "replaced" is tested for having a value, not for being true; the answer expected here is
    // false. The state is awaited too, as the database is closed and opened on the way.
    ASSERT_TRUE(waitFor([&] { return replaced && app->state() == App::Ready; }));
    EXPECT_FALSE(*replaced);
    EXPECT_NE(app->notice(), "");
    EXPECT_EQ(tags(*app), QStringList("Wedding"));
}

TEST_F(KestrowMobilePOSTest, TwoFirstLaunchesAtOnceShareOneDatabase) {
    // The second launch looks for the database while the first one is making it.
    QLockFile making(database() + ".lock");
    ASSERT_TRUE(making.lock());
    // Plays the first launch: it holds the lock for 200 ms, copies the finished database into
    // place and only then unlocks.
    const std::unique_ptr<QThread> first(QThread::create([&] {
        QThread::msleep(200);
        QFile::copy(stored("made"), database());
        making.unlock();
    }));
    // Written before the thread starts, so that its copy has a source. The temporary Database
    // lives until the end of this statement, so its file is still there while it is read.
    put(stored("made"), content(Database().path()));
    first->start();
    const auto second = started();
    first->wait();
    EXPECT_FALSE(second->isDBNew);
    // The size of the first launch's file shows that the second one used it and didn't put the
    // seed in its place.
    EXPECT_EQ(content(database()).size(), content(stored("made")).size());
    addTag(*second, "Wedding");
    // A third application reads the tag while the second is still open, so both work on the same
    // file.
    EXPECT_EQ(tags(*started()), QStringList("Wedding"));
}

TEST_F(KestrowMobilePOSTest, AnOlderVersionsDatabaseGetsWhatIsNewButNotWhatItHasLost) {
    // A column exists if a query that names it runs without an error. The names become, for
    // example, "SELECT main.tbltasks.WorkflowIndex FROM main.tbltasks"; "main" keeps a temporary
    // table of the same name out.
    const auto hasAfterTheStart = [&](const char *column, const char *table) {
        const auto app = started();
        SqlSession session(app->dbConn);
        std::optional<bool> has;
        session.run(QString("SELECT main.%2.%1 FROM main.%2").arg(column, table), {}, {},
                    [&](const SqlAnswer &answer) { has = !answer.error; });
        EXPECT_TRUE(waitFor([&] { return has.has_value(); }));
        return has == true;
    };
    put(database(), content(seed()));
    // The first round has no dbv.txt, so the database counts as older and gets both the column and
    // the table back. That start records the version, so in the second round the column returns
    // but the lost table doesn't.
    for (const bool isOlder : {true, false}) {
        ASSERT_FALSE(sqlFile::change(
            database(), {"ALTER TABLE tbltasks DROP COLUMN WorkflowIndex", "DROP TABLE tbltags"}));
        EXPECT_TRUE(hasAfterTheStart("WorkflowIndex", "tbltasks"));
        EXPECT_EQ(hasAfterTheStart("TagName", "tbltags"), isOlder);
    }
}

TEST_F(KestrowMobilePOSTest, WhatANewVersionNeedsIsAddedOnceThereIsSpace) {
    // A missing table keeps the application from working, a missing index doesn't, so only the
    // first may fail the start.
    const std::pair<const char *, App::State> cases[] = {
        {"DROP TABLE tbltags", App::Failed},
        {"DROP INDEX idxTasksStudioOpen", App::Ready}, // it only saves time
    };
    for (const auto &[missing, state] : cases) {
        put(database(), content(seed()));
        // VACUUM gives back the pages that the DROP has freed. Otherwise SQLite could reuse them
        // and add what is missing without the file growing.
        ASSERT_FALSE(sqlFile::change(database(), {missing, "VACUUM"}));
        App app(secrets);
        {
            // The limit is the present size of the file, so it can't grow by even one page.
            const FullDisk full(QFileInfo(database()).size());
            app.start();
            ASSERT_TRUE(waitFor([&] { return app.state() != App::Starting; }));
            EXPECT_EQ(app.state(), state) << missing;
            EXPECT_EQ(app.trouble().contains("full"), state == App::Failed);
        }
        // The same object is started a second time, now with space, whether it was Failed or Ready
        // before.
        app.start();
        ASSERT_TRUE(waitFor([&] { return app.state() != App::Starting; }));
        ASSERT_EQ(app.state(), App::Ready);
        addTag(app, "Wedding");
    }
}

TEST_F(KestrowMobilePOSTest, ADamagedDatabaseCanBeSetAside) {
    const QByteArray damaged(5000, 'x');
    put(database(), damaged);
    const auto app = started();
    // Read by name through Qt's property system, as QML does.
    ASSERT_TRUE(app->property("isDamaged").toBool());
    app->setDamagedAside();
    ASSERT_TRUE(waitFor([&] { return app->state() == App::Ready; }));
    EXPECT_EQ(tags(*app), QStringList());
    ASSERT_EQ(files("damaged").size(), 1);
    // Setting aside moves the file without changing a byte, so its content can still be examined.
    EXPECT_EQ(content(stored("damaged/" + files("damaged").first())), damaged);
}

TEST_F(KestrowMobilePOSTest, FailedWritesReachTheLogHook) {
    const auto app = started();
    // Drops what the start itself may have logged, so that the count of 2 below belongs to the
    // failed writes alone.
    app->log.clear();
    app->closeDB();
    const auto tag = std::make_shared<Tag>();
    // The database is closed, so both updates fail. The record reaches the log as XML, the plain
    // text as it is, in the order they were queued.
    tag->name = "Wedding";
    app->tagDbCache->updateItem(std::make_shared<QueueItem>(QueueItem::UpdateConst, tag));
    app->tagDbCache->updateItem(std::make_shared<QueueItem>(QueueItem::UpdateConst, u"north"_s));
    ASSERT_TRUE(waitFor([&] { return app->log.size() == 2; }));
    EXPECT_TRUE(app->log[0].contains("<name>Wedding</name>"));
    EXPECT_EQ(app->log[1], "north");
}

TEST_F(KestrowMobilePOSTest, ASyncIDNamesTheLastNetworkInterfaceWithAnAddress) {
    const std::pair<QStringList, const char *> cases[] = {
        {{}, "1800000000000_Mobile_2500000"},
        {{"", ""}, "1800000000000_Mobile_2500000"},
        {{"00:11", " 22:33 ", ""}, "1800000000000_22:33_2500000"},
    };
    for (const auto &[addresses, syncID] : cases) {
        App app(secrets);
        // Set after the constructor has run, so the addresses are read when the ID is first asked
        // for.
        tablet.addresses = addresses;
        EXPECT_EQ(app.getSyncID(), syncID);
        // The ID is settled by the first call; a network that changes later must not alter it
        // within the same App.
        tablet.addresses = {"44:55"};
        EXPECT_EQ(app.getSyncID(), syncID);
    }
}

TEST_F(KestrowMobilePOSTest, ASectionIsShownByItsExactName) {
    App app(secrets);
    int shown = 0;
    app.views.insert("Clients", [&] { ++shown; });
    // Of the four names only the first matches. Case and spaces count, and an unknown name is
    // ignored.
    for (const char *name : {"Clients", "clients", "Clients ", ""})
        app.switchViews(name);
    EXPECT_EQ(shown, 1);
}

TEST_F(KestrowMobilePOSTest, NeedsANetworkForAServiceThatIsElsewhere) {
    const std::tuple<const char *, bool, bool> cases[] = {
        {"https://service.example", true, true},
        {"https://service.example", false, false},
        {"http://127.0.0.1:8013", false, true},
        {"http://localhost:8013", false, true},
    };
    for (const auto &[service, hasNetwork, isOnline] : cases) {
        // Set before the App of this case is made, so it holds for both the constructor and the
        // query.
        qputenv("KESTROW_SERVICE", service);
        tablet.online = hasNetwork;
        EXPECT_EQ(App(secrets).isOnline(), isOnline) << service;
    }
    // The environment belongs to the process, so later tests would otherwise see the last service.
    qunsetenv("KESTROW_SERVICE");
}
