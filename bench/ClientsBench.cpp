#include "Replay.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "records/addressbook/Address.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/UserTag.h"

#include <QEventLoop>
#include <QFile>
#include <QTemporaryDir>

#include <benchmark/benchmark.h>

// What the client screens do all day, against the same statements through SQLite's C interface.

namespace {

constexpr int Clients = 50000;

// A studio with many clients, each with three phones and two tags.
const QString &databasePath() {
    static const QTemporaryDir folder;
    static const QString path = [] {
        const QString path = folder.filePath(QStringLiteral("Kestrow.s3db"));
        QFile::copy(QStringLiteral(KESTROW_SEED), path);
        QFile::setPermissions(path, QFile::ReadOwner | QFile::WriteOwner);
        const std::string each = "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < " +
                                 std::to_string(Clients) + ") INSERT INTO ";
        std::vector<std::string> fill{
            "BEGIN",
            "INSERT INTO tbltags (TagID, StudioID, TagName) VALUES (1, 'north', 'VIP'), (2, 'north', 'Baby')",
            each + "tblusers (UserID, StudioID, UserFirst, UserLast, UserType, UserShownInList, UserEmail)"
                   " SELECT i, 'north', CASE i % 4 WHEN 0 THEN 'Ann' WHEN 1 THEN 'Bob' WHEN 2 THEN 'Joanna'"
                   " ELSE 'Li' END, char(65 + i * 7 % 26) || 'ordstrom ' || i * 7919 % 3001, 'Customer', 1,"
                   " 'client' || i || '@example.com' FROM n"};
        for (const char *number : {"1", "2", "3"}) {
            const std::string id = std::string("i * 3 + ") + number;
            fill.push_back(each + "tblphones (PhoneID, StudioID, PhoneType, PhoneRegionalNumber) SELECT " +
                           id + ", 'north', 'Home Phone', '555 0134' FROM n");
            fill.push_back(each + "jtbluserphone (UserID, PhoneID) SELECT i, " + id + " FROM n");
        }
        for (const char *tag : {"1", "2"})
            fill.push_back(each + "jtblusertag (StudioID, UserID, TagID) SELECT 'north', i, " + tag +
                           " FROM n");
        fill.push_back("COMMIT");
        Replay(path.toStdString(), fill).run();
        return path;
    }();
    return path;
}

struct App {
    QEventLoop loop;
    std::shared_ptr<SqlConnection> connection = std::make_shared<SqlConnection>();
    StudioPtr studio = std::make_shared<Studio>();
    std::unique_ptr<UserDbCache> people;

    App() {
        studio->studioName = QStringLiteral("north");
        connection->open(databasePath(), [this](const SqlAnswer &) { loop.quit(); });
        loop.exec();
        people = std::make_unique<UserDbCache>(connection, studio);
    }
};

// The first page of a search, as a list asks for it.
struct Search : App {
    void run() {
        const ClientFilter filter{.text = QStringLiteral("ann")};
        people->getCountFindByNamePaged(studio, filter, {&loop, [&](int count) {
                                                             if (count != Clients / 2)
                                                                 qFatal("found %d clients", count);
                                                             people->findByNamePaged(
                                                                 studio, filter, 0, 25,
                                                                 {&loop, [&](const QList<UserPtr> &page) {
                                                                      if (page.size() != 25 ||
                                                                          page.last()->phones.size() != 3 ||
                                                                          page.last()->tags.size() != 2)
                                                                          qFatal("not the whole page");
                                                                      loop.quit();
                                                                  }});
                                                         }});
        loop.exec();
    }
};

// A form's edit of a client with 20 rows of its own.
struct Save : App {
    UserPtr client = std::make_shared<User>();

    Save() {
        for (int i = 0; i < 6; ++i) {
            client->phones.append(std::make_shared<Phone>());
            client->addresses.append(std::make_shared<Address>());
        }
        for (int i = 0; i < 8; ++i) {
            client->tags.append(std::make_shared<UserTag>());
            client->tags.last()->tagID = 1 + i % 2;
        }
        run();
    }
    void run() {
        const UserPtr edited = client->copy();
        edited->notes += u'.';
        const auto ended = [&](const QueueItemPtr &) { loop.quit(); };
        people->updateItem(std::make_shared<QueueItem>(QueueItem::UpdateConst, edited, client, ended));
        loop.exec();
        if (edited->dbError)
            qFatal("not saved");
        client = edited;
    }
};

template <class Work>
void throughCache(benchmark::State &state) {
    Work work;
    for (auto _ : state)
        work.run();
}

template <class Work>
void throughSqlite(benchmark::State &state) {
    static const std::vector<std::string> texts = [] {
        databasePath();
        Replay::listen();
        Work work;
        Replay::taken();
        work.run();
        return Replay::taken();
    }();
    Replay replay(databasePath().toStdString(), texts);
    for (auto _ : state)
        replay.run();
}

} // namespace

#define MEASURE(way, name) BENCHMARK(way)->Name(name)->UseRealTime()->Unit(benchmark::kMillisecond)

MEASURE(throughCache<Search>, "Search a page of 50000 clients (at most 1.5 times)/cache");
MEASURE(throughSqlite<Search>, "Search a page of 50000 clients (at most 1.5 times)/SQLite");
MEASURE(throughCache<Save>, "Save a client with 20 rows (at most 1.5 times)/cache");
MEASURE(throughSqlite<Save>, "Save a client with 20 rows (at most 1.5 times)/SQLite");
