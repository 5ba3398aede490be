/*
 * Tests the calendar from both sides: the CalendarControl in C++ and the QML item that shows it in
 * a window. The fixture sets the clock to Wednesday, May 14, 2025, creates the control and then
 * the item on top of it. The tests tap, drag or press keys in the window, or call the control
 * directly, and then check the signals that come back, the texts in sight or the colors of single
 * pixels. Unless a test changes it, the week of May 12 is shown, so column 0 is Monday the 12th
 * and column 2 is the 14th.
 */
#include "ui/controls/calendar/CalendarControl.h"
#include "testing/TimeZone.h"
#include "ui/ScreenTest.h"

#include <QQmlComponent>
#include <QQmlEngine>
#include <QTest>

#include <random>

namespace {

// Without a zone in the text the time is local, so the result depends on the time zone that is set
// at the moment of the call.
qint64 at(const char *time) {
    return QDateTime::fromString(QLatin1String(time), Qt::ISODate).toMSecsSinceEpoch();
}

class CalendarControlTest : public ScreenTest {
protected:
    CalendarControlTest() {
        // The clock comes before the control, which opens on the week of the present.
        device.time = at("2025-05-14T10:40:00");
        control = std::make_unique<CalendarControl>();
        QQmlComponent component(qmlEngine(window));
        component.setData("import QtQuick; import Kestrow;Calendar { anchors.fill: parent }", {});
        EXPECT_TRUE(component.isReady()) << component.errorString().toStdString();
        calendar.reset(qobject_cast<QQuickItem *>(
            component.createWithInitialProperties({{"control", QVariant::fromValue(control.get())},
                                                   {"parent", QVariant::fromValue(window->contentItem())}})));
        EXPECT_TRUE(calendar) << component.errorString().toStdString();
        QTest::qWait(50); // it scrolls to the current time
    }

    // A studio's month with so many sessions.
    QList<CalendarItem> sessions(int count) {
        const char *types[] = {"Wedding",   "Family portrait", "Senior",  "Newborn",
                               "Maternity", "Headshots",       "Viewing", "Print pick-up"};
        const QRgb colors[] = {0xb3261e, 0x3366cc, 0xcc9900, 0x0f6e66,
                               0xff66cc, 0x9933cc, 0x000000, 0xffff00};
        const char *clients[] = {"Ray Bob",           "Lee Ann",     "Okafor Chidi",
                                 "Silva João",        "Nowak Maria", "Van den Berg Willem",
                                 "Petrova Anna-Maria"};
        // The fixed seed gives the same sessions in every run, so pictures can be compared. The
        // order of the draws below matters for that too.
        std::mt19937 random(7);
        QList<CalendarItem> items;
        for (int i = 0; i < count; ++i) {
            // Drawn once and used twice, so a type keeps its color.
            const auto type = random() % 8;
            // Any of 35 days from April 28 to June 1, the whole weeks that May 2025 touches, in
            // quarters of an hour from 8:00 to 18:45 (43 * 15 minutes later). The length is 15 to
            // 150 minutes.
            const qint64 start = at("2025-04-28T08:00:00") + qint64(random() % 35) * 86'400'000 +
                                 qint64(random() % 44) * 900'000;
            items.append({start, start + qint64(random() % 10 + 1) * 900'000,
                          QString("%1 - %2").arg(types[type], clients[random() % 7]), colors[type],
                          int(random() % 12)});
        }
        // Two more than were asked for: one that runs over three days, and one from midnight to
        // midnight.
        items.append({at("2025-05-14T09:00:00"), at("2025-05-16T18:00:00"), "Photo conference", 0x3366cc});
        items.append({at("2025-05-06T00:00:00"), at("2025-05-07T00:00:00"), "Studio closed"});
        return items;
    }

    // A minute in one of the columns that can be seen; an hour is 60 pixels high.
    QPoint placeOf(int column, int minute) {
        // Rendering brings the layout up to date, otherwise the label that is looked up next could
        // still have its old place.
        window->grabWindow();
        // To the left of the columns are 56 pixels for the hours. In a window 390 wide, the middle
        // of column 1 is at 56 + 107 + 53 = 216. Vertically the noon label is the anchor: minute
        // 790 is 70 pixels below it.
        const int width = window->width() < 600 ? 107 : (window->width() - 56) / control->columns().size();
        return {56 + width * column + width / 2, placeOfText("12 PM").y() + minute - 720};
    }
    QPoint placeOfText(const QString &text) const {
        // The text must be on the screen, as the item is used right away.
        const QQuickItem *item = find(text);
        return item->mapToScene(item->boundingRect().center()).toPoint();
    }
    // The part that scrolls through the hours, or sideways through the columns.
    QQuickItem *scroller(const char *direction) const {
        for (QQuickItem *item : calendar->findChildren<QQuickItem *>())
            if (item->property(direction).toReal() > 700)
                return item;
        return nullptr;
    }

    // The order counts: the item is destroyed before the control that it shows.
    std::unique_ptr<CalendarControl> control;
    std::unique_ptr<QQuickItem> calendar;
};

} // namespace

TEST_F(CalendarControlTest, EmptyTimeIsChosenByATapOrByHoldingAndDragging) {
    QStringList chosen;
    QObject::connect(control.get(), &CalendarControl::timeChosen,
                     [&](const QDateTime &start, const QDateTime &end) {
                         chosen += start.toString("d hh:mm") + end.toString(" - d hh:mm");
                     });
    tap(placeOf(1, 11 * 60 + 40));
    drag(placeOf(2, 11 * 60 + 10), placeOf(2, 13 * 60 + 10), 1000);
    drag(placeOf(2, 13 * 60 + 10), placeOf(2, 11 * 60 + 40), 1000);
    control->setView(CalendarControl::Month);
    // Lays out the month, so that the days are found at their new places.
    window->grabWindow();
    tap("20");
    drag(placeOfText("21"), placeOfText("22"), 1000);
    // Both ends are widened to half hours: 11:10 to 13:10 gives 11:00 to 13:30, and dragging
    // backwards from 13:10 to 11:40 gives 11:30 to 13:30. In the month a tap means 9:00, and
    // dragged days end at the midnight after the last one.
    EXPECT_EQ(chosen.join(", "),
              "13 11:30 - 13 12:00, 14 11:00 - 14 13:30, 14 11:30 - 14 13:30, 20 09:00 - 20 09:30, "
              "21 00:00 - 23 00:00");
}

TEST_F(CalendarControlTest, ARangeThatIsDraggedToTheEdgeGoesOnBeyondIt) {
    QStringList chosen;
    QObject::connect(control.get(), &CalendarControl::timeChosen,
                     [&](const QDateTime &start, const QDateTime &end) {
                         chosen += start.toString("d hh:mm") + end.toString(" - d hh:mm");
                     });
    const QQuickItem *hours = scroller("contentHeight");
    const QPoint noon = placeOf(1, 12 * 60 + 10);
    drag(noon, {noon.x(), 810}, 1000, [&] { return hours->property("atYEnd").toBool(); });
    // The hours have scrolled to their end, so the place has to be worked out anew.
    const QPoint six = placeOf(1, 18 * 60 + 10);
    drag(six, {six.x(), 0}, 1000, [&] { return hours->property("atYBeginning").toBool(); });
    // The half hour in which a drag began stays in the range when it goes upwards: from 18:10 it
    // ends at 18:30.
    EXPECT_EQ(chosen.join(", "), "13 12:00 - 14 00:00, 13 00:00 - 13 18:30");
}

TEST_F(CalendarControlTest, ATimeThatTheClocksSkipIsTheNextOne) {
    const TimeZone newYork("America/New_York");
    control->setCurrentDate(QDate(2024, 3, 10));
    QStringList chosen;
    QObject::connect(control.get(), &CalendarControl::timeChosen,
                     [&](const QDateTime &start, const QDateTime &end) {
                         chosen += start.toString("hh:mm") + end.toString("-hh:mm");
                     });
    // On this Sunday, column 6, the clocks go from 2:00 straight to 3:00. Minute 90 is 1:30, whose
    // half hour ends at 3:00; minute 150 would be 2:30 and becomes 3:00, the same as minute 180.
    for (const int minute : {90, 150, 180})
        control->tapTime(6, minute);
    control->chooseTime(6, 90, 150);
    EXPECT_EQ(chosen.join(' '), "01:30-03:00 03:00-03:30 03:00-03:30 01:30-03:30");
    // The week is an hour short, 167 hours, and the visible end is its last second, hence the 1000
    // less.
    EXPECT_EQ(control->visibleEnd() - control->visibleStart(), (7 * 24 - 1) * 3600000 - 1000);
}

TEST_F(CalendarControlTest, ATapThatStopsTheScrollingChoosesNothing) {
    int chosen = 0;
    QObject::connect(control.get(), &CalendarControl::timeChosen, [&] { ++chosen; });
    const QPoint place = placeOf(1, 12 * 60);
    QQuickItem *hours = scroller("contentHeight");
    const auto isMoving = [&] { return hours->property("moving").toBool(); };
    // Fast and slow, in both directions: a tap must also count as a stop when the hours hardly
    // move.
    for (const double velocity : {2000.0, -100.0, 60.0}) {
        QMetaObject::invokeMethod(hours, "flick", Q_ARG(qreal, 0), Q_ARG(qreal, velocity));
        ASSERT_TRUE(isMoving());
        tap(place);
        EXPECT_TRUE(waitFor([&] { return !isMoving(); }));
    }
    EXPECT_EQ(chosen, 0);
    // The same tap at rest does choose, which shows that the place wasn't simply a dead one.
    tap(place);
    EXPECT_EQ(chosen, 1);
}

TEST_F(CalendarControlTest, ASwipeTurnsThePageAlsoWhenItStartsOnASession) {
    control->setItems({{at("2025-05-14T11:00:00"), at("2025-05-14T15:00:00"), "Wedding"}});
    int tapped = 0;
    QObject::connect(control.get(), &CalendarControl::itemTapped, [&] { ++tapped; });
    const QPoint wedding = placeOf(2, 12 * 60);
    drag(wedding, wedding - QPoint(200, 10));
    EXPECT_TRUE(sees("May 19 – 25, 2025"));
    drag(wedding, wedding + QPoint(200, 10));
    EXPECT_TRUE(sees("May 12 – 18, 2025"));
    drag(wedding, wedding + QPoint(10, 100)); // scrolls
    EXPECT_TRUE(sees("May 12 – 18, 2025"));
    control->setView(CalendarControl::Month);
    drag(wedding, wedding - QPoint(200, 10));
    EXPECT_TRUE(sees("June 2025"));
    EXPECT_EQ(tapped, 0);
}

TEST_F(CalendarControlTest, OnAPhoneASwipeTurnsThePageOnlyAtTheEdge) {
    window->resize(390, 844);
    device.time = at("2025-05-12T10:40:00");
    control->setCurrentDate(QDate(2025, 5, 12));
    QTest::qWait(50);
    const QPoint place = placeOf(1, 12 * 60);
    const QQuickItem *columns = scroller("contentWidth");
    // 334 of the 749 pixels of columns fit beside the hours, so the first swipes only scroll.
    // atEdge holds what was true before the swipe: the page must turn exactly when the columns
    // were already at their end.
    for (bool atEdge = false; find("May 12 – 18, 2025");) {
        drag(place + QPoint(100, 0), place - QPoint(100, 0));
        ASSERT_TRUE(waitFor([&] { return !columns->property("moving").toBool(); }));
        ASSERT_EQ(find("May 12 – 18, 2025") == nullptr, atEdge);
        atEdge = columns->property("atXEnd").toBool();
    }
    EXPECT_TRUE(sees("May 19 – 25, 2025"));
    EXPECT_TRUE(sees("Mon"));
}

TEST_F(CalendarControlTest, AChosenDateComesIntoSightOnAPhone) {
    window->resize(390, 844);
    // The last column, the first one, and a day on the next page.
    for (const int day : {18, 12, 24}) {
        control->setCurrentDate(QDate(2025, 5, day));
        EXPECT_TRUE(sees(QString::number(day)));
    }
    control->setCurrentDate(QDate(2025, 5, 18));
    EXPECT_TRUE(seesNot("Mon")); // has gone with its column
}

TEST_F(CalendarControlTest, ShortAndManySessionsCanAllBeReadAndTapped) {
    window->resize(390, 844);
    control->setView(CalendarControl::Day);
    QList<CalendarItem> items{{at("2025-05-14T12:00:00"), at("2025-05-14T12:05:00"), "Short"},
                              {at("2025-05-14T12:05:00"), at("2025-05-14T12:10:00"), "Next"}};
    QStringList names{"Short", "Next"};
    for (int i = 1; i <= 12; ++i) {
        names += QString("Many %1").arg(i);
        items.append({at("2025-05-14T14:00:00"), at("2025-05-14T15:00:00"), names.last()});
    }
    control->setItems(items);
    QStringList tapped;
    QObject::connect(control.get(), &CalendarControl::itemTapped,
                     [&](const CalendarItem &item) { tapped += item.label; });
    for (const QString &name : names) {
        // Not all twelve sessions fit side by side; the rest are in a list behind the "+6". "Many
        // 12" is one of those, so when it can't be found the list is closed again and the next tap
        // meets the calendar.
        if (!find(name))
            tap("+6");
        tap(name);
        ASSERT_TRUE(waitFor([&] { return !find("Many 12"); }));
    }
    EXPECT_EQ(tapped, names);
}

TEST_F(CalendarControlTest, TheHoursScrollToTheSessionThatTheTabKeyReaches) {
    control->setItems({{at("2025-05-12T22:00:00"), at("2025-05-12T23:00:00"), "Late"},
                       {at("2025-05-13T01:00:00"), at("2025-05-13T02:00:00"), "Early"}});
    // The two lie near opposite ends of the day, so reaching one leaves the other out of sight.
    // The 30 steps keep a lost focus from looping forever.
    for (const char *name : {"Late", "Early"}) {
        EXPECT_FALSE(find(name));
        for (int i = 0; i < 30 && window->activeFocusItem()->property("text") != name; ++i)
            QTest::keyClick(window, Qt::Key_Tab);
        EXPECT_TRUE(find(name)) << name;
    }
}

TEST_F(CalendarControlTest, ABarOverSeveralDaysKeepsItsNameInView) {
    window->resize(390, 844);
    control->setItems({{at("2025-05-12T00:00:00"), at("2025-05-19T00:00:00"), "Fair"}});
    for (const int day : {12, 18}) {
        control->setCurrentDate(QDate(2025, 5, day));
        ASSERT_TRUE(sees(QString::number(day)));
        const QQuickItem *name = find("Fair");
        ASSERT_TRUE(name);
        // With Sunday in sight the bar begins far to the left of the window; its name must still
        // start to the right of the 56 pixels of the hours.
        EXPECT_GE(name->mapToScene({}).x(), 56);
    }
}

TEST_F(CalendarControlTest, AMonthTellsMorningFromEveningAlsoOnAPhoneOnItsSide) {
    window->resize(844, 390);
    QList<CalendarItem> items;
    for (const char *start :
         {"2025-05-07T21:00:00", "2025-05-30T09:00:00", "2025-05-30T10:00:00", "2025-05-30T21:30:00"})
        items.append({at(start), at(start) + 3'600'000, "Show"});
    control->setItems(items);
    control->setView(CalendarControl::Month);
    control->setCurrentDate(QDate(2025, 5, 30));
    EXPECT_TRUE(sees("9am  Show"));
    // The 30th has three sessions but room for one, so two are left for the sign.
    EXPECT_TRUE(sees("2 more"));
    control->setCurrentDate(QDate(2025, 5, 7));
    EXPECT_TRUE(sees("9pm  Show"));
}

TEST_F(CalendarControlTest, ADoubleTapOnTheSignOfADayOnlyOpensTheDay) {
    window->resize(844, 390);
    const CalendarItem item{at("2025-05-14T09:00:00"), at("2025-05-14T10:00:00"), "Show"};
    control->setItems({item, item, item});
    control->setView(CalendarControl::Month);
    bool isChosen = false;
    QObject::connect(control.get(), &CalendarControl::timeChosen, [&] { isChosen = true; });
    tap("2 more");
    ASSERT_TRUE(sees("Wednesday, May 14, 2025"));
    // The first tap has already replaced the month by the day, so the second lands where a tap can
    // choose a time.
    tapAgain();
    EXPECT_FALSE(isChosen);
}

TEST_F(CalendarControlTest, ItStaysScrolledWhereItWasWhenItsItemsChange) {
    control->setItems(sessions(100));
    const QPoint before = placeOfText("5 PM");
    drag({600, 500}, {600, 400}, 0, rested(200));
    const QPoint scrolled = placeOfText("5 PM");
    // Without this the last check would also pass if nothing had scrolled at all.
    EXPECT_NE(scrolled, before);
    control->setItems(sessions(50));
    control->setItems({});
    control->next();
    // Gives a late jump the time to happen before the places are compared.
    QTest::qWait(50);
    EXPECT_EQ(placeOfText("5 PM"), scrolled);
}

TEST_F(CalendarControlTest, TheTextOfAHalfScrolledSessionStaysInItsBlock) {
    control->setItems(
        {{at("2025-05-14T08:00:00"), at("2025-05-14T09:00:00"), "Wedding - Maximiliana Van den Berg"}});
    // At 60 pixels an hour the view now begins at 8:15, which leaves 45 of the session's 60 pixels
    // for its text.
    scroller("contentHeight")->setProperty("contentY", 8 * 60 + 15);
    ASSERT_TRUE(sees("8:00 – 9:00"));
    window->grabWindow();
    const QQuickItem *times = find("8:00 – 9:00");
    EXPECT_LE(times->y() + times->height(), times->parentItem()->height());
}

TEST_F(CalendarControlTest, WhatHasGoneIsNoLongerSeen) {
    const QPoint place = placeOf(2, 13 * 60);
    // Looks at the rendered pixel, because an item can be gone while its picture remains.
    const auto color = [&] { return window->grabWindow().pixelColor(place); };
    const QColor empty = color();
    control->setItems({{at("2025-05-14T12:00:00"), at("2025-05-14T14:00:00"), "Wedding", 0xb3261e}});
    EXPECT_TRUE(waitFor([&] { return color() != empty; }));
    control->setItems({});
    EXPECT_TRUE(waitFor([&] { return color() == empty; }));
}

TEST_F(CalendarControlTest, TodayAndNowMoveOn) {
    device.time = at("2025-05-14T23:59:59.950");
    // Made after the clock was set, so it starts 50 milliseconds before midnight. The clock stands
    // still, and the 100 added below carry it into Thursday, column 3.
    CalendarControl late;
    EXPECT_EQ(late.minute(), 1439);
    const auto isToday = [&](int day) { return late.days()[day].toMap()["isToday"].toBool(); };
    EXPECT_TRUE(isToday(2));
    device.time += 100;
    EXPECT_TRUE(waitFor([&] { return isToday(3); }));
    EXPECT_EQ(late.minute(), 0);
}

TEST_F(CalendarControlTest, TheLineOfThePresentMovesOnBehindTheSessions) {
    device.time = at("2025-05-14T10:40:59.900");
    // The old control stays alive in before, as the calendar refers to it until the next line
    // hands over the new one.
    const auto before = std::exchange(control, std::make_unique<CalendarControl>());
    calendar->setProperty("control", QVariant::fromValue(control.get()));
    const auto color = [&](int minute) { return window->grabWindow().pixelColor(placeOf(2, minute)); };
    ASSERT_TRUE(waitFor([&] { return color(640) != color(646); }));
    const QColor line = color(640), empty = color(646);
    // From 10:40 to 10:46, so the line moves 6 pixels, from minute 640 to 646.
    device.time += 6 * 60'000;
    EXPECT_TRUE(waitFor([&] { return color(646) == line; }));
    EXPECT_EQ(color(640), empty);
    control->setItems({{at("2025-05-14T10:00:00"), at("2025-05-14T12:00:00"), "Wedding", 0x3366cc}});
    // Minute 700 is in the same session but away from the line. Equal colors mean that the session
    // covers the line; the second condition makes sure that the session has been drawn.
    EXPECT_TRUE(waitFor([&] { return color(646) == color(700) && color(646) != empty; }));
}

// Not a test: takes pictures of the calendar to look at, in KESTROW_PICTURES.
TEST_F(CalendarControlTest, DISABLED_Pictures) {
    control->columnHeaderFunction = [](int column) {
        return ColumnHeader{QString("Ann Lee %1").arg(column), column < 11 ? 0x0ff000u : 0xff0000u};
    };
    control->setColumnCount(12);
    control->setItems(sessions(220));
    // Each of the four sizes gets five pictures, and the names tell the view and the size, so none
    // overwrites another.
    for (const auto &[size, name] : {std::pair(QSize(1180, 820), "landscape"),
                                     {QSize(820, 1180), "portrait"},
                                     {QSize(390, 844), "phone"},
                                     {QSize(844, 390), "turned"}}) {
        window->resize(size);
        control->setView(CalendarControl::Day);
        picture(QString("calendar-day-%1").arg(name));
        control->setView(CalendarControl::Week);
        picture(QString("calendar-week-%1").arg(name));
        control->setView(CalendarControl::Month);
        picture(QString("calendar-month-%1").arg(name));
        control->setView(CalendarControl::Day, true);
        picture(QString("calendar-team-day-%1").arg(name));
        control->setView(CalendarControl::Week, true);
        picture(QString("calendar-team-week-%1").arg(name));
    }
}
