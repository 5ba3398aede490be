/*
 * Takes people with phones and tags through local edits, uploads, the service's answers and
 * faults, then compares the tables with one expected line. A save gets the new state together with
 * the state it was based on, and that pair decides which fields and rows count as changed. Answers
 * from the service are parsed from XML and saved with a final true. Most checks use rows(), which
 * reads the tables without the cache, and device.time is moved where a test depends on the clock.
 * The last test leaves people aside and chains two caches in a coroutine.
 */
#include "dbCache/Asked.h"
#include "dbCache/addressbook/DateTypeDbCache.h"
#include "dbCache/addressbook/TagDbCache.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "records/addressbook/Address.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/UserTag.h"
#include "testing/Caches.h"
#include "testing/TestDevice.h"

#include <gtest/gtest.h>

namespace {

// How records with rows of their own are stored, shown with people.
struct StoringTest : CacheTest {
    TestDevice device;
    UserDbCache people{database.connection, studio};

    StoringTest() {
        // Only tags 5 and 6 exist here. The links to 8 and 9 in a later test have no tag behind
        // them.
        database.run("INSERT INTO tbltags (TagID, StudioID, TagName) VALUES (5, 'north', 'VIP'), (6, "
                     "'north', 'Baby')");
    }

    // The phone has no key yet; a save gives it one.
    static PhonePtr phone(const QString &type, const QString &number) {
        const auto phone = std::make_shared<Phone>();
        phone->type = type;
        phone->regionalNumber = number;
        return phone;
    }
    // Ann, made on the device, with two phones, one of them of a kind that the service doesn't know, and a
    // tag.
    UserPtr ann() {
        const auto ann = std::make_shared<User>();
        ann->firstName = "Ann";
        ann->lastName = "Lee";
        ann->phones = {phone("Cell Phone", "555 0134"), phone("Work Fax", "555 0199")};
        ann->tags = {std::make_shared<UserTag>()};
        ann->tags.first()->tagID = 5;
        // An EXPECT, because gtest's ASSERT macros can't be used in a function that returns a
        // value. The save also writes the new key into ann, so callers get a record that already
        // has its ID.
        EXPECT_TRUE(save(people, ann, ann));
        return ann;
    }
    // A localID of 0 names no record of the device. Lists that are not in more are absent, which
    // means something else than an empty element.
    static UserPtr answer(int id, int localID, const QString &more) {
        return fromXML<User>(QString("<User><userID>%1</userID><localUserID>%2</localUserID>"
                                     "<firstName>Ann</firstName><lastName>Lee</lastName>"
                                     "<modifiedOn>1700000000000</modifiedOn>%3</User>")
                                 .arg(id)
                                 .arg(localID)
                                 .arg(more));
    }
    // All that is stored of people, in one line.
    QString rows() {
        // The parts are people, phones and tag links, each led by the person's ID. IFNULL keeps a
        // missing phone or tag part from turning the whole line into NULL, while the people part
        // has no such guard and needs at least one person.
        return database.value(
            "SELECT (SELECT group_concat(UserID || ' ' || UserLast, ', ') FROM (SELECT * FROM tblusers ORDER "
            "BY UserID)) || ' | ' ||"
            " (SELECT IFNULL(group_concat(link.UserID || ' ' || PhoneRegionalNumber, ', '), '') FROM "
            "tblphones"
            "  LEFT JOIN jtbluserphone AS link ON link.PhoneID = tblphones.PhoneID) || ' | ' ||"
            " (SELECT IFNULL(group_concat(UserID || ' ' || TagID, ', '), '') FROM (SELECT * FROM jtblusertag "
            "ORDER BY UserID, TagID))");
    }
};

} // namespace

TEST_F(StoringTest, ARecordComesBackWithItsRowsInTheOrderEntered) {
    const UserPtr ann = this->ann();
    EXPECT_EQ(ann->userID, -2);
    ann->phones.append(phone("Home Phone", "555 0100"));
    ASSERT_TRUE(save(people, ann, ann));
    const UserPtr read = stored<User>(people, -2);
    ASSERT_EQ(read->phones.size(), 3);
    EXPECT_EQ(read->phones[1]->regionalNumber, "555 0199");
    // homePhone isn't set by the test; it is filled on reading from the phone of that type.
    EXPECT_EQ(read->homePhone->regionalNumber, "555 0100");
    EXPECT_EQ(read->tags.value(0)->tagName, "VIP");
    // The table yields the phones last entered first, the reverse of the order in read->phones.
    EXPECT_EQ(rows(), "-2 Lee | -2 555 0100, -2 555 0199, -2 555 0134 | -2 5");
}

TEST_F(StoringTest, TheAnswerToAnUploadMovesEverythingToTheNewID) {
    const UserPtr sent = ann();
    // Both rows hold -2 as referrer but differ in the type beside it, and only with type 1 does
    // the number mean Ann.
    database.run("INSERT INTO tblusers (UserID, StudioID, UserLast, UserReferredByID, UserReferredByType)"
                 " VALUES (7, 'north', 'Ray', -2, 1), (8, 'north', 'Kay', -2, 2)");
    database.run("INSERT INTO tblinvoices (InvoiceID, StudioID, CustomerID) VALUES (1, 'north', -2)");
    database.run("INSERT INTO jtblsessionuser (SessionID, UserID) VALUES (1, -2)");
    database.run("INSERT INTO tbltasks (TaskID, StudioID, UserID, EmployeeID) VALUES (1, 'north', -2, 7)");
    database.run("UPDATE jtblusertag SET StudioID = ''"); // as some backups have it
    // The phone comes with the service's key 31 but must replace the stored one with the same
    // number, not join it as a third.
    ASSERT_TRUE(save(people,
                     answer(57, -2,
                            "<Phones><Phone type='cellPhone'><phoneID>31</phoneID>"
                            "<regionalNumber>555 0134</regionalNumber></Phone></Phones>"),
                     sent, true));
    // The tags didn't come, so they stay; so does the fax, which the service can't carry.
    EXPECT_EQ(rows(), "7 Ray, 8 Kay, 57 Lee | 57 555 0199, 57 555 0134 | 57 5");
    // In the order 7, 8, 57: Ray's referrer has followed to 57, Kay's is still -2, and Lee has
    // none.
    EXPECT_EQ(
        database.value("SELECT group_concat(UserReferredByID) FROM (SELECT * FROM tblusers ORDER BY UserID)"),
        "57,-2,0");
    // Each of the three tables holds one row, so the join without a condition gives a single line.
    EXPECT_EQ(database.value("SELECT CustomerID || ' ' || jtblsessionuser.UserID || ' ' || tbltasks.UserID"
                             " FROM tblinvoices, jtblsessionuser, tbltasks"),
              "57 57 57");
}

TEST_F(StoringTest, ListsThatCameEmptyAreClearedAndThoseThatDidNotComeStay) {
    const UserPtr sent = ann();
    ASSERT_TRUE(save(people, answer(57, -2, ""), sent, true));
    EXPECT_EQ(rows(), "57 Lee | 57 555 0199, 57 555 0134 | 57 5");
    // The empty Tags element clears the tags, while the phones, not mentioned, stay.
    ASSERT_TRUE(save(people, answer(57, 0, "<Tags/>"), {}, true));
    EXPECT_EQ(rows(), "57 Lee | 57 555 0199, 57 555 0134 | ");
}

TEST_F(StoringTest, TheServicesCopyThatCameBeforeTheAnswerBecomesOneWithTheDevices) {
    const UserPtr sent = ann();
    const QString tags = "<Tags><UserTag><userTagID>91</userTagID><tagID>5</tagID></UserTag></Tags>";
    // With a localID of 0 nothing ties this copy to Ann, so for now there are two people.
    ASSERT_TRUE(save(people, answer(57, 0, tags), {}, true));
    EXPECT_EQ(rows(), "-2 Lee, 57 Lee | -2 555 0199, -2 555 0134 | -2 5, 57 5");
    // The answer names -2 and joins the two. The phones come from the device's record, and tag 5,
    // which both had, must be there once.
    ASSERT_TRUE(save(people, answer(57, -2, tags), sent, true));
    EXPECT_EQ(rows(), "57 Lee | 57 555 0199, 57 555 0134 | 57 5");
}

TEST_F(StoringTest, WhatIsTypedWhileTheUploadIsOutGoesUpNext) {
    const UserPtr sent = ann();
    // The edit is made on a copy, since sent has to go on showing what was uploaded.
    const UserPtr typed = sent->copy();
    typed->lastName = "Lee-Fox";
    // Makes the edit later than the upload.
    ++device.time;
    ASSERT_TRUE(save(people, typed, sent));
    // The answer still says Lee and brings an empty phone list. Neither may win: the name was
    // typed after the upload, and the phones were part of what was sent.
    ASSERT_TRUE(save(people, answer(57, -2, "<Phones/>"), sent, true));
    EXPECT_EQ(rows(), "57 Lee-Fox | 57 555 0199, 57 555 0134 | 57 5");
    // The qualified name picks the base class's version, whose callback takes a RecordList.
    const auto due =
        answerOf<RecordList>([&](auto callback) { people.BaseDbCache::getDataNotSynched(studio, callback); });
    ASSERT_EQ(due.size(), 1);
    // Another device's older version doesn't undo it either.
    ASSERT_TRUE(save(people, answer(57, 0, ""), {}, true));
    EXPECT_EQ(rows(), "57 Lee-Fox | 57 555 0199, 57 555 0134 | 57 5");
}

TEST_F(StoringTest, WhatIsTypedWhileAnEditIsOutStaysWithASlowClock) {
    ASSERT_TRUE(save(people, answer(57, 0, ""), {}, true));
    // Both edits get the same time, and it lies before the modifiedOn of the answer. Neither the
    // order of the edits nor their lead over the answer can be read from the clock.
    device.time = 1600000000000; // years behind the service
    const UserPtr sent = stored<User>(people, 57);
    ASSERT_TRUE(save(people, sent, sent));
    const UserPtr typed = sent->copy();
    typed->lastName = "Lee-Fox";
    ASSERT_TRUE(save(people, typed, sent));
    // Only the difference between sent and what is stored now shows that Lee-Fox was typed after
    // the upload.
    ASSERT_TRUE(save(people, answer(57, 57, ""), sent, true));
    EXPECT_EQ(stored<User>(people, 57)->lastName, "Lee-Fox");
    EXPECT_EQ(answerOf<RecordList>([&](auto callback) {
                  people.BaseDbCache::getDataNotSynched(studio, callback);
              }).size(),
              1);
}

TEST_F(StoringTest, EditsOfTwoDevicesMeetFieldByField) {
    // Each character of tags becomes one link: "56" gives links 75 and 76 to tags 5 and 6.
    const auto copy = [](const QString &email, const QString &tags) {
        const auto tag = [](const QString &id) {
            return "<UserTag><userTagID>7" + id + "</userTagID><tagID>" + id + "</tagID></UserTag>";
        };
        QString list;
        for (const QChar id : tags)
            list += tag(id);
        return answer(57, 0, "<email>" + email + "</email><notes>first</notes><Tags>" + list + "</Tags>");
    };
    ASSERT_TRUE(save(people, copy("a@x", "56"), {}, true));
    // shown is the state from which both sides start, with tags 5 and 6.
    const UserPtr shown = stored<User>(people, 57), typed = shown->copy();
    typed->notes = "typed here";
    typed->tags.removeFirst();                       // 5
    typed->tags.append(std::make_shared<UserTag>()); // 8
    typed->tags.last()->tagID = 8;
    ASSERT_TRUE(save(people, typed, shown));

    const UserPtr theirs = copy("b@x", "569"); // somebody else has changed the address and added tag 9
    // Makes their version newer than the first copy.
    theirs->modifiedOn += 1000;
    ASSERT_TRUE(save(people, theirs, {}, true));
    const UserPtr both = stored<User>(people, 57);
    EXPECT_EQ(both->email, "b@x");
    EXPECT_EQ(both->notes, "typed here");
    // The device went from 5, 6 to 6, 8 and the other side to 5, 6, 9. Together that is 6, 8, 9:
    // the removal of 5 holds, and both additions stay.
    EXPECT_EQ(rows(), "57 Lee |  | 57 6, 57 8, 57 9");
    const auto due =
        answerOf<RecordList>([&](auto callback) { people.BaseDbCache::getDataNotSynched(studio, callback); });
    // The notes and tags typed here haven't been sent yet, so the merged record is still due.
    EXPECT_EQ(due.size(), 1);
}

TEST_F(StoringTest, APhoneThatTheServiceMovesToAnotherClientStaysThere) {
    const auto copy = [](int id, const QString &phones) {
        return answer(id, 0, "<Phones>" + phones + "</Phones>");
    };
    const QString phone =
        "<Phone type='cellPhone'><phoneID>31</phoneID><regionalNumber>555</regionalNumber></Phone>";
    ASSERT_TRUE(save(people, copy(57, phone), {}, true));
    ASSERT_TRUE(save(people, copy(58, phone), {}, true));
    // 57 gets an empty list after phone 31 has gone to 58. Clearing it must not delete the phone
    // by its key, which is now a row of the other client.
    ASSERT_TRUE(save(people, copy(57, ""), {}, true));
    EXPECT_EQ(rows(), "57 Lee, 58 Lee | 58 555 | ");
}

TEST_F(StoringTest, AnEditChangesOnlyWhatTheUserChanged) {
    const UserPtr read = ann();
    // Two copies of the same state, like two forms opened before either is saved.
    const UserPtr form = read->copy(), other = read->copy();
    other->lastName = "Fox";
    other->phones.removeFirst();
    ASSERT_TRUE(save(people, other, read));
    form->firstName = "Anna";
    // form still holds the name Lee and both phones, but against read only the first name differs.
    // Writing the whole record would bring back what the other edit removed.
    ASSERT_TRUE(save(people, form, read));
    EXPECT_EQ(rows(), "-2 Fox | -2 555 0199 | -2 5");
    EXPECT_EQ(database.value("SELECT UserFirst FROM tblusers"), "Anna");
}

TEST_F(StoringTest, AnEditIsDueWhateverTheDevicesClockSays) {
    const UserPtr sent = ann();
    ASSERT_TRUE(save(people, answer(57, -2, ""), sent, true));
    const auto isDue = [&] {
        return !answerOf<RecordList>([&](auto callback) {
                    people.BaseDbCache::getDataNotSynched(studio, callback);
                }).isEmpty();
    };
    EXPECT_FALSE(isDue());
    device.time = 1600000000000; // years behind the service
    const UserPtr edited = stored<User>(people, 57);
    // Nothing in the record has changed, yet a save on the device alone makes it due, even with a
    // time before the service's.
    ASSERT_TRUE(save(people, edited, edited));
    EXPECT_TRUE(isDue());
    ASSERT_TRUE(save(people, answer(57, 0, ""), edited, true));
    EXPECT_FALSE(isDue());
    // The deletion carries just the ID and the time. The stored name, phones and tags must not be
    // overwritten with its empty fields, as the last check shows.
    const auto deleted = std::make_shared<User>();
    deleted->userID = 57;
    deleted->localDeletedOn = device.time;
    ASSERT_TRUE(write(people, &BaseDbCache::deleteItem,
                      std::make_shared<QueueItem>(QueueItem::DeleteConst, deleted)));
    EXPECT_TRUE(isDue());
    EXPECT_EQ(rows(), "57 Lee | 57 555 0199, 57 555 0134 | 57 5");
}

TEST_F(StoringTest, AClientWhoLivesAgainComesWithTheTagsOfTheService) {
    const auto copy = [](const QString &tags) { return answer(57, 0, "<Tags>" + tags + "</Tags>"); };
    const QString tag = "<UserTag><userTagID>75</userTagID><tagID>5</tagID></UserTag>";
    ASSERT_TRUE(save(people, copy(tag), {}, true));
    const UserPtr deleted = stored<User>(people, 57);
    deleted->localDeletedOn = device.time;
    ASSERT_TRUE(write(people, &BaseDbCache::deleteItem,
                      std::make_shared<QueueItem>(QueueItem::DeleteConst, deleted)));
    // The service's copy is newer than the one deleted here and has no tags. The client comes back
    // with that list as it is, not merged with the tag that the device still had.
    const UserPtr alive = copy(""); // somebody has taken the tag away meanwhile
    alive->modifiedOn += 1000;
    ASSERT_TRUE(save(people, alive, {}, true));
    EXPECT_EQ(rows(), "57 Lee |  | ");
}

TEST_F(StoringTest, DeletingByAnUpdateTakesThePhonesAndNothingElse) {
    const UserPtr ann = this->ann();
    ann->localDeletedOn = device.time;
    // The same deletion time sent as an update removes the phones, whereas deleteItem in the tests
    // above leaves them. The person's row and the tag link remain.
    ASSERT_TRUE(save(people, ann, ann, false, QueueItem::DeleteConst));
    EXPECT_EQ(rows(), "-2 Lee |  | -2 5");
}

TEST_F(StoringTest, AFaultInTheLastStepLeavesEverythingAsItWas) {
    const UserPtr ann = this->ann();
    const QString before = rows();
    // Stops the save at the link to tag 6, so the phone added in the same save has to be undone
    // with it.
    database.run("CREATE TRIGGER broken BEFORE INSERT ON jtblusertag WHEN new.TagID = 6 "
                 "BEGIN SELECT RAISE(ABORT, 'no'); END");
    ann->phones.append(phone("Home Phone", "555 0100"));
    ann->tags.append(std::make_shared<UserTag>());
    ann->tags.last()->tagID = 6;
    EXPECT_FALSE(save(people, ann, ann));
    EXPECT_EQ(rows(), before);
    // The key must go back to 0: the row it would name was rolled back, and the same object is
    // saved again below.
    EXPECT_EQ(ann->phones.last()->phoneID, 0);
    EXPECT_TRUE(ann->dbError);
    database.run("DROP TRIGGER broken");
    ASSERT_TRUE(save(people, ann, ann));
    EXPECT_EQ(rows(), "-2 Lee | -2 555 0100, -2 555 0199, -2 555 0134 | -2 5, -2 6");
}

TEST_F(StoringTest, AKeyThatAnotherRecordsRowHasByNowIsNotTakenFromIt) {
    const UserPtr ann = this->ann();
    // stale keeps the phone keys that Ann's rows have now, although those rows are deleted next.
    const UserPtr stale = ann->copy();
    ann->phones.clear();
    ASSERT_TRUE(save(people, ann, ann));
    const auto bob = std::make_shared<User>();
    bob->lastName = "Ray";
    bob->phones = {phone("Cell Phone", "555 0200")}; // gets the key that Ann's phone had
    ASSERT_TRUE(save(people, bob, bob));
    // One of these keys now belongs to Bob's phone. Ann gets both phones back, so the one that
    // clashes needs another key, and Bob keeps his.
    ASSERT_TRUE(save(people, stale, stale));
    EXPECT_EQ(stored<User>(people, bob->userID)->phones.size(), 1);
    EXPECT_EQ(stored<User>(people, stale->userID)->phones.size(), 2);
}

TEST_F(StoringTest, WhateverWaitsOrIsOnAScreenFollowsToTheNewID) {
    const UserPtr smith = ann();
    const UserPtr onScreen = smith->copy(), forgotten = smith->copy();
    // onScreen is changed by this signal alone. people is the context object, so the connection
    // ends with the cache.
    QObject::connect(database.connection.get(), &SqlConnection::rekeyed, &people,
                     [&](const QByteArray &kind, int from, int to) { onScreen->follow(kind, from, to); });
    const auto jones = std::make_shared<User>();
    jones->lastName = "Jones";
    const UserPtr waiting = smith->copy();
    waiting->lastName = "Smith";
    int ended = 0;
    // Unlike save(), this only queues the update and returns; ended counts those that have
    // finished.
    const auto hand = [&](const UserPtr &record, const UserPtr &previous, bool isFromServer) {
        const auto item = std::make_shared<QueueItem>(
            QueueItem::UpdateConst, record, previous, [&](const QueueItemPtr &) { ++ended; }, isFromServer);
        people.updateItem(item);
    };
    // All three are queued before the first is done. The answer moves Ann from -2 to 57 while
    // waiting still says -2, so its key has to be translated when its turn comes.
    hand(answer(57, -2, ""), smith, true);
    hand(jones, jones, false); // mustn't get the key -2, which somebody may remember
    hand(waiting, waiting, false);
    ASSERT_TRUE(waitFor([&] { return ended == 3; }));
    EXPECT_EQ(onScreen->userID, 57);
    EXPECT_TRUE(rows().startsWith("-3 Jones, 57 Smith |")) << rows().toStdString();

    // So does what somebody saves who hasn't followed, and what refers to it.
    forgotten->lastName = "Smythe";
    // forgotten is saved under -2 after the move is over, so the change of key must be remembered
    // beyond the queue.
    ASSERT_TRUE(save(people, forgotten, forgotten));
    const auto brown = std::make_shared<User>();
    brown->referredByID = -2;
    ASSERT_TRUE(save(people, brown, brown));
    // The new person has no last name, hence the gap after -4.
    EXPECT_TRUE(rows().startsWith("-4 , -3 Jones, 57 Smythe |")) << rows().toStdString();
    EXPECT_EQ(database.value("SELECT UserReferredByID FROM tblusers WHERE UserID = -4"), "57");
}

TEST_F(StoringTest, AFlowWaitsForCachesFromTopToBottom) {
    TagDbCache tags(database.connection, studio);
    DateTypeDbCache dates(database.connection, studio);
    // Makes the last step of the flow fail.
    database.run("DROP TABLE tbldatetypes");
    QStringList log;
    // The coroutine reaches its captures through the lambda object, so steps has to live for as
    // long as a flow made from it.
    const auto steps = [&]() -> Async<> {
        const auto read = [&](auto callback) { tags.getData(studio, callback); };
        // The flow pauses here until the callback delivers the tags, and goes on with them as the
        // value. read is a local of the coroutine, so it stays alive during the pause.
        const TagDbCache::Records found = co_await Asked<TagDbCache::Records>(read);
        log.append(QString::number(found.size()));
        const auto item = std::make_shared<QueueItem>(QueueItem::UpdateConst, found.first(), found.first());
        co_await Written(tags, &BaseDbCache::updateItem, item);
        log.append("written");
        const auto readDates = [&](auto callback) { dates.getData(studio, callback); };
        try {
            // A failed read comes back as an exception at the co_await. Of its text only the part
            // before the first colon is kept, because the table's name follows.
            co_await Asked<DateTypeDbCache::Records>(readDates);
        } catch (const Fault &fault) {
            log.append(fault.answer.error.detail.section(':', 0, 0));
        }
    };
    Async<> flow = steps();
    // The coroutine does nothing until it is resumed by hand; afterwards the caches' answers carry
    // it on.
    flow.handle().resume();
    ASSERT_TRUE(waitFor([&] { return flow.done(); }));
    // 2 is the number of tags from the fixture.
    EXPECT_EQ(log, QStringList({"2", "written", "no such table"}));
    log.clear();
    // The temporary is destroyed at the end of this statement, while its first read is still out.
    steps().handle().resume(); // and dropped at once
    bool ended = false;
    // This runs after the tag cache has finished its work, so the late answer has had its chance
    // to reach the dropped flow. The empty log shows that it resumed nothing.
    tags.afterAll([&] { ended = true; });
    ASSERT_TRUE(waitFor([&] { return ended; }));
    EXPECT_TRUE(log.isEmpty());
}
