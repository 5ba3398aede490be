/*
 * Checks how sessions, session types, calendar filters and locations are read from the service's
 * markup and from database rows, and what sessions and session types write back. The markup tests
 * go through parsed() into readXMLData() and often on to toXML(); the row tests insert into a
 * Database, select the rows again and turn them into records with recordsOf(). Several tests fill
 * a record first, so that a value left over from before the reading shows up as a failure.
 */
#include "records/calendar/Session.h"

#include "records/addressbook/User.h"
#include "records/calendar/CalendarFilter.h"
#include "records/calendar/Equipment.h"
#include "records/calendar/Location.h"
#include "records/calendar/SessionType.h"
#include "records/global/Studio.h"
#include "testing/Database.h"

#include <gtest/gtest.h>

namespace {

// A broken document is reported but still returned, since gtest's ASSERT macros can't be used in a
// function that returns a value. The test then goes on with an empty root.
XmlDocument parsed(const char *text) {
    XmlDocument document = XmlDocument::parse(QByteArray(text));
    EXPECT_TRUE(document.root()) << document.error().toStdString();
    return document;
}

std::string markup(const XmlDocument &document) {
    return xml::markup(document.root()).toStdString();
}

} // namespace

TEST(SessionTest, TheServiceGetsItsOwnMarkupBackUnchanged) {
    // The content comes back as it came, whether it is elements, text or escaped markup:
    // &lt;slot/&gt; must stay text and not turn into a slot element. With no sessionXML read, none
    // is written, so SessionTypes directly follows overrideConflict.
    for (const char *element : {
             "<sessionXML><slots n=\"2\"><slot>9 &amp; 10</slot></slots></sessionXML>",
             "<sessionXML>by phone</sessionXML>",
             "<sessionXML>a &lt; b</sessionXML>",
             "<sessionXML>&lt;slot/&gt;</sessionXML>",
             "<sessionXML>&lt;slot/&gt;&lt;slot/&gt;</sessionXML>",
             "",
         }) {
        Session session;
        // The parsed document is a temporary that is gone after this statement, so the session
        // can't rely on its nodes when it writes the markup below.
        session.readXMLData(parsed(("<Session>" + std::string(element) + "</Session>").c_str()).root());
        const XmlDocument sent = session.toXML();
        EXPECT_EQ(xml::markup(sent.root().child("sessionXML")).toStdString(), element);
        EXPECT_STREQ(sent.root().child("overrideConflict").next_sibling().name(),
                     *element ? "sessionXML" : "SessionTypes");
    }
}

TEST(SessionTest, ReadingReplacesWhoAndWhatIsBookedAndHandsOnTheStudio) {
    Session session;
    // None of these three may survive the reading: the markup names no primary type and no
    // locations, so the 4 becomes 0 and that list ends up empty, while the blank customer gives
    // way to user 3.
    session.primarySessionType->sessionTypeID = 4;
    session.customers.append(std::make_shared<User>());
    session.locations.append(std::make_shared<Location>());
    session.readXMLData(parsed("<Session id=\"S_5\"><sessionID>5</sessionID><typeSession>1</typeSession>"
                               "<Studio><studioName>north</studioName></Studio>"
                               "<SessionTypes><SessionType><sessionTypeID>8</sessionTypeID></SessionType>"
                               "<Any><sessionTypeID>9</sessionTypeID></Any></SessionTypes>"
                               "<Customers><User><userID>3</userID></User></Customers>"
                               "<Equipment><Equipment><equipmentID>6</equipmentID></Equipment></Equipment>"
                               "</Session>")
                            .root());
    // A 1 isn't taken for true in this field.
    EXPECT_FALSE(session.typeSession);
    EXPECT_EQ(session.primarySessionType->sessionTypeID, 0);
    EXPECT_TRUE(session.locations.isEmpty());
    ASSERT_EQ(session.sessionTypes.size(), 2);
    // The children of a list are read whatever their element is called, so Any gives a second
    // session type.
    EXPECT_EQ(session.sessionTypes[1]->sessionTypeID, 9);
    ASSERT_EQ(session.equipment.size(), 1);
    EXPECT_EQ(session.equipment[0]->equipmentID, 6);
    ASSERT_EQ(session.customers.size(), 1);
    EXPECT_EQ(session.customers[0]->userID, 3);
    // Neither the user nor the session type has a Studio element of its own; the session passes
    // its studio down to them.
    EXPECT_EQ(session.customers[0]->studio->studioName, "north");
    EXPECT_EQ(session.sessionTypes[0]->studio->studioName, "north");
}

TEST(SessionTest, NoSessionIsOnlyItsID) {
    Session session;
    session.sessionID = Session::None;
    // With the ID None, the fields and lists are left out in both forms, and only the root's name
    // differs.
    EXPECT_EQ(markup(session.toXML()), "<Session id=\"S_-1\"><sessionID>-1</sessionID></Session>");
    EXPECT_EQ(markup(session.toDueDateXML()),
              "<dueDateSession id=\"S_-1\"><sessionID>-1</sessionID></dueDateSession>");
}

TEST(SessionTest, ADueDateLeavesOutWhatOnlyTheCalendarNeeds) {
    const XmlDocument whole = Session().toXML(), due = Session().toDueDateXML();
    std::vector<std::string> left;
    XmlElement next = due.root().first_child();
    // Walks the full form while next waits at the first due-date element not yet met. A match
    // moves next on, and anything else counts as left out. If the due-date form had an extra
    // element, or two in another order, next would stay stuck on it and not be empty at the end.
    for (const XmlElement child : whole.root()) {
        if (std::string_view(child.name()) == next.name())
            next = next.next_sibling();
        else
            left.push_back(child.name());
    }
    EXPECT_FALSE(next);
    EXPECT_EQ(left, (std::vector<std::string>{"syncID", "canceledBy", "canceledOn", "canceledReason",
                                              "confirmed", "overrideConflict"}));
}

TEST(SessionTest, AnAbsentRecurrenceIsNoEmptyOne) {
    Database database;
    database.run("INSERT INTO tblsessions (SessionID, SessionRRules, SessionExDates) VALUES (1, NULL, '')");
    const SqlAnswer answer = database.run("SELECT * FROM tblsessions");
    const QList<SessionPtr> sessions = recordsOf<Session>(answer.rows.get());
    ASSERT_EQ(sessions.size(), 1);
    const XmlDocument sent = sessions[0]->toXML();
    // NULL and an empty text must stay apart: the first is sent as the word null, the second as an
    // empty element.
    EXPECT_EQ(xml::text(sent.root().child("rrules")), "null");
    EXPECT_EQ(xml::text(sent.root().child("exdates")), "");
}

TEST(SessionTypeTest, AServiceCopyKeepsTheStoredLengthAndSyncID) {
    Database database;
    database.run(
        "INSERT INTO tblsessiontypes (SessionTypeID, DefaultLength, SyncUniqueID) VALUES (7, 600000, 'a1')");
    const SqlAnswer answer = database.run("SELECT * FROM tblsessiontypes");
    SessionType fromService;
    fromService.readXMLData(parsed("<SessionType><name>Family</name></SessionType>").root());
    // The markup carries no length, so reading leaves the default of 1800000. Without
    // keepUncarried() that default would stand in place of the stored 600000. The name did come
    // from the service, and the stored row, which has none, must not overwrite it.
    EXPECT_EQ(fromService.defaultLength, 1800000);
    fromService.keepUncarried(*recordsOf<SessionType>(answer.rows.get())[0]);
    EXPECT_EQ(fromService.defaultLength, 600000);
    EXPECT_EQ(fromService.syncID, "a1");
    EXPECT_EQ(fromService.name, "Family");
}

TEST(SessionTypeTest, APrimaryTypeIsCalledSo) {
    EXPECT_STREQ(SessionType().toXML().root().name(), "SessionType");
    // The flag changes the root's name, and SubsessionTypes has to be the last child in this form.
    const XmlDocument primary = SessionType().toXML(true);
    EXPECT_STREQ(primary.root().name(), "PrimarySessionType");
    EXPECT_STREQ(primary.root().last_child().name(), "SubsessionTypes");
}

TEST(CalendarFilterTest, ReadingReplacesTheLists) {
    CalendarFilter filter;
    EXPECT_EQ(filter.getID(), -1);
    filter.sessionTypes = {"1"};
    filter.locations = {"2"};
    filter.readXMLData(parsed("<CalendarFilter><sessionTypes>4,-5</sessionTypes></CalendarFilter>").root());
    EXPECT_EQ(filter.sessionTypes, (QStringList{"4", "-5"}));
    // The markup has no locations element, which empties the list; the earlier "2" is not kept.
    EXPECT_EQ(CalendarFilter::joinString(filter.locations), "");
}

TEST(CalendarFilterTest, ARowsListsAreSplitAsTheyStand) {
    Database database;
    database.run("INSERT INTO tblcalendarfilters (CalendarFilterID, CalendarFilterSessionTypes, "
                 "CalendarFilterLocations) VALUES (1, '4,,-5', NULL)");
    const SqlAnswer answer = database.run("SELECT * FROM tblcalendarfilters");
    const CalendarFilterPtr filter = recordsOf<CalendarFilter>(answer.rows.get())[0];
    // The gap between the two commas stays as an empty entry, so 4,,-5 gives three. NULL gives no
    // entries at all, not one empty entry as splitting an empty QString would.
    EXPECT_EQ(filter->sessionTypes, (QStringList{"4", "", "-5"}));
    EXPECT_EQ(filter->locations, QStringList());
}

TEST(LocationTest, ARowIsNeverAheadOfTheServiceAndMayHaveNoType) {
    EXPECT_EQ(Location().type, "In Studio");
    Database database;
    database.run("INSERT INTO tbllocations (LocationID, LocationType, LocationLocalLastModifiedOn) "
                 "VALUES (1, '', 9)");
    const SqlAnswer answer = database.run("SELECT * FROM tbllocations");
    const LocationPtr location = recordsOf<Location>(answer.rows.get())[0];
    // The stored empty type wins over the "In Studio" a new location starts with.
    EXPECT_EQ(location->type, "");
    EXPECT_EQ(location->localModifiedOn, 9);
    // A local change at 9 with no service time in the row still counts as synced, unlike a time
    // card, which compares the two.
    EXPECT_EQ(location->syncedWithServer, 1);
}
