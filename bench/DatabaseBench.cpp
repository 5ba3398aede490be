/*
 * Compares reading, saving and searching tags at up to three levels: through TagDbCache, through
 * DBI, and through SQLite alone. The statements come from texts() and the file from
 * databasePath(), so the levels differ only in what lies around the statements. The app's side
 * works with callbacks: each benchmark starts its requests, enters the event loop and leaves it
 * with the last answer. SQLite's side copies its rows into a struct, so that it too ends with
 * values of its own instead of pointers into the database. Rounds of the save benchmarks change
 * the shared file for those that follow.
 */
#include "dbCache/addressbook/TagDbCache.h"
#include "platform/sql/SqlNames.h"

#include <QEventLoop>
#include <QFile>
#include <QTemporaryDir>

#include <benchmark/benchmark.h>
#include <sqlite3.h>

// The app's way to its database against SQLite's C interface, which runs the same statements on the same
// file.

namespace {

constexpr int Tags = 100000;
constexpr int Saves = 1000;
// The reads ask for every seventh ID, up to 70000, which stays below the 100000 tags.
constexpr int Reads = 10000;
constexpr int PageSize = 25;
const QString Searched = QStringLiteral("wed");

const TableTexts &texts() {
    // Static, so that the reference handed out stays valid after the call.
    static const TagDAO dao;
    return dao.texts();
}

// A studio with many tags.
const QString &databasePath() {
    static const QTemporaryDir folder;
    static const QString path = [] {
        const QString path = folder.filePath(QStringLiteral("Kestrow.s3db"));
        QFile::copy(QStringLiteral(KESTROW_SEED), path);
        QFile::setPermissions(path, QFile::ReadOwner | QFile::WriteOwner);
        // The insert names no columns, so its 13 values must stand in the order of the table's
        // own.
        const QByteArray fill =
            "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < " +
            QByteArray::number(Tags) +
            ") INSERT INTO tbltags SELECT i, 'north', i % 3, CASE i % 4 WHEN 0 THEN 'Wedding ' WHEN 1 THEN "
            "'Family ' "
            "WHEN 2 THEN 'Newborn ' ELSE 'School ' END || i * 7919 % 100000, 'Asked for prints in ' || i % "
            "12, "
            "'ann', 1372930205000 + i, 0, 1372930205000, 1372930205000, 'ann', 1372930205000, 0 FROM n";
        sqlite3 *database = nullptr;
        sqlite3_open(path.toUtf8().constData(), &database);
        if (sqlite3_exec(database, fill.constData(), nullptr, nullptr, nullptr) != SQLITE_OK)
            qFatal("%s", sqlite3_errmsg(database));
        sqlite3_close(database);
        return path;
    }();
    return path;
}

// The app's side

struct App {
    QEventLoop loop;
    std::shared_ptr<SqlConnection> connection = std::make_shared<SqlConnection>();
    StudioPtr studio = std::make_shared<Studio>();
    std::unique_ptr<TagDbCache> cache;

    // Waits for the answer to open() before it builds the cache, so a benchmark starts with an
    // open connection and the opening is not timed.
    App() {
        studio->studioName = QStringLiteral("north");
        connection->open(databasePath(), [this](const SqlAnswer &) { loop.quit(); });
        loop.exec();
        cache = std::make_unique<TagDbCache>(connection, studio);
    }
};

void readAllThroughDBI(benchmark::State &state) {
    App app;
    // Turning the rows into tags belongs to the measured work, as rowsOf() does on the other side.
    // DoNotOptimize keeps the compiler from dropping a result that nobody uses.
    const auto read = [&](const SqlAnswer &answer) {
        benchmark::DoNotOptimize(recordsOf<Tag>(answer.rows.get()));
        app.loop.quit();
    };
    DBI dbi(std::make_shared<SqlSession>(app.connection), read, read);
    for (auto _ : state) {
        dbi.query({texts().getDataText, {app.studio->studioName}});
        app.loop.exec();
    }
}

void saveThroughCache(benchmark::State &state) {
    App app;
    int round = 0, saved = 0;
    // Saves one tag and starts the next from the callback of the one before, so only one save is
    // under way at a time, as in the loop on SQLite's side. It is a std::function because a lambda
    // held by auto could not name itself. The tag IDs run from 1 to 1000, and the 1000th callback
    // ends the loop. The round in the name makes each save change the row.
    const std::function<void()> save = [&] {
        const auto tag = std::make_shared<Tag>();
        tag->tagID = saved + 1;
        tag->name = QStringLiteral("Saved %1").arg(round);
        app.cache->updateItem(
            std::make_shared<QueueItem>(QueueItem::UpdateConst, tag, nullptr, [&](const QueueItemPtr &) {
                if (++saved == Saves)
                    app.loop.quit();
                else
                    save();
            }));
    };
    for (auto _ : state) {
        ++round;
        saved = 0;
        save();
        app.loop.exec();
    }
}

void readByIDThroughCache(benchmark::State &state) {
    App app;
    for (auto _ : state) {
        // Counts answers, not requests: all 10000 are sent off before the loop is entered, and the
        // last answer to arrive leaves it.
        int read = 0;
        for (int i = 1; i <= Reads; ++i)
            app.cache->getItemByID(app.studio, i * 7, {&app.loop, [&](const QList<TagPtr> &) {
                                                           if (++read == Reads)
                                                               app.loop.quit();
                                                       }});
        app.loop.exec();
    }
}

void readByIDThroughDBI(benchmark::State &state) {
    App app;
    // Lives outside the rounds, since the callback given to DBI once refers to it; each round sets
    // it back to 0.
    int read = 0;
    const auto take = [&](const SqlAnswer &answer) {
        benchmark::DoNotOptimize(recordsOf<Tag>(answer.rows.get()));
        if (++read == Reads)
            app.loop.quit();
    };
    DBI dbi(std::make_shared<SqlSession>(app.connection), take, take);
    for (auto _ : state) {
        read = 0;
        for (int i = 1; i <= Reads; ++i)
            dbi.query({texts().getItemByIDText, {app.studio->studioName, i * 7}});
        app.loop.exec();
    }
}

void searchThroughCache(benchmark::State &state) {
    App app;
    for (auto _ : state) {
        // The page is requested inside the count's callback, so a round is two requests in a row
        // and ends with the page.
        app.cache->getCountFindByNamePaged(
            app.studio, Searched,
            {&app.loop, [&](int count) {
                 benchmark::DoNotOptimize(count);
                 app.cache->findByNamePaged(app.studio, Searched, 0, PageSize,
                                            {&app.loop, [&](const QList<TagPtr> &) { app.loop.quit(); }});
             }});
        app.loop.exec();
    }
}

// SQLite's side

class Sqlite {
public:
    Sqlite() {
        sqlite3_open_v2(databasePath().toUtf8().constData(), &m_database,
                        SQLITE_OPEN_READWRITE | SQLITE_OPEN_NOMUTEX, nullptr);
        addNameRules(m_database);
        // With these settings each commit empties the rollback journal and waits until the data
        // has reached the disk. Most of the time of a small save goes there, so other settings
        // would make the comparison with the app meaningless.
        run("PRAGMA journal_mode = TRUNCATE; PRAGMA synchronous = FULL;");
    }
    // Owns what prepare() hands out, so callers must not finalize it. The statements go first,
    // because SQLite does not close a connection that still has some.
    ~Sqlite() {
        for (sqlite3_stmt *statement : m_statements)
            sqlite3_finalize(statement);
        sqlite3_close(m_database);
    }

    void run(const char *text) {
        if (sqlite3_exec(m_database, text, nullptr, nullptr, nullptr) != SQLITE_OK)
            qFatal("%s", sqlite3_errmsg(m_database));
    }
    sqlite3_stmt *prepare(const QString &text) {
        sqlite3_stmt *statement = nullptr;
        if (sqlite3_prepare_v2(m_database, text.toUtf8().constData(), -1, &statement, nullptr) != SQLITE_OK)
            qFatal("%s", sqlite3_errmsg(m_database));
        m_statements.push_back(statement);
        return statement;
    }

private:
    sqlite3 *m_database = nullptr;
    std::vector<sqlite3_stmt *> m_statements;
};

// A row of the table, in the order in which the statements name its columns.
struct Row {
    sqlite3_int64 id;
    std::string studio;
    sqlite3_int64 type;
    std::string name, description, modifiedBy;
    sqlite3_int64 modifiedOn, deletedOn, lastSent, lastReceived;
    std::string localModifiedBy;
    sqlite3_int64 localModifiedOn, localDeletedOn;
};

// Reads the columns by position, 0 to 12, so the order of Row and that of the statements must
// change together. The reset ends the read and lets the statement run again with the values bound
// to it.
std::vector<Row> rowsOf(sqlite3_stmt *statement) {
    const auto number = [&](int column) { return sqlite3_column_int64(statement, column); };
    const auto text = [&](int column) {
        return std::string(reinterpret_cast<const char *>(sqlite3_column_text(statement, column)),
                           static_cast<size_t>(sqlite3_column_bytes(statement, column)));
    };
    std::vector<Row> rows;
    while (sqlite3_step(statement) == SQLITE_ROW)
        rows.push_back({number(0), text(1), number(2), text(3), text(4), text(5), number(6), number(7),
                        number(8), number(9), text(10), number(11), number(12)});
    sqlite3_reset(statement);
    return rows;
}

// SQLITE_STATIC makes no copy: SQLite keeps the pointer, so the text has to live until the
// statement has run or the position is bound anew. The callers pass literals or strings that
// outlive the step.
void bindText(sqlite3_stmt *statement, int position, std::string_view text) {
    sqlite3_bind_text(statement, position, text.data(), static_cast<int>(text.size()), SQLITE_STATIC);
}

void readAllThroughSqlite(benchmark::State &state) {
    Sqlite sqlite;
    sqlite3_stmt *all = sqlite.prepare(texts().getDataText);
    bindText(all, 1, "north");
    for (auto _ : state)
        benchmark::DoNotOptimize(rowsOf(all));
}

void saveThroughSqlite(benchmark::State &state) {
    Sqlite sqlite;
    sqlite3_stmt *find = sqlite.prepare(texts().getItemByIDText);
    sqlite3_stmt *update = sqlite.prepare(texts().updateItemText);
    bindText(find, 1, "north");
    int round = 0;
    for (auto _ : state) {
        const std::string name = "Saved " + std::to_string(++round);
        for (int id = 1; id <= Saves; ++id) {
            // Takes the write lock before the read, so no other connection can change the row
            // between reading and updating it. Each tag has a transaction of its own, and a round
            // therefore pays for 1000 commits.
            sqlite.run("BEGIN IMMEDIATE");
            sqlite3_bind_int(find, 2, id);
            const Row stored = rowsOf(find).front();
            sqlite3_bind_int64(update, 1, 0);
            bindText(update, 2, name);
            bindText(update, 3, "");
            bindText(update, 4, "");
            sqlite3_bind_int64(update, 5, 0);
            sqlite3_bind_int64(update, 6, 0);
            // Positions 7 to 11 carry over what the row already held, which is why it is read
            // first; 12 and 13 pick the row by studio and ID.
            sqlite3_bind_int64(update, 7, stored.lastSent);
            sqlite3_bind_int64(update, 8, stored.lastReceived);
            bindText(update, 9, stored.localModifiedBy);
            sqlite3_bind_int64(update, 10, stored.localModifiedOn);
            sqlite3_bind_int64(update, 11, stored.localDeletedOn);
            bindText(update, 12, stored.studio);
            sqlite3_bind_int(update, 13, id);
            sqlite3_step(update);
            // SQLite refuses new values for a statement that has been stepped and not reset, so
            // the next tag depends on this.
            sqlite3_reset(update);
            sqlite.run("COMMIT");
        }
    }
}

void readByIDThroughSqlite(benchmark::State &state) {
    Sqlite sqlite;
    sqlite3_stmt *byID = sqlite.prepare(texts().getItemByIDText);
    bindText(byID, 1, "north");
    for (auto _ : state) {
        for (int i = 1; i <= Reads; ++i) {
            sqlite3_bind_int(byID, 2, i * 7);
            benchmark::DoNotOptimize(rowsOf(byID));
        }
    }
}

void searchThroughSqlite(benchmark::State &state) {
    Sqlite sqlite;
    // Both statements share the condition on the name and thus their first two parameters, the
    // studio and the pattern "%wed%". The order is added to the page alone, after the condition,
    // as SQL demands.
    sqlite3_stmt *count = sqlite.prepare(texts().getCountFindByNamePagedText + texts().nameCondition);
    sqlite3_stmt *page =
        sqlite.prepare(texts().findByNamePagedText + texts().nameCondition + texts().nameOrder);
    const std::string pattern = QString(u'%' + Searched + u'%').toStdString();
    for (sqlite3_stmt *statement : {count, page}) {
        bindText(statement, 1, "north");
        bindText(statement, 2, pattern);
    }
    // The size of the page comes before its offset here, the other way round than in the call of
    // findByNamePaged().
    sqlite3_bind_int(page, 3, PageSize);
    sqlite3_bind_int(page, 4, 0);
    for (auto _ : state) {
        sqlite3_step(count);
        benchmark::DoNotOptimize(sqlite3_column_int(count, 0));
        sqlite3_reset(count);
        benchmark::DoNotOptimize(rowsOf(page));
    }
}

} // namespace

// Real time, since the app's side spends part of a round waiting in the event loop. The limit in a
// title is only text for the reader; nothing here checks it.
#define MEASURE(way, name) BENCHMARK(way)->Name(name)->UseRealTime()->Unit(benchmark::kMillisecond)

MEASURE(readAllThroughDBI, "Read 100000 tags (at most 1.7 times)/DBI");
MEASURE(readAllThroughSqlite, "Read 100000 tags (at most 1.7 times)/SQLite");
MEASURE(saveThroughCache, "Save 1000 tags (at most 1.5 times)/cache");
MEASURE(saveThroughSqlite, "Save 1000 tags (at most 1.5 times)/SQLite");
MEASURE(readByIDThroughCache, "Read 10000 tags by ID (at most 2 times)/cache");
MEASURE(readByIDThroughDBI, "Read 10000 tags by ID (at most 2 times)/DBI");
MEASURE(readByIDThroughSqlite, "Read 10000 tags by ID (at most 2 times)/SQLite");
MEASURE(searchThroughCache, "Search a page of 100000 tags (at most 1.2 times)/cache");
MEASURE(searchThroughSqlite, "Search a page of 100000 tags (at most 1.2 times)/SQLite");
