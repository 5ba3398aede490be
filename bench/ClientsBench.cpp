/*
 * Times a search and a save, each written once as a struct with a run() that returns when its work
 * has ended. throughCache repeats run() itself, while throughSqlite lets it run once, records the
 * statements it caused and repeats only those. Both structs build on App, whose constructor
 * returns after the connection has answered, so that their own constructors can already use the
 * database.
 */
#include "ManyClients.h"
#include "Replay.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "records/addressbook/Address.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/UserTag.h"

#include <QEventLoop>

#include <benchmark/benchmark.h>

// What the client screens do all day, against the same statements through SQLite's C interface.

namespace {

struct App {
    QEventLoop loop;
    std::shared_ptr<SqlConnection> connection = std::make_shared<SqlConnection>();
    StudioPtr studio = std::make_shared<Studio>();
    std::unique_ptr<UserDbCache> people;

    App() {
        studio->studioName = QStringLiteral("kestrow");
        connection->open(ManyClients::database(), [this](const SqlAnswer &) { loop.quit(); });
        loop.exec();
        people = std::make_unique<UserDbCache>(connection, studio);
    }
};

// The first page of a search, as a list asks for it.
struct Search : App {
    void run() {
        const ClientFilter filter{.text = QStringLiteral("ann")};
        // The page is asked for only from within the count's answer, so the two follow each other.
        // The lambdas may hold references to filter, because run() does not return before the loop
        // has ended.
        people->getCountFindByNamePaged(studio, filter, {&loop, [&](int count) {
                                                             if (count != ManyClients::Count / 2)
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
        // Six phones, six addresses and eight tags make the 20 rows; the tag IDs alternate between
        // 1 and 2. The first run() stores them here, before anything is timed.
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
        // The edit is made on a copy, since updateItem() gets the former state as well. One more
        // dot each time makes every save a real change, and the saved copy becomes the former
        // state of the next run.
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
    // Static, so the recording is made once for each kind of work, even if the benchmark function
    // is called repeatedly. The first taken() drops what opening and setting up have caused, such
    // as the first save; the second returns the statements of a single run().
    static const std::vector<std::string> texts = [] {
        ManyClients::database();
        Replay::listen();
        Work work;
        Replay::taken();
        work.run();
        return Replay::taken();
    }();
    Replay replay(ManyClients::database().toStdString(), texts);
    for (auto _ : state)
        replay.run();
}

} // namespace

#define MEASURE(way, name) BENCHMARK(way)->Name(name)->UseRealTime()->Unit(benchmark::kMillisecond)

MEASURE(throughCache<Search>, "Search a page of 50000 clients (at most 1.5 times)/cache");
MEASURE(throughSqlite<Search>, "Search a page of 50000 clients (at most 1.5 times)/SQLite");
MEASURE(throughCache<Save>, "Save a client with 20 rows (at most 1.5 times)/cache");
MEASURE(throughSqlite<Save>, "Save a client with 20 rows (at most 1.5 times)/SQLite");
