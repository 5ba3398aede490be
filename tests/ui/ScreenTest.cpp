/*
 * Plays the user of a running app: it finds what is on the screen by its text, sends touches and
 * keys to the window and waits for the result. start() comes first, since it makes the app and the
 * window that the rest works on. visit() walks the visible items, find() and texts() collect from
 * it, and sees() and seesNot() repeat find() until it fits or the wait ends. Taps by text build on
 * these and end as touches at a point.
 */
#include "ui/ScreenTest.h"

#include "records/authentication/Permissions.h"
#include "records/authentication/Role.h"
#include <QDir>
#include <QElapsedTimer>
#include <QGuiApplication>
#include <QImage>
#include <QStyleHints>
#include <QTest>

void ScreenTest::start() {
    // Ends the old app before the new one is made; the assignment alone would have both alive for
    // a while.
    app.reset();
    app = std::make_unique<Window>(m_secrets);
    window = app->window();
    ASSERT_TRUE(window);
    app->shell.taps.reaction = 0; // a test taps what it sees
    ASSERT_TRUE(waitFor([&] { return app->application.state() != KestrowMobilePOS::Starting; }));
    // Without a section, or if the app isn't ready, the test begins on the screen that the app
    // itself has opened.
    if (m_section.isEmpty() || app->application.state() != KestrowMobilePOS::Ready)
        return;
    Role role;
    role.name = "Administrator";
    app->application.buildHomeMenu(Permissions(role));
    app->application.switchViews(m_section);
}

// Goes from parents to children and skips all that is inside a hidden or empty item. The center
// decides: in a window 390 wide, a text from 360 to 400 counts, one from 380 to 420 doesn't.
void ScreenTest::visit(const std::function<void(QQuickItem *, const QString &)> &seen) const {
    const std::function<void(QQuickItem *)> search = [&](QQuickItem *item) {
        if (!item->isVisible() || item->width() <= 0 || item->height() <= 0)
            return;
        const QRectF place = item->mapRectToScene(item->boundingRect());
        if (const QString text = item->property("text").toString();
            !text.isEmpty() && QRectF(QPointF(), window->size()).contains(place.center()))
            seen(item, text);
        for (QQuickItem *child : item->childItems())
            search(child);
    };
    search(window->contentItem());
}

QQuickItem *ScreenTest::find(const QString &text) const {
    QQuickItem *found = nullptr;
    visit([&](QQuickItem *item, const QString &shown) {
        if (shown == text)
            found = item; // the one drawn last is on top
    });
    return found;
}

QStringList ScreenTest::texts() const {
    QStringList texts;
    visit([&](QQuickItem *, const QString &text) { texts.append(text); });
    return texts;
}

bool ScreenTest::sees(const QString &text) {
    return waitFor([&] { return find(text) != nullptr; });
}

// Also true for a text that hasn't appeared yet, so make sure first that it was there.
bool ScreenTest::seesNot(const QString &text) {
    return waitFor([&] { return find(text) == nullptr; });
}

void ScreenTest::tap(const QString &text) {
    QCoreApplication::processEvents(); // the window may just have been turned
    ASSERT_TRUE(sees(text)) << text.toStdString();
    window->grabWindow(); // lays out what has just appeared, as the next frame would
    const QQuickItem *item = find(text);
    tap(item->mapToScene(item->boundingRect().center()).toPoint());
    QCoreApplication::processEvents();
}

namespace {

QPointingDevice *finger() {
    static QPointingDevice *const finger = QTest::createTouchDevice();
    return finger;
}

} // namespace

void ScreenTest::tap(QPoint place) {
    // In one go: an answer that came in between could take away what is tapped.
    auto touch = QTest::touchEvent(window, finger(), false);
    touch.press(0, place, window).commit(false);
    touch.release(0, place, window).commit();
}

void ScreenTest::tapAgain() {
    tapAgain(app->shell.taps.place().toPoint());
}

// Makes the second tap count as quick: the long limits hold until its events are processed, and
// the 0 afterwards keeps later taps from being paired.
void ScreenTest::tapAgain(QPoint place) {
    const auto setPatience = [this](int milliseconds) {
        QGuiApplication::styleHints()->setMouseDoubleClickInterval(milliseconds);
        app->shell.taps.reaction = milliseconds;
    };
    setPatience(60000);   // however slow this machine is
    window->grabWindow(); // lays out what has just appeared
    tap(place);
    QCoreApplication::processEvents();
    setPatience(0);
}

void ScreenTest::drag(QPoint from, QPoint to, int hold, const std::function<bool()> &until) {
    auto touch = QTest::touchEvent(window, finger(), false);
    touch.press(0, from, window).commit(false);
    if (hold > 0)
        QTest::qWait(hold);
    // The first move follows at once and leads away from there, or a slow machine takes the drag for a hold.
    int step = 1;
    // Skips steps of up to 20 pixels. For a drag of 80 to the right, steps 1 and 2 give 10 and 20,
    // so the first move goes to 30; a drag of 20 or less is one move to its end.
    while (step < 8 && ((to - from) * step / 8).manhattanLength() <= 20)
        ++step;
    for (; step <= 8; ++step) {
        touch.move(0, from + (to - from) * step / 8, window).commit();
        QTest::qWait(8);
    }
    // Waits with the finger still down. A failure is only noted, so that the release is sent in
    // any case.
    if (until) {
        EXPECT_TRUE(waitFor(until));
    }
    touch.release(0, to, window).commit();
}

// For waitFor() or the end of a drag. The clock starts at the first call, not when the condition
// is made.
std::function<bool()> ScreenTest::rested(int milliseconds) {
    return [milliseconds, rest = QElapsedTimer()]() mutable {
        if (!rest.isValid())
            rest.start();
        return rest.elapsed() > milliseconds;
    };
}

void ScreenTest::answer(const QString &button) {
    tap(button);
    ASSERT_TRUE(seesNot(button));
}

void ScreenTest::type(const QString &text) {
    for (const QChar character : text) {
        const int key = character == '\t'   ? Qt::Key_Tab
                        : character == '\n' ? Qt::Key_Return
                                            : Qt::Key_unknown;
        for (const QEvent::Type change : {QEvent::KeyPress, QEvent::KeyRelease}) {
            QKeyEvent event(change, key, {}, character);
            QCoreApplication::sendEvent(window, &event);
        }
        if (key == Qt::Key_unknown)
            QCoreApplication::processEvents();
    }
}

// Sends a press, two repetitions and a release. The release and press of a repetition share one
// timestamp, 2 and then 3, which tells the unmarked one from a real release; the last release
// comes at 4.
void ScreenTest::hold(Qt::Key key) {
    quint64 time = 1;
    const auto send = [&](QEvent::Type change, bool repeats) {
        const QString text = key < Qt::Key_Escape ? QString(QChar(key)).toLower() : QString();
        QKeyEvent event(change, key, {}, 1, 0, 0, text, repeats);
        event.setTimestamp(time);
        QCoreApplication::sendEvent(window, &event);
    };
    send(QEvent::KeyPress, false);
    for (const bool isMarked : {true, false}) { // X11 doesn't mark all repetitions
        ++time;
        send(QEvent::KeyRelease, isMarked);
        send(QEvent::KeyPress, isMarked);
    }
    ++time;
    send(QEvent::KeyRelease, false);
}

// Needs the focus in the first field, whose old text is selected and so replaced. Tabs lead from
// field to field, and the one at the end leaves the last.
void ScreenTest::fill(const QStringList &texts) {
    QTest::keyClick(window, Qt::Key_A, Qt::ControlModifier);
    type(texts.join('\t') + '\t');
}

// Without the folder the window isn't resized either, so no test may count on the new size.
void ScreenTest::picture(const QString &name, QSize size) {
    const QString folder = qEnvironmentVariable("KESTROW_PICTURES");
    if (folder.isEmpty())
        return;
    if (size.isValid())
        window->resize(size);
    QTest::qWait(400); // what fades has faded
    window->grabWindow().save(QDir(folder).filePath(name + ".png"));
}

// The answer arrives through the event loop and is written to a local variable, hence the wait
// before returning. Ask for something that gives a row, as COUNT(*) does; the first column of the
// first row is returned.
QString ScreenTest::stored(const QString &statement) {
    SqlSession session(app->application.dbConn);
    std::optional<SqlAnswer> answer;
    session.run(statement, {}, {}, [&](const SqlAnswer &given) { answer = given; });
    EXPECT_TRUE(waitFor([&] { return answer.has_value(); }));
    EXPECT_FALSE(answer->error) << answer->error.toString().toStdString();
    return answer->rows ? (*answer->rows)[0].text(0) : QString();
}
