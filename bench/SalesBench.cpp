/*
 * Times saving a sale and reading the list through InvoiceDbCache, and sets both against the bare
 * statements. App opens a generated database and builds the cache on it; ReadAll and Save add a
 * run() that starts the work and waits in the event loop for its end. throughCache times run()
 * itself, while throughSqlite records what one run() sends to the database and times a Replay of
 * that. readPage times just the first 25 sales, for a large and a small studio.
 */
#include "Replay.h"
#include "dbCache/financial/InvoiceDbCache.h"
#include "records/addressbook/User.h"
#include "records/financial/InvoiceProduct.h"
#include "records/financial/LedgerEntry.h"

#include <QEventLoop>
#include <QFile>
#include <QTemporaryDir>

#include <benchmark/benchmark.h>

#include <map>

// Saving a sale, against the same statements through SQLite's C interface; and the first page of the list,
// against that of a studio with few sales.

namespace {

constexpr int Many = 30000, Few = 300, PageSize = 25;

// A studio with that many sales, each with three lines and two payments.
const QString &databasePath(int sales) {
    static const QTemporaryDir folder;
    static std::map<int, QString> paths;
    // An empty path means that the database for this count isn't built yet. Later calls get the
    // same file, with whatever was saved to it since.
    QString &path = paths[sales];
    if (path.isEmpty()) {
        path = folder.filePath(QStringLiteral("Kestrow%1.s3db").arg(sales));
        QFile::copy(QStringLiteral(KESTROW_SEED), path);
        QFile::setPermissions(path, QFile::ReadOwner | QFile::WriteOwner);
        const std::string each = "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < " +
                                 std::to_string(sales) + ") INSERT INTO ";
        // The dates are scattered, so they don't follow the IDs: sale 1 lies 7919 seconds after
        // the start, sale 127 just 5710.
        std::vector<std::string> fill{
            "BEGIN",
            each + "tblusers (UserID, StudioID, UserFirst, UserLast) SELECT i, 'north', 'Ann', 'Lee ' || i "
                   "FROM n",
            each + "tblinvoices (InvoiceID, StudioID, InvoiceNumber, CustomerID, OrderDate, InvoiceTotal) "
                   "SELECT "
                   "i, 'north', i, i, 1700000000000 + i * 7919 % 1000003 * 1000, 120.5 FROM n"};
        // Each pass adds one line to every sale, so the lines of one sale are not inserted next to
        // each other.
        for (int line = 0; line < 3; ++line)
            fill.push_back(each +
                           "jtblinvoiceproduct (InvoiceID, ProductName, ProductPrice, Quantity) SELECT i, "
                           "'Print', 40, 1 FROM n");
        for (int payment = 0; payment < 2; ++payment)
            fill.push_back(each +
                           "tblledgerentries (StudioID, InvoiceID, LedgerEntryAmount, LedgerEntryIsRevenue, "
                           "LedgerEntryForInvoice) SELECT 'north', i, 60, 1, 1 FROM n");
        fill.push_back("COMMIT");
        Replay(path.toStdString(), fill).run();
    }
    return path;
}

// What each measurement needs to work with the cache. The cache is declared last, so it is
// destroyed before the studio, the connection and the loop.
struct App {
    QEventLoop loop;
    std::shared_ptr<SqlConnection> connection = std::make_shared<SqlConnection>();
    StudioPtr studio = std::make_shared<Studio>();
    std::unique_ptr<InvoiceDbCache> invoices;

    explicit App(int sales) {
        studio->studioName = QStringLiteral("north");
        // The cache is made after the loop has ended, when the connection has answered. The
        // studio's name must be the 'north' of the generated rows.
        connection->open(databasePath(sales), [this](const SqlAnswer &) { loop.quit(); });
        loop.exec();
        invoices = std::make_unique<InvoiceDbCache>(connection, studio);
    }
};

// The list of all invoices, from the first one on.
void readList(App &app, int length) {
    app.invoices->getPageInTimeframe(app.studio, 0, 0, 0, length, true, false,
                                     {&app.loop, [&](const QList<InvoicePtr> &page) {
                                          // Stops the program rather than timing a partial answer.
                                          // The size is compared first, so last() isn't called on
                                          // an empty page.
                                          if (page.size() != length || page.last()->products.size() != 3 ||
                                              page.last()->payments.size() != 2)
                                              qFatal("not the whole list");
                                          app.loop.quit();
                                      }});
    app.loop.exec();
}

// As far as the screen shows it.
template <int Sales>
void readPage(benchmark::State &state) {
    App app(Sales);
    for (auto _ : state)
        readList(app, PageSize);
}

struct ReadAll : App {
    ReadAll()
        : App(Few) {}
    void run() { readList(*this, Few); }
};

// The editor's save of a sale with 20 lines and 3 payments.
struct Save : App {
    InvoicePtr sale = std::make_shared<Invoice>();

    Save()
        : App(Few) {
        sale->invoiceID = 7; // the service has it
        sale->customer->userID = 7;
        sale->customer->lastName = QStringLiteral("Lee 7");
        for (int i = 0; i < 20; ++i) {
            sale->products.append(std::make_shared<InvoiceProduct>());
            sale->products.last()->name = QStringLiteral("Print %1").arg(i);
        }
        for (int i = 0; i < 3; ++i)
            sale->payments.append(std::make_shared<LedgerEntry>());
        // The first save of the new lines and payments happens here, so the runs that are timed or
        // recorded save a sale that was saved before.
        run();
    }
    void run() {
        // sale becomes the copy and shown keeps the former object, so the queue item gets the new
        // state and the one before it.
        const InvoicePtr shown = std::exchange(sale, sale->copy());
        // One more dot with each run, so there is a change to save every time.
        sale->note += u'.';
        const auto ended = [&](const QueueItemPtr &) { loop.quit(); };
        invoices->updateItem(std::make_shared<QueueItem>(QueueItem::UpdateConst, sale, shown, ended));
        loop.exec();
        if (sale->dbError)
            qFatal("not saved");
    }
};

template <class Work>
void throughCache(benchmark::State &state) {
    // Opening the database, and for Save the first save, is done here, outside the timed loop.
    Work work;
    for (auto _ : state)
        work.run();
}

template <class Work>
void throughSqlite(benchmark::State &state) {
    // Static, because the library may call this function several times: each kind of work is
    // recorded once.
    static const std::vector<std::string> texts = [] {
        // Has to come before listen(): building the database makes a Replay, which would end the
        // listening.
        databasePath(Few);
        Replay::listen();
        Work work;
        // Drops what the constructor of Work has sent, so just one run() is kept.
        Replay::taken();
        work.run();
        return Replay::taken();
    }();
    Replay replay(databasePath(Few).toStdString(), texts);
    for (auto _ : state)
        replay.run();
}

} // namespace

#define MEASURE(way, name) BENCHMARK(way)->Name(name)->UseRealTime()->Unit(benchmark::kMillisecond)

// RatioReporter pairs the ways by the text before the slash, which must be the same in both, and
// compares with the one registered last. Here that is SQLite, and for the pages the studio with
// 300 sales.
MEASURE(throughCache<Save>, "Save a sale of 20 lines and 3 payments (at most 1.5 times)/cache");
MEASURE(throughSqlite<Save>, "Save a sale of 20 lines and 3 payments (at most 1.5 times)/SQLite");
MEASURE(throughCache<ReadAll>, "Read the list of all sales (at most 1.5 times)/cache");
MEASURE(throughSqlite<ReadAll>, "Read the list of all sales (at most 1.5 times)/SQLite");
MEASURE(readPage<Many>, "First page of the sales (as long for 30000 as for 300)/30000 sales");
MEASURE(readPage<Few>, "First page of the sales (as long for 30000 as for 300)/300 sales");
