/*
 * Runs two apps of one studio in a single process against a demo service, and checks what becomes
 * of the setup lists (tags, date types, organizations, stages and the like) and of the records
 * that refer to them. Each test puts rows into the service or saves records on a tablet, syncs,
 * and then compares what the caches show. Both apps share one device, whose folder says which
 * tablet is in use, so turnTo has to come before work on a tablet's app. The last test also reads
 * the records back from the service itself.
 */
#include "sync/StudioApp.h"

#include "dbCache/addressbook/DateTypeDbCache.h"
#include "dbCache/addressbook/OrganizationDbCache.h"
#include "dbCache/addressbook/RelationshipTypeDbCache.h"
#include "dbCache/addressbook/TagDbCache.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "dbCache/calendar/CalendarFilterDbCache.h"
#include "dbCache/calendar/EquipmentDbCache.h"
#include "dbCache/calendar/LocationDbCache.h"
#include "dbCache/calendar/SessionDbCache.h"
#include "dbCache/calendar/SessionTypeDbCache.h"
#include "dbCache/financial/LedgerCategoryDbCache.h"
#include "dbCache/financial/LedgerEntryDbCache.h"
#include "dbCache/products/ProductListDbCache.h"
#include "dbCache/tasks/TaskDbCache.h"
#include "dbCache/workflow/WorkflowCategoryDbCache.h"
#include "records/Named.h"
#include "records/RecordTable.h"
#include "records/addressbook/OrganizationUser.h"
#include "records/addressbook/UserDate.h"
#include "records/addressbook/UserRelationshipType.h"
#include "records/addressbook/UserTag.h"
#include "testing/DemoService.h"
#include "testing/TestDevice.h"

namespace {

// Two tablets of one studio, which are this device by turns. What a tablet adds to the lists that a studio
// sets up stays there; what the service has in them is known to both.
struct SetupListsTest : testing::Test {
    // One device object serves both tablets, and folder alone decides whose storage is in use. The
    // clock is the one of Device, whatever TestDevice has for it.
    struct SharedDevice : TestDevice {
        qint64 now() const override { return Device::now(); }
        QString storageFolder() const override { return folder; }
        QString folder;
    };
    // The app is optional because it can only be built once the device points to this tablet's own
    // folder.
    struct Tablet {
        QString name;
        QTemporaryDir folder = {};
        std::optional<StudioApp> studio = {};
    };

    // The order matters: members are destroyed from the last to the first, so both apps are gone
    // before the service and the device are.
    SharedDevice device;
    DemoService demo;
    std::array<Tablet, 2> tablets{Tablet{"A"}, Tablet{"B"}};

    // The service's address is in the environment before the first app is built, and the device's
    // folder is set anew before each of them.
    SetupListsTest() {
        qputenv("KESTROW_SERVICE", demo.address().toLatin1());
        for (Tablet &tablet : tablets) {
            device.folder = tablet.folder.path();
            tablet.studio.emplace();
        }
    }
    // The variable belongs to the whole process, so it must not outlast the test.
    ~SetupListsTest() override { qunsetenv("KESTROW_SERVICE"); }

    // The reference stays good until the fixture ends, but the folder follows the latest call:
    // after turning to B, turn back before working with A's app again.
    KestrowMobilePOS &turnTo(Tablet &tablet) {
        device.folder = tablet.folder.path();
        return *tablet.studio->app;
    }
    // A goes first, so one round can bring A's changes to B, while B's reach A only in the next. A
    // failed assertion leaves this function but not the test, and the tablets after it are not
    // synced.
    void sync() {
        for (Tablet &tablet : tablets) {
            turnTo(tablet);
            ASSERT_EQ(tablet.studio->sync(), "") << tablet.name.toStdString();
        }
    }

    // Callers take the key from the returned record, as with organizationID, so it counts on save
    // having put the key into that same object.
    template <class R>
    static std::shared_ptr<R> add(BaseDbCache &cache, const QString &name) {
        const auto record = std::make_shared<R>();
        record->name = name;
        EXPECT_TRUE(StudioApp::save(cache, record));
        return record;
    }
    // The cast is unchecked: R has to be the kind of record that the cache holds.
    template <class R>
    static QList<std::shared_ptr<R>> all(const KestrowMobilePOS &app, BaseDbCache &cache) {
        QList<std::shared_ptr<R>> records;
        for (const RecordPtr &record :
             CacheTest::answerOf<RecordList>([&](auto callback) { cache.getData(app.studio, callback); }))
            records.append(std::static_pointer_cast<R>(record));
        return records;
    }
    // Gives the first match, or null when nobody has that last name.
    static UserPtr person(const KestrowMobilePOS &app, const QString &lastName) {
        const auto people = all<User>(app, *app.userCache);
        const auto found = std::ranges::find(people, lastName, &User::lastName);
        return found == people.end() ? nullptr : *found;
    }
};

} // namespace

// Both tablets edit the same Mia and add a client, a session, a ledger entry and a task, each with
// list entries of their own. After syncing, a tablet must still see its own words, and blanks
// where the other one used its words.
TEST_F(SetupListsTest, EachTabletShowsItsOwnWordsAndNobodyElses) {
    demo.write("<User><userID>50</userID><lastName>Mia</lastName><type>Customer</type></User>");
    sync();
    for (Tablet &tablet : tablets) {
        const KestrowMobilePOS &app = turnTo(tablet);
        const UserPtr mia = person(app, "Mia"), edited = mia->copy();
        ASSERT_TRUE(mia);
        edited->tags.emplaceBack(std::make_shared<UserTag>())
            ->importTag(*add<Tag>(*app.tagDbCache, tablet.name + " tag"));
        const auto &date = edited->dates.emplaceBack(std::make_shared<UserDate>());
        date->type = add<DateType>(*app.dateTypeDbCache, tablet.name + " date");
        date->timestamp = 1000;
        edited->organizations.emplaceBack(std::make_shared<OrganizationUser>())->organizationID =
            add<Organization>(*app.organizationDbCache, tablet.name + " club")->organizationID;
        // The untouched mia goes along as the state before the edit, which is why the changes were
        // made to a copy.
        EXPECT_TRUE(StudioApp::save(*app.userCache, edited, mia));

        const auto client = std::make_shared<User>();
        client->lastName = tablet.name;
        client->tags = edited->copy()->tags;
        const auto &relation =
            client->userRelationships.emplaceBack(std::make_shared<UserRelationshipType>());
        relation->userID = mia->userID;
        relation->relationshipTypeID =
            add<RelationshipType>(*app.relationshipTypeDbCache, tablet.name + " friend")->relationshipTypeID;
        EXPECT_TRUE(StudioApp::save(*app.userCache, client));

        const auto session = std::make_shared<Session>();
        session->name = tablet.name;
        session->primarySessionType = add<SessionType>(*app.sessionTypeDbCache, tablet.name + " type");
        session->equipment = {add<Equipment>(*app.equipmentDbCache, tablet.name + " lamp")};
        session->locations = {add<Location>(*app.locationDbCache, tablet.name + " park")};
        EXPECT_TRUE(StudioApp::save(*app.sessionCache, session));

        const auto entry = std::make_shared<LedgerEntry>();
        entry->note = tablet.name;
        entry->category = add<LedgerCategory>(*app.ledgerCategoryDbCache, tablet.name + " rent");
        EXPECT_TRUE(StudioApp::save(*app.ledgerEntryDbCache, entry));

        const auto task = std::make_shared<Task>();
        task->name = tablet.name;
        // A task holds just the number of its stage, not a name, so the number is what gets
        // compared below.
        task->workflowID =
            add<WorkflowCategory>(*app.workflowCategoryDbCache, tablet.name + " stage")->categoryID;
        EXPECT_TRUE(StudioApp::save(*app.taskCache, task));
    }
    // The first round takes both tablets' records up, and the second lets A see what B sent after
    // A's turn.
    sync();
    sync();
    for (Tablet &tablet : tablets) {
        const KestrowMobilePOS &app = turnTo(tablet);
        QStringList words;
        // One line for each record, with its texts between bars. A's client has a tag, no date, no
        // organization and a relationship, which gives "A: A tag|||A friend".
        const auto say = [&](const QString &record, const QStringList &own) {
            words.append(record + ": " + own.join('|'));
        };
        for (const UserPtr &client : all<User>(app, *app.userCache))
            say(client->lastName,
                {namesOf(client->tags), namesOf(client->dates), namesOf(client->organizations),
                 client->userRelationships.isEmpty()
                     ? QString()
                     : client->userRelationships.first()->relationshipTypeName});
        for (const SessionPtr &session : all<Session>(app, *app.sessionCache))
            say(session->name, {session->primarySessionType->name, namesOf(session->equipment),
                                namesOf(session->locations)});
        for (const LedgerEntryPtr &entry : all<LedgerEntry>(app, *app.ledgerEntryDbCache))
            say(entry->note, {entry->category->name});
        for (const TaskPtr &task : all<Task>(app, *app.taskCache))
            say(task->name, {QString::number(task->workflowID)});
        words.sort();
        const QString other = tablet.name == "A" ? "B" : "A";
        // The @ stands for the tablet's name. Both tablets expect -2 for their own stage, so the
        // same number means a different stage on each.
        QStringList expected{"Mia: @ tag|@ date|@ club|", "@: @ tag|||@ friend", "@: @ type|@ lamp|@ park",
                             "@: @ rent", "@: -2"};
        for (QString &line : expected)
            line.replace('@', tablet.name);
        // The other tablet's client, session, entry and task arrive, but without its words. Its
        // task must say 0: had -2 been kept, it would point to this tablet's own stage.
        expected += {other + ": |||", other + ": ||", other + ": ", other + ": 0"};
        expected.sort();
        EXPECT_EQ(words.join('\n'), expected.join('\n'));
    }
}

// These lists never go up. Two syncs overlap by a minute, so that the same version comes twice.
TEST_F(SetupListsTest, OnlyANewerVersionReplacesACorrectionAndNoneADeletion) {
    // Only the first tablet takes part. The same steps run on eight lists at once.
    const KestrowMobilePOS &app = turnTo(tablets[0]);
    const struct {
        BaseDbCache &cache;
        const char *id;
    } lists[]{{*app.tagDbCache, "tagID"},
              {*app.dateTypeDbCache, "dateTypeID"},
              {*app.relationshipTypeDbCache, "relationshipTypeID"},
              {*app.organizationDbCache, "organizationID"},
              {*app.sessionTypeDbCache, "sessionTypeID"},
              {*app.calendarFilterDbCache, "calendarFilterID"},
              {*app.productListDbCache, "productListID"},
              {*app.workflowCategoryDbCache, "categoryID"}};
    // Puts the same row into each list. For date types, write(60, "Famly") sends a DateType with
    // dateTypeID 60 and that name. All texts go to a single arg call, so a percent sign in a name
    // is not taken for a place to fill.
    const auto write = [&](int id, const QString &name, const QString &more = {}) {
        for (const auto &[cache, key] : lists)
            demo.write(QString("<%1><%2>%3</%2><name>%4</name>%5</%1>")
                           .arg(cache.description().record.name, key, QString::number(id), name, more));
    };
    // The search text is empty, and the first check below expects all three rows from it.
    const auto found = [&](BaseDbCache &cache) {
        return CacheTest::answerOf<RecordList>(
            [&](auto callback) { cache.findByName(app.studio, {}, callback); });
    };
    // Syncs before it compares. Only the found names are sorted, so callers have to give theirs in
    // alphabetical order.
    const auto expect = [&](const QStringList &expected) {
        ASSERT_EQ(tablets[0].studio->sync(), "");
        for (const auto &[cache, key] : lists) {
            QStringList names;
            for (const RecordPtr &record : found(cache))
                names.append(record->listName());
            names.sort();
            EXPECT_EQ(names, expected) << key;
        }
    };
    // Record itself is not known to have a name here, so the table supplies the member. It returns
    // a reference because the loop below writes through it.
    const auto nameOf = [](Record &record) -> QString & {
        return record.*std::get<QString Record::*>(record.table().at("name").member);
    };

    write(60, "Famly");
    write(61, "Unwanted");
    write(62, "Its stage", "<parentID>61</parentID>");
    expect({"Famly", "Its stage", "Unwanted"});
    for (const auto &[cache, key] : lists)
        for (const RecordPtr &record : found(cache)) {
            const RecordPtr edited = record->copy();
            // Row 60 is corrected, while 61 and 62 are deleted. A localDeletedOn of 0 means that
            // the row is still there.
            const bool stays = nameOf(*record) == "Famly";
            nameOf(*edited) = "Family";
            edited->localDeletedOn = stays ? 0 : device.now();
            EXPECT_TRUE(StudioApp::save(cache, edited, record,
                                        stays ? QueueItem::UpdateConst : QueueItem::DeleteConst));
        }
    // Nothing was written at the service since, so this sync must neither undo the correction nor
    // bring back 61 or 62.
    expect({"Family"});
    // Now both rows have a newer version. Row 60 takes the service's name over the local "Family",
    // but 61 stays deleted although the service has renamed it.
    write(60, "Relatives");
    write(61, "Wanted by the office");
    expect({"Relatives"});
}

// One tablet deletes a person, a date type and an organization that Mia and a session refer to.
// Later edits on both tablets must not cost those records their references, either there or at the
// service.
TEST_F(SetupListsTest, WhatIsDeletedInAListStaysWithThoseWhoHadIt) {
    demo.write("<DateType><dateTypeID>60</dateTypeID><name>Birthday</name></DateType>"
               "<Organization><organizationID>61</organizationID><name>Guild</name></Organization>");
    sync();
    {
        const KestrowMobilePOS &app = turnTo(tablets[0]);
        const auto dan = std::make_shared<User>(), mia = std::make_shared<User>();
        dan->lastName = "Dan";
        EXPECT_TRUE(StudioApp::save(*app.userCache, dan));
        mia->lastName = "Mia";
        const auto &birthday = mia->dates.emplaceBack(std::make_shared<UserDate>());
        // A new UserDate already has a type object, so setting the key is enough to refer to the
        // service's row.
        birthday->type->dateTypeID = 60;
        birthday->timestamp = 1000;
        mia->organizations.emplaceBack(std::make_shared<OrganizationUser>())->organizationID = 61;
        EXPECT_TRUE(StudioApp::save(*app.userCache, mia));
        const auto session = std::make_shared<Session>();
        session->name = "Wedding";
        session->photographers = {dan};
        EXPECT_TRUE(StudioApp::save(*app.sessionCache, session));
    }
    sync();
    const KestrowMobilePOS &first = turnTo(tablets[0]);
    // Read after the sync and before the deletion, since this number is later looked for on both
    // tablets and at the service.
    const int danID = person(first, "Dan")->userID;
    // Deleting is saving a copy that bears the time of deletion, with the untouched record beside
    // it.
    const auto remove = [&](BaseDbCache &cache, const RecordPtr &record) {
        const RecordPtr deleted = record->copy();
        deleted->localModifiedOn = deleted->localDeletedOn = device.now();
        EXPECT_TRUE(StudioApp::save(cache, deleted, record, QueueItem::DeleteConst));
    };
    remove(*first.userCache, person(first, "Dan"));
    remove(*first.dateTypeDbCache, all<DateType>(first, *first.dateTypeDbCache).first());
    remove(*first.organizationDbCache, all<Organization>(first, *first.organizationDbCache).first());
    // No sync has happened since the deletions, so B edits while it still has everything, and A
    // edits with the three rows gone.
    for (Tablet &tablet : tablets) {
        const KestrowMobilePOS &app = turnTo(tablet);
        const UserPtr mia = person(app, "Mia"), edited = mia->copy();
        edited->notes = "Noted on " + tablet.name;
        EXPECT_TRUE(StudioApp::save(*app.userCache, edited, mia));
        const SessionPtr wedding = all<Session>(app, *app.sessionCache).first(), moved = wedding->copy();
        moved->notes = "Noted on " + tablet.name;
        EXPECT_TRUE(StudioApp::save(*app.sessionCache, moved, wedding));
    }
    // B saves and syncs last, so its notes are expected everywhere, and A needs the second round
    // to get them.
    sync();
    sync();

    const auto expectAll = [&](const char *where, const User &mia, const Session &wedding) {
        SCOPED_TRACE(where);
        EXPECT_EQ(mia.notes, "Noted on B");
        // The size is asserted first because first() must not be called on an empty list.
        ASSERT_EQ(mia.dates.size(), 1);
        EXPECT_EQ(mia.dates.first()->type->dateTypeID, 60);
        EXPECT_EQ(mia.dates.first()->timestamp, 1000);
        ASSERT_EQ(mia.organizations.size(), 1);
        EXPECT_EQ(mia.organizations.first()->organizationID, 61);
        ASSERT_EQ(wedding.photographers.size(), 1);
        EXPECT_EQ(wedding.photographers.first()->userID, danID);
    };
    for (Tablet &tablet : tablets) {
        const KestrowMobilePOS &app = turnTo(tablet);
        expectAll(tablet.name.toLatin1(), *person(app, "Mia"), *all<Session>(app, *app.sessionCache).first());
    }
    const auto atService = [this](const char *kind) {
        return XmlDocument::parse(demo.get(QString("records?studio=1&kind=") + kind));
    };
    const XmlDocument people = atService("User"), sessions = atService("Session");
    User mia;
    Session wedding;
    // The service has Dan as a user too, so Mia is picked by name, while the only session is
    // simply the first child.
    mia.readXMLData(people.root().find_child(
        [](XmlElement user) { return std::string_view(user.child_value("lastName")) == "Mia"; }));
    wedding.readXMLData(sessions.root().first_child());
    expectAll("the service", mia, wedding);
}
