/*
 * Writes tickets, their log and mails through the caches of a DbCacheController and then looks
 * into the database itself. Writes run asynchronously, and each one ends in one of two callbacks,
 * which add a line to log. save() waits for that line, so a test can query the tables right after
 * it. Records made on the device get negative IDs from -2 downwards, and these are what the
 * expected rows show until the service has confirmed a record.
 */
#include "stores/BaseDesktopCall.h"

#include "db/Statements.h"
#include "records/support/TroubleTicketLogEntry.h"
#include "stores/support/TroubleTicketLogEntryDAO.h"
#include "testing/Caches.h"
#include "testing/TestDevice.h"

#include <gtest/gtest.h>

namespace {

struct DbCacheControllerTest : CacheTest {
    TestDevice device;
    DbCacheController controller{std::make_shared<StudioCache>(), database.connection, studio};
    // Holds the action of a write that succeeded and the error message of one that failed, in the
    // order in which they ended.
    QStringList log; // how each write ended

    DbCacheControllerTest() {
        studio->studioID = 12;
        controller.callback = [this](const QueueItemPtr &item) { log.append(item->action); };
        controller.faultCallback = [this](const QueueItemPtr &item) { log.append(item->errorMessage); };
    }
    // Waits for exactly one more line, so no other write may be under way. A failed write ends the
    // wait too: a test that cares has to look into log.
    void save(BaseDbCache &cache, const RecordPtr &record, const QString &action = QueueItem::UpdateConst) {
        const auto ended = log.size() + 1;
        cache.updateItem(std::make_shared<QueueItem>(action, record, record));
        ASSERT_TRUE(waitFor([&] { return log.size() == ended; }));
    }
    static TroubleTicketLogEntryPtr entry(const QString &text, int id = 0) {
        const auto entry = std::make_shared<TroubleTicketLogEntry>();
        entry->entry = text;
        entry->troubleTicketLogEntryID = id;
        return entry;
    }
    // Gives the rows of all tickets, deleted ones too, as no condition leaves any out. The IDs run
    // downwards, so sorting by the negated ID lists the entries in the order of their writing.
    QString logRows() {
        return database.value("SELECT group_concat(TroubleTicketID || ' ' || TroubleTicketLogEntryText, ', ')"
                              " FROM (SELECT * FROM tbltroubleticketlogentries"
                              " ORDER BY -TroubleTicketLogEntryID)");
    }
};

} // namespace

TEST_F(DbCacheControllerTest, EveryDescribedTextIsAStatementOfTheSchema) {
    for (const TableTexts *texts : {&TroubleTicketDAO::table(), &EmailDAO::table()})
        for (const QString &text : statementsOf(*texts))
            EXPECT_FALSE(database.run("EXPLAIN " + text).error) << text.toStdString();
}

TEST_F(DbCacheControllerTest, ACallTellsWhenItGetsAnotherStore) {
    // Derives from the call to set its store from within; assigning the property is what sends the
    // notice.
    struct Call : BaseDesktopCall {
        using BaseDesktopCall::BaseDesktopCall;
        void clear() { studioCacheObject = nullptr; }
    } call(std::make_shared<StudioCache>(), nullptr, {});
    QString changed;
    const auto listener =
        std::make_shared<const Notifier::Listener>([&](const Notice &notice) { changed = notice.field; });
    call.addEventListener(Notifier::PropertyChange, listener);
    call.clear();
    EXPECT_EQ(changed, "studioCacheObject");
}

TEST_F(DbCacheControllerTest, ATicketIsKeptWithItsLog) {
    auto &tickets = *controller.troubleTicketDbCache;
    const auto ticket = std::make_shared<TroubleTicket>();
    ticket->title = "Prints too dark";
    ticket->logEntries = {entry("first"), entry("second")}; // both new, and no duplicates
    save(tickets, ticket);
    EXPECT_EQ(database.value("SELECT StudioID || StudioName || TroubleTicketTitle FROM tbltroubletickets"),
              "12northPrints too dark");
    EXPECT_EQ(logRows(), "-2 first, -2 second");
    // A row that the ticket doesn't know of, marked as deleted. The next save removes it, which
    // logRows() would show otherwise.
    database.run("INSERT INTO tbltroubleticketlogentries (TroubleTicketID, TroubleTicketLogEntryText,"
                 " TroubleTicketLogEntryDeletedOn) VALUES (-2, 'deleted', 1)");
    // The first entry is now in the list twice, but has been stored before, so it must not become
    // a second row. Only "third" is new.
    ticket->logEntries.append({ticket->logEntries.first(), entry("third")});
    save(tickets, ticket);
    EXPECT_EQ(logRows(), "-2 first, -2 second, -2 third");

    // Makes the second entry of the next ticket fail after its first one has been accepted. The
    // count of 1 shows that the ticket is then undone as a whole and not kept with half its log.
    database.run("CREATE TRIGGER broken BEFORE INSERT ON tbltroubleticketlogentries WHEN"
                 " new.TroubleTicketLogEntryText = 'bad' BEGIN SELECT RAISE(ABORT, 'no'); END");
    const auto failing = std::make_shared<TroubleTicket>();
    failing->logEntries = {entry("good"), entry("bad")};
    save(tickets, failing);
    EXPECT_EQ(database.value("SELECT COUNT(*) FROM tbltroubletickets"), "1");
    database.run("DROP TRIGGER broken");
    // The same objects again: the failed try must not have left them looking stored. They get -3,
    // the ID right after the first ticket.
    save(tickets, failing);
    EXPECT_EQ(logRows(), "-2 first, -2 second, -2 third, -3 good, -3 bad");

    // Deleted, a ticket is still read, without its log, whatever studio that names.
    database.run("UPDATE tbltroubleticketlogentries SET StudioID = ''");
    ticket->localDeletedOn = device.time;
    save(tickets, ticket, QueueItem::DeleteConst);
    const auto all =
        answerOf<TroubleTicketDbCache::Records>([&](auto callback) { tickets.getData(studio, callback); });
    ASSERT_EQ(all.size(), 2);
    EXPECT_EQ(logRows(), "-3 good, -3 bad");
    EXPECT_EQ(log.size(), 5);
    // The third of the five writes is the one that the trigger broke, and its message carries the
    // text given to RAISE.
    EXPECT_TRUE(log[2].contains("no"));
}

TEST_F(DbCacheControllerTest, ATicketStaysWithItsStudioAndTellsWhoDeletedItWhen) {
    auto &tickets = *controller.troubleTicketDbCache;
    const auto ticket = std::make_shared<TroubleTicket>();
    save(tickets, ticket);
    EXPECT_EQ(ticket->studioID, 12);
    // The ticket has its studio from the first save. The second one, under studio 13, must not
    // move it, so the row still begins with 12.
    studio->studioID = 13;
    save(tickets, ticket);
    // A deletion writes who did it and when, but no other change to the ticket. The expected text
    // is 12, the title still empty, 7 and Ann; a written title would stand between 12 and 7.
    ticket->title = "not written";
    ticket->lastModifiedBy = 7;
    ticket->lastModifiedByName = "Ann";
    ticket->lastModifiedDate = ticket->localDeletedOn = device.time;
    // Goes through deleteItem() instead of save(), so the test waits for the third line itself.
    tickets.deleteItem(std::make_shared<QueueItem>(QueueItem::DeleteConst, ticket));
    ASSERT_TRUE(waitFor([&] { return log.size() == 3; }));
    EXPECT_EQ(database.value("SELECT StudioID || TroubleTicketTitle || TroubleTicketLastModifiedBy ||"
                             " TroubleTicketLastModifiedByName FROM tbltroubletickets WHERE"
                             " TroubleTicketLastModifiedDate = ? AND TroubleTicketLocalDeletedOn = ?",
                             {device.time, device.time}),
              "127Ann");
}

TEST_F(DbCacheControllerTest, AConfirmedTicketTakesItsLogAlong) {
    const auto ticket = std::make_shared<TroubleTicket>();
    ticket->logEntries = {entry("first")};
    ticket->lastModifiedDate = 1000;
    save(*controller.troubleTicketDbCache, ticket);
    const auto answer =
        fromXML<TroubleTicket>("<TroubleTicket><troubleTicketID>40</troubleTicketID><title>Confirmed</title>"
                               "<lastModifiedDate>1000</lastModifiedDate></TroubleTicket>");
    // Ties the confirmed ticket to the row made on the device. That row changes from -2 to 40
    // instead of a second one appearing, and its log entries must follow to the new ID although
    // the answer brings none.
    answer->localID = -2;
    controller.troubleTicketDbCache->updateItem(
        std::make_shared<QueueItem>(QueueItem::UpdateConst, answer, ticket, QueueItem::Callback(), true));
    ASSERT_TRUE(waitFor([&] { return log.size() == 2; }));
    EXPECT_EQ(database.value("SELECT TroubleTicketID || TroubleTicketTitle FROM tbltroubletickets"),
              "40Confirmed");
    EXPECT_EQ(logRows(), "40 first");

    // What went up comes back as the version that was here before.
    auto &tickets = *controller.troubleTicketDbCache;
    // The copy is taken before the save, so it lacks what saving changes in the edited ticket.
    const auto edited = stored<TroubleTicket>(tickets, 40), received = edited->copy();
    save(tickets, edited);
    // Later than the save just made, so the ticket counts as synchronised and nothing is left to
    // send.
    received->lastReceivedSynch = device.time + 1000;
    tickets.updateItem(
        std::make_shared<QueueItem>(QueueItem::UpdateConst, received, nullptr, QueueItem::Callback(), true));
    ASSERT_TRUE(waitFor([&] { return log.size() == 4; }));
    EXPECT_TRUE(answerOf<TroubleTicketDbCache::Records>([&](auto callback) {
                    tickets.getDataNotSynched(studio, callback);
                }).isEmpty());
}

TEST_F(DbCacheControllerTest, MessagesAreKeptAndUnsentOnesFound) {
    auto &mails = *controller.emailDbCache;
    const auto mail = std::make_shared<Email>();
    mail->subject = "Your prints";
    save(mails, mail);
    EXPECT_EQ(mail->emailMessageID, -2);
    const auto due = [&] {
        return answerOf<EmailDbCache::Records>(
            [&](auto callback) { mails.getDataNotSynched(studio, callback); });
    };
    EXPECT_EQ(due().size(), 1);
    // Equal times are enough for a message to count as synchronised; only a later change makes it
    // due.
    database.run("UPDATE tblemailmessages SET LastReceivedSynch = LocalLastModifiedOn");
    EXPECT_EQ(due().size(), 0);
    // A deleted message drops out of getData() but stays in the table, and it is due again: the
    // count of 2 further down is this one and the new one.
    mail->localDeletedOn = ++device.time;
    save(mails, mail);
    EXPECT_EQ(answerOf<EmailDbCache::Records>([&](auto callback) { mails.getData(studio, callback); }).size(),
              0);
    EXPECT_EQ(stored<Email>(mails, -2)->subject, "Your prints");
    save(mails, std::make_shared<Email>());
    EXPECT_EQ(due().size(), 2);
    // Without the callback no line is added to log and save() would wait in vain, so afterAll()
    // tells when the write has ended.
    controller.callback = nullptr; // nobody listens, and nothing breaks
    mails.updateItem(std::make_shared<QueueItem>(QueueItem::UpdateConst, mail));
    bool ended = false;
    mails.afterAll([&] { ended = true; });
    EXPECT_TRUE(waitFor([&] { return ended; }));
}

TEST_F(DbCacheControllerTest, AnEntryOfTheLogHasFiles) {
    std::vector<SqlAnswer> answers;
    const auto keep = [&](const SqlAnswer &answer) { answers.push_back(answer); };
    TroubleTicketLogEntryDAO entries;
    // Both callbacks go to the same function, so each of the six calls below leaves one answer
    // whether it succeeds or fails, and the place in answers tells which call it belongs to.
    entries.createConnection(
        std::make_shared<DBI>(std::make_shared<SqlSession>(database.connection), keep, keep));
    for (const char *url : {"b.png", "a.png"})
        entries.createFileForEntry(-2, url);
    entries.createFileForEntry(-3, "c.png");
    entries.getFilesForEntry(-2);
    entries.deleteFilesForEntry(-2);
    database.run("INSERT INTO tbltroubleticketlogentries (TroubleTicketLogEntryID) VALUES (-2), (-3)");
    entries.deleteItem(-2);
    ASSERT_TRUE(waitFor([&] { return answers.size() == 6; }));
    EXPECT_EQ(database.value("SELECT group_concat(TroubleTicketLogEntryID) FROM tbltroubleticketlogentries"),
              "-3");
    ASSERT_TRUE(answers[3].rows);
    // The fourth answer belongs to getFilesForEntry(). It has the two files of entry -2 in the
    // order of their creation, b.png before a.png, and not the file of -3.
    EXPECT_EQ(answers[3].rows->count(), 2);
    EXPECT_EQ((*answers[3].rows)[0].text(0), "b.png");
    EXPECT_EQ(database.value("SELECT group_concat(TroubleTicketFileUrl) FROM tbltroubleticketfiles"),
              "c.png");
}
