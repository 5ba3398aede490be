/*
 * Measures start-up by running its own executable as a child process. Without an argument it is
 * the parent: it starts an "empty" and an "app" child in turn, 21 times each, and prints both
 * medians and their ratio. A child shows its window and ends at the first swapped frame, so the
 * life of the process is the time measured.
 */
#include "platform/device/Device.h"
#include "ui/Window.h"

#include <QDir>
#include <QElapsedTimer>
#include <QFileInfo>
#include <QGuiApplication>
#include <QProcess>
#include <QQuickWindow>
#include <QTemporaryDir>
#include <QTextStream>

#include <algorithm>

// From the start of the process to its first picture: the app against an empty window of Qt Quick Controls.
// Each is started again and again, in turn; the times are medians.

namespace {

class BenchDevice : public Device {
public:
    explicit BenchDevice(const QString &storage)
        : m_storage(storage) {}
    QString storageFolder() const override { return m_storage; }
    // The app looks for its seed in the folder "db" below this one, so this is the parent of the
    // folder that holds the seed.
    QString installFolder() const override {
        return QFileInfo(QStringLiteral(KESTROW_SEED)).dir().filePath(QStringLiteral(".."));
    }

private:
    const QString m_storage;
};

int showFirstPicture(QQuickWindow *window) {
    // _Exit() skips destructors and exit handlers, so tearing down the window doesn't count as
    // start-up time.
    QObject::connect(window, &QQuickWindow::frameSwapped, window, [] { std::_Exit(0); });
    return QGuiApplication::exec();
}

int showEmptyWindow() {
    QQmlApplicationEngine engine;
    engine.loadData("import QtQuick\nimport QtQuick.Controls\nApplicationWindow { visible: true; width: "
                    "1180; height: 820 }");
    return showFirstPicture(qobject_cast<QQuickWindow *>(engine.rootObjects().value(0)));
}

int showApp(const QString &storage) {
    const BenchDevice device(storage);
    // Put in place before the window is made, so that the app already gets its folders from the
    // bench device.
    const DeviceInstead inPlace(device);
    const Window window(std::make_shared<SecretStore>(QStringLiteral("KestrowBench")));
    return showFirstPicture(window.window());
}

double milliseconds(const QStringList &arguments) {
    QElapsedTimer timer;
    timer.start();
    // A child that can't start, crashes or returns another code than 0 stops the whole bench, so
    // no false time enters the medians.
    if (QProcess::execute(QCoreApplication::applicationFilePath(), arguments) != 0)
        qFatal("The window didn't show");
    return static_cast<double>(timer.nsecsElapsed()) / 1e6;
}

} // namespace

int main(int argc, char **argv) {
    QGuiApplication application(argc, argv);
    const QStringList arguments = application.arguments().mid(1);
    if (arguments.value(0) == QLatin1String("empty"))
        return showEmptyWindow();
    if (arguments.value(0) == QLatin1String("app"))
        return showApp(arguments.value(1));

    // All app runs share this folder, so a run finds what the earlier ones left there.
    const QTemporaryDir storage;
    std::vector<double> empty, app;
    for (int run = 0; run < 21; ++run) {
        empty.push_back(milliseconds({QStringLiteral("empty")}));
        app.push_back(milliseconds({QStringLiteral("app"), storage.path()}));
    }
    const auto median = [](std::vector<double> &times) {
        // Of 21 sorted times, the one at index 10 has ten on either side. nth_element() puts just
        // that one in its place, so the 10 must change along with the number of runs.
        std::ranges::nth_element(times, times.begin() + 10);
        return times[10];
    };
    const double emptyTime = median(empty), appTime = median(app);
    QTextStream(stdout) << "empty window " << emptyTime << " ms, app " << appTime << " ms, ratio "
                        << appTime / emptyTime << "\n";
}
