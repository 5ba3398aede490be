/*
 * Checks how a studio's database and files travel as a zip archive: unpackDatabase() decides
 * whether a download holds a usable database, restore() takes an archive over into the storage
 * folder, and pack() makes a copy for support. The fixture puts plain text in place of the working
 * database, so a test can tell whether it was replaced. Archives are written with QuaZip and
 * databases with SQLite, some of them damaged on purpose. Two tests fork a process and kill it
 * midway, since restore() and pack() must leave a state from which a later run can go on.
 */
#include "app/Snapshot.h"
#include "app/KestrowMobilePOS.h"
#include "dbCache/LocalChanges.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "platform/sql/SqlFile.h"
#include "testing/Database.h"
#include "testing/TestDevice.h"

#include <QDir>
#include <QElapsedTimer>

#include <gmock/gmock.h>

#include <csignal>
#include <random>

#include <quazip.h>
#include <quazipfile.h>
#include <sys/wait.h>
#include <unistd.h>

using testing::UnorderedElementsAre;

namespace {

struct SnapshotTest : testing::Test {
    SnapshotTest() {
        QDir(device.storage.path()).mkpath("db");
        // Not a database at all: a test that opens the application has to replace it first, by a
        // restore or a put().
        put("db/Kestrow.s3db", "the old one");
    }

    QString path(const QString &name) const { return device.storage.filePath(name); }
    void put(const QString &name, const QByteArray &content) const {
        QFile file(path(name));
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(content);
    }
    QByteArray content(const QString &name) const {
        QFile file(path(name));
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray("no such file");
    }
    // Includes hidden files, so that temporary ones left by an unpacking are noticed.
    std::vector<std::string> names(const QString &folder) const {
        std::vector<std::string> names;
        for (const QString &name : QDir(path(folder)).entryList(QDir::Files | QDir::Hidden))
            names.push_back(name.toStdString());
        return names;
    }

    using Entries = QList<std::pair<QString, QByteArray>>;
    static void zip(const QString &file, const Entries &entries) {
        QuaZip zip(file);
        ASSERT_TRUE(zip.open(QuaZip::mdCreate));
        for (const auto &[name, content] : entries) {
            // A zip file takes one open entry at a time. The destructor closes this one at the end
            // of each round, before the next is opened.
            QuaZipFile entry(&zip);
            ASSERT_TRUE(entry.open(QIODevice::WriteOnly, QuaZipNewInfo(name)));
            entry.write(content);
        }
        zip.close();
    }

    static QByteArray contentOf(const Database &database) {
        QFile file(database.path());
        EXPECT_TRUE(file.open(QIODevice::ReadOnly));
        return file.readAll();
    }

    // A database with a tag, as the archive of a studio has one.
    static QByteArray database() {
        Database database;
        database.run("INSERT INTO tbltags (TagID, TagName) VALUES (1, 'Wedding')");
        database.run("INSERT INTO tblusers (UserID, UserPassword) VALUES (1, 'secret-word')");
        // These statements are part of the expected bytes: AKilledRestoreIsFinishedLater compares
        // the restored file with this result byte for byte.
        EXPECT_FALSE(sqlFile::change(database.path(), localChanges::statementsOfDoubt()));
        return contentOf(database);
    }

    QStringList documents() const { return QDir(device.documentsFolder()).entryList(QDir::Files); }

    TestDevice device;
};

// For calls whose progress doesn't matter.
const auto silent = [](double) {};

} // namespace

TEST_F(SnapshotTest, OnlyAWholeDatabaseReplacesTheDevicesData) {
    const QByteArray whole = database();
    const QString file = path("download");
    put("download", "<html>Welcome to our hotspot</html>");
    // The result is a text for the user, and an empty one means success. A page from a hotspot is
    // a typical download that isn't an archive.
    EXPECT_NE(snapshot::unpackDatabase(file), "");
    EXPECT_NE(snapshot::unpackDatabase(path("missing")), "");

    Database foreign;
    // A sound SQLite file that lacks a table of the application must be refused as well.
    foreign.run("DROP TABLE tblusers");
    // In turn: no database, half of one, one without tblusers, and a good one that lies in a
    // folder of the archive instead of at its top.
    for (const Entries &entries :
         {Entries{{"notes.txt", "no database"}}, Entries{{"Kestrow.s3db", whole.left(whole.size() / 2)}},
          Entries{{"Kestrow.s3db", contentOf(foreign)}}, Entries{{"db/Kestrow.s3db", whole}}}) {
        zip(file, entries);
        EXPECT_NE(snapshot::unpackDatabase(file), "");
    }
    // The refused files must not stay beside the working database under another name either.
    EXPECT_EQ(names("db"), std::vector<std::string>{"Kestrow.s3db"});
    EXPECT_EQ(content("db/Kestrow.s3db"), "the old one");
}

TEST_F(SnapshotTest, ABackupMustHoldPeopleOrSettingsOfTheStudio) {
    Studio studio;
    studio.studioID = 7;
    studio.studioName = "North's";
    // The row in tblstudios ties a number to a name, while the other tables hold the name in
    // StudioID. A backup fits if the studio is known by its number or name and a user or a setting
    // belongs to it; a tag alone is not enough. In the case "7, 'Before'" the number 7 matches, so
    // the rows under the old name count.
    const struct {
        const char *known, *owned; // the studio's row and another one in the backup
        bool isTaken;
    } cases[] = {
        {"5, 'South'", "tblusers (StudioID) VALUES ('South')", false},
        {"7, 'North''s'", "tbltags (StudioID) VALUES ('North''s')", false},
        {"5, 'South'", "tblusers (StudioID) VALUES ('North''s')", true},
        {"7, 'North''s'", "tblsettings (StudioID) VALUES ('North''s')", true}, // a new one has nobody yet
        {"7, 'Before'", "tblusers (StudioID) VALUES ('Before')", true},        // it was renamed since
        {"7, 'NORTH''S'", "tblusers (StudioID) VALUES ('NORTH''S')", true},
    };
    for (const auto &[known, owned, isTaken] : cases) {
        Database backup;
        ASSERT_FALSE(
            backup.run(QString("INSERT INTO tblstudios (StudioID, StudioName) VALUES (%1)").arg(known))
                .error);
        ASSERT_FALSE(backup.run(QString("INSERT INTO %1").arg(owned)).error);
        zip(path("download"), {{"Kestrow.s3db", contentOf(backup)}});
        // With a studio given, the owner is checked in addition to the soundness of the file.
        EXPECT_EQ(snapshot::unpackDatabase(path("download"), &studio).isEmpty(), isTaken) << known << owned;
        // An accepted database waits beside the working one, which makes 2 files. The number stays
        // 2 over several accepted rounds, so each unpacking takes the place of the former.
        EXPECT_EQ(names("db").size(), isTaken ? 2 : 1);
    }
}

TEST_F(SnapshotTest, WhatAnotherProgramHasAddedToABackupDoesNoHarm) {
    Database backup;
    // Quotes in names, a view of a missing table, triggers that interfere and a virtual table
    // without its module: each could break a statement that is built from the schema or runs over
    // it. writable_schema allows the last insert into sqlite_master.
    for (const char *statement :
         {"ALTER TABLE tbltasks DROP COLUMN WorkflowIndex",
          "CREATE TABLE \"old \"\"clients\" (StudioID TEXT)",
          "INSERT INTO \"old \"\"clients\" VALUES ('north')",
          "INSERT INTO tbltags (TagID, StudioID, TagName) VALUES (-2, 'north', 'Wedding')",
          "CREATE VIEW \"all \"\"tags\" AS SELECT * FROM tbltags", "CREATE VIEW broken AS SELECT * FROM gone",
          "CREATE TRIGGER \"a trigger\" UPDATE ON tbltags BEGIN SELECT RAISE(ABORT, 'no'); END",
          "CREATE TRIGGER another INSTEAD OF DELETE ON \"all \"\"tags\" BEGIN SELECT 1; END",
          "PRAGMA writable_schema = ON",
          // made by a module that isn't here
          "INSERT INTO sqlite_master VALUES ('table', 'search', 'search', 0, "
          "'CREATE VIRTUAL TABLE search USING another(StudioID)')"})
        ASSERT_FALSE(backup.run(statement).error) << statement;
    zip(snapshot::archive(), {{"Kestrow.s3db", contentOf(backup)}});
    // The restore must accept all this, although not everything in the schema can be used.
    ASSERT_TRUE(snapshot::restore(silent));
    KestrowMobilePOS app;
    app.start();
    ASSERT_TRUE(waitFor([&] { return app.state() == KestrowMobilePOS::Ready; }));
    std::optional<bool> moved;
    // The new name comes first and the old one second: rows of "north" move to "south".
    const auto item = std::make_shared<QueueItem>(QueueItem::UpdateConst, QString("south"), QString("north"),
                                                  [&](const QueueItemPtr &) { moved = true; });
    item->faultCallback = [&](const QueueItemPtr &) { moved = false; };
    // The move updates tbltags, which "a trigger" in the backup would abort, so success shows that
    // it no longer acts.
    app.userCache->updateStudioID(item);
    ASSERT_TRUE(waitFor([&] { return moved.has_value(); }));
    EXPECT_TRUE(*moved) << item->errorMessage.toStdString();
    // From here on the helper queries the application's restored database instead of its own file.
    backup.connection = app.dbConn;
    // Both tables hold one row, so the join yields one value. It shows that the unknown table with
    // the quote in its name was moved along with tbltags.
    EXPECT_EQ(backup.value("SELECT t.StudioID || c.StudioID FROM tbltags t, \"old \"\"clients\" c"),
              "southsouth");
    // Packing has to cope with the same schema, since it makes its own copy of the database.
    EXPECT_EQ(snapshot::pack(device.documentsFolder() + "/north.sip", silent), "");
}

TEST_F(SnapshotTest, AnOlderBackupGetsWhatLaterVersionsHaveBrought) {
    Database old;
    old.run("INSERT INTO tbltasks (TaskID, TaskName) VALUES (1, 'Album')");
    // Takes away columns, tables and an index, so that the file looks like one from before they
    // existed.
    for (const char *change :
         {"ALTER TABLE tbltasks DROP COLUMN TaskAlertFired", "ALTER TABLE tbltasks DROP COLUMN WorkflowIndex",
          "DROP TABLE tbltaxprofiles", "DROP TABLE serverversions", "DROP INDEX idxTasksStudioOpen"})
        ASSERT_FALSE(old.run(change).error) << change;
    zip(snapshot::archive(), {{"Kestrow.s3db", contentOf(old)}});
    ASSERT_TRUE(snapshot::restore(silent));
    KestrowMobilePOS app;
    app.start();
    ASSERT_TRUE(waitFor([&] { return app.state() == KestrowMobilePOS::Ready; }));
    old.connection = app.dbConn;
    // The added columns must hold 0 in the old row: "Album", "0" and "0" make "Album00". A NULL in
    // either would turn the whole expression into NULL.
    EXPECT_EQ(old.value("SELECT TaskName || TaskAlertFired || WorkflowIndex FROM tbltasks"), "Album00");
    // Both tables are empty, so the count is 0; if one were missing, the query would fail and give
    // no count.
    EXPECT_EQ(old.value("SELECT COUNT(*) FROM tbltaxprofiles, serverversions"), "0");
    EXPECT_EQ(old.value("SELECT COUNT(*) FROM sqlite_master WHERE name = 'idxTasksStudioOpen'"), "1");
}

TEST_F(SnapshotTest, EntriesGoWhereTheyBelongAndDamagedOnesNowhere) {
    // The two records of the login must survive. The older files below must go even if the archive
    // brings nothing in their place.
    put("business.obj", "kept");
    put("user.obj", "kept");
    put("42_users_timestamp.txt", "old");
    put("broken.txt", "old");
    QByteArray marked = "marked content";
    zip(snapshot::archive(), {{"../evil.txt", "x"},
                              {"a\n/../../evil.txt", "x"},
                              {"broken.txt", marked},
                              {"12_ci", "x"},
                              {"_css", "x"},
                              {"12_ci.txt", "x"},
                              {"Thumbs.DB", "x"},
                              {"desktop.ini", "x"},
                              {"Kestrow_Backup_Database.sip", "x"},
                              {"OTHER.S3DB", "x"},
                              {"business.obj", "another program's"},
                              {"User.obj", "another program's"},
                              {"notes", "x"},
                              {"42_tags_timestamp.txt", "100"},
                              {"Kestrow.s3db", database()}});
    // Damages the compressed content of one entry.
    QFile archive(snapshot::archive());
    ASSERT_TRUE(archive.open(QIODevice::ReadWrite));
    // The name first appears in the entry's own header, ahead of the directory at the end of the
    // archive. It has 10 characters, so this is the place right behind it.
    const qsizetype place = archive.readAll().indexOf("broken.txt") + 10;
    archive.seek(place + 4);
    archive.write("####");
    archive.close();

    // One unreadable entry doesn't spoil the restore as long as the database is whole.
    ASSERT_TRUE(snapshot::restore(silent));
    // The old broken.txt is gone and its damaged successor was not written. "12_ci.txt" stays
    // although "12_ci" is left out, so the ending has to match exactly.
    EXPECT_THAT(names(""), UnorderedElementsAre("business.obj", "user.obj", "12_ci.txt", "notes",
                                                "42_tags_timestamp.txt"));
    EXPECT_EQ(content("business.obj"), "kept"); // the login that has asked for the backup
    // The ending is compared without regard to case, so OTHER.S3DB goes into the folder of the
    // databases.
    EXPECT_THAT(names("db"), UnorderedElementsAre("Kestrow.s3db", "OTHER.S3DB"));
    EXPECT_FALSE(QFile::exists(path("../evil.txt")));
    // check() reports an error, so a false result means that the database is sound.
    EXPECT_FALSE(SqlConnection::check(path("db/Kestrow.s3db")));
}

TEST_F(SnapshotTest, ARestoreThatWasCutOffIsFinishedByTheNextStart) {
    // An archive that is still there is the sign of an unfinished restore. Nothing here calls
    // restore(); the start has to do it and then remove the archive.
    zip(snapshot::archive(), {{"Kestrow.s3db", database()}});
    KestrowMobilePOS app;
    app.start();
    ASSERT_TRUE(waitFor([&] { return app.state() == KestrowMobilePOS::Ready; }));
    EXPECT_FALSE(QFile::exists(snapshot::archive()));
    SqlSession session(app.dbConn);
    QString tag;
    session.run("SELECT TagName FROM tbltags", {}, {},
                [&](const SqlAnswer &answer) { tag = (*answer.rows)[0].text(0); });
    EXPECT_TRUE(waitFor([&] { return tag == "Wedding"; }));
}

TEST_F(SnapshotTest, AKilledRestoreIsFinishedLater) {
    const QByteArray whole = database();
    // A fixed seed repeats the same sequence of numbers on every run, though the moments still
    // vary with the measured duration.
    std::mt19937 random(1);
    qint64 duration = 0; // of a whole restore, in microseconds
    int halfway = 0;
    for (int kills = 0; kills < 60; ++kills) {
        put("db/Kestrow.s3db", QByteArray("the old one"));
        zip(snapshot::archive(), {{"Kestrow.s3db", whole}, {"notes", QByteArray(100000, 'x')}});
        QElapsedTimer timer;
        timer.start();
        // A process of its own is needed, because a thread can't be killed without taking the test
        // along.
        const pid_t restoring = fork();
        ASSERT_NE(restoring, -1);
        if (restoring == 0) {
            snapshot::restore(silent);
            // Ends the child at once, without destructors or exit handlers. A return would run the
            // fixture's cleanup and the remaining tests a second time.
            _exit(0);
        }
        // The first round runs to its end to measure the duration. The later ones are killed at a
        // random moment within it.
        if (duration > 0) {
            usleep(random() % duration);
            kill(restoring, SIGKILL);
        }
        int status = 0;
        // Also after a kill: the checks may begin only when the child has surely stopped writing.
        waitpid(restoring, &status, 0);
        if (duration == 0)
            duration = timer.nsecsElapsed() / 1000;

        // Without an archive the restore must have been complete, so the database is compared in
        // both cases.
        if (QFile::exists(snapshot::archive())) { // as the next start does
            ++halfway;
            EXPECT_TRUE(snapshot::restore(silent));
        }
        snapshot::lock(); // and takes away what the killed one has left of its own
        ASSERT_EQ(content("db/Kestrow.s3db"), whole);
        ASSERT_THAT(names("db"), UnorderedElementsAre("Kestrow.s3db"));
    }
    // If every kill came too early or too late, the loop would prove nothing about a restore cut
    // off midway.
    EXPECT_GT(halfway, 0);
}

TEST_F(SnapshotTest, SupportGetsEverythingButTheSecrets) {
    Database database;
    database.run("INSERT INTO tbltags (TagID, TagName) VALUES (1, 'Wedding')");
    database.run("INSERT INTO tblusers (UserID, UserPassword) VALUES (1, 'secret-word')");
    database.run("INSERT INTO serverversions VALUES ('Invoice', 1, 'secret-word', 'secret-word')");
    // From here on the same word is planted in files that must stay out; the loop over the archive
    // looks for it in every entry.
    put("db/Kestrow.s3db", contentOf(database));
    put("db/Kestrow.s3db-journal", "secret-word");
    put("db/Desktop.s3db", "secret-word");
    put("db/more", "x");
    put("old.zip", "x");
    put(".hidden", "x");
    QDir(device.storage.path()).mkpath("damaged");
    put("damaged/1.s3db", "secret-word");
    put("user.obj", "another program's secret-word"); // and whatever else a backup has brought
    put("copy of the database", contentOf(database));
    // A plain file of this name must not keep the packing from working, and it isn't packed
    // itself.
    put("support", "in the way");
    // The names of this file and the next ones don't give their content away, so what the files
    // begin with has to be looked at too.
    put("db/old journal", QByteArray::fromHex("d96c24c5eb6308e0") + "secret-word");
    put("db/ended journal", QByteArray(28, '\0') + "secret-word");
    put("notes.txt", QByteArray::fromHex("377f0682") + "secret-word");
    put("archive.bak", "PK\3\4secret-word");
    const QString file = device.documentsFolder() + "/north.sip";
    EXPECT_EQ(snapshot::pack(file, silent), "");
    // The copy holds the studio's data, so neither the group nor others may read it.
    EXPECT_EQ(QFile::permissions(file) & (QFile::ReadGroup | QFile::ReadOther), QFile::Permissions());

    QuaZip zip(file);
    ASSERT_TRUE(zip.open(QuaZip::mdUnzip));
    std::vector<std::string> entries;
    for (bool more = zip.goToFirstFile(); more; more = zip.goToNextFile()) {
        entries.push_back(zip.getCurrentFileName().toStdString());
        QuaZipFile entry(&zip);
        ASSERT_TRUE(entry.open(QIODevice::ReadOnly));
        const QByteArray unpacked = entry.readAll();
        // Searches the raw bytes, so the word must also be gone from pages that SQLite has only
        // marked as free, not just from the tables.
        EXPECT_FALSE(unpacked.contains("secret-word")) << entries.back();
        // The tag shows that the database was really packed and only its secrets were taken out.
        EXPECT_EQ(unpacked.contains("Wedding"), entries.back() == "Kestrow.s3db");
    }
    // Entries carry no folder: db/more becomes "more".
    EXPECT_THAT(entries, UnorderedElementsAre(".hidden", "Kestrow.s3db", "more"));
}

TEST_F(SnapshotTest, ACopyForSupportThatWasCutOffGoesWithTheNextStart) {
    put("db/Kestrow.s3db", database());
    put("notes", QByteArray(100000, 'x'));
    const QString file = device.documentsFolder() + "/north.sip";
    const pid_t packing = fork();
    ASSERT_NE(packing, -1);
    if (packing == 0) {
        // The child stops itself as soon as some progress is reported, so the parent finds an
        // archive that is begun but not finished.
        snapshot::pack(file, [](double share) {
            if (share > 0)
                pause(); // in the middle of the archive
        });
        _exit(0);
    }
    // Waits for content, not just for the name, so that the packing is surely under way.
    ASSERT_TRUE(waitFor([&] { return QFile(file + ".unfinished").size() > 0; }));
    snapshot::forget(); // as another window does that is opened meanwhile
    // The process that writes this file is alive, so forget() must leave it alone.
    EXPECT_EQ(documents(), QStringList("north.sip.unfinished"));
    kill(packing, SIGKILL);
    siginfo_t ended;
    // WNOWAIT leaves the dead child unreaped, so its process number still exists. Just asking
    // whether that number is in use would take it for alive, and the file would stay.
    waitid(P_PID, packing, &ended, WEXITED | WNOWAIT); // it still counts as a process
    snapshot::forget();
    EXPECT_EQ(documents(), QStringList());
    // Now takes the child away, so that no dead process is left behind for the tests that follow.
    waitpid(packing, nullptr, 0);
    // The copy of the database that pack() works on must be gone as well.
    EXPECT_THAT(names("db"), UnorderedElementsAre("Kestrow.s3db"));
}

TEST_F(SnapshotTest, AResetRemovesAllOfTheStudio) {
    put("db/Kestrow.s3db", database());
    KestrowMobilePOS app;
    app.start();
    ASSERT_TRUE(waitFor([&] { return app.state() == KestrowMobilePOS::Ready; }));
    QDir(device.storage.path()).mkpath("damaged");
    // Besides ordinary files these are the places where data can linger: databases set aside, a
    // second database, a journal, a hidden file and a record moved out of the way.
    for (const char *name : {"damaged/1.s3db", "db/OTHER.S3DB", "Kestrow.s3db-journal", ".hidden", "notes",
                             "user.obj.1800000000000"})
        put(name, "x");
    for (const char *name : {"north.sip", "south.sip"})
        ASSERT_EQ(snapshot::pack(device.documentsFolder() + '/' + name, silent), "");
    // Has the ending of a packed copy but only the content "x", so it belongs to the user and must
    // survive the reset.
    QFile::copy(path("notes"), device.documentsFolder() + "/mine.sip");
    app.resetApp();
    ASSERT_TRUE(waitFor([&] { return app.state() == KestrowMobilePOS::Ready; }));
    // These three are written anew by the reset and the start that follows it; everything else at
    // this level is gone.
    EXPECT_THAT(names(""), UnorderedElementsAre("business.obj", "user.obj", "dbv.txt"));
    EXPECT_THAT(names("db"), UnorderedElementsAre("Kestrow.s3db"));
    EXPECT_EQ(names("damaged"), std::vector<std::string>());
    EXPECT_EQ(documents(), QStringList("mine.sip"));
}
