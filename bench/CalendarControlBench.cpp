/*
 * Measures the calendar in a real window, drawn by Qt Quick's software renderer, and prints the
 * times without judging them. main() loads the view with one CalendarControl, compares the medians
 * for 150 and 2,000 sessions in a month, then switches the same control to a day of 12 columns and
 * times the frames while it scrolls. The order matters, as both parts share the window and the
 * control.
 */
#include "ui/controls/calendar/CalendarControl.h"

#include <QElapsedTimer>
#include <QEventLoop>
#include <QGuiApplication>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickView>
#include <QTextStream>

#include <algorithm>
#include <random>

// Two things that a full studio must not slow down: the picture of a month, and scrolling through a day of
// twelve people.

namespace {

// The fixed seed makes the sessions repeat from run to run. Times count in quarters of an hour, 96
// a day: 32 is 8:00 and 32 + 43 is 18:45, and with 1 to 8 quarters of length the last one ends at
// 20:45.
QList<CalendarItem> sessions(QDate first, int days, int count) {
    std::mt19937 generator(7);
    const auto random = [&] { return static_cast<int>(generator() % 0xffffff); };
    const qint64 start = first.startOfDay().toMSecsSinceEpoch();
    QList<CalendarItem> items;
    for (int i = 0; i < count; ++i) {
        const qint64 quarter = qint64(random() % days) * 96 + 32 + random() % 44;
        items.append({start + quarter * 900'000, start + (quarter + 1 + random() % 8) * 900'000,
                      QStringLiteral("Family portrait - Van den Berg Willem"), QRgb(random()),
                      random() % 12});
    }
    return items;
}

// Sorts the caller's list in place and rounds the position down: of 41 times, 0.5 takes index 20,
// the middle one. The list must not be empty.
double at(std::vector<double> &times, double share) {
    std::ranges::sort(times);
    return times[static_cast<size_t>(static_cast<double>(times.size() - 1) * share)];
}

// From the answer of the database to the picture on the screen.
double showMonth(QQuickView &window, CalendarControl &control, const QList<CalendarItem> &items) {
    // Emptied and drawn first, so that the timed picture cannot reuse the items of the run before.
    control.setItems({});
    window.grabWindow();
    QElapsedTimer timer;
    timer.start();
    control.setItems(items);
    window.grabWindow();
    return static_cast<double>(timer.nsecsElapsed()) / 1e6;
}

// The times from frame to frame while the hours move.
std::vector<double> scroll(QQuickView &window, int frames) {
    QQuickItem *hours = nullptr;
    for (QQuickItem *item : window.rootObject()->findChildren<QQuickItem *>())
        if (item->property("contentHeight").toReal() > 1000)
            hours = item;
    std::vector<double> times;
    QElapsedTimer timer;
    QEventLoop loop;
    // Each frame moves the hours, which asks for the next frame, so the loop feeds itself until
    // enough times are there. The first frame only starts the timer. The position grows by 7 and
    // returns to 0 after 100 steps.
    QObject::connect(&window, &QQuickWindow::frameSwapped, &loop, [&] {
        if (timer.isValid())
            times.push_back(static_cast<double>(timer.nsecsElapsed()) / 1e6);
        if (static_cast<int>(times.size()) == frames)
            loop.quit();
        timer.start();
        hours->setProperty("contentY", static_cast<int>(times.size() * 7 % 700));
    });
    // Sets off the first frame; that one moves to 0, which is again a change.
    hours->setProperty("contentY", 1);
    loop.exec();
    return times;
}

} // namespace

int main(int argc, char **argv) {
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(argc, argv);
    QQuickWindow::setTextRenderType(QQuickWindow::NativeTextRendering);
    CalendarControl control;
    QQuickView window;
    window.engine()->addImportPath(QStringLiteral("qrc:/"));
    window.setInitialProperties({{QStringLiteral("control"), QVariant::fromValue(&control)}});
    window.setResizeMode(QQuickView::SizeRootObjectToView);
    window.setSource(QUrl(QStringLiteral("qrc:/Kestrow/controls/calendar/Calendar.qml")));
    window.resize(1180, 820);
    window.show();
    QTextStream out(stdout);

    control.setView(CalendarControl::Month);
    const QDate month(control.currentDate().year(), control.currentDate().month(), 1);
    const QList<CalendarItem> few = sessions(month, 28, 150), many = sessions(month, 28, 2000);
    std::vector<double> fewTimes, manyTimes;
    // Small and large months take turns, so that a slow spell of the machine touches both.
    for (int run = 0; run < 41; ++run) {
        fewTimes.push_back(showMonth(window, control, few));
        manyTimes.push_back(showMonth(window, control, many));
    }
    const double fewTime = at(fewTimes, 0.5), manyTime = at(manyTimes, 0.5);
    out << "month: 150 sessions " << fewTime << " ms, 2000 sessions " << manyTime << " ms, ratio "
        << manyTime / fewTime << "\n";

    control.setColumnCount(12);
    control.setView(CalendarControl::Day, true);
    for (const int count : {0, 200}) {
        control.setItems(sessions(control.currentDate(), 1, count));
        std::vector<double> times = scroll(window, 400);
        out << "scrolling 12 columns with " << count << " sessions: half of the frames within "
            << at(times, 0.5) << " ms, 95 of 100 within " << at(times, 0.95) << " ms\n";
    }
}
