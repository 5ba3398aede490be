#include "service/Tablet.h"

#include "records/addressbook/Phone.h"
#include "records/addressbook/UserRelationshipType.h"
#include "records/financial/LedgerEntry.h"

#include <QRegularExpression>

#include <gtest/gtest.h>

namespace {

struct ServerCallTest : testing::Test {
    TestDevice device;
    DemoService demo;
    Tablet tablet{demo.address()};
    BaseDbCache &people = tablet.add<UserDbCache>();
    BaseDbCache &tags = tablet.add<TagDbCache>();

    ServerCallTest() { setServiceTime(device.time); }

    // The service's clock stands near that time, and goes in steps of so many milliseconds.
    void setServiceTime(qint64 time, int step = 1) {
        demo.post(
            QString("clock?ahead=%1&step=%2").arg(time - QDateTime::currentMSecsSinceEpoch()).arg(step));
    }
    static UserPtr person(const QString &name) {
        const auto person = std::make_shared<User>();
        person->firstName = name;
        person->lastName = "Lee";
        return person;
    }
    UserPtr add(const QString &name) {
        const UserPtr added = person(name);
        EXPECT_TRUE(tablet.save(people, added));
        return added;
    }
    QString names(Database &database) {
        return database.value(
            "SELECT group_concat(UserFirst) FROM (SELECT * FROM tblusers WHERE UserDeletedOn = "
            "0 AND UserLocalDeletedOn = 0 ORDER BY UserFirst)");
    }
    QString namesAtService() {
        const XmlDocument document = XmlDocument::parse(demo.get("records?studio=1&kind=User"));
        QStringList names;
        for (const XmlElement user : document.root())
            names.append(user.child_value("firstName"));
        names.sort();
        return names.join(',');
    }
    // Changes the notes of all clients as a form does.
    void editAll() {
        const int count = tablet.database.value("SELECT COUNT(*) FROM tblusers").toInt();
        for (int id = 1; id <= count; ++id) {
            const UserPtr shown = tablet.stored<User>(people, id), edited = shown->copy();
            edited->notes += "here ";
            EXPECT_TRUE(tablet.save(people, edited, shown));
        }
    }
    // The requests that have changed something at the service.
    int writes() {
        const QString calls = demo.get("calls");
        return calls.count(" create") + calls.count(" edit") + calls.count(" deleteItem");
    }
};

} // namespace

// Down comes one record of each kind; where changes are sent, one is then changed, one made and one deleted.
TEST_F(ServerCallTest, EveryKindIsExchangedInAllHabits) {
    int id = 100;
    for (const SyncKind &kind : SyncKind::all()) {
        const RecordPtr record = kind.make();
        record->setID(++id);
        demo.write(xml::markup(record->toXML().root()));
    }
    for (const QString habits : {"", "/document", "/sparse", "/document/sparse"}) {
        Tablet tablet(demo.address(habits));
        tablet.addAll();
        for (const auto &cache : tablet.caches) {
            const SyncKind &kind = tablet.kindOf(*cache);
            const auto place = &kind - SyncKind::all().data();
            const auto stored = [&](int id) { return tablet.stored<Record>(*cache, id); };
            const auto atService = [&] {
                const QString records = demo.get(QString("records?studio=1&kind=") + kind.record().name);
                return std::ranges::distance(XmlDocument::parse(records).root().children());
            };
            SCOPED_TRACE(kind.record().name + habits.toStdString());
            EXPECT_EQ(tablet.sync(*cache), "");
            EXPECT_TRUE(tablet.isWhole);
            const RecordPtr record = stored(static_cast<int>(101 + place));
            ASSERT_TRUE(record);
            if (!cache->description().isSent)
                continue;
            EXPECT_TRUE(tablet.save(*cache, record));
            const RecordPtr made = record->blank();
            EXPECT_TRUE(tablet.save(*cache, made));
            const int localID = made->getID();
            demo.post("calls");
            EXPECT_EQ(tablet.sync(*cache, 1), "");
            EXPECT_EQ(writes(), 2);
            EXPECT_EQ(atService(), 2);
            EXPECT_FALSE(stored(localID));

            const QString last =
                tablet.database.value(QString("SELECT MAX(%1ID) FROM %2")
                                          .arg(cache->description().entity, cache->description().table));
            const RecordPtr deleted = stored(last.toInt());
            ASSERT_TRUE(deleted);
            deleted->localDeletedOn = device.time;
            EXPECT_TRUE(tablet.write(*cache, &BaseDbCache::deleteItem,
                                     std::make_shared<QueueItem>(QueueItem::DeleteConst, deleted)));
            EXPECT_EQ(tablet.sync(*cache, 1), "");
            EXPECT_EQ(writes(), 3);
            EXPECT_EQ(atService(), 1);
        }
    }
}

TEST_F(ServerCallTest, TellsHowFarItIs) {
    demo.write("<Tag><name>a</name></Tag><Tag><name>b</name></Tag><Tag><name>c</name></Tag>"
               "<User><firstName>Zoe</firstName></User>");
    demo.write("<Tag><name>d</name></Tag><Tag><name>e</name></Tag><User><firstName>d</firstName></User>",
               "&deleted=1");
    EXPECT_EQ(tablet.sync(tags, 1), "");
    EXPECT_EQ(tablet.texts.join('|'),
              "Downloading Tags: 0% Complete|Downloading Tags: 33% Complete|Downloading Tags: 66% Complete|"
              "Downloading Tags: 100% Complete|Downloading Tags: 0% Complete|Downloading Tags: 50% Complete|"
              "Downloading Deleted Tags: 100% Complete");
    // The first exchange asks for no deletions.
    EXPECT_EQ(tablet.sync(tags), "");
    EXPECT_EQ(tablet.texts.size(), 3);
    add("Ann");
    EXPECT_EQ(tablet.sync(people, 1), "");
    EXPECT_EQ(tablet.texts.join('|'),
              "Syncing Client Ann Lee|Downloading Clients: 0% Complete|Downloading Clients: 50% Complete|"
              "Downloading Clients: 100% Complete|Downloading Deleted Clients: 0% Complete|"
              "Downloading Deleted Clients: 100% Complete");
    EXPECT_EQ(names(tablet.database), "Ann,Zoe");
}

// Cuts come after the work is done, losses before it.
TEST_F(ServerCallTest, OnABadLineNothingIsLostAndNothingIsThereTwice) {
    constexpr int Records = 20;
    for (const QString habits : {"", "/sparse"}) {
        Tablet tablet(demo.address(habits));
        BaseDbCache &people = tablet.add<UserDbCache>();
        QStringList names;
        for (int i = 0; i < Records; ++i) {
            // In twos, for equal records are two all the same.
            names.append(QString("p%1").arg(i / 2, 2, 10, QChar('0')));
            EXPECT_TRUE(tablet.save(people, person(names.last())));
        }
        demo.post("trouble?kind=cut&every=5");
        demo.post("trouble?kind=lost&every=6");
        int breaks = 0;
        while (tablet.database.value("SELECT COUNT(*) FROM tblusers WHERE UserID < 0") != "0" &&
               breaks < 1000)
            breaks += !tablet.sync(people).isEmpty();
        demo.post("peace");
        EXPECT_EQ(tablet.sync(people), "");
        EXPECT_GT(breaks, Records / 5);
        EXPECT_EQ(namesAtService(), names.join(',')) << habits.toStdString();
        EXPECT_EQ(this->names(tablet.database), names.join(','));
        demo.write(demo.get("records?studio=1&kind=User").remove("<records>").remove("</records>"),
                   "&deleted=1");
    }
}

TEST_F(ServerCallTest, WhatFollowsALostAnswerGoesUpNext) {
    const UserPtr ann = add("Ann"), bob = add("Bob");
    demo.post("trouble?kind=cut&operation=create&times=1");
    EXPECT_NE(tablet.sync(people), "");
    ann->firstName = "Anna";
    EXPECT_TRUE(tablet.save(people, ann));
    EXPECT_EQ(tablet.sync(people), "");
    EXPECT_EQ(namesAtService(), "Anna,Bob");

    const UserPtr cat = add("Cat");
    demo.post("trouble?kind=cut&operation=create&times=1");
    EXPECT_NE(tablet.sync(people), "");
    cat->localDeletedOn = device.time;
    EXPECT_TRUE(tablet.write(people, &BaseDbCache::deleteItem,
                             std::make_shared<QueueItem>(QueueItem::DeleteConst, cat)));
    EXPECT_EQ(tablet.sync(people), "");
    EXPECT_EQ(namesAtService(), "Anna,Bob");
    EXPECT_EQ(names(tablet.database), "Anna,Bob");
}

// It is found again by what was sent, not by what it has become here or there.
TEST_F(ServerCallTest, CorrectionsAfterALostAnswerMakeNoSecondRecord) {
    for (const QString habits : {"", "/sparse", "/unnumbered"}) {
        Tablet tablet(demo.address(habits));
        tablet.addAll();
        for (const auto &cache : tablet.caches) {
            if (!cache->description().isSent)
                continue;
            const RecordTable &kind = cache->description().record;
            SCOPED_TRACE(kind.name + habits.toStdString());
            const RecordPtr record = tablet.kindOf(*cache).make();
            const char *const text = kind.field("description") ? "description"
                                     : kind.field("note")      ? "note"
                                                               : "notes";
            const auto say = [&](const RecordPtr &edited, const QString &what) {
                edited.get()->*std::get<QString Record::*>(kind.field(text)->member) = what;
            };
            ++device.time;
            for (const QByteArray &name : kind.knownBy) { // as the app names and dates what is made
                const Field::Member &member = kind.at(name).member;
                if (const auto *text = std::get_if<QString Record::*>(&member))
                    record.get()->**text = QString::number(device.time);
                else if (const auto *time = std::get_if<qint64 Record::*>(&member))
                    record.get()->**time = device.time;
            }
            say(record, "typed" + habits);
            if (const auto sale = std::dynamic_pointer_cast<Invoice>(record)) {
                sale->payments = {std::make_shared<LedgerEntry>()};
                sale->payments[0]->amount = 30;
            }
            ASSERT_TRUE(tablet.save(*cache, record));
            demo.post("trouble?kind=cut&operation=create&times=1");
            EXPECT_NE(tablet.sync(*cache, 1), "");
            const QString records = demo.get(QString("records?studio=1&kind=") + kind.name);
            demo.write(records.mid(9).chopped(10)); // the office has saved it meanwhile
            const RecordPtr shown = tablet.stored<Record>(*cache, record->getID()), edited = shown->copy();
            say(edited, "corrected" + habits);
            if (const auto sale = std::dynamic_pointer_cast<Invoice>(edited))
                sale->payments[0]->amount = 40;
            ++device.time;
            ASSERT_TRUE(tablet.save(*cache, edited, shown));
            for (int syncs = 0; syncs < 2; ++syncs)
                for (const auto &other : tablet.caches)
                    EXPECT_EQ(tablet.sync(*other, 1), "");
            const QString there = demo.get(QString("records?studio=1&kind=") + kind.name);
            EXPECT_EQ(there.count("typed" + habits), 0) << there.toStdString();
            EXPECT_EQ(there.count("corrected" + habits + '<'), 1) << there.toStdString();
            if (std::dynamic_pointer_cast<Invoice>(edited)) {
                EXPECT_EQ(there.count("<amount>30<"), 0) << there.toStdString();
                const QString entries = demo.get("records?studio=1&kind=LedgerEntry");
                EXPECT_EQ(entries.count("<amount>40<"), 1) << entries.toStdString();
                demo.write(there.mid(9).chopped(10), "&deleted");
            }
        }
    }
}

TEST_F(ServerCallTest, WhatCantBeReadHoldsNoLostUploadBack) {
    demo.write("<User><firstName>Bob</firstName></User>");
    add("Ann");
    demo.post("trouble?kind=lost&operation=create&times=1");
    EXPECT_NE(tablet.sync(people), "");
    demo.post("trouble?kind=half&operation=getPagedAfterTimestamp");
    EXPECT_EQ(tablet.sync(people), "");
    EXPECT_EQ(namesAtService(), "Ann,Bob");
    EXPECT_EQ(tablet.notes.join('|'), "2 clients couldn't be read");
}

TEST_F(ServerCallTest, ADeletionThatSomebodyElseHasMadeTooIsFoundAtOnce) {
    constexpr int Clients = 40;
    QString clients;
    for (int id = 1; id <= Clients; ++id)
        clients += QString("<User><userID>%1</userID><firstName>p</firstName></User>").arg(id);
    demo.write(clients);
    EXPECT_EQ(tablet.sync(people), "");
    setServiceTime(device.time += 60000);
    demo.write("<User><userID>1</userID></User>", "&deleted");
    const UserPtr first = tablet.stored<User>(people, 1);
    first->localDeletedOn = device.time;
    EXPECT_TRUE(tablet.save(people, first, first, false, QueueItem::DeleteConst));
    demo.post("calls");
    EXPECT_EQ(tablet.sync(people, device.time - 1000), "");
    EXPECT_LT(demo.get("calls").count('\n'), 10);
    EXPECT_TRUE(tablet.stored<User>(people, 1)->isDeleted());
}

// The colleague's deletion has never come, so that the client is deleted here, too.
TEST_F(ServerCallTest, ADeletionIsSettledWhereTheServiceGivesEmptyPagesForThoseDeleted) {
    demo.write(
        "<User><userID>1</userID><firstName>Ann</firstName></User><User><firstName>Bob</firstName></User>");
    EXPECT_EQ(tablet.sync(people), "");
    setServiceTime(device.time += 60000);
    demo.write("<User><userID>1</userID></User>", "&deleted");
    demo.post("trouble?kind=empty&operation=getPagedDeletedAfterTimestamp");
    EXPECT_EQ(tablet.sync(people, 1), "");
    EXPECT_EQ(names(tablet.database), "Ann,Bob");
    const UserPtr ann = tablet.stored<User>(people, 1);
    ann->localDeletedOn = device.time;
    EXPECT_TRUE(tablet.save(people, ann, ann, false, QueueItem::DeleteConst));
    EXPECT_EQ(tablet.sync(people, 1), "");
    EXPECT_TRUE(tablet.stored<User>(people, 1)->deletedOn > 0);
}

TEST_F(ServerCallTest, WhatFollowsAnEmptyPageComesToo) {
    demo.write("<Tag><name>a</name></Tag><Tag><name>b</name></Tag><Tag><name>c</name></Tag>");
    demo.post("trouble?kind=empty&operation=getDataAfterTimestamp&times=1");
    EXPECT_EQ(tablet.sync(tags), "");
    EXPECT_EQ(tablet.database.value("SELECT COUNT(*) FROM tbltags"), "2");
    // It may hide the upload that is looked for, or be another one that holds nothing. Where all are empty,
    // nobody knows.
    const std::pair<int, const char *> cases[] = {
        {1, ""}, {10, ""}, {20, "The online service doesn't say what it has stored"}};
    for (const auto &[times, trouble] : cases) {
        add(QString::number(times));
        demo.post("trouble?kind=cut&operation=create&times=1");
        EXPECT_NE(tablet.sync(people), "");
        demo.post("trouble?kind=empty&operation=getPagedAfterTimestamp&times=" + QString::number(times));
        EXPECT_EQ(tablet.sync(people), trouble);
        demo.post("peace");
    }
    EXPECT_EQ(tablet.sync(people), "");
    EXPECT_EQ(namesAtService(), "1,10,20");
}

TEST_F(ServerCallTest, ManyEmptyPagesEndWhateverWasCounted) {
    demo.write("<Tag><name>a</name></Tag>");
    demo.post("trouble?kind=miscount&operation=getCountAfterTimestamp");
    EXPECT_EQ(tablet.sync(tags), "");
    EXPECT_FALSE(tablet.isWhole);
    add("Ann");
    demo.post("trouble?kind=cut&operation=create&times=1");
    EXPECT_NE(tablet.sync(people), "");
    EXPECT_EQ(tablet.sync(people), "The online service doesn't say what it has stored");
    demo.post("peace");
    EXPECT_EQ(tablet.sync(people), "");
    EXPECT_EQ(namesAtService(), "Ann");
}

TEST_F(ServerCallTest, TimesOfSendingFollowAClockThatWasPutRight) {
    const qint64 hour = 3600000, ahead = timeOfSending(device.time + hour);
    EXPECT_GT(timeOfSending(device.time + hour), ahead);
    const qint64 first = timeOfSending(), second = timeOfSending();
    EXPECT_LT(first, device.time + hour / 2);
    EXPECT_GT(second, first);
}

TEST_F(ServerCallTest, TwoTabletsComeToRest) {
    Tablet other(demo.address());
    BaseDbCache &otherPeople = other.add<UserDbCache>();
    add("Ann");
    EXPECT_EQ(tablet.sync(people), "");
    device.time += 600000; // this one's clock is ahead
    EXPECT_EQ(other.sync(otherPeople), "");
    const UserPtr ann =
        other.stored<User>(otherPeople, other.database.value("SELECT UserID FROM tblusers").toInt());
    ASSERT_TRUE(ann);
    ann->firstName = "Anna";
    EXPECT_TRUE(other.save(otherPeople, ann));
    EXPECT_TRUE(other.save(otherPeople, person("Bob")));
    EXPECT_EQ(other.sync(otherPeople), "");
    device.time -= 600000;
    EXPECT_EQ(tablet.sync(people), "");

    demo.post("calls");
    EXPECT_EQ(tablet.sync(people), "");
    device.time += 600000;
    EXPECT_EQ(other.sync(otherPeople), "");
    EXPECT_EQ(writes(), 0);
    for (Database *database : {&tablet.database, &other.database})
        EXPECT_EQ(names(*database), "Anna,Bob");
}

TEST_F(ServerCallTest, ATabletWhoseClockIsBehindAsksForNoMoreThanOthers) {
    setServiceTime(device.time - 600000);
    for (const char *name : {"a", "b", "c", "d", "e", "f", "g", "h"})
        add(name);
    EXPECT_EQ(tablet.sync(people), "");
    QList<int> requests;
    for (const qint64 ahead : {-60000, 600000}) {
        setServiceTime(device.time + ahead);
        editAll();
        demo.post("calls");
        EXPECT_EQ(tablet.sync(people, 1), "");
        EXPECT_EQ(writes(), 8);
        requests.append(demo.get("calls").count('\n'));
    }
    EXPECT_EQ(requests[1], requests[0]);
}

// They go up as d, c, b, a. While c does, a colleague renames a; the tablet's clock is behind.
TEST_F(ServerCallTest, AColleaguesEditBetweenTwoUploadsComesFirst) {
    for (const char *name : {"a", "b", "c", "d"})
        add(name);
    EXPECT_EQ(tablet.sync(people), "");
    const struct {
        const char *name;
        int step;
        const char *trouble;
    } cases[] = {
        {"Anna", 1000, "peace"}, // the service dates all edits in the same second
        {"Alma", 1, "trouble?kind=empty&operation=getPagedAfterTimestamp&times=1"},
    };
    for (const auto &[name, step, trouble] : cases) {
        device.time += 3600000;
        setServiceTime(device.time + 600000, step);
        editAll();
        tablet.told = [&](const QString &text) {
            if (text != "Syncing Client c Lee")
                return;
            demo.post("colleague?kind=User&id=4&field=firstName", name);
            demo.post("peace");
            demo.post(trouble);
        };
        EXPECT_EQ(tablet.sync(people, device.time - 60000), "");
        EXPECT_EQ(namesAtService(), QString(name) + ",b,c,d");
    }
}

TEST_F(ServerCallTest, ANewClientAndANewRelativeStandOnceToEachOther) {
    for (const char *habits : {"", "/sparse"}) {
        Tablet first(demo.address(habits)), second(demo.address(habits));
        first.studio->studioID = second.studio->studioID = *habits ? 2 : 1;
        const auto relationships = [](Tablet &tablet) {
            return tablet.database.value(
                "SELECT group_concat(UserFirst || ' ' || RelationshipTypeID) FROM (SELECT * FROM"
                " jtbluserrelationship JOIN tblusers ON UserID = PrimaryUserID ORDER BY UserFirst)");
        };
        BaseDbCache &here = first.add<UserDbCache>(), &there = second.add<UserDbCache>();
        const UserPtr ann = person("Ann"), bob = person("Bob");
        ASSERT_TRUE(first.save(here, ann) && first.save(here, bob));
        const auto mother = std::make_shared<UserRelationshipType>();
        mother->relationshipTypeID = 3;
        mother->userID = bob->userID;
        mother->secondaryRelation = std::make_shared<UserRelationshipType>();
        mother->secondaryRelation->relationshipTypeID = 4;
        mother->secondaryRelation->userID = ann->userID;
        ann->userRelationships = {mother};
        ASSERT_TRUE(first.save(here, ann));
        for (int i = 0; i < 2; ++i) {
            EXPECT_EQ(first.sync(here), "");
            EXPECT_EQ(relationships(first), "Ann 3,Bob 4") << habits << i;
            EXPECT_EQ(second.sync(there), "");
            EXPECT_EQ(relationships(second), "Ann 3,Bob 4") << habits << i;
        }
    }
}

TEST_F(ServerCallTest, AnotherTabletsPaymentLeavesOursAlone) {
    BaseDbCache &invoices = tablet.add<InvoiceDbCache>(), &entries = tablet.add<LedgerEntryDbCache>();
    const auto expense = std::make_shared<LedgerEntry>();
    expense->amount = 5;
    EXPECT_TRUE(tablet.save(entries, expense));
    demo.write(QString("<Invoice><LedgerEntries><LedgerEntry><entryID>%1</entryID><amount>9</amount></"
                       "LedgerEntry></LedgerEntries></Invoice>")
                   .arg(expense->entryID));
    EXPECT_EQ(tablet.sync(invoices), "");
    EXPECT_EQ(tablet.database.value("SELECT group_concat(LedgerEntryAmount) FROM (SELECT * FROM "
                                    "tblledgerentries ORDER BY LedgerEntryID)"),
              "5.0,9.0");
}

// What the demo's service does with the payments of its sales, on which other tests rely.
TEST_F(ServerCallTest, TheServiceKeepsPaymentsThatDontCome) {
    const QString deposit = "<LedgerEntry><entryID>70</entryID><amount>30</amount></LedgerEntry>",
                  rest = "<LedgerEntry><entryID>-2</entryID><amount>50</amount></LedgerEntry>";
    const auto sale = [](const QString &payments) {
        return "<Invoice><invoiceID>50</invoiceID><LedgerEntries>" + payments + "</LedgerEntries></Invoice>";
    };
    const auto amounts = [&](const QString &kind) {
        const QString records = demo.get("records?kind=" + kind);
        static const QRegularExpression amount("<amount>(\\d+)");
        QStringList found;
        for (const QRegularExpressionMatch &match : amount.globalMatch(records))
            found.append(match.captured(1));
        return found.join(',');
    };
    const struct {
        QString written, more, left;
    } steps[] = {
        {sale(deposit), "", "30"}, {sale(rest), "", "30,50"},  {deposit, "&deleted", "50"},
        {sale(deposit), "", "50"}, {sale(""), "&deleted", ""}, {sale(""), "", "50"},
    };
    for (const auto &[written, more, left] : steps) {
        demo.write(written, more);
        EXPECT_EQ(amounts("Invoice"), left) << written.toStdString();
        EXPECT_EQ(amounts("LedgerEntry"), left) << written.toStdString();
    }
    EXPECT_TRUE(demo.get("records?kind=Invoice").contains("<invoiceNumber>1<"));
}

TEST_F(ServerCallTest, SaysWhyItHasEndedAndKeepsWhatIsDue) {
    const struct {
        const char *trouble, *text;
    } cases[] = {
        {"refuse", "The service refuses this"},
        {"empty", "The online service doesn't say what it has stored"},
        {"garbage", "The online service's answer can't be read"},
    };
    for (const auto &[trouble, text] : cases) {
        ++device.time;
        add(trouble);
        demo.post(QString("trouble?times=1&operation=create&kind=") + trouble);
        EXPECT_EQ(tablet.sync(people), text);
        EXPECT_EQ(tablet.sync(people), "") << trouble;
    }
    EXPECT_EQ(namesAtService(), "empty,garbage,refuse");
    EXPECT_EQ(names(tablet.database), "empty,garbage,refuse");
}

// The next exchange has to ask from the same time on.
TEST_F(ServerCallTest, KnowsWhenSomethingWasMissed) {
    demo.write("<Tag><name>a</name></Tag>");
    const struct {
        const char *trouble;
        bool isWhole;
    } cases[] = {
        {"kind=refuse&operation=getCountAfterTimestamp", false}, // an error text instead of a number
        {"kind=empty&operation=getDataAfterTimestamp", false},
        {"kind=slow&operation=nothing", true},
    };
    for (const auto &[trouble, isWhole] : cases) {
        demo.post(QString("trouble?times=1&") + trouble);
        EXPECT_EQ(tablet.sync(tags), "");
        EXPECT_EQ(tablet.isWhole, isWhole) << trouble;
    }
}
