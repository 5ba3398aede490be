/*
 * Drives the whole app window by key events and sets the time of its client list beside that of
 * the bare statements. Typist brings the app to the client list, types into its search field and
 * waits for the frame that shows the result. For each text, main() first records the statements
 * behind the last key, then lets Replay run them in turn with typing, 15 times. Each round erases
 * the text again, so that the next one starts from an empty field.
 */
#include "ManyClients.h"
#include "Replay.h"
#include "platform/device/Device.h"
#include "records/authentication/Permissions.h"
#include "records/authentication/Role.h"
#include "ui/Window.h"
#include "ui/views/DetailSectionView.h"
#include "ui/views/clients/SVNClients.h"
#include "ui/views/clients/ViewClients.h"

#include <QDir>
#include <QElapsedTimer>
#include <QEventLoop>
#include <QFileInfo>
#include <QGuiApplication>
#include <QQuickItem>
#include <QQuickWindow>
#include <QTextStream>
#include <QTimer>

#include <algorithm>

// Typing in the search field of 50,000 clients: from the last key to the picture of the new list, against the
// list's statements alone through SQLite's C interface. It may take 1.5 times as long as they, and one frame.

namespace {

class BenchDevice : public Device {
public:
    QString storageFolder() const override {
        return QFileInfo(ManyClients::database()).dir().filePath(QStringLiteral(".."));
    }
    QString installFolder() const override {
        return QFileInfo(QStringLiteral(KESTROW_SEED)).dir().filePath(QStringLiteral(".."));
    }
};

class Typist {
public:
    // Runs the event loop until the app is ready, opens the clients as an administrator and walks
    // down the navigators to the search. Only the pointer to that search is kept, so the view has
    // to stay open as long as the typist is used. The field needs the focus, because press() sends
    // its keys to the window.
    explicit Typist(Window &app)
        : m_window(*app.window()) {
        while (app.application.state() != KestrowMobilePOS::Ready)
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
        Role role;
        role.name = QStringLiteral("Administrator");
        app.application.buildHomeMenu(Permissions(role));
        app.application.switchViews(QStringLiteral("Clients"));
        const auto *section = qobject_cast<DetailSectionView *>(app.shell.navigator.top());
        const auto *clients = qobject_cast<SVNClients *>(section->screens.top());
        m_search = &qobject_cast<ViewClients *>(clients->listNavigator.top())->search;
        waitForList();
        searchField(m_window.contentItem())->forceActiveFocus();
    }

    void press(int key, const QString &text = {}) {
        for (const QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease}) {
            QKeyEvent event(type, key, Qt::NoModifier, text);
            QCoreApplication::sendEvent(&m_window, &event);
        }
    }

    // Until a frame shows what was found for the text that stands in the field.
    void waitForList() {
        QEventLoop loop;
        QObject::connect(&m_window, &QQuickWindow::frameSwapped, &loop, [&] {
            if (!m_search->property("searching").toBool())
                loop.quit();
        });
        // Asks for one frame in any case; if the search had already ended and nothing else
        // changed, no frame might come and the loop would not end.
        m_window.update();
        loop.exec();
    }

    // Types a text, a key each so many milliseconds, and tells how long the list took after the last one.
    double type(const QString &text, int pause) {
        // All keys but the last come before the timer starts: "ann" with a pause of 200 waits
        // after "a" and after the first "n", and only the second "n" is timed. A text of one
        // letter has no pauses at all.
        for (const QChar character : text.chopped(1)) {
            press(Qt::Key_unknown, character);
            QEventLoop loop;
            QTimer::singleShot(pause, &loop, &QEventLoop::quit);
            loop.exec();
        }
        QElapsedTimer timer;
        timer.start();
        press(Qt::Key_unknown, text.back());
        waitForList();
        const double time = static_cast<double>(timer.nsecsElapsed()) / 1e6;
        if (m_search->property("text") != text || m_search->list.listed() == 0)
            qFatal("Not what was typed: \"%s\", %d rows", qPrintable(m_search->property("text").toString()),
                   m_search->list.listed());
        return time;
    }

    void erase(const QString &text) {
        for (qsizetype i = 0; i < text.size(); ++i)
            press(Qt::Key_Backspace);
        waitForList();
    }

private:
    // Goes depth first through the visible children and returns the first text field, or null if
    // there is none.
    static QQuickItem *searchField(QQuickItem *item) {
        if (item->inherits("QQuickTextField"))
            return item;
        QQuickItem *found = nullptr;
        for (QQuickItem *child : item->childItems())
            if (!found && child->isVisible())
                found = searchField(child);
        return found;
    }

    QQuickWindow &m_window;
    ClientSearch *m_search;
};

double median(std::vector<double> times) {
    std::ranges::sort(times);
    return times[times.size() / 2];
}

} // namespace

int main(int argc, char **argv) {
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(argc, argv);
    const BenchDevice device;
    const DeviceInstead inPlace(device);
    ManyClients::database();
    Replay::listen();
    Window app(std::make_shared<SecretStore>(QStringLiteral("KestrowBench")));
    Typist typist(app);

    QTextStream out(stdout);
    for (const QString &text : {QStringLiteral("a"), QStringLiteral("ann"), QStringLiteral("ordstrom")}) {
        typist.type(text.left(1), 0);
        typist.erase(text.left(1));
        // The last key's own statements, when nothing else is being read.
        typist.type(text, 500);
        const std::vector<std::string> statements = Replay::taken();
        typist.erase(text);
        // Searches from the end for the last count, with which the last key's search begins. A
        // reverse iterator's base() points one past its element, so base() - 1 is the count
        // itself: found at index 7 of 10, it gives statements 7 to 9. The list must contain such a
        // count.
        const auto count = std::ranges::find_if(statements.rbegin(), statements.rend(), [](const auto &one) {
            return one.find("AS COUNT FROM main.tblusers") != std::string::npos;
        });
        Replay replay(ManyClients::database().toStdString(), {count.base() - 1, statements.end()});

        std::vector<double> alone, slow, fast;
        for (int run = 0; run < 15; ++run) {
            QElapsedTimer timer;
            timer.start();
            replay.run();
            alone.push_back(static_cast<double>(timer.nsecsElapsed()) / 1e6);
            for (const int pause : {200, 0}) {
                (pause ? slow : fast).push_back(typist.type(text, pause));
                typist.erase(text);
            }
        }
        // One and a half times the statements plus a frame at 60 Hz: 10 ms alone would allow about
        // 31.7 ms. The limit is only printed.
        const double most = median(alone) * 1.5 + 1000 / 60.0;
        out << "\"" << text << "\": statements " << median(alone) << " ms, list " << median(slow)
            << " ms after the last key, " << median(fast) << " ms when typed at once (at most " << most
            << " ms)\n";
        out.flush();
    }
}
