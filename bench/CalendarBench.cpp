/*
 * Times how long the 2,000 sessions of one month take to arrive with their links, as records of
 * the cache and as plain rows. Both benchmarks get their file from databasePath(), which fills a
 * copy of the seed on its first call and afterwards returns the same path. The cache answers
 * through callbacks, so that way waits in an event loop, while the other steps its prepared
 * statements directly. Each ends the program if the month is incomplete, so that a short answer
 * cannot pass for a fast one.
 */
#include "dbCache/calendar/SessionDbCache.h"

#include <QEventLoop>
#include <QFile>
#include <QTemporaryDir>

#include <benchmark/benchmark.h>
#include <sqlite3.h>

// A month of the calendar, read through the app's cache and by the same statements through SQLite's C
// interface.

namespace {

// Session i starts at From + i * Apart, so the month is sessions 1 to 2000, from 1700000060000 to
// 1700120000000. Both benchmarks rely on these limits.
constexpr int Sessions = 20000, OfTheMonth = 2000;
constexpr qint64 From = 1700000000000, Apart = 60000;

void run(sqlite3 *database, const QByteArray &text) {
    if (sqlite3_exec(database, text.constData(), nullptr, nullptr, nullptr) != SQLITE_OK)
        qFatal("%s", sqlite3_errmsg(database));
}

// A studio with ten such months, and for each session two types, two clients, a photographer, an assistant, a
// lamp and a place.
const QString &databasePath() {
    // Static, because the folder is deleted together with its object. It stands before path, whose
    // initializer already needs it.
    static const QTemporaryDir folder;
    static const QString path = [] {
        const QString path = folder.filePath(QStringLiteral("Kestrow.s3db"));
        QFile::copy(QStringLiteral(KESTROW_SEED), path);
        QFile::setPermissions(path, QFile::ReadOwner | QFile::WriteOwner);
        sqlite3 *database = nullptr;
        sqlite3_open(path.toUtf8().constData(), &database);
        run(database, "CREATE TEMP TABLE n AS WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n "
                      "WHERE i < " +
                          QByteArray::number(Sessions) + ") SELECT i FROM n");
        // A piece of SQL, "1700000000000 + i * 60000", worked out for each row of n. It gives both
        // start and end, so a session has no length.
        const QByteArray start = QByteArray::number(From) + " + i * " + QByteArray::number(Apart);
        // The two types of a session always differ, and so do its two clients: session 20 gets
        // types 1 and 2 and clients 20 and 21, session 20000 gets clients 20000 and 1.
        for (
            const QByteArray &fill : QByteArrayList{
                "tblsessions (SessionID, StudioID, SessionName, SessionStartDateTime, SessionEndDateTime, "
                "SessionNote) SELECT i, 'north', 'Wedding ' || i, " +
                    start + ", " + start + ", 'Asked for prints in ' || i FROM n",
                "tblusers (UserID, StudioID, UserFirst, UserLast, UserEmail, UserNotes) SELECT i, 'north', "
                "'Ann', 'Lee ' || i, 'ann' || i || '@example.com', 'Likes the garden' FROM n",
                "tblsessiontypes (SessionTypeID, StudioID, ParentID, SessionTypeName) SELECT i, 'north', i % "
                "2, 'Type ' || i FROM n WHERE i <= 20",
                "tblequipment (EquipmentID, StudioID, EquipmentName) SELECT i, 'north', 'Lamp ' || i FROM n "
                "WHERE i <= 20",
                "tbllocations (LocationID, StudioID, LocationName) SELECT i, 'north', 'Park ' || i FROM n "
                "WHERE i <= 20",
                "jtblsessionsessiontype (SessionID, SessionTypeID) SELECT i, 1 + i % 20 FROM n",
                "jtblsessionsessiontype (SessionID, SessionTypeID) SELECT i, 1 + (i + 1) % 20 FROM n",
                "jtblsessionuser (SessionID, UserID) SELECT i, i FROM n",
                "jtblsessionuser (SessionID, UserID) SELECT i, 1 + i % 5000 FROM n",
                "jtblsessionphotographer (StudioID, SessionID, UserID) SELECT 'north', i, 1 + i % 10 FROM n",
                "jtblsessionassistant (StudioID, SessionID, UserID) SELECT 'north', i, 1 + i % 7 FROM n",
                "jtblsessionequipment (StudioID, SessionID, EquipmentID) SELECT 'north', i, 1 + i % 20 FROM "
                "n",
                "jtblsessionlocation (StudioID, SessionID, LocationID) SELECT 'north', i, 1 + i % 20 FROM n"})
            run(database, "INSERT INTO " + fill);
        sqlite3_close(database);
        return path;
    }();
    return path;
}

void readThroughCache(benchmark::State &state) {
    QEventLoop loop;
    const auto connection = std::make_shared<SqlConnection>();
    const auto studio = std::make_shared<Studio>();
    studio->studioName = QStringLiteral("north");
    connection->open(databasePath(), [&](const SqlAnswer &) { loop.quit(); });
    loop.exec();
    SessionDbCache cache(connection, studio);
    for (auto _ : state) {
        // Both limits are themselves start times and have to count as inside, or fewer than 2000
        // sessions would come. One session is looked at more closely, to see that its two clients
        // came along.
        cache.getDataBetweenDates(studio, From + Apart, From + OfTheMonth * Apart,
                                  {&loop, [&](const SessionDbCache::Records &sessions) {
                                       if (sessions.size() != OfTheMonth ||
                                           sessions[7]->customers.size() != 2)
                                           qFatal("not the whole month");
                                       loop.quit();
                                   }});
        loop.exec();
    }
}

// All values of a row.
struct Row {
    std::vector<sqlite3_int64> numbers;
    std::vector<std::string> texts;
};

// Copies every value, since SQLite's text pointers do not outlast the next step or reset. What is
// not text is read as an integer, so a NULL arrives as 0. The reset lets the statement run again
// and keeps its bound values, which is why they are bound only once.
std::vector<Row> rowsOf(sqlite3_stmt *statement) {
    std::vector<Row> rows;
    while (sqlite3_step(statement) == SQLITE_ROW) {
        Row &row = rows.emplace_back();
        for (int column = 0; column < sqlite3_column_count(statement); ++column)
            if (sqlite3_column_type(statement, column) == SQLITE_TEXT)
                row.texts.emplace_back(reinterpret_cast<const char *>(sqlite3_column_text(statement, column)),
                                       static_cast<size_t>(sqlite3_column_bytes(statement, column)));
            else
                row.numbers.push_back(sqlite3_column_int64(statement, column));
    }
    sqlite3_reset(statement);
    return rows;
}

void readThroughSqlite(benchmark::State &state) {
    sqlite3 *database = nullptr;
    sqlite3_open_v2(databasePath().toUtf8().constData(), &database,
                    SQLITE_OPEN_READWRITE | SQLITE_OPEN_NOMUTEX, nullptr);
    std::vector<sqlite3_stmt *> statements;
    // SQLite counts parameters from 1, hence i + 1. The UTF-8 bytes are a temporary that dies with
    // the call, so SQLITE_TRANSIENT makes SQLite take its own copy.
    const auto prepare = [&](const QString &text, const QList<SqlValue> &values) {
        sqlite3_stmt *statement = statements.emplace_back();
        if (sqlite3_prepare_v2(database, text.toUtf8().constData(), -1, &statement, nullptr) != SQLITE_OK)
            qFatal("%s", sqlite3_errmsg(database));
        for (int i = 0; i < values.size(); ++i) {
            if (const auto *number = std::get_if<qint64>(&values[i].value()))
                sqlite3_bind_int64(statement, i + 1, *number);
            else
                sqlite3_bind_text(statement, i + 1, std::get<QString>(values[i].value()).toUtf8().constData(),
                                  -1, SQLITE_TRANSIENT);
        }
        // The local pointer began as a copy of the new null entry, so the prepared statement has
        // to be written back.
        statements.back() = statement;
    };
    Studio studio;
    studio.studioName = QStringLiteral("north");
    QList<int> ids;
    for (int id = 1; id <= OfTheMonth; ++id)
        ids.append(id);
    const TableTexts &texts = SessionDAO::table();
    prepare(SessionDAO::getDataBetweenDatesText(),
            {studio.studioName, From + Apart, From + OfTheMonth * Apart});
    for (const OwnedTexts &links : texts.owned)
        prepare(links.readText, links.read(ids, studio).params);
    for (auto _ : state)
        for (sqlite3_stmt *statement : statements) {
            const std::vector<Row> rows = rowsOf(statement);
            if (rows.size() < OfTheMonth)
                qFatal("not the whole month");
            benchmark::DoNotOptimize(rows.data());
        }
    for (sqlite3_stmt *statement : statements)
        sqlite3_finalize(statement);
    sqlite3_close(database);
}

} // namespace

// Real time, because the thread idles in its event loop while it waits for the cache, and CPU time
// would leave that wait out.
#define MEASURE(way, name) BENCHMARK(way)->Name(name)->UseRealTime()->Unit(benchmark::kMillisecond)

MEASURE(readThroughCache, "Read 2000 sessions with all their links (at most 2 times)/cache");
MEASURE(readThroughSqlite, "Read 2000 sessions with all their links (at most 2 times)/SQLite");
