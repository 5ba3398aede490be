/*
 * Drives the calendar, the scheduler, the agenda and the session editor through the running
 * application. Rows are written straight into the database, a section is opened, and taps and
 * typing follow; the outcome is read from the texts on the screen or from the tables. A session
 * booked while a section is open therefore shows once that section reads again. The application's
 * clock is the device's time, which the fixture sets before anything is opened and which tests
 * move to let a night or a flight pass.
 */
#include "testing/TimeZone.h"
#include "ui/ScreenTest.h"
#include "ui/views/DetailSectionView.h"
#include "ui/views/calendar/EditorPopup.h"
#include "ui/views/calendar/ViewScheduler.h"

#include <QAccessible>
#include <QLoggingCategory>
#include <QTest>

#include <random>

namespace {

// Read in the local zone of the moment of the call, so the same text means another instant after a
// test has changed the zone.
qint64 at(const QString &time) {
    return QDateTime::fromString(time, Qt::ISODate).toMSecsSinceEpoch();
}

// A studio on Wednesday, 14 May 2025, with a few sessions that week.
class CalendarScreensTest : public ScreenTest {
protected:
    // The clock comes first and the lists are read last, when their rows are there. The employees'
    // IDs 3, 12 and 25 sort differently as numbers and as texts, which the test of the scheduler's
    // columns depends on.
    CalendarScreensTest() {
        wake(at("2025-05-14T10:40:00"));
        for (const char *rows :
             {"tblusers (UserID, StudioID, UserFirst, UserLast, UserStatus, UserType, UserShownInList) "
              "VALUES (3, 'kestrow', 'Ann', 'Adams', 5, 'Employee', 1), "
              "(12, 'kestrow', 'Bob', 'Baker', 5, 'Employee', 1), "
              "(25, 'kestrow', 'Cid', 'Cole', 5, 'Employee', 1), "
              "(40, 'kestrow', 'Mia', 'Lee', 0, 'Customer', 1)",
              "tblsessiontypes (SessionTypeID, StudioID, ParentID, SessionTypeName, SessionTypeColor) VALUES "
              "(1, 'kestrow', 0, 'Portrait', '3368652'), (2, 'kestrow', 1, 'Family', '1011302'), "
              "(3, 'kestrow', 1, 'Newborn', '16737996'), (4, 'kestrow', 0, 'Wedding', '11740702'), "
              "(5, 'kestrow', 4, 'Party', '13408512')",
              "tblequipment (EquipmentID, StudioID, EquipmentName) VALUES (1, 'kestrow', 'Lamp')",
              "tbllocations (LocationID, StudioID, LocationName) VALUES (1, 'kestrow', 'Park')"})
            stored(QString("INSERT INTO ") + rows);
        readLists();
    }

    void readLists() {
        // The connection ends with this object, so the lambda can't touch the local flag after the
        // method has returned. It is made before loading starts, so that an early signal isn't
        // missed.
        const QObject here;
        bool loaded = false;
        QObject::connect(&app->application.lists, &LookupLists::loaded, &here, [&] { loaded = true; });
        app->application.loadMemoryVariables();
        EXPECT_TRUE(waitFor([&] { return loaded; }));
    }

    // Stores a session of an hour with its types and photographers.
    void book(const QString &name, const QString &start, const QList<int> &types = {},
              const QList<int> &photographers = {}, int minutes = 60) {
        // GoogleTest makes a new fixture for each test, so the first session booked in a test has
        // ID 1. Tests that add rows for it by hand count on that.
        ++m_lastID;
        // The name goes into the statement as it is and must not contain an apostrophe. The length
        // is multiplied as an int, which holds up to 35791 minutes; the longest here is 57 * 60 =
        // 3420.
        stored(QString("INSERT INTO tblsessions (SessionID, StudioID, SessionName, SessionStartDateTime, "
                       "SessionEndDateTime) "
                       "VALUES (%1, 'kestrow', '%2', %3, %4)")
                   .arg(m_lastID)
                   .arg(name)
                   .arg(at(start))
                   .arg(at(start) + minutes * 60000));
        for (const int type : types)
            stored(QString("INSERT INTO jtblsessionsessiontype (SessionID, SessionTypeID) VALUES (%1, %2)")
                       .arg(m_lastID)
                       .arg(type));
        for (const int user : photographers)
            stored(QString("INSERT INTO jtblsessionphotographer (StudioID, SessionID, UserID) VALUES "
                           "('kestrow', %1, %2)")
                       .arg(m_lastID)
                       .arg(user));
    }
    // A busy May with twelve employees.
    void fillMonth() {
        // Nine more, next to the three from the constructor, make the twelve whose IDs are listed
        // below.
        stored(
            "INSERT INTO tblusers (UserID, StudioID, UserFirst, UserLast, UserStatus, UserType, "
            "UserShownInList) VALUES (51, 'kestrow', 'Dina', 'Moss', 5, 'Employee', 1), "
            "(52, 'kestrow', 'Eva', 'Arndt', 5, 'Employee', 1), (53, 'kestrow', 'Filip', 'Nowak', 5, "
            "'Employee', 1), (54, 'kestrow', 'Gerda', 'Storm', 5, 'Employee', 1), (55, 'kestrow', 'Hiro', "
            "'Tanaka', 5, 'Employee', 1), (56, 'kestrow', 'Ines', 'Silva', 5, 'Employee', 1), (57, "
            "'kestrow', 'Jan', 'Willem', 5, 'Employee', 1), (58, 'kestrow', 'Kay', 'Brown', 5, 'Employee', "
            "1), (59, 'kestrow', 'Maximiliana', 'Van den Berg', 5, 'Employee', 1)");
        stored(
            "INSERT INTO tblsessiontypes (SessionTypeID, StudioID, ParentID, SessionTypeName, "
            "SessionTypeColor) VALUES (6, 'kestrow', 0, 'Viewing', '0'), (8, 'kestrow', 0, 'Print pick-up', "
            "'16776960'), (9, 'kestrow', 0, 'Headshots', '10040268')");
        // The application keeps its own lists of users and types, so the new rows have to be read
        // before sessions refer to them.
        readLists();
        const struct {
            const char *name;
            QList<int> types;
            int minutes;
        } kinds[] = {{"Family", {1, 2}, 60}, {"Newborn", {1, 3}, 120},   {"Wedding", {4}, 480},
                     {"Viewing", {6}, 45},   {"Print pick-up", {8}, 15}, {"Headshots", {9}, 30},
                     {"Family", {1, 2}, 90}};
        const char *clients[] = {
            "Lee Mia",      "Okafor Chidi", "Silva João", "Nowak Maria", "Van den Berg-Rodriguez Maximiliana",
            "Petrova Anna", "Ray Bob"};
        const QList<int> employees{3, 12, 25, 51, 52, 53, 54, 55, 56, 57, 58, 59};
        // A fixed seed gives the same month on each run, so that pictures of two runs can be
        // compared.
        std::mt19937 random(7);
        for (int i = 0; i < 190; ++i) {
            const auto &kind = kinds[random() % 7];
            // 35 days from Monday, 28 April, reach Sunday, 1 June. Starts fall on quarter hours
            // from 8:00 to 17:45.
            const QDateTime start(QDate(2025, 4, 28).addDays(random() % 35),
                                  QTime(8 + random() % 10, random() % 4 * 15));
            QList<int> photographers{employees[random() % 12]};
            // Newborns and weddings, at 120 and 480 minutes, get a second photographer: the next
            // in the list, where the remainder leads from the last, 59, back to the first, 3. Both
            // 12s have to match the length of the list.
            if (kind.minutes > 100)
                photographers.append(employees[(employees.indexOf(photographers.first()) + 1) % 12]);
            book(QString("%1 - %2").arg(kind.name, clients[random() % 7]), start.toString(Qt::ISODate),
                 kind.types, photographers, kind.minutes);
        }
        // Lasts from Wednesday at 9:00 to Friday at 18:00, and so touches three days. The next one
        // starts at the same moment with the same employee, to have the two meet.
        book("Photo conference", "2025-05-14T09:00:00", {}, {3}, 57 * 60);
        book("", "2025-05-14T09:00:00", {4}, {3});
    }
    void open(const QString &section) {
        app->application.switchViews(section);
        // Grabbing the window renders a frame, so that the new section is laid out before a test
        // asks for places in it. The wait then lets pending events run.
        window->grabWindow();
        QTest::qWait(50);
    }
    QPoint placeOf(const QString &text) {
        // ASSERT_TRUE can't be used in a function that returns a value. The text has to be on the
        // screen, as its item is used right after.
        EXPECT_TRUE(sees(text));
        const QQuickItem *item = find(text);
        return item->mapToScene(item->boundingRect().center()).toPoint();
    }
    // Taps the box before a row's name.
    void tick(const QString &text) {
        // A failure here leaves this helper but not the test that called it.
        ASSERT_TRUE(sees(text));
        window->grabWindow();
        const QQuickItem *name = find(text);
        // Measured from the left edge of the name, so the tap follows the row wherever it stands:
        // 24 to the left, at half its height.
        tap(name->mapToScene({-24, name->height() / 2}).toPoint());
    }
    void hold(const QString &text) {
        // The button stays down until the callout has opened, since an earlier release would make
        // this a tap. Releasing it afterwards keeps it from being held during the next step.
        const QPoint place = placeOf(text);
        QTest::mousePress(window, Qt::LeftButton, {}, place);
        EXPECT_TRUE(waitFor([&] { return app->shell.callouts.depth() > 0; }));
        QTest::mouseRelease(window, Qt::LeftButton, {}, place);
    }
    // The device has slept, and wakes at another time or in another place.
    void wake(qint64 time) {
        // The time must be set before the signal, whose receivers look at the clock. Passing the
        // present device.time is useful too: after a change of zone the moment is the same, but
        // its local time isn't.
        device.time = time;
        emit qGuiApp->applicationStateChanged(Qt::ApplicationActive);
    }
    // Taps what closes a callout, and waits until that has gone.
    void choose(const QString &text) {
        // Taken before the tap, which may already close the callout. The tap must not open another
        // one in its place, or the depth wouldn't fall and the wait would fail.
        const int depth = app->shell.callouts.depth();
        tap(text);
        EXPECT_TRUE(waitFor([&] { return app->shell.callouts.depth() < depth; }));
        // With no callout left below, its Cancel must also be gone from the screen before the test
        // goes on, so that the next step doesn't find texts of the old one.
        if (depth == 1) {
            EXPECT_TRUE(seesNot("Cancel"));
        }
    }
    template <class V>
    V &view() const {
        // Needs an open section whose top screen is a V: qobject_cast gives null for another type,
        // and the result is used unchecked.
        auto *section = qobject_cast<DetailSectionView *>(app->shell.navigator.top());
        return *qobject_cast<V *>(section->screens.top());
    }

private:
    int m_lastID = 0;
};

} // namespace

TEST_F(CalendarScreensTest, CorrectingANoteKeepsAllTypesWithTheirColour) {
    book("Portraits", "2025-05-14T12:00:00", {1, 3, 2});
    // 7 is the colour of none of the session types, so a colour worked out anew from the types
    // would show up as a difference.
    stored("UPDATE tblsessions SET SessionColor = '7'");
    open("Calendar");
    tap("Portraits");
    tap("Notes");
    type("Bring the dog");
    choose("OK");
    choose("Save");
    ASSERT_TRUE(waitFor([&] { return stored("SELECT SessionNote FROM tblsessions") == "Bring the dog"; }));
    // The types are sorted before they are joined, as the order in which the editor writes them
    // doesn't matter here.
    EXPECT_EQ(stored("SELECT SessionColor || ' ' || (SELECT group_concat(SessionTypeID) FROM (SELECT "
                     "SessionTypeID FROM "
                     "jtblsessionsessiontype ORDER BY 1)) FROM tblsessions"),
              "7 1,2,3");
}

TEST_F(CalendarScreensTest, ARefusedSaveOpensTheEditorAgainWithWhatWasTyped) {
    open("Agenda");
    tap("New session");
    // The field lies below its label, so the tap goes 40 under the text.
    tap(placeOf("Name") + QPoint(0, 40));
    type("Bridal fair");
    // SQLite now refuses each new session, which makes the save fail in the database and not in
    // the editor.
    stored("CREATE TRIGGER broken BEFORE INSERT ON tblsessions BEGIN SELECT RAISE(ABORT, 'no'); END");
    // Not choose(), which would wait for the callout to be gone, while the editor is expected to
    // come back.
    tap("Save");
    ASSERT_TRUE(sees("This couldn't be saved. What you typed is still here."));
    ASSERT_TRUE(sees("Bridal fair"));
    stored("DROP TRIGGER broken");
    choose("Save");
    EXPECT_TRUE(sees("10:40 AM - Bridal fair"));
    // One row: the refused attempt has left nothing behind, and the second has stored the session
    // once.
    EXPECT_EQ(stored("SELECT COUNT(*) FROM tblsessions"), "1");
}

TEST_F(CalendarScreensTest, ASessionMustEndAfterItsStart) {
    const auto session = std::make_shared<Session>();
    // Start and end are the same moment, the smallest case that has to be refused.
    session->startDateTime = session->endDateTime = QString::number(device.time);
    int saved = 0;
    const QObject asker;
    app->shell.callouts.push(std::make_unique<EditorPopup>(
        app->shell, session, true, QString(),
        SelectCallback<SessionPtr>{&asker, [&](const SessionPtr &) { ++saved; }}));
    tap("Save");
    ASSERT_TRUE(sees("Invalid Times"));
    answer("OK");
    EXPECT_TRUE(sees("New Session"));
    // The editor is still open and its callback hasn't run, so nothing was handed on to be stored.
    EXPECT_EQ(saved, 0);
}

TEST_F(CalendarScreensTest, AFilterShowsTheSessionsThatHaveAnyOfItsIDs) {
    stored("INSERT INTO tblsessiontypes (SessionTypeID, StudioID, ParentID, SessionTypeName) VALUES (7, "
           "'kestrow', 1, "
           "'Seven'), (17, 'kestrow', 1, 'Seventeen')");
    // The filter "beta" has the types 12 and 7 and the photographer 3. Seven passes by its type 7
    // and Ann by her second photographer, though her type 4 isn't listed: one match in either list
    // is enough. Seventeen must not pass because its 17 contains a 7.
    book("Seven", "2025-05-12T12:00:00", {1, 7});
    book("Seventeen", "2025-05-13T12:00:00", {1, 17});
    book("Ann", "2025-05-14T12:00:00", {4}, {25, 3});
    book("Cancelled", "2025-05-15T12:00:00", {1, 7});
    // It has type 7 as well, but stays hidden even before a filter is chosen.
    stored("UPDATE tblsessions SET CanceledOn = 1 WHERE SessionName = 'Cancelled'");
    stored("INSERT INTO tblcalendarfilters (CalendarFilterID, StudioID, CalendarFilterName, "
           "CalendarFilterSessionTypes, "
           "CalendarFilterPhotographers) VALUES (1, 'kestrow', 'beta', '12,7', '3'), (-4, 'kestrow', "
           "'Alpha', '99', '')");
    open("Calendar");
    ASSERT_TRUE(sees("Seventeen"));
    EXPECT_FALSE(find("Cancelled"));
    tap("Filter");
    choose("beta");
    ASSERT_TRUE(seesNot("Seventeen"));
    EXPECT_TRUE(sees("Seven"));
    EXPECT_TRUE(sees("Ann"));
    tap("beta");
    choose("Alpha"); // made on the device
    // No session here has the type 99 that this filter names, and still Seventeen is seen.
    EXPECT_TRUE(sees("Seventeen"));
    tap("Alpha");
    choose("Clear");
    EXPECT_TRUE(sees("Filter"));
}

TEST_F(CalendarScreensTest, FiveQuickStepsEndOnTheFifthWeekWithoutFiveReads) {
    book("Five weeks on", "2025-06-16T12:00:00");
    open("Calendar");
    // Static because qInstallMessageHandler takes a plain function pointer, and a lambda that
    // captures can't become one. It keeps its value when the test is repeated in one process,
    // hence the reset.
    static int reads;
    reads = 0;
    // Without this rule the debug messages may be dropped before they reach the handler that
    // counts them.
    QLoggingCategory::setFilterRules("kestrow.sql.debug=true");
    const auto before =
        qInstallMessageHandler([](QtMsgType, const QMessageLogContext &, const QString &text) {
            reads += text.contains("getDataBetweenDates");
        });
    // Five weeks from 12 May lead to 16 June. The steps follow each other without returning to the
    // event loop here, as quick taps would.
    for (int i = 0; i < 5; ++i)
        view<CalendarView>().calendar.next();
    EXPECT_TRUE(sees("Five weeks on"));
    // Put back after the last session was seen, so that the reads up to then are counted, and
    // before the checks, whose messages should be printed as usual.
    qInstallMessageHandler(before);
    QLoggingCategory::setFilterRules({});
    EXPECT_TRUE(sees("Jun 16 – 22, 2025"));
    EXPECT_LE(reads, 2);
    // Guards the check above: if the message were worded differently, nothing would be counted and
    // the upper limit would hold for no reason.
    EXPECT_GT(reads, 0);
}

TEST_F(CalendarScreensTest, AChosenDateIsReadAnewAlsoWhenItWasInSight) {
    open("Calendar");
    ASSERT_TRUE(sees("May 12 – 18, 2025"));
    // Written behind the back of the open calendar, which can't know of it until it reads the week
    // again.
    book("Walk-in", "2025-05-14T12:00:00");
    tap("May 12 – 18, 2025");
    // OK without picking another day chooses the date already shown, so a calendar that compares
    // dates and does nothing would fail.
    choose("OK");
    EXPECT_TRUE(sees("Walk-in"));
}

TEST_F(CalendarScreensTest, TheCalendarStaysScrolledAfterASaveADeletionAndASync) {
    book("Viewing", "2025-05-14T12:00:00");
    open("Calendar");
    drag(QPoint(600, 500), QPoint(600, 420), 0, rested(200));
    // The label of an hour moves with the content, so its height on the screen tells how far the
    // calendar is scrolled. It is compared after each of the three reloads.
    const int place = placeOf("12 PM").y();
    tap("Viewing");
    tap("Client");
    choose("Lee");
    choose("Save");
    EXPECT_TRUE(sees("Lee Mia"));
    EXPECT_EQ(placeOf("12 PM").y(), place);
    book("From afar", "2025-05-15T12:00:00");
    readLists(); // as each sync ends
    EXPECT_TRUE(sees("From afar"));
    EXPECT_EQ(placeOf("12 PM").y(), place);
    hold("From afar");
    choose("Delete Event");
    EXPECT_TRUE(seesNot("From afar"));
    EXPECT_EQ(placeOf("12 PM").y(), place);
}

TEST_F(CalendarScreensTest, TheSchedulerShowsASessionWithEachOfItsPhotographers) {
    book("Wedding", "2025-05-14T12:00:00", {4}, {25, 12});
    // Without a photographer it belongs in none of the columns, and the counts below would rise if
    // it were put in one.
    book("Nobody", "2025-05-14T14:00:00", {4});
    open("Scheduler");
    tap("Day");
    ASSERT_TRUE(sees("Wedding"));
    // Writes each column as its label and its number of sessions, in the order shown: "Bob Baker1"
    // has one.
    const auto columns = [this] {
        QStringList texts;
        for (const QObject *column : view<ViewScheduler>().calendar.columns())
            texts += column->property("label").toString() +
                     QString::number(qobject_cast<const CalendarColumn *>(column)->rowCount());
        return texts.join(' ');
    };
    EXPECT_EQ(columns(), "Ann Adams0 Bob Baker1 Cid Cole1");
    tap("Employees");
    choose("OK");
    EXPECT_EQ(columns(), "Bob Baker1 Cid Cole1 Ann Adams0"); // by their IDs as texts: 12, 25, 3
    hold("Wedding");
    // Deleting the session from one column has to empty the other too, since both show the same
    // one.
    choose("Delete Event");
    EXPECT_TRUE(seesNot("Wedding"));
    EXPECT_EQ(columns(), "Bob Baker0 Cid Cole0 Ann Adams0");
}

TEST_F(CalendarScreensTest, TheAgendaListsOneDayAndComesBackToIt) {
    book("At midnight", "2025-05-15T00:00:00");
    // The last second of the 14th and the first of the 15th: a day includes its midnight at the
    // start, not the one at its end.
    book("Late", "2025-05-14T23:59:59");
    open("Agenda");
    ASSERT_TRUE(sees("11:59 PM - Late"));
    EXPECT_FALSE(find("12:00 AM - At midnight"));
    tap("Next");
    ASSERT_TRUE(sees("12:00 AM - At midnight"));
    EXPECT_TRUE(seesNot("11:59 PM - Late"));
    open("Calendar");
    open("Agenda");
    // Today is still the 14th, so the agenda has come back to the day it was left on.
    EXPECT_TRUE(sees("Thu May 15 2025"));
    tap("Next");
    EXPECT_TRUE(sees("No sessions on this day. Create one with New session."));
}

TEST_F(CalendarScreensTest, ACalendarAndAnAgendaComeBackFromBelowManyScreens) {
    book("Wedding", "2025-05-14T12:00:00");
    for (const char *section : {"Calendar", "Agenda"}) {
        open(section);
        for (int i = 0; i < 6; ++i)
            open("Setup");
        // Booked while the section lies below six others, so it appears there only if the section
        // reads again on its return.
        book(section, "2025-05-14T14:00:00");
        for (int i = 0; i < 6; ++i)
            app->shell.navigator.top()->back();
        EXPECT_TRUE(sees(section == QString("Agenda") ? "2:00 PM - Agenda" : section));
    }
}

TEST_F(CalendarScreensTest, WhoLooksAtTodayGoesOnWithTheNextDay) {
    book("Tomorrow", "2025-05-15T12:00:00");
    open("Agenda");
    ASSERT_TRUE(sees("Wed May 14 2025"));
    // The agenda stood on today, the 14th, and moves along to the new today.
    wake(at("2025-05-15T08:00:00"));
    EXPECT_TRUE(sees("Thu May 15 2025"));
    EXPECT_TRUE(sees("12:00 PM - Tomorrow"));
    // Back on the 14th by choice, which is no longer today, so the next waking must leave it
    // there.
    tap("Previous");
    wake(at("2025-05-16T08:00:00"));
    EXPECT_TRUE(sees("Wed May 14 2025")); // somebody wanted to see that
    open("Calendar");
    tap("Day");
    ASSERT_TRUE(sees("Friday, May 16, 2025"));
    wake(at("2025-05-17T08:00:00"));
    EXPECT_TRUE(sees("Saturday, May 17, 2025"));
    // It was left on the 14th. Opened again after the date has changed, it starts at today.
    open("Agenda");
    EXPECT_TRUE(sees("Sat May 17 2025"));
}

TEST_F(CalendarScreensTest, TheWholeHeaderBarButItsArrowsLeadsToTheDatePicker) {
    for (const char *section : {"Calendar", "Scheduler", "Agenda"}) {
        open(section);
        // The arrows stand in the bar, so their height serves for taps and swipes across its whole
        // width.
        const int bar = placeOf("Previous").y();
        for (const int x : {3, window->width() / 2, window->width() - 3}) {
            tap(QPoint(x, bar));
            ASSERT_TRUE(sees("Select Date")) << section << x;
            choose("Cancel");
        }
        // A swipe is no tap.
        drag({900, bar}, {500, bar});
        QTest::mousePress(window, Qt::LeftButton, {}, {900, bar});
        // Small steps from 890 to 500 let the bar follow the movement as a drag, which a single
        // jump would not imitate.
        for (int x = 890; x >= 500; x -= 10)
            QTest::mouseMove(window, {x, bar});
        QTest::mouseRelease(window, Qt::LeftButton, {}, {500, bar});
        EXPECT_EQ(app->shell.callouts.depth(), 0) << section;
        // The swipe began on the control, which must not go on looking pressed after it. The click
        // that follows shows that it still reacts.
        const auto *button = qobject_cast<const QQuickItem *>(app->shell.taps.control());
        EXPECT_FALSE(button->property("down").toBool()) << section;
        QTest::mouseClick(window, Qt::LeftButton, {}, {900, bar});
        ASSERT_TRUE(sees("Select Date")) << section;
        choose("Cancel");
        // A finger may slide a little.
        const QPoint next = placeOf("Next");
        const QStringList shown = texts();
        // 14 sideways is still a tap on the arrow: the texts change to the next period, and the
        // date picker stays closed.
        drag(next, next + QPoint(14, 0));
        EXPECT_TRUE(waitFor([&] { return texts() != shown; })) << section;
        EXPECT_EQ(app->shell.callouts.depth(), 0) << section;
    }
}

TEST_F(CalendarScreensTest, AScreenReaderFindsTheArrowsOfTheHeaderBarUnderAFinger) {
    open("Calendar");
    for (const QString name : {"Previous", "Next"}) {
        // childAt() expects places on the screen, while placeOf() counts from the corner of the
        // window.
        const QPoint place = window->position() + placeOf(name);
        QAccessibleInterface *found = nullptr;
        // Goes down from the window to the innermost element at this place, as a screen reader
        // does for a finger. It ends when an element has no child there or names itself.
        for (auto *next = QAccessible::queryAccessibleInterface(window); next && next != found;
             next = found->childAt(place.x(), place.y()))
            found = next;
        EXPECT_EQ(found->text(QAccessible::Name), name);
    }
}

TEST_F(CalendarScreensTest, AfterAFlightTheTimesAreThoseOfTheNewPlace) {
    // Optional, so that emplace() can end one zone and begin the next in the middle of the test.
    std::optional<TimeZone> place("Europe/Berlin");
    // The constructor set the clock by the machine's own zone; this sets 10:40 as it is in Berlin.
    wake(at("2025-05-14T10:40:00"));
    book("Wedding", "2025-05-14T16:00:00");
    open("Calendar");
    EXPECT_EQ(placeOf("Wedding").y() / 60, placeOf("4 PM").y() / 60);
    // In May New York is six hours behind Berlin, so 16:00 becomes 10:00. Comparing heights
    // divided by 60 allows for small offsets between a session and the label of its hour.
    place.emplace("America/New_York");
    wake(device.time);
    EXPECT_TRUE(waitFor([&] { return placeOf("Wedding").y() / 60 == placeOf("10 AM").y() / 60; }));
    open("Agenda");
    tap("10:00 AM - Wedding");
    ASSERT_TRUE(sees("Edit Session"));
    place.emplace("Europe/Berlin");
    wake(device.time);
    EXPECT_TRUE(sees("4:00 PM - Wedding"));
    choose("Save"); // what was being edited stays at its moment
    // Berlin is the zone again, so at() gives the very moment that was booked, although the editor
    // was opened in New York.
    EXPECT_EQ(stored("SELECT SessionStartDateTime FROM tblsessions"),
              QString::number(at("2025-05-14T16:00:00")));
}

TEST_F(CalendarScreensTest, AnotherStartTakesTheEndAlong) {
    const TimeZone newYork("America/New_York");
    // The clocks skip an hour on the 9th.
    const std::tuple<const char *, int, const char *> cases[] = {
        {"2025-03-05T12:00:00", 90, "2025-03-09T13:30:00"},
        {"2025-03-05T00:00:00", 24 * 60, "2025-03-10T00:00:00"},
        {"2025-03-05T22:00:00", 5 * 60, "2025-03-10T03:00:00"},
        {"2025-03-05T01:30:00", 60, "2025-03-09T03:30:00"},
    };
    for (const auto &[start, minutes, end] : cases) {
        const auto session = std::make_shared<Session>();
        session->startDateTime = QString::number(at(start));
        session->endDateTime = QString::number(at(start) + minutes * 60000);
        SessionPtr saved;
        const QObject asker;
        app->shell.callouts.push(std::make_unique<EditorPopup>(
            app->shell, session, true, QString(),
            SelectCallback<SessionPtr>{&asker, [&](const SessionPtr &edited) { saved = edited; }}));
        tap("Start");
        tap("9");
        choose("OK");
        choose("Save");
        ASSERT_TRUE(saved);
        // The start keeps its time of day; just the day in the text is replaced.
        EXPECT_EQ(saved->startDateTime.toLongLong(), at(QString(start).replace("-05T", "-09T")));
        EXPECT_EQ(saved->endDateTime.toLongLong(), at(end));
    }
}

TEST_F(CalendarScreensTest, WhatIsSavedButHiddenSaysWhy) {
    stored("INSERT INTO tblcalendarfilters (CalendarFilterID, StudioID, CalendarFilterName, "
           "CalendarFilterSessionTypes) VALUES (1, 'kestrow', 'Weddings', '4')");
    open("Scheduler");
    tap("Day");
    // Column 0 at minute 720, which is noon. The tap opens the editor for a new session there.
    view<ViewScheduler>().calendar.tapTime(0, 12 * 60);
    choose("Save");
    EXPECT_TRUE(sees("The session is saved, but not shown here: it has no employee."));
    // The agenda has no columns for employees, so the session is seen here, which shows that it
    // was stored.
    open("Agenda");
    ASSERT_TRUE(sees("12:00 PM - Family"));
    tap("Filter");
    choose("Weddings");
    EXPECT_TRUE(sees("No sessions under the filter “Weddings” on this day."));
    // The filter stays on, and the new session isn't of type 4, so this time the filter is the
    // reason given.
    tap("New session");
    choose("Save");
    EXPECT_TRUE(sees("The session is saved, but not shown here: the filter “Weddings” hides it."));
}

TEST_F(CalendarScreensTest, PeopleAndThingsArePickedInTheEditor) {
    // One photographer has left, and what else is booked isn't known here: that is kept, but not shown.
    stored("INSERT INTO tblusers (UserID, StudioID, UserFirst, UserStatus, UserDeletedOn) VALUES "
           "(30, 'kestrow', 'Dan', 5, 1)");
    book("Portraits", "2025-05-14T12:00:00", {1}, {30, 3});
    // Session 1 is the one just booked, the first of this test.
    stored("INSERT INTO jtblsessionuser (SessionID, UserID) VALUES (1, 99)");
    stored("INSERT INTO jtblsessionequipment (StudioID, SessionID, EquipmentID) VALUES ('kestrow', 1, 99)");
    open("Calendar");
    tap("Portraits");
    EXPECT_TRUE(sees("Ann Adams"));
    tap("Employees");
    // Ann is already ticked, so this takes her off the session, while the next tap adds Bob.
    tick("Ann Adams");
    tick("Bob Baker");
    choose("OK");
    EXPECT_TRUE(sees("Bob Baker"));
    tap("Equipment");
    tick("Lamp");
    choose("OK");
    tap("Locations");
    tick("Park");
    // Cancel drops the tick, so no location may be stored in the end.
    choose("Cancel");
    tap("Client");
    choose("Lee");
    EXPECT_TRUE(sees("Portrait - Lee Mia"));
    choose("Save");
    tap("Team day");
    ASSERT_TRUE(sees("Portrait - Lee Mia"));
    // The session has to stand in the column of Bob, its new photographer, so the two texts may
    // lie less than 180 apart sideways.
    EXPECT_LT(std::abs(placeOf("Portrait - Lee Mia").x() - placeOf("Bob Baker").x()), 180);
    // Bob's 12 has replaced Ann's 3 next to the hidden 30. The lamp's 1 and the client's 40 have
    // joined the unknown 99s, which a save must not drop.
    EXPECT_EQ(stored("SELECT (SELECT group_concat(UserID) FROM jtblsessionphotographer) || ' ' || "
                     "(SELECT group_concat(EquipmentID) FROM jtblsessionequipment) || ' ' || "
                     "(SELECT COUNT(*) FROM jtblsessionlocation) || ' ' || "
                     "(SELECT group_concat(UserID) FROM jtblsessionuser)"),
              "12,30 1,99 0 40,99");
}

// Not a test: takes pictures of the screens to look at, in KESTROW_PICTURES.
TEST_F(CalendarScreensTest, DISABLED_Pictures) {
    // GoogleTest skips a test whose name starts with DISABLED_ unless it is told to run those too.
    const std::pair<const char *, QSize> sizes[] = {
        {"landscape", {1180, 820}}, {"portrait", {820, 1180}}, {"phone", {390, 844}}, {"turned", {844, 390}}};
    for (const char *section : {"Calendar", "Scheduler", "Agenda"})
        for (const auto &[way, size] : sizes) {
            window->resize(size);
            open(section);
            picture(QString("%1-empty-%2").arg(section, way));
        }
    // Has to follow the pictures of the empty screens above, since the sessions stay in the
    // database for the rest of the test.
    fillMonth();
    stored("INSERT INTO tblcalendarfilters (CalendarFilterID, StudioID, CalendarFilterName, "
           "CalendarFilterSessionTypes) VALUES (1, 'kestrow', 'Weddings', '4')");
    for (const char *section : {"Calendar", "Scheduler", "Agenda"})
        for (const auto &[way, size] : sizes) {
            window->resize(size);
            open(section);
            picture(QString("%1-%2").arg(section, way));
        }
    for (const auto &[way, size] : sizes) {
        window->resize(size);
        open("Agenda");
        tap("9:00 AM - Wedding");
        picture(QString("editor-%1").arg(way));
        tap("Start");
        picture(QString("editor-time-%1").arg(way));
        choose("Cancel");
        // The cast is unchecked, so the editor must be the top callout. It is, because choose()
        // has waited for the time picker to go.
        static_cast<EditorPopup *>(app->shell.callouts.top())->chooseEmployees(); // may lie below
        picture(QString("editor-employees-%1").arg(way));
        // The first Cancel closes the list of employees, the second the editor below it.
        choose("Cancel");
        choose("Cancel");
        tap("Filter");
        picture(QString("filters-%1").arg(way));
        choose("Weddings");
        picture(QString("filtered-%1").arg(way));
    }
}
