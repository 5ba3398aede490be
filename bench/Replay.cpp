/*
 * Records the SQL that runs on other connections and runs it again on its own. After listen(),
 * SQLite calls opened() for each new connection, which sets hear() as its trace; hear() collects
 * the texts in one shared list, and taken() hands that list over and empties it. Constructing a
 * Replay ends the listening for databases opened later, so listen() must be called again after one
 * was made.
 */
#include "Replay.h"

#include "platform/sql/SqlNames.h"

#include <cstdio>
#include <cstdlib>
#include <utility>

#include <benchmark/benchmark.h>

namespace {

std::vector<std::string> heard;

int hear(unsigned, void *, void *statement, void *) {
    // The text has the bound values filled in, so it can be replayed without binding. SQLite
    // allocates it, hence sqlite3_free.
    char *text = sqlite3_expanded_sql(static_cast<sqlite3_stmt *>(statement));
    heard.emplace_back(text);
    sqlite3_free(text);
    return 0;
}

int opened(sqlite3 *database, char **, const sqlite3_api_routines *) {
    return sqlite3_trace_v2(database, SQLITE_TRACE_STMT, hear, nullptr);
}

void check(sqlite3 *database, bool isGood) {
    if (isGood)
        return;
    std::fprintf(stderr, "%s\n", sqlite3_errmsg(database));
    std::abort();
}

struct Row {
    std::vector<sqlite3_int64> numbers;
    std::vector<std::string> texts;
};

} // namespace

void Replay::listen() {
    sqlite3_auto_extension(reinterpret_cast<void (*)()>(opened));
}

std::vector<std::string> Replay::taken() {
    return std::exchange(heard, {});
}

Replay::Replay(const std::string &path, const std::vector<std::string> &texts) {
    // Keeps this connection from being traced, or a replay would add to the list.
    sqlite3_reset_auto_extension();
    sqlite3_open_v2(path.c_str(), &m_database, SQLITE_OPEN_READWRITE | SQLITE_OPEN_NOMUTEX, nullptr);
    check(m_database, addNameRules(m_database) == SQLITE_OK);
    check(m_database, sqlite3_exec(m_database, "PRAGMA journal_mode = TRUNCATE; PRAGMA synchronous = FULL;",
                                   nullptr, nullptr, nullptr) == SQLITE_OK);
    // All are prepared before the first one runs, so none may depend on a table that an earlier
    // one creates.
    for (const std::string &text : texts)
        check(m_database, sqlite3_prepare_v2(m_database, text.c_str(), -1, &m_statements.emplace_back(),
                                             nullptr) == SQLITE_OK);
}

Replay::~Replay() {
    // sqlite3_close refuses to close while statements are left.
    for (sqlite3_stmt *statement : m_statements)
        sqlite3_finalize(statement);
    sqlite3_close(m_database);
}

void Replay::run() {
    for (sqlite3_stmt *statement : m_statements) {
        std::vector<Row> rows;
        int state;
        while ((state = sqlite3_step(statement)) == SQLITE_ROW) {
            Row &row = rows.emplace_back();
            // Whatever isn't text is fetched as an integer: 40.5 arrives as 40 and NULL as 0. The
            // values are copied for the cost of it, not used.
            for (int column = 0; column < sqlite3_column_count(statement); ++column)
                if (sqlite3_column_type(statement, column) == SQLITE_TEXT)
                    row.texts.emplace_back(
                        reinterpret_cast<const char *>(sqlite3_column_text(statement, column)),
                        static_cast<size_t>(sqlite3_column_bytes(statement, column)));
                else
                    row.numbers.push_back(sqlite3_column_int64(statement, column));
        }
        check(m_database, state == SQLITE_DONE);
        sqlite3_reset(statement);
        benchmark::DoNotOptimize(rows.data());
    }
}
