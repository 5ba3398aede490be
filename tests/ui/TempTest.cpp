/*
 * Plays through calendars, pop-ups and lists and shows what happened, as warnings in the log and
 * as pictures, for a person to judge. Tests build their own callouts or controls, or store records
 * and switch views, then send keys, drags or touches. Between these steps they grab the window and
 * wait, which lets animations and layout go on. Several collect their grabs in a list that sheet()
 * joins into one image.
 */
#include "records/addressbook/Tag.h"
#include "ui/ScreenTest.h"
#include "ui/callouts/ContextMenu.h"
#include "ui/callouts/ListCallout.h"
#include "ui/callouts/NotesCallout.h"
#include "ui/callouts/SelectDate.h"
#include "ui/controls/ContextableList.h"
#include "ui/controls/calendar/CalendarControl.h"
#include "ui/views/DetailSectionView.h"
#include "ui/views/calendar/DateTimeChoicePopup.h"
#include "ui/views/home/InformationView.h"

#include <QPainter>
#include <QQmlComponent>
#include <QQmlContext>
#include <QTest>
// Puts all pictures into one grid whose cells have the size of the widest and the highest of them,
// so pictures of different sizes don't overlap.
static void sheet(const QString &name, const QList<QImage> &images, int columns) {
    int w = 0, h = 0;
    for (const QImage &i : images) {
        w = std::max(w, i.width());
        h = std::max(h, i.height());
    }
    // Rounds up, so a last row that isn't full is counted too: 10 pictures in 3 columns give (10 +
    // 2) / 3 = 4 rows.
    const int rows = (images.size() + columns - 1) / columns;
    QImage all(columns * (w + 6), rows * (h + 6), QImage::Format_RGB32);
    // The 6 pixels between the cells and the space beside smaller pictures keep this colour, which
    // makes their edges visible.
    all.fill(Qt::magenta);
    QPainter painter(&all);
    // Fills row after row: in 3 columns, picture 7 goes to column 1 of row 2, both counted from 0.
    for (int i = 0; i < images.size(); ++i)
        painter.drawImage(i % columns * (w + 6), i / columns * (h + 6), images[i]);
    painter.end();
    // save() makes no folders, so this one must be there before the test runs.
    all.save("/tmp/h3pic/" + name + ".png");
}

// Starts in the calendar. The tests that need another place switch the view themselves.
class Temp : public ScreenTest {
protected:
    Temp()
        : ScreenTest("Calendar") {}
    // Gives the middle of what bears the text, in the window's coordinates, for use in drags and
    // touches. The window is drawn, left alone for 300 milliseconds and drawn again, so that a
    // pop-up which is still moving has come to rest before it is measured. Without such an item
    // the result is the point (0, 0).
    QPoint placeOf(const QString &text) {
        EXPECT_TRUE(sees(text)) << text.toStdString();
        window->grabWindow();
        QTest::qWait(300);
        window->grabWindow();
        const QQuickItem *item = find(text);
        return item ? item->mapToScene(item->boundingRect().center()).toPoint() : QPoint();
    }
    // Given to each SelectCallback as the object that asks, in the place of a real screen.
    QObject asker;
};

// Prints the depth of the navigator before and after seven switches to the same section, which
// shows whether repeated switches pile up screens.
TEST_F(Temp, Warnings) {
    for (const char *section : {"Calendar", "Scheduler", "Agenda"}) {
        qWarning("section %s", section);
        app->application.switchViews(section);
        window->grabWindow();
        QTest::qWait(100);
        qWarning("depth %d", app->shell.navigator.depth());
        for (int i = 0; i < 7; ++i) {
            app->application.switchViews("Setup");
            QTest::qWait(60);
        }
        qWarning("depth %d", app->shell.navigator.depth());
        // Goes back to the first screen, so that the next section starts from the same depth.
        while (app->shell.navigator.depth() > 1) {
            app->shell.navigator.top()->back();
            window->grabWindow();
            QTest::qWait(100);
        }
    }
}

// Drags the hour wheel by different distances, with and without a rest at the end, and prints the
// hour right after the drag, after a second and as OK returns it. The three show whether the wheel
// settles on what is finally chosen.
TEST_F(Temp, Wheel) {
    QList<QDateTime> times;
    const QDateTime start(QDate(2026, 5, 9), QTime(9, 0));
    for (int way : {40, 80, 60, 25})
        for (bool slow : {false, true}) {
            app->shell.callouts.push(std::make_unique<DateTimeChoicePopup>(
                SelectCallback<QDateTime>{&asker, [&](const QDateTime &t) { times.append(t); }}, start));
            // Measured anew in each round, since each round opens a pop-up of its own.
            const QPoint nine = placeOf("9 AM");
            qWarning() << nine;
            picture(QString("wheel-%1-%2").arg(way).arg(slow));
            int n = 0;
            // The finger moves upwards by the distance. In a slow round it then rests until the
            // condition has been asked 21 times, as ++n > 20 is first true when n is 21; otherwise
            // no condition is given.
            drag(nine, nine - QPoint(0, way), 0,
                 slow ? std::function<bool()>([&] { return ++n > 20; }) : nullptr);
            // Reads the hour from the pop-up itself. The cast is unchecked, so this may be called
            // just while the pop-up is the top callout, that is before OK.
            const auto c = [&] {
                return static_cast<DateTimeChoicePopup *>(app->shell.callouts.top())
                    ->property("choice")
                    .value<DateChoice *>()
                    ->hour();
            };
            qWarning() << "now" << c();
            QTest::qWait(1000);
            qWarning() << "rest" << c();
            tap("OK");
            seesNot("OK");
            qWarning() << way << slow << times.last();
        }
    app->shell.callouts.push(std::make_unique<DateTimeChoicePopup>(
        SelectCallback<QDateTime>{&asker, [&](const QDateTime &t) { times.append(t); }}, start));
    sees("9 AM");
    // Looks for the wheel by the class of the item with the focus, since it bears no text to
    // search for. After 70 steps it gives up.
    for (int i = 0; i < 70; ++i) {
        QTest::keyClick(window, Qt::Key_Tab);
        qWarning() << i << window->activeFocusItem();
        if (QString(window->activeFocusItem()->metaObject()->className()).contains("Wheel") ||
            window->activeFocusItem()->inherits("QQuickTumbler"))
            break;
    }
    QTest::keyClick(window, Qt::Key_Down);
    QTest::qWait(500);
    picture("wheel-keys");
    tap("OK");
    seesNot("OK");
    qWarning() << "keys" << times.last();
}

// Shows a list of 39 tags that isn't part of any screen, and drags it slowly to see when a press
// counts as a choice, a hold or a scroll.
TEST_F(Temp, Mouse) {
    ContextableList rows(app->shell);
    rows.labelFunction = &Record::listName;
    QList<RecordPtr> tags;
    for (int i = 1; i < 40; ++i) {
        const auto tag = std::make_shared<Tag>();
        tag->tagID = i;
        tag->name = QString("Tag %1").arg(i);
        tags.append(tag);
    }
    rows.setRecords(tags);
    rows.contextMenuItems = {"Edit Tag", "Delete Tag"};
    QQmlComponent component(qmlEngine(window));
    // The high z puts the list above the app's own screen, so that the mouse reaches it first.
    component.setData("import Kestrow\nRecordList { width: 400; height: 600; z: 9 }", QUrl("qrc:/Kestrow/"));
    std::unique_ptr<QQuickItem> list(qobject_cast<QQuickItem *>(component.create(qmlContext(window))));
    list->setProperty("model", QVariant::fromValue(&rows));
    // Sets the item in which the list is drawn. The unique_ptr still owns it.
    list->setParentItem(window->contentItem());
    window->grabWindow();
    QObject::connect(&rows, &RecordRows::chosen,
                     [&](const RecordPtr &r) { qWarning() << "chosen" << r->listName(); });
    QObject::connect(&rows, &RecordRows::held,
                     [&](const RecordPtr &r) { qWarning() << "held" << r->listName(); });
    // 40 moves, 50 milliseconds apart, last 2 seconds and cover 40, 80 or 200 pixels. The first is
    // slow enough for a hold to come in between.
    for (const int step : {1, 2, 5}) {
        QPoint place(100, 500);
        QTest::mousePress(window, Qt::LeftButton, {}, place);
        for (int i = 0; i < 40; ++i) {
            place -= QPoint(0, step);
            QTest::mouseMove(window, place);
            QTest::qWait(50);
        }
        // Rests before letting go, so that a hold has time to happen while the button is still
        // down.
        QTest::qWait(900);
        qWarning() << step << "depth" << app->shell.callouts.depth() << list->property("contentY");
        QTest::mouseRelease(window, Qt::LeftButton, {}, place);
        // Closes what a hold may have opened, so that the next speed starts from the bare list.
        while (app->shell.callouts.top())
            app->shell.callouts.top()->back();
        QTest::qWait(300);
    }
    // The list draws from rows, so it goes before them.
    list.reset();
}

// Holds a finger on the box beside a tag for longer than a tap, and prints how many tags OK then
// returns.
TEST_F(Temp, Box) {
    QList<QList<RecordPtr>> answers;
    QList<TagPtr> tags;
    for (int i = 1; i < 4; ++i) {
        const auto tag = std::make_shared<Tag>();
        tag->tagID = i;
        tag->name = QString("Tag %1").arg(i);
        tags.append(tag);
    }
    auto callout = std::make_unique<ListCallout>(
        "Tags",
        SelectCallback<QList<RecordPtr>>{&asker, [&](const QList<RecordPtr> &a) { answers.append(a); }});
    callout->show(tags, {});
    app->shell.callouts.push(std::move(callout));
    // 60 pixels to the left of the middle of the text, where the box is.
    const QPoint box = placeOf("Tag 2") - QPoint(60, 0);
    window->grabWindow();
    // Creating a device registers it with Qt, so one is made and kept for the whole run.
    static QPointingDevice *const finger = QTest::createTouchDevice();
    // Each touchEvent() sends what it has gathered when its statement ends, so press and release
    // arrive as separate events.
    QTest::touchEvent(window, finger).press(0, box, window);
    QTest::qWait(900);
    QTest::touchEvent(window, finger).release(0, box, window);
    QTest::qWait(50);
    picture("box");
    tap("OK");
    qWarning() << answers.size() << answers[0].size();
}

// Steps through the pop-up with Tab in three window sizes, to see where the focus frame is drawn.
TEST_F(Temp, Frames) {
    const QDateTime start(QDate(2026, 5, 9), QTime(9, 0));
    for (const QSize size : {QSize(1180, 820), QSize(390, 844), QSize(844, 390)}) {
        window->resize(size);
        QTest::qWait(100);
        app->shell.callouts.push(std::make_unique<DateTimeChoicePopup>(
            SelectCallback<QDateTime>{&asker, [&](const QDateTime &) {}}, start));
        QTest::qWait(300);
        QList<QImage> images;
        for (int i = 0; i < 50; ++i) {
            // Keeps the first five and the last five of 50 grabs. Each is taken before its Tab, so
            // picture 0 shows the pop-up as it opened. In the wide window just the upper left part
            // is kept.
            if (i < 5 || i > 44)
                images.append(window->grabWindow().copy(size.width() > 1000 ? QRect(0, 0, 560, 500)
                                                                            : QRect(QPoint(), size)));
            QTest::keyClick(window, Qt::Key_Tab);
            QTest::qWait(30);
        }
        // The upright phone size gets 5 columns and the two wide sizes get 3.
        sheet(QString("frames-%1").arg(size.width()), images,
              size.height() > 800 && size.width() < 1000 ? 5 : 3);
        app->shell.callouts.top()->back();
        QTest::qWait(300);
    }
}

// Follows the pop-up while it opens, once at 9:00 and once six hours later at 15:00.
TEST_F(Temp, Open) {
    const QDateTime start(QDate(2026, 5, 9), QTime(9, 0));
    window->resize(390, 844);
    QTest::qWait(100);
    QList<QImage> images;
    for (int i = 0; i < 2; ++i) {
        app->shell.callouts.push(std::make_unique<DateTimeChoicePopup>(
            SelectCallback<QDateTime>{&asker, [&](const QDateTime &) {}}, start.addSecs(3600 * 6 * i)));
        // The waits add up, so the pictures show about 0.1, 0.3, 0.7, 1.5 and 3.1 seconds after
        // opening. In five columns each opening gets a row of its own.
        for (int wait : {100, 200, 400, 800, 1600}) {
            QTest::qWait(wait);
            images.append(window->grabWindow());
        }
        app->shell.callouts.top()->back();
        QTest::qWait(300);
    }
    sheet("open", images, 5);
}

TEST_F(Temp, Agenda) {
    // Eight in the morning of the day on the test device's clock, so the sessions fall on the day
    // that the app takes for today.
    const qint64 day =
        QDateTime(QDateTime::fromMSecsSinceEpoch(device.time).date(), QTime(8, 0)).toMSecsSinceEpoch();
    // The sessions start 25 minutes apart and last 15 minutes. S6 comes 5 times 25 minutes after
    // 8:00, which gives the "10:05 AM - S6" tapped below.
    for (int i = 0; i < 30; ++i)
        stored(QString("INSERT INTO tblsessions (SessionID, StudioID, SessionName, SessionStartDateTime, "
                       "SessionEndDateTime) "
                       "VALUES (%1, 'kestrow', 'S%1', %2, %3)")
                   .arg(i + 1)
                   .arg(day + i * 1500000)
                   .arg(day + i * 1500000 + 900000));
    app->application.switchViews("Agenda");
    sees("8:00 AM - S1");
    QList<QImage> images;
    const auto grab = [&] {
        QTest::qWait(250);
        images.append(window->grabWindow());
    };
    // Climbs from the first session to the list around it, known by its pinsHeaders property. The
    // result is kept, because that session may later be scrolled out of sight and not be found.
    // The QPointer becomes null if the list is destroyed, and then the search runs again.
    const auto list = [&]() -> QQuickItem * {
        static QPointer<QQuickItem> found;
        for (QQuickItem *item = find("8:00 AM - S1"); item && !found; item = item->parentItem())
            if (item->property("pinsHeaders").isValid())
                found = item;
        return found;
    };
    const auto say = [&](const char *what) {
        qWarning() << what << list()->property("currentIndex") << list()->property("contentY")
                   << window->activeFocusItem();
    };
    // Presses Tab until the focus is on the list or on something inside it, at most 14 times.
    for (int i = 0;
         i < 14 && !(window->activeFocusItem() && list()->isAncestorOf(window->activeFocusItem())) &&
         window->activeFocusItem() != list();
         ++i) {
        QTest::keyClick(window, Qt::Key_Tab);
        say("tab");
    }
    // The steps are 20 down, 6 up, 12 up and 6 down, so Return is pressed 8 rows below the start
    // if each key moves by one row.
    for (int i = 0; i < 20; ++i)
        QTest::keyClick(window, Qt::Key_Down);
    grab();
    say("down");
    for (int i = 0; i < 6; ++i)
        QTest::keyClick(window, Qt::Key_Up);
    grab();
    say("up");
    for (int i = 0; i < 12; ++i)
        QTest::keyClick(window, Qt::Key_Up);
    grab();
    say("up");
    for (int i = 0; i < 6; ++i)
        QTest::keyClick(window, Qt::Key_Down);
    QTest::keyClick(window, Qt::Key_Return);
    grab();
    say("return");
    tap("Save");
    seesNot("Save");
    grab();
    say("saved");
    // Shows whether the keys go on from the same row after the form was closed. The same is tried
    // below after a tap and Cancel.
    QTest::keyClick(window, Qt::Key_Down);
    grab();
    say("down");
    tap("10:05 AM - S6");
    grab();
    tap("Cancel");
    seesNot("Cancel");
    grab();
    say("tapped");
    QTest::keyClick(window, Qt::Key_Down);
    grab();
    say("down");
    sheet("agenda", images, 3);
}

TEST_F(Temp, Bars) {
    const auto at = [](const char *t) { return QDateTime::fromString(t, Qt::ISODate).toMSecsSinceEpoch(); };
    // Fixes the time that the calendar takes for now, so the pictures come out alike on any day.
    device.time = at("2025-05-14T10:40:00");
    CalendarControl control;
    QQmlComponent component(qmlEngine(window));
    component.setData("import QtQuick; import Kestrow;Calendar { anchors.fill: parent }", {});
    // The parent is given at creation, because anchors.fill refers to it from the start.
    std::unique_ptr<QQuickItem> calendar(qobject_cast<QQuickItem *>(
        component.createWithInitialProperties({{"control", QVariant::fromValue(&control)},
                                               {"parent", QVariant::fromValue(window->contentItem())}})));
    // The first two items run from midnight to midnight, over five days and over two, and overlap
    // on the 13th. The others last some hours, two of them close to midnight and two at the end of
    // the week.
    control.setItems(
        {{at("2025-05-13T00:00:00"), at("2025-05-18T00:00:00"), "Photo conference in Chicago", 0x3366cc},
         {at("2025-05-12T00:00:00"), at("2025-05-14T00:00:00"), "Fair", 0xb3261e},
         {at("2025-05-12T09:00:00"), at("2025-05-12T10:00:00"), "Early", 0xb3261e},
         {at("2025-05-12T22:00:00"), at("2025-05-12T23:00:00"), "Late", 0xb3261e},
         {at("2025-05-14T01:00:00"), at("2025-05-14T02:00:00"), "Night", 0xb3261e},
         {at("2025-05-16T12:00:00"), at("2025-05-16T20:00:00"), "Friday", 0xb3261e},
         {at("2025-05-17T12:00:00"), at("2025-05-17T20:00:00"), "Saturday", 0xb3261e}});
    QList<QImage> images;
    for (const QSize size : {QSize(390, 844), QSize(844, 390)}) {
        window->resize(size);
        QTest::qWait(100);
        QQuickItem *columns = nullptr;
        // Finds the part that scrolls sideways by its wide content. An item without this property
        // gives 0 and is passed over.
        for (QQuickItem *item : calendar->findChildren<QQuickItem *>())
            if (item->property("contentWidth").toReal() > 700)
                columns = item;
        // Just the narrow window is pictured at these ten scroll positions, which fill the sheet
        // with two rows of five.
        if (size.width() < 500)
            for (int x : {0, 150, 190, 200, 206, 209, 212, 225, 300, 400}) {
                columns->setProperty("contentX", x);
                QTest::qWait(100);
                images.append(window->grabWindow());
            }
        columns->setProperty("contentX", 0);
        for (int i = 0; i < 60 && images.size() < 10; ++i) {
            QTest::keyClick(window, Qt::Key_Tab);
            QTest::qWait(30);
            if (window->activeFocusItem()->property("lanes").isValid() ||
                window->activeFocusItem()->property("span").isValid()) {
                qWarning() << window->activeFocusItem()->property("text");
                images.append(window->grabWindow());
            }
        }
    }
    sheet("bars", images, 5);
    images.clear();
    control.setView(CalendarControl::Month);
    QTest::qWait(100);
    images.append(window->grabWindow());
    // Jumps to the end of June, from where previous() leads back to May.
    control.setCurrentDate(QDate(2025, 6, 30));
    QTest::qWait(100);
    images.append(window->grabWindow());
    control.previous();
    QTest::qWait(100);
    images.append(window->grabWindow());
    // One drag goes straight up and the other to the left with a slight slant, so the two show how
    // the month answers to each direction. The wait lets it come to rest before the grab.
    drag({400, 350}, {400, 150});
    QTest::qWait(600);
    images.append(window->grabWindow());
    drag({400, 350}, {100, 330});
    QTest::qWait(600);
    images.append(window->grabWindow());
    sheet("months", images, 2);
}

TEST_F(Temp, Clients) {
    // The last names begin with a new letter after every four clients, from A to J, so the list
    // has ten groups.
    for (int i = 0; i < 40; ++i)
        stored(QString("INSERT INTO tblusers (UserID, StudioID, UserFirst, UserLast, UserType, "
                       "UserShownInList) VALUES (%1, 'kestrow', 'A%1', '%2%1', 'Customer', 1)")
                   .arg(i + 1)
                   .arg(QChar('A' + i / 4)));
    app->application.switchViews("Clients");
    sees("A1");
    QTest::qWait(300);
    QList<QImage> images;
    const auto grab = [&] {
        QTest::qWait(250);
        images.append(window->grabWindow());
    };
    // Finds the list once and keeps it, as in the test of the agenda, because the first client may
    // be scrolled away.
    const auto list = [&]() -> QQuickItem * {
        static QPointer<QQuickItem> found;
        for (QQuickItem *item = find("A1"); item && !found; item = item->parentItem())
            if (item->property("pinsHeaders").isValid())
                found = item;
        return found;
    };
    const auto say = [&](const char *what) {
        qWarning() << what << list()->property("currentIndex") << list()->property("contentY")
                   << window->activeFocusItem();
    };
    say("start");
    for (int i = 0;
         i < 14 && !(window->activeFocusItem() && list()->isAncestorOf(window->activeFocusItem())) &&
         window->activeFocusItem() != list();
         ++i) {
        QTest::keyClick(window, Qt::Key_Tab);
        say("tab");
    }
    for (int i = 0; i < 20; ++i)
        QTest::keyClick(window, Qt::Key_Down);
    grab();
    say("down");
    QTest::keyClick(window, Qt::Key_Return);
    grab();
    say("return");
    // Makes the app load its data again and the screen read its list again, to see whether the
    // chosen row, the scroll position and the focus outlast it.
    app->application.loadMemoryVariables();
    app->shell.navigator.readAgain();
    app->shell.navigator.uncover();
    grab();
    say("read");
    {
        // A list may have no current item after it was read again, so the item is printed first
        // and asked further just if it is there.
        QQuickItem *c = list()->property("currentItem").value<QQuickItem *>();
        qWarning() << c;
        if (c)
            qWarning() << c->hasFocus() << c->isEnabled() << c->property("index") << c->property("label")
                       << c->isVisible();
    }
    // One more step shows from which row the keys go on after the list was read again.
    QTest::keyClick(window, Qt::Key_Down);
    grab();
    say("down");
    sheet("clients", images, 2);
}
