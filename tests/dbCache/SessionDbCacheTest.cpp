/*
 * Stores sessions through the cache in a test database, reads them back and compares both against
 * short expected texts. The fixture fills the lookup tables first, because the sessions refer to
 * people, types and things by ID alone. A session is either built as the device would save it or
 * parsed from XML as the service would send it, and both kinds go in through save(). links() then
 * reads one session back through the cache, while linkCount() counts table rows directly, so links
 * left behind under an old ID show up as well. Upload state is observed through due(), which
 * yields the first session still waiting to be sent.
 */
#include "dbCache/calendar/SessionDbCache.h"
#include "records/addressbook/User.h"
#include "records/calendar/Equipment.h"
#include "records/calendar/Location.h"
#include "records/calendar/SessionType.h"
#include "records/support/InternalError.h"
#include "testing/Caches.h"
#include "testing/TestDevice.h"

#include <gtest/gtest.h>

namespace {

// Times are in milliseconds, so the wedding that ends at Noon + 60 * Minute lasts one hour.
constexpr qint64 Noon = 1700000000000, Minute = 60000;

struct SessionDbCacheTest : CacheTest {
    TestDevice device;
    // Built after the base class, whose connection and studio it is given.
    SessionDbCache sessions{database.connection, studio};

    SessionDbCacheTest() {
        // Each text completes an INSERT. Types 5 and 6 name 4 as their parent and 4 has none,
        // which makes 4 usable as the primary type and the other two as its sub-types.
        for (const char *fill :
             {"tblusers (UserID, StudioID, UserFirst) VALUES (1, 'north', 'Ann'), (2, 'north', 'Bob'), "
              "(3, 'north', 'Cid')",
              "tblusertypes (UserTypeID, StudioID, UserTypeName) VALUES (9, 'north', 'Customer')",
              "tblsessiontypes (SessionTypeID, StudioID, ParentID, SessionTypeName) VALUES "
              "(4, 'north', 0, 'Wedding'), (5, 'north', 4, 'Ceremony'), (6, 'north', 4, 'Party')",
              "tblequipment (EquipmentID, StudioID, EquipmentName) VALUES (7, 'north', 'Lamp')",
              "tbllocations (LocationID, StudioID, LocationName) VALUES (8, 'north', 'Park')"})
            database.run(QString("INSERT INTO ") + fill);
    }

    // The record carries nothing but its ID, which is enough to make a link. Names that a test
    // sees later must therefore have come from the lookup tables.
    template <class R>
    static std::shared_ptr<R> withID(int id) {
        const auto record = std::make_shared<R>();
        record->setID(id);
        return record;
    }
    // A wedding with everything that a session may have.
    SessionPtr wedding() {
        const auto session = std::make_shared<Session>();
        session->name = "Wedding";
        session->startDateTime = QString::number(Noon);
        session->endDateTime = QString::number(Noon + 60 * Minute);
        session->primarySessionType->sessionTypeID = 4;
        // The null entry has to be passed over by a save: the stored sub-types are expected to be
        // 5 and 6, which with primary type 4 makes three type links.
        session->sessionTypes = {withID<SessionType>(5), nullptr, withID<SessionType>(6)};
        session->customers = {withID<User>(1), withID<User>(2)};
        session->photographers = {withID<User>(3)};
        // User 1 is a customer as well, so the same person has a link in two tables and neither
        // may displace the other.
        session->assistants = {withID<User>(1)};
        session->equipment = {withID<Equipment>(7)};
        session->locations = {withID<Location>(8)};
        return session;
    }
    // Start and modification time are both Noon. Whatever is not named in more is absent from the
    // XML, which the tests distinguish from an element that came empty. more is filled in last, so
    // a percent sign with a digit in it would not be taken for one of the other placeholders.
    static SessionPtr answer(int id, int localID, const QString &more) {
        return fromXML<Session>(QString("<Session><localID>%1</localID><sessionID>%2</sessionID>"
                                        "<name>Wedding</name><startDateTime>%3</startDateTime>"
                                        "<modifiedOn>%3</modifiedOn>%4</Session>")
                                    .arg(localID)
                                    .arg(id)
                                    .arg(Noon)
                                    .arg(more));
    }
    // Gives null when nothing is waiting. Only the first record is returned, so tests that use it
    // keep a single session in play.
    SessionPtr due() {
        const auto found = answerOf<SessionDbCache::Records>(
            [&](auto callback) { sessions.getDataNotSynched(studio, callback); });
        return found.isEmpty() ? nullptr : found.first();
    }
    // Who and what each session has: primary type/sub-types/customers/photographers/assistants/equipment/
    // locations.
    QString links(int id) {
        const SessionPtr session = stored<Session>(sessions, id);
        if (!session)
            return "none";
        QStringList all{QString::number(session->primarySessionType->sessionTypeID)};
        // The lists are fetched by field name from the record's own description, and std::get
        // throws if a name stops being a nested field. An empty list leaves an empty place between
        // the slashes: "4/6//3/1/7/8" has no customers.
        for (const char *list :
             {"sessionTypes", "customers", "photographers", "assistants", "equipment", "locations"}) {
            QStringList ids;
            for (const RecordPtr &entry :
                 std::get<Nested>(Session::describe().field(list)->member).get(*session))
                ids.append(QString::number(entry->getID()));
            all.append(ids.join(','));
        }
        return all.join('/');
    }
    // All links that stand in the tables, whoever they belong to.
    QString linkCount() {
        // The order is types, customers, photographers, assistants, equipment, locations. A full
        // wedding gives "3 2 1 1 1 1", where the 3 includes the primary type.
        return database.value("SELECT (SELECT COUNT(*) FROM jtblsessionsessiontype) || ' ' ||"
                              " (SELECT COUNT(*) FROM jtblsessionuser) || ' ' ||"
                              " (SELECT COUNT(*) FROM jtblsessionphotographer) || ' ' ||"
                              " (SELECT COUNT(*) FROM jtblsessionassistant) || ' ' ||"
                              " (SELECT COUNT(*) FROM jtblsessionequipment) || ' ' ||"
                              " (SELECT COUNT(*) FROM jtblsessionlocation)");
    }
};

} // namespace

// Saves a new session and then an edit of the same object. The second save finds the links of the
// first in place, so the counts prove that they are replaced and not added again.
TEST_F(SessionDbCacheTest, ASessionComesBackWithEveryoneAndEverythingBookedForIt) {
    const SessionPtr session = wedding();
    ASSERT_TRUE(save(sessions, session, {}, false, QueueItem::CreateConst));
    session->startDateTime = QString::number(Noon + Minute);
    ASSERT_TRUE(save(sessions, session, session));
    EXPECT_EQ(links(session->sessionID), "4/5,6/1,2/3/1/7/8");
    EXPECT_EQ(linkCount(), "3 2 1 1 1 1");
    const SessionPtr read = stored<Session>(sessions, session->sessionID);
    EXPECT_EQ(read->customers[0]->firstName, "Ann");
    EXPECT_EQ(read->sessionTypes[1]->name, "Party");
    // The customer links also carry a user type. 9 is the row named Customer that the fixture put
    // in.
    EXPECT_EQ(database.value("SELECT UserTypeID FROM jtblsessionuser"), "9");
    // The location row repeats the session's start, so moving the session by a minute has to
    // rewrite it although the location itself didn't change. The expected text is
    // "1700000060000north".
    EXPECT_EQ(database.value("SELECT SessionLocationStart || StudioID FROM jtblsessionlocation"),
              QString::number(Noon + Minute) + "north");
    // Whoever has left was there all the same.
    database.run("UPDATE tblusers SET UserLocalDeletedOn = 1 WHERE UserID = 1");
    EXPECT_EQ(links(session->sessionID), "4/5,6/1,2/3/1/7/8");
    EXPECT_EQ(stored<Session>(sessions, session->sessionID)->customers[0]->listName(), "");
}

TEST_F(SessionDbCacheTest, TypesStayWithTheSessionWhateverIsKnownOfThem) {
    const SessionPtr session = wedding();
    // 98 and 99 have no row in the types table, so their links can't be found by a join that
    // demands one.
    session->sessionTypes = {withID<SessionType>(5), withID<SessionType>(98), withID<SessionType>(99)};
    ASSERT_TRUE(save(sessions, session, session));
    // The changes add up from round to round: first a type that this session doesn't use goes,
    // then 5 loses its parent, then 5 goes, and finally the table is empty.
    for (const char *change :
         {"DELETE FROM tblsessiontypes WHERE SessionTypeID = 6",
          "UPDATE tblsessiontypes SET ParentID = 0 WHERE SessionTypeID = 5",
          "DELETE FROM tblsessiontypes WHERE SessionTypeID = 5", "DELETE FROM tblsessiontypes"}) {
        database.run(change);
        const SessionPtr noted = stored<Session>(sessions, session->sessionID);
        // Each round saves what it has just read. A type dropped while reading would therefore be
        // lost from the tables too, and the longer notes give the save something to write.
        noted->notes += "Rain";
        ASSERT_TRUE(save(sessions, noted, noted));
        EXPECT_EQ(links(session->sessionID), "4/5,98,99/1,2/3/1/7/8") << change;
    }
}

TEST_F(SessionDbCacheTest, ALinkThatNamesNoStudioIsThereOnceAfterASave) {
    const SessionPtr session = wedding();
    ASSERT_TRUE(save(sessions, session, session));
    // Blanks the studio in four of the six link tables. If a save cleared only the rows that name
    // the studio, the blank ones could survive beside the new ones and those counts would rise
    // from 1 to 2.
    for (const char *table :
         {"jtblsessionphotographer", "jtblsessionassistant", "jtblsessionequipment", "jtblsessionlocation"})
        database.run(QString("UPDATE %1 SET StudioID = ''").arg(table));
    const SessionPtr read = stored<Session>(sessions, session->sessionID);
    ASSERT_TRUE(save(sessions, read, read));
    EXPECT_EQ(linkCount(), "3 2 1 1 1 1");
}

TEST_F(SessionDbCacheTest, AConfirmedSessionTakesEverythingAlongToItsNewID) {
    const SessionPtr sent = wedding();
    // A negative ID stands for a session that the service hasn't confirmed yet. The answer below
    // names it as its localID and brings the final ID, 812.
    sent->sessionID = -4;
    ASSERT_TRUE(save(sessions, sent, sent));
    // Five more places outside the session's own link tables point at -4, and each must follow to
    // 812 or it would refer to a session that no longer exists.
    for (const char *fill : {"jtblinvoicesession (InvoiceID, SessionID) VALUES (1, -4)",
                             "jtbltasksession (TaskID, SessionID) VALUES (1, -4)",
                             "tblinvoices (InvoiceID, InvoiceDueDateSessionID) VALUES (1, -4)",
                             "tbltasks (TaskID, SessionID) VALUES (1, -4)",
                             "tbltimecards (TimeCardID, SessionID) VALUES (1, -4)"})
        database.run(QString("INSERT INTO ") + fill);
    // The service sends the people and things, but not the sub-types.
    ASSERT_TRUE(save(sessions,
                     answer(812, -4,
                            "<PrimarySessionType><sessionTypeID>4</sessionTypeID></PrimarySessionType>"
                            "<Customers><User><userID>1</userID></User><User><userID>2</userID></User>"
                            "</Customers><Equipment><Equipment><equipmentID>7</equipmentID></Equipment>"
                            "</Equipment>"),
                     sent, true));
    EXPECT_EQ(links(-4), "none");
    // Photographers, assistants and locations are missing from the answer too, and stay just as
    // the sub-types do.
    EXPECT_EQ(links(812), "4/5,6/1,2/3/1/7/8");
    // The same totals as for one wedding, so nothing was left under -4 or stored twice.
    EXPECT_EQ(linkCount(), "3 2 1 1 1 1");
    for (const char *column : {"SessionID FROM jtblinvoicesession", "SessionID FROM jtbltasksession",
                               "InvoiceDueDateSessionID FROM tblinvoices", "SessionID FROM tbltasks",
                               "SessionID FROM tbltimecards"})
        EXPECT_EQ(database.value(QString("SELECT ") + column), "812") << column;
}

TEST_F(SessionDbCacheTest, AnAnswerWithoutOneKindOfTypeKeepsIt) {
    const SessionPtr session = wedding();
    // With a positive ID the session counts as one that the service knows, so the answers below
    // find it without a localID.
    session->sessionID = 812;
    ASSERT_TRUE(save(sessions, session, session));
    // What is due now is what an upload would carry. It is handed over as the previous state, so
    // the answer can be compared with what was sent.
    const SessionPtr sent = due();
    // The answer lists only sub-type 6 and names no primary type, so 5 goes while 4 stays.
    ASSERT_TRUE(
        save(sessions,
             answer(812, 0,
                    "<SessionTypes><SessionType><sessionTypeID>6</sessionTypeID></SessionType></SessionTypes>"
                    "<Customers/>"),
             sent, true));
    // That the service has taken away the clients who were just sent can't be.
    EXPECT_EQ(links(812), "4/6/1,2/3/1/7/8");
    // The same empty list without a sent record is plain news from the service, and now the
    // customers do go.
    ASSERT_TRUE(save(sessions, answer(812, 0, "<Customers/>"), {}, true));
    EXPECT_EQ(links(812), "4/6//3/1/7/8");
    // An explicit 0 clears the primary type, unlike an absent element, and leaves sub-type 6
    // alone.
    ASSERT_TRUE(save(
        sessions, answer(812, 0, "<PrimarySessionType><sessionTypeID>0</sessionTypeID></PrimarySessionType>"),
        {}, true));
    EXPECT_EQ(links(812), "0/6//3/1/7/8");
    // The one type link left is that of sub-type 6: a primary type of 0 gets no row.
    EXPECT_EQ(linkCount(), "1 0 1 1 1 1");
}

TEST_F(SessionDbCacheTest, AnEditAndADeletionAreSentOnceWhateverTheClockSays) {
    // The service's times stay at Noon while the device runs ten minutes behind, then ten minutes
    // ahead. A bare comparison of the two clocks would get one of the rounds wrong.
    for (const qint64 wrong : {-10 * Minute, 10 * Minute}) {
        device.time = Noon + wrong;
        ASSERT_TRUE(save(sessions, answer(812, 0, ""), {}, true));
        EXPECT_FALSE(due()) << wrong;
        const SessionPtr edited = stored<Session>(sessions, 812);
        edited->notes = "Rain";
        ASSERT_TRUE(save(sessions, edited, edited));
        const SessionPtr sent = due();
        ASSERT_TRUE(sent) << wrong;
        // This answer has the same modifiedOn as the copy stored before the edit, so the time
        // alone can't show that the edit has arrived. The sent record can.
        ASSERT_TRUE(save(sessions, answer(812, 0, "<notes>Rain</notes>"), sent, true));
        EXPECT_FALSE(due()) << wrong;
        const SessionPtr deleted = stored<Session>(sessions, 812);
        deleted->localDeletedOn = device.time;
        // The deletion goes through deleteItem, not an update. The session must remain readable
        // afterwards, since it still has to be sent with its deletion time.
        ASSERT_TRUE(write(sessions, &BaseDbCache::deleteItem,
                          std::make_shared<QueueItem>(QueueItem::DeleteConst, deleted)));
        const SessionPtr gone = due();
        ASSERT_TRUE(gone) << wrong;
        EXPECT_NE(gone->localDeletedOn, 0);
        // Once the service confirms with deletedOn, the deletion is no longer due.
        ASSERT_TRUE(
            save(sessions, answer(812, 0, QString("<deletedOn>%1</deletedOn>").arg(Noon)), gone, true));
        EXPECT_FALSE(due()) << wrong;
        // The next round uses ID 812 again and must start without the deleted session.
        database.run("DELETE FROM tblsessions");
    }
}

TEST_F(SessionDbCacheTest, AFaultAtTheThirdClientLeavesEverythingAsItWas) {
    const SessionPtr session = wedding();
    ASSERT_TRUE(save(sessions, session, session));
    const QString before = links(session->sessionID);
    // The trigger lets customers 1 and 2 through and aborts at 3, so the save fails halfway
    // through a list.
    database.run("CREATE TRIGGER broken BEFORE INSERT ON jtblsessionuser WHEN new.UserID = 3 "
                 "BEGIN SELECT RAISE(ABORT, 'no'); END");
    session->name = "Party";
    session->customers.append(withID<User>(3));
    // Emptying the equipment adds a deletion to the failing save, and lamp 7 has to be back
    // afterwards.
    session->equipment.clear();
    EXPECT_FALSE(save(sessions, session, session));
    EXPECT_EQ(links(session->sessionID), before);
    EXPECT_EQ(stored<Session>(sessions, session->sessionID)->name, "Wedding");
    // The failed statement is reported on the record that was being saved.
    ASSERT_TRUE(session->dbError);
    EXPECT_TRUE(session->dbError->sqlString.contains("jtblsessionuser"));
    const SessionPtr fresh = wedding();
    fresh->customers.append(withID<User>(3));
    EXPECT_FALSE(save(sessions, fresh, fresh));
    // A new session must lose the key it was given, because the row with that key was rolled back.
    EXPECT_EQ(fresh->sessionID, 0);
    EXPECT_EQ(linkCount(), "3 2 1 1 1 1");
}

TEST_F(SessionDbCacheTest, APeriodHoldsWhatStartsInItHoweverTheTimesAreStored) {
    for (const char *type : {"INTEGER", "TEXT"}) {
        // The old column is only renamed, which frees its name for one of the wanted type. The
        // type in the new name keeps the two rounds from clashing.
        database.run("ALTER TABLE tblsessions RENAME COLUMN SessionStartDateTime TO Old" + QString(type));
        database.run(QString("ALTER TABLE tblsessions ADD COLUMN SessionStartDateTime %1").arg(type));
        // The first is from before September 2001, when times had a digit less.
        database.run("INSERT INTO tblsessions (SessionID, StudioID, SessionStartDateTime) VALUES "
                     "(1, 'north', 999999999999), (2, 'north', 1000000000000), (3, 'north', 1000000000060), "
                     "(4, 'north', 1000000000061), (5, 'south', 1000000000000), (6, 'north', 999999999998)");
        const auto found = answerOf<SessionDbCache::Records>([&](auto callback) {
            sessions.getDataBetweenDates(studio, 999999999999, 1000000000060, callback);
        });
        QList<int> ids;
        for (const SessionPtr &session : found)
            ids.append(session->sessionID);
        EXPECT_EQ(ids, QList<int>({1, 2, 3})) << type;
        database.run("DELETE FROM tblsessions");
    }
}
