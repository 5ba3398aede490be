/*
 * Checks what a record cache promises about its writes and reads: which ID a row ends up with,
 * which old values survive a save, what a fault undoes, and in which order requests end. Requests
 * are asynchronous. Their callbacks append a line to a shared log, and a test waits for the log to
 * reach a certain length before it looks at the table with plain SQL. Tests that queue several
 * requests before waiting do so on purpose, to check how these affect each other.
 */
#include "dbCache/addressbook/DateTypeDbCache.h"
#include "dbCache/addressbook/TagDbCache.h"
#include "dbCache/authentication/RoleDbCache.h"
#include "records/support/InternalError.h"
#include "testing/Database.h"

#include <QCoreApplication>
#include <QLoggingCategory>

#include <gtest/gtest.h>

namespace {

// The cache is declared after the database and so is destroyed before it.
struct RecordCacheTest : testing::Test {
    Database database;
    StudioPtr studio = std::make_shared<Studio>();
    std::unique_ptr<TagDbCache> cache;
    QStringList log; // what ended, in order
    QObject asker;

    RecordCacheTest() {
        studio->studioName = "north";
        cache = std::make_unique<TagDbCache>(database.connection, studio);
    }

    static TagPtr tag(const QString &name, int id = 0) {
        const auto tag = std::make_shared<Tag>();
        tag->tagID = id;
        tag->name = name;
        return tag;
    }
    // The action is an update even for a new record; the cache itself turns it into a create. The
    // previous record and the server flag tell an edit, a download and the answer to an upload
    // apart.
    QueueItemPtr item(const RecordPtr &record, const RecordPtr &previous = {}, bool isFromServer = false) {
        const auto item = std::make_shared<QueueItem>(QueueItem::UpdateConst, record, previous,
                                                      QueueItem::Callback(), isFromServer);
        item->callback = [this](const QueueItemPtr &done) {
            log.append("saved " + done->object.record()->listName());
        };
        item->faultCallback = [this](const QueueItemPtr &done) {
            log.append("failed " + done->object.record()->listName());
        };
        return item;
    }
    // Waits for the total number of log lines since the test began, not for that many more. A test
    // that calls it twice therefore counts on, as with 2 and then 4.
    void finish(int ended) {
        ASSERT_TRUE(waitFor([&] { return log.size() == ended; })) << log.join('|').toStdString();
    }
    void save(const RecordPtr &record, const RecordPtr &previous = {}, bool isFromServer = false) {
        cache->updateItem(item(record, previous, isFromServer));
        finish(static_cast<int>(log.size()) + 1);
    }
    QString stored(const QString &columns) { return database.value("SELECT " + columns + " FROM tbltags"); }
    // The cache's next insert fails after everything before it went well.
    void breakInserts() {
        // The trigger looks at the name, so a test can let one record fail and store the next one
        // in the same table.
        database.run("CREATE TRIGGER broken BEFORE INSERT ON tbltags WHEN new.TagName = 'bad' "
                     "BEGIN SELECT RAISE(ABORT, 'the disk is full'); END");
    }
};

// These stand outside the fixture because qInstallMessageHandler takes a plain function pointer,
// and a lambda that captures anything cannot become one. They outlive a test, hence the clearing
// before use.
QStringList traced, refused; // by the cache, and by the thread of the database

} // namespace

TEST_F(RecordCacheTest, TracesNameRecordsByTheirIDAndTheTableThatFailed) {
    breakInserts();
    traced.clear();
    refused.clear();
    QLoggingCategory::setFilterRules(QStringLiteral("kestrow.cache.debug=true"));
    const auto before =
        qInstallMessageHandler([](QtMsgType, const QMessageLogContext &context, const QString &text) {
            (qstrcmp(context.category, "kestrow.cache") == 0 ? traced : refused).append(text);
        });
    save(tag("Family"));
    save(tag("bad"));
    // Put back before the checks, so that messages from here on no longer land in the two lists.
    qInstallMessageHandler(before);
    QLoggingCategory::setFilterRules({});
    EXPECT_EQ(traced, (QStringList{
                          "[TagDbCache:handleResult] FINISH create: -2",
                          "[TagDbCache:handleFault] ERROR: Error #3131: the disk is full in tbltags",
                          "[TagDbCache:handleFault] ********************ATTEMPT ROLLBACK********************",
                          "[TagDbCache:handleFault] "
                          "********************ROLLBACK SUCCESSFULL********************"}));
    // Without being asked for.
    EXPECT_EQ(refused, QStringList("create failed: Error #3131: the disk is full"));
}

TEST_F(RecordCacheTest, ANewRecordIsStoredUnderALocalID) {
    const TagPtr family = tag("Family");
    const QueueItemPtr saving = item(family, family);
    cache->updateItem(saving);
    finish(1);
    // The ID is written back into the caller's record. That is why saving the same object again
    // below changes the row and leaves the count at 1.
    EXPECT_EQ(family->tagID, -2);
    EXPECT_EQ(saving->action, QueueItem::CreateConst);
    EXPECT_EQ(stored("TagID || TagName || StudioID"), "-2Familynorth");
    family->name = "Families";
    save(family, family);
    EXPECT_EQ(stored("COUNT(*) || MIN(TagName)"), "1Families");
}

TEST_F(RecordCacheTest, ASaveKeepsWhatTheRecordLeavesBlank) {
    const TagPtr before = tag("Family", 7);
    before->localDeletedOn = 5;
    before->lastSentSynch = 6;
    before->localModifiedBy = "ann";
    save(before);
    // Has no deletion time and no editor, so 5 and ann must stay, while the 6 gives way to the 8
    // it does bring.
    const TagPtr again = tag("Family", 7);
    again->lastSentSynch = 8;
    save(again);
    EXPECT_EQ(stored("TagLocalDeletedOn || ':' || TagLastSentSynch || ':' || TagLocalLastModifiedBy"),
              "5:8:ann");
}

TEST_F(RecordCacheTest, TheAnswerToAnUploadGivesTheRowItsServiceID) {
    const TagPtr made = tag("Family");
    made->modifiedOn = 1000; // as its answer has it
    save(made);
    database.run("INSERT INTO jtblusertag (UserTagID, StudioID, UserID, TagID) VALUES (1, 'north', 40, -2)");
    // The local ID leads to the row stored as -2. That row becomes 57 instead of a second one
    // being added, and the link to the tag is moved from -2 to 57 as well.
    const TagPtr confirmed = tag("Family", 57);
    confirmed->localID = -2;
    confirmed->modifiedOn = 1000;
    confirmed->localModifiedOn = 99999; // by a clock that is ahead
    save(confirmed, made, true);
    // The local time of change is 1000, the service's own time, and not the 99999 that came with
    // the answer.
    EXPECT_EQ(stored("COUNT(*) || ':' || TagID || ':' || TagLocalLastModifiedOn"), "1:57:1000");
    EXPECT_EQ(database.value("SELECT TagID FROM jtblusertag"), "57");
}

TEST_F(RecordCacheTest, AServiceCopyWithALocalIDIsStoredByItsOwnID) {
    save(tag("Old", 57));
    struct Case {
        const char *what;
        RecordPtr previous;
    };
    // No row has the ID -9 in either case, so the copy must fall back on its own ID and overwrite
    // row 57. A count of 2 would mean that it was added beside it.
    for (const Case &given :
         {Case{"a download", nullptr}, Case{"an answer whose row is gone", tag("sent", -9)}}) {
        const TagPtr copy = tag(given.what, 57);
        copy->localID = -9;
        save(copy, given.previous, true);
        EXPECT_EQ(stored("COUNT(*) || TagName"), QString("1%1").arg(given.what));
    }
}

TEST_F(RecordCacheTest, AServiceCopyKeepsWhatItsXMLCannotCarry) {
    RoleDbCache roles(database.connection, studio);
    const auto stored = std::make_shared<Role>();
    stored->roleID = 3;
    stored->lastReceivedSynch = 5;
    stored->deletedOn = 6; // restored at the service, the role comes back
    roles.updateItem(item(stored));
    finish(1);
    const auto copy = std::make_shared<Role>();
    copy->roleID = 3;
    copy->name = "Manager";
    roles.updateItem(item(copy, {}, true));
    finish(2);
    // Manager is new, the 5 is kept from the stored row, and the 0 replaces the 6: a missing
    // deletion time in a service copy means not deleted, not unknown.
    EXPECT_EQ(database.value("SELECT RoleName || RoleLastReceivedSynch || RoleDeletedOn FROM tblroles"),
              "Manager50");
}

TEST_F(RecordCacheTest, AFaultLeavesTheTableAndTheRecordAsTheyWere) {
    breakInserts();
    const TagPtr bad = tag("bad");
    const QueueItemPtr saving = item(bad);
    cache->updateItem(saving);
    // Queued before the first write has ended, so it also shows that a fault does not hold up the
    // next in line.
    cache->updateItem(item(tag("good")));
    finish(2);
    EXPECT_EQ(log, QStringList({"failed bad", "saved good"}));
    // The local ID meant for the failed row must not stay in the record, or it would pass for a
    // stored one.
    EXPECT_EQ(bad->tagID, 0);
    EXPECT_TRUE(saving->errorMessage.contains("the disk is full"));
    EXPECT_EQ(stored("COUNT(*) || TagName"), "1good");

    bad->tagID = 7;
    // The same fault for a service copy, which already has its ID and needs no local one.
    const QueueItemPtr copy = item(bad, {}, true);
    cache->updateItem(copy);
    cache->updateItem(item(tag("better")));
    finish(4);
    EXPECT_EQ(log.mid(2), QStringList({"failed bad", "saved better"}));
    EXPECT_TRUE(copy->errorMessage.contains("the disk is full"));
    EXPECT_EQ(stored("COUNT(*)"), "2");
}

TEST_F(RecordCacheTest, AFaultOfADateTypeIsKeptWithIt) {
    DateTypeDbCache dates(database.connection, studio);
    database.run("DROP TABLE tbldatetypes");
    const auto birthday = std::make_shared<DateType>();
    dates.updateItem(item(birthday));
    finish(1);
    // The fault is attached to the record itself, besides being reported through the queue item.
    ASSERT_TRUE(birthday->dbError);
    EXPECT_EQ(birthday->dbError->dataType, "dateType");
    EXPECT_EQ(birthday->dbError->process, "Update");
    EXPECT_TRUE(birthday->dbError->sqlString.contains("tbldatetypes"));
}

TEST_F(RecordCacheTest, AnItemThatHoldsNoRecordFails) {
    DateTypeDbCache dates(database.connection, studio);
    const auto text = std::make_shared<QueueItem>(QueueItem::UpdateConst, QStringLiteral("south"));
    // The callback of item() would ask for the record's name, and there is no record here.
    text->faultCallback = [this](const QueueItemPtr &) { log.append("failed"); };
    dates.updateItem(text);
    finish(1);
}

TEST_F(RecordCacheTest, AWriteGoesToTheStudioOfTheMomentWhenItWasAskedFor) {
    cache->updateItem(item(tag("old")));
    const auto south = std::make_shared<Studio>();
    south->studioName = "south";
    // The first write has not been waited for yet. It must still go to north, although south is
    // the default by the time it may run.
    cache->setDefaultStudio(south);
    cache->updateItem(item(tag("new")));
    finish(2);
    EXPECT_EQ(stored("MIN(TagName || StudioID) || MAX(TagName || StudioID)"), "newsoutholdnorth");
}

TEST_F(RecordCacheTest, AMistakeInTheProgramEndsTheWriteAsAFault) {
    struct Mistaken : TagDbCache {
        using TagDbCache::TagDbCache;
        // Neither override is a coroutine, so the exception leaves the call itself before there is
        // an Async to wait for. This one throws for items from the server only; Family gets past
        // it and fails in writeOwnedRows.
        Async<> writeReferredRows(const QueueItemPtr &item) override {
            return item->isFromServer ? throw std::logic_error("mistake") : Async<>();
        }
        Async<> writeOwnedRows(const QueueItemPtr &) override { throw std::logic_error("mistake"); }
    } mistaken(database.connection, studio);
    const QueueItemPtr family = item(tag("Family"));
    mistaken.updateItem(family);
    mistaken.updateItem(item(tag("Copy"), {}, true));
    finish(2);
    // Another cache on the same connection can write only if the failed writes left no transaction
    // open.
    cache->updateItem(item(tag("Wedding")));
    finish(3);
    EXPECT_EQ(log, QStringList({"failed Family", "failed Copy", "saved Wedding"}));
    EXPECT_TRUE(family->errorMessage.contains("mistake"));
    EXPECT_EQ(stored("group_concat(TagName)"), "Wedding");
}

TEST_F(RecordCacheTest, ReadsAndWritesWaitInLine) {
    const auto count = [&] {
        cache->getCountFindByNamePaged(studio, {},
                                       {&asker, [this](int count) { log.append(QString::number(count)); }});
    };
    count();
    cache->updateItem(item(tag("one")));
    count();
    count();
    cache->updateItem(item(tag("two")));
    cache->getData(studio, {&asker, [this](const QList<TagPtr> &tags) {
                                log.append(QString("%1 tags").arg(tags.size()));
                            }});
    finish(6);
    // Each count sees the writes asked for before it and none asked for after: 0 before the first,
    // 1 twice after it.
    EXPECT_EQ(log, QStringList({"0", "saved one", "1", "1", "saved two", "2 tags"}));
}

TEST_F(RecordCacheTest, AReadEndsInItsFaultOrNowhereWhenItsAskerIsGone) {
    database.run("DROP TABLE tbltags");
    auto gone = std::make_unique<QObject>();
    const auto read = [&](QObject *who, const QString &name) {
        // Captured by value, since the callbacks run after this lambda has returned and its name
        // argument is gone.
        cache->getData(studio, {who, [=, this](const QList<TagPtr> &) { log.append(name + " answered"); },
                                [=, this](const SqlError &) { log.append(name + " failed"); }});
    };
    // Asked for first, so an answer to the vanished asker would stand ahead of the other in the
    // log.
    read(gone.get(), "gone");
    read(&asker, "here");
    gone.reset();
    finish(1);
    EXPECT_EQ(log, QStringList({"here failed"}));
}

TEST_F(RecordCacheTest, ACacheMayBeDroppedAtAnyMoment) {
    for (int turns = 0; turns < 12; ++turns) {
        cache->updateItem(item(tag("half")));
        cache->getData(studio, {&asker, [](const QList<TagPtr> &) {}});
        // Each round lets the event loop turn once more, from 0 to 11 times, so the cache is
        // dropped at a different stage of its work.
        for (int turn = 0; turn < turns; ++turn)
            QCoreApplication::processEvents();
        cache = std::make_unique<TagDbCache>(database.connection, studio);
        // Counts on from the present length of the log, so it does not matter whether the dropped
        // write had already reported.
        save(tag("next")); // nothing is left that would hold it up
    }
    const QueueItemPtr last = item(tag("last"));
    last->callback = [this](const QueueItemPtr &) {
        // The cache is destroyed from within its own callback, while a read is still waiting in
        // line.
        cache.reset();
        log.append("dropped");
    };
    cache->updateItem(last);
    cache->getData(studio, {&asker, [](const QList<TagPtr> &) {}});
    finish(static_cast<int>(log.size()) + 1);
}

TEST_F(RecordCacheTest, AClosedDatabaseFailsEveryWriteOnce) {
    database.connection->close();
    cache->updateItem(item(tag("late")));
    finish(1);
    EXPECT_EQ(log, QStringList({"failed late"}));
}
