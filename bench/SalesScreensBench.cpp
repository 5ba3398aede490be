/*
 * Runs the real window on a generated database and prints two comparisons. First it opens the
 * Invoices screen, waits until all sales are listed, and replays the statements heard meanwhile
 * through SQLite alone; it also notes the first rows, the longest freeze and the growth in memory.
 * Then it opens the sale with 200 lines and times taps on an item against adding a row to a bare
 * QML list. The order in main() matters: the database is filled before the listening starts, and
 * the window is made after it.
 */
#include "Replay.h"
#include "platform/device/Device.h"
#include "records/authentication/Permissions.h"
#include "records/authentication/Role.h"
#include "ui/Window.h"
#include "ui/controls/RecordRows.h"
#include "ui/views/DetailSectionView.h"
#include "ui/views/SplitView.h"

#include <QDir>
#include <QElapsedTimer>
#include <QFile>
#include <QGuiApplication>
#include <QQuickView>
#include <QQuickWindow>
#include <QTemporaryDir>
#include <QTextStream>

#include <algorithm>

// What a long-lived studio must not slow down: the list of all its sales, against the same statements through
// SQLite's C interface, and a tap on an item while a sale has 200 lines, against a list that does nothing
// else.

namespace {

// BareList repeats the 200 as a plain number in its loop, so a change of Lines has to be made
// there too.
constexpr int Sales = 30000, Lines = 200;

// Gives the app a temporary storage folder, so a run starts without stored data and leaves none
// behind.
class BenchDevice : public Device {
public:
    QString storageFolder() const override { return m_storage.path(); }
    QString installFolder() const override {
        // The folder above the one with the seed: for a/b/seed it is a/b/.., which is a.
        return QFileInfo(QStringLiteral(KESTROW_SEED)).dir().filePath(QStringLiteral(".."));
    }

private:
    QTemporaryDir m_storage;
};

// Ten years of sales with four lines and two payments each, and a last one with many lines.
QString fill(const QString &storage) {
    const QString path = QDir(storage).filePath(QStringLiteral("db/Kestrow.s3db"));
    QDir(storage).mkpath(QStringLiteral("db"));
    QFile::copy(QStringLiteral(KESTROW_SEED), path);
    QFile::setPermissions(path, QFile::ReadOwner | QFile::WriteOwner);
    // Appends "FROM n" itself, so the text passed in must end with the list of selected values.
    const auto each = [](int count, const std::string &insert) {
        return "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < " +
               std::to_string(count) + ") INSERT INTO " + insert + " FROM n";
    };
    // Sale i is dated i times 10,000 seconds before now. Sale 1 is thus the newest, and sale 30000
    // lies about nine and a half years back.
    const std::string now = std::to_string(device().now());
    std::vector<std::string> statements{
        "BEGIN",
        each(Sales, "tblusers (UserID, StudioID, UserFirst, UserLast, UserType, UserShownInList) SELECT i, "
                    "'kestrow', 'Ann', 'Lee ' || i, 'Customer', 1"),
        each(Sales, "tblinvoices (InvoiceID, StudioID, InvoiceNumber, CustomerID, OrderDate, FirstTaxValue) "
                    "SELECT i, 'kestrow', i, i, " +
                        now + " - i * 10000000, 8.25"),
        each(50, "tblproducts (ProductID, StudioID, ProductName, ProductTypeName, ProductPrice) SELECT i, "
                 "'kestrow', 'Print ' || i, 'Photo', 12.5")};
    for (const char *line : {"Print", "Canvas", "Album", "Frame"})
        statements.push_back(each(Sales, std::string("jtblinvoiceproduct (InvoiceID, ProductName, "
                                                     "ProductPrice, PhotoID, Quantity) SELECT i, '") +
                                             line + "', 40.5, 7, 2"));
    // Sale 1 already has four lines from the loop above, so 196 more make it 200.
    statements.push_back(each(Lines - 4,
                              "jtblinvoiceproduct (InvoiceID, ProductName, ProductPrice, Quantity) "
                              "SELECT 1, 'Print ' || i, 12.5, 1"));
    for (const char *amount : {"60", "50.25"})
        statements.push_back(each(Sales, std::string("tblledgerentries (StudioID, InvoiceID, "
                                                     "LedgerEntryAmount, LedgerEntryIsRevenue, "
                                                     "LedgerEntryForInvoice) SELECT 'kestrow', i, ") +
                                             amount + ", 1, 1"));
    statements.push_back("COMMIT");
    Replay(path.toStdString(), statements).run();
    return path;
}

// Finds a line such as "VmRSS: 204800 kB" and returns its number in megabytes, here 200. The
// result is 0 if the file can't be opened or has no such line.
double megabytes(const char *name) {
    QFile status(QStringLiteral("/proc/self/status"));
    if (status.open(QFile::ReadOnly))
        for (const QByteArray &line : status.readAll().split('\n'))
            if (line.startsWith(name))
                return line.simplified().split(' ').value(1).toDouble() / 1024;
    return 0;
}

template <class Condition>
void waitFor(const Condition &condition) {
    // Sleeps until an event arrives and then looks again, so the condition must be one that
    // changes through events. There is no time limit.
    while (!condition())
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
}

double milliseconds(const QElapsedTimer &timer) {
    return static_cast<double>(timer.nsecsElapsed()) / 1e6;
}

// Takes a copy, because nth_element reorders it. The list must not be empty; of 41 times it
// returns the 21st smallest, so a few slow runs don't count.
double median(std::vector<double> times) {
    std::ranges::nth_element(times, times.begin() + times.size() / 2);
    return times[times.size() / 2];
}

// Null if the view has no property of that name, or one of another type.
RecordRows *rowsOf(const View *view, const char *name) {
    return view->property(name).value<RecordRows *>();
}

// The time until a list on the screen shows one row more and another text.
template <class Change>
double timeToPicture(QQuickWindow *window, const Change &change) {
    std::vector<double> times;
    // Every run adds a row, so both lists grow by 41 while they are measured and stay comparable.
    for (int run = 0; run < 41; ++run) {
        QElapsedTimer timer;
        timer.start();
        change();
        QCoreApplication::processEvents();
        // Renders the window and reads the picture back, so the time includes the drawing and not
        // just the change to the model.
        window->grabWindow();
        times.push_back(milliseconds(timer));
    }
    return median(times);
}

// What the editor shows, drawn by plain lists over plain models.
const char *const BareList = R"(
import QtQuick
Rectangle {
    function add() {
        lines.append({name: "Print 50", price: "$12.50"});
        list.positionViewAtEnd();
        total.text = balance.text = "$" + lines.count;
    }
    ListModel { id: lines }
    Component.onCompleted: {
        for (let i = 0; i < 200; ++i)
            lines.append({name: "Print 50", price: "$12.50"});
    }
    component Label: Text { font { family: "Inter"; pixelSize: 16 } }
    component Strong: Label { font.weight: Font.DemiBold }
    component Line: Rectangle { height: 1; color: "silver"; anchors { left: parent.left; right: parent.right; bottom: parent.bottom } }
    ListView {
        y: 190
        width: 400
        height: parent.height - y
        clip: true
        model: 50
        delegate: Item {
            width: 400
            height: 58
            Label { x: 25; y: 10; text: "Print " + index }
            Label { x: 25; y: 32; text: "Product"; font.pixelSize: 13 }
            Label { anchors { right: parent.right; rightMargin: 52; verticalCenter: parent.verticalCenter } text: "$12.50" }
            Text { x: 360; y: 17; text: "add_circle_outline"; font { family: "Material Icons"; pixelSize: 24 } }
            Line {}
        }
    }
    Rectangle {
        x: 433
        y: 180
        width: 714
        height: parent.height - 292
        radius: 14
        border.width: 1
        ListView {
            id: list
            anchors { fill: parent; margins: 6 }
            clip: true
            model: lines
            delegate: Item {
                required property string name
                required property string price
                width: 702
                height: 64
                Rectangle {
                    x: 20
                    y: 10
                    width: 56
                    height: 44
                    radius: 8
                    border { width: 1; color: "silver" }
                    Strong { anchors.centerIn: parent; text: "1" }
                }
                Label { x: 90; anchors.verticalCenter: parent.verticalCenter; text: parent.name }
                Strong { anchors { right: parent.right; rightMargin: 134; verticalCenter: parent.verticalCenter } text: parent.price }
                Strong { anchors { right: parent.right; rightMargin: 14; verticalCenter: parent.verticalCenter } text: parent.price }
                Line {}
            }
        }
    }
    Strong { id: total; x: 433; y: parent.height - 52; font.pixelSize: 25 }
    Strong { id: balance; x: 593; y: parent.height - 52; font.pixelSize: 25 }
}
)";

} // namespace

int main(int argc, char **argv) {
    QGuiApplication application(argc, argv);
    QTextStream out(stdout);
    // Locals are destroyed in reverse order: the window goes first and the storage folder last.
    const BenchDevice bench;
    const DeviceInstead inPlace(bench);
    const QString path = fill(bench.storageFolder());

    // After fill(), whose Replay would end the listening, and before the window, since a database
    // that is already open isn't heard.
    Replay::listen();
    Window app(std::make_shared<SecretStore>(QStringLiteral("KestrowBench")));
    waitFor([&] { return app.application.state() != KestrowMobilePOS::Starting; });
    Role role;
    role.name = QStringLiteral("Administrator");
    app.application.buildHomeMenu(Permissions(role));
    // Written before the Invoices screen opens. The wait further down ends only when all 30000
    // sales are listed, however old they are.
    app.application.writeDataObject(
        QStringLiteral("All Time"),
        QDir(bench.storageFolder()).filePath(QStringLiteral("SaveInvoiceTime.obj")));

    // The longest time in which the main loop answered nobody.
    double frozen = 0;
    QElapsedTimer sinceTick;
    QTimer tick;
    // A blocked main loop can't deliver the timer, so a freeze shows as a long gap between two
    // ticks of a timer set to 1 ms.
    QObject::connect(&tick, &QTimer::timeout, &tick, [&] {
        frozen = std::max(frozen, milliseconds(sinceTick));
        sinceTick.start();
    });
    // Throws away the statements of the start, so that the later call returns just those sent
    // since the Invoices screen was opened.
    Replay::taken();
    QFile clear(QStringLiteral("/proc/self/clear_refs"));
    if (clear.open(QFile::WriteOnly))
        clear.write("5"); // the peak begins anew
    clear.close();
    const double before = megabytes("VmRSS");
    QElapsedTimer timer;
    timer.start();
    app.application.switchViews(QStringLiteral("Invoices"));
    ViewNavigator &screens = qobject_cast<DetailSectionView *>(app.shell.navigator.top())->screens;
    const RecordRows *invoices = rowsOf(screens.top(), "invoices");
    // The list may fill in steps, so the time to the first rows and the time to all of them are
    // taken separately.
    waitFor([&] { return invoices->rowCount() > 0; });
    const double first = milliseconds(timer);
    // Started before the timer, so the first tick has something to measure from. What happens
    // before the first rows is not counted as a freeze.
    sinceTick.start();
    tick.start(1);
    waitFor([&] { return invoices->rowCount() == Sales; });
    const double all = milliseconds(timer);
    tick.stop();
    // The peak since it was reset, less what was in use before the screen opened.
    const double memory = megabytes("VmHWM") - before;
    const std::vector<std::string> statements = Replay::taken();
    {
        Replay replay(path.toStdString(), statements);
        // Starts after the statements are prepared. The time is read after the block, so it
        // includes finalising them and closing the database.
        timer.start();
        replay.run();
    }
    const double bare = milliseconds(timer);
    out << "all " << Sales << " sales: " << all << " ms, the bare statements " << bare << " ms, ratio "
        << all / bare << "; first rows after " << first << " ms, longest freeze " << frozen << " ms, "
        << memory << " MB\n";

    // Row 0 has to be sale 1, the newest; with another sale the wait for 200 lines would not end.
    rowsOf(screens.top(), "invoices")->tap(0);
    // Asked for after the tap, because the editor is now the top screen.
    const auto *editor = qobject_cast<SplitView *>(screens.top());
    RecordRows *items = rowsOf(editor->listNavigator.top(), "items");
    const RecordRows *lines = rowsOf(editor->detailsNavigator.top(), "lines");
    waitFor([&] { return lines->rowCount() == Lines && items->rowCount() > 0; });
    bool fadedIn = false;
    // Half a second passes before the measuring, so the opening of the editor doesn't count. The
    // timer's own event wakes the wait.
    QTimer::singleShot(500, [&] { fadedIn = true; });
    waitFor([&] { return fadedIn; });
    // Taps the last item each time, and each tap should add a line to the sale.
    const double tap = timeToPicture(app.window(), [&] { items->tap(items->rowCount() - 1); });

    QQuickView view;
    QFile qml(QDir(bench.storageFolder()).filePath(QStringLiteral("BareList.qml")));
    if (qml.open(QFile::WriteOnly))
        qml.write(BareList);
    qml.close();
    // The root of BareList has no size of its own, so the view must stretch it. With the size of
    // the app's window, both sides draw a picture equally large.
    view.setResizeMode(QQuickView::SizeRootObjectToView);
    view.setSource(QUrl::fromLocalFile(qml.fileName()));
    view.resize(app.window()->size());
    view.show();
    // add() appends a row, scrolls to the end and changes both totals.
    const double list = timeToPicture(&view, [&] { QMetaObject::invokeMethod(view.rootObject(), "add"); });
    out << "a tap on an item with " << Lines << " lines: " << tap << " ms, a bare list " << list
        << " ms, ratio " << tap / list << "\n";
}
