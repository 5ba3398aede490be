/*
 * Runs SQLite statements on a thread of their own and brings the answers back to the thread of the
 * connection object. hand() queues a job under m_lock; the worker takes it, works without the
 * lock, and puts the answer into m_ended, from where deliver() calls the handlers in order. There
 * are two queues: while m_transaction names a session, m_inTransaction alone is served and the
 * jobs of others stay in m_waiting. A failed statement marks its transaction, so that later
 * statements in it are refused and its commit turns into a rollback. Sessions end with a rollback,
 * whether or not they had begun anything.
 */
#include "platform/sql/SqlConnection.h"

#include "platform/sql/SqlFile.h"
#include "platform/sql/SqlNames.h"

#include <QElapsedTimer>
#include <QFileInfo>
#include <QHash>
#include <QLoggingCategory>
#include <QPointer>

#include <sqlite3.h>

// Logs failed statements. SQLite's texts name tables and columns, never values.
Q_LOGGING_CATEGORY(databaseFaults, "kestrow.database", QtWarningMsg)

namespace {

constexpr size_t PreparedStatements = 64;
constexpr int MillisecondsPerTurn = 8;
constexpr int StepsBetweenLooks = 1000; // of SQLite's machine: some microseconds
// The journal keeps its file, which spares each save two changes of the folder; the database file alone is
// complete whenever no transaction is open.
constexpr const char *UsualJournal = "PRAGMA journal_mode = TRUNCATE";

// Without a database the text is SQLite's general one for the code, for errors that the connection
// itself knows nothing of. Extended codes are cut to their low byte: a unique key gives 2067, and
// 2067 & 0xff is 19, SQLITE_CONSTRAINT. A moved file has to be told apart before that, since 1032
// & 0xff is 8, plain SQLITE_READONLY. A duplicate column has no code of its own and is known by
// its text.
SqlError errorOf(sqlite3 *database, int result) {
    const QString detail = QString::fromUtf8(database ? sqlite3_errmsg(database) : sqlite3_errstr(result));
    constexpr QLatin1String duplicate("duplicate column name: ");
    if (detail.startsWith(duplicate))
        return {SqlError::ColumnExists,
                QStringLiteral("column '%1' already exists").arg(detail.mid(duplicate.size()))};
    if (result == SQLITE_READONLY_DBMOVED)
        return {SqlError::Replaced, detail};
    return {(result & 0xff) == SQLITE_CONSTRAINT ? SqlError::Constraint : result & 0xff, detail};
}

// Runs statements, the last of which gives 1 when the database is sound.
int inspect(sqlite3 *database, const char *text) {
    // Stays false when no row comes at all, so silence counts as damage. Each row overwrites it,
    // which leaves the decision to the last one.
    bool sound = false;
    const auto row = [](void *sound, int, char **values, char **) {
        *static_cast<bool *>(sound) = qstrcmp(values[0], "1") == 0;
        // Anything but 0 would make sqlite3_exec stop with SQLITE_ABORT.
        return 0;
    };
    const int result = sqlite3_exec(database, text, row, &sound, nullptr);
    return result == SQLITE_OK && !sound ? SQLITE_CORRUPT : result;
}

} // namespace

bool SqlError::isDamage() const {
    return code == SQLITE_CORRUPT || code == SQLITE_NOTADB;
}

QString SqlError::advice() const {
    // SQLite's codes are here in their short form of one byte, so the app's own, negative or above
    // 3000, can't collide with them.
    switch (code) {
    case SQLITE_FULL:
        return QStringLiteral("This device has no free space left.");
    case SQLITE_IOERR:
        return QStringLiteral("This device's storage can't be read or written. It may be full.");
    case SQLITE_READONLY:
    case SQLITE_PERM:
    case SQLITE_CANTOPEN:
        return QStringLiteral("The app isn't allowed to write to its storage folder.");
    case SQLITE_CORRUPT:
    case SQLITE_NOTADB:
        return QStringLiteral("The studio's database is damaged.");
    case SQLITE_BUSY:
        return QStringLiteral("Another program is using the studio's database.");
    case SqlError::Replaced:
        return QStringLiteral("The studio's data was replaced in another window.");
    case SqlError::Deleted:
        return QStringLiteral("It has been deleted elsewhere.");
    default:
        return {};
    }
}

QString SqlError::notRead(const QString &many) const {
    // Without advice the text would end in a space, which trimmed() takes off.
    return QStringLiteral("The %1 couldn't be read. %2").arg(many, advice()).trimmed();
}

// Runs the statements on the connection's thread. Nothing else touches the database.
class SqlConnection::Worker {
public:
    explicit Worker(SqlConnection &owner)
        : m_owner(owner) {}
    // The worker is a temporary inside the thread's function, so the database is closed on the
    // thread that used it, before the join in ~SqlConnection() returns.
    ~Worker() { close(); }

    void run() {
        std::unique_lock lock(m_owner.m_lock);
        for (;;) {
            // Chosen anew for each job, because settle() may have begun or ended a transaction
            // after the last one.
            auto &jobs = m_owner.m_transaction != 0 ? m_owner.m_inTransaction : m_owner.m_waiting;
            if (jobs.empty()) {
                // Looked at only when the served queue is empty, so jobs already in it, such as
                // the rollback of a session that has gone, still run before the thread ends.
                if (m_owner.m_quit)
                    return;
                m_owner.m_wake.wait(lock);
                continue;
            }
            // The job leaves the queue before the lock is released, as hand() may add to the
            // queues while the statement runs.
            Job job = std::move(jobs.front());
            jobs.pop_front();
            lock.unlock();
            // work() reads m_transaction without the lock. That is no race, since this thread
            // alone changes it, in settle().
            SqlAnswer answer = work(job);
            lock.lock();
            // Has to come before the test below, which must see the queue that is served from now
            // on, and before the answer and the handler are moved away.
            settle(job, answer);
            // In a row of statements that return nothing, only the last one wakes the main loop.
            const bool isLast =
                (m_owner.m_transaction != 0 ? m_owner.m_inTransaction : m_owner.m_waiting).empty();
            const bool isAwaited = isLast || answer.rows || answer.error;
            m_owner.m_ended.push_back({std::move(answer), std::move(job.handler), std::move(job.asker)});
            // m_delivers is true while a deliver() is posted and hasn't taken the answers yet, so
            // a burst of answers posts one call. Answers that wake nobody stay in m_ended until
            // the next one that does, at the latest the one that empties the queue.
            if (isAwaited && !std::exchange(m_owner.m_delivers, true))
                QMetaObject::invokeMethod(&m_owner, &SqlConnection::deliver, Qt::QueuedConnection);
        }
    }

private:
    SqlAnswer work(const Job &job) {
        SqlAnswer answer{.text = job.text, .operation = job.operation};
        switch (job.task) {
        case Task::Open:
            answer.error = open(job.text);
            // An error without advice is dropped here and the database stays open.
            if (!answer.error && !job.model.isEmpty()) {
                const SqlError error = sqlFile::complete(job.text, job.model, false);
                // What the user can mend, such as a full disk. A damaged database is replaced by a log-in.
                if (!error.advice().isEmpty() && !error.isDamage()) {
                    close();
                    answer.error = error;
                }
            }
            break;
        case Task::Close:
            close();
            break;
        case Task::Statement:
            execute(job, answer);
            // Also set outside a transaction, where nothing reads it; the next begin that succeeds
            // clears it.
            m_hasFailed = m_hasFailed || answer.error;
            break;
        case Task::Begin:
        case Task::BeginLight:
            answer.error = begin(job.task == Task::BeginLight);
            break;
        case Task::Settle:
            answer.error = settle();
            break;
        case Task::Commit:
            // A marked transaction isn't committed even though SQLite may still hold it open. A
            // COMMIT that fails by itself, for instance because the file is busy, leaves the
            // transaction open too, so both ways end in a rollback, whose own error is dropped in
            // favour of the first.
            answer.error = m_hasFailed && m_owner.m_transaction != 0 ? endedError() : control("COMMIT");
            if (answer.error)
                control("ROLLBACK");
            break;
        // With no transaction open this is no error, as every session sends a rollback when it
        // goes.
        case Task::Rollback:
            // After some faults, such as a full disk, SQLite has rolled back by itself.
            if (m_database && !sqlite3_get_autocommit(m_database))
                answer.error = control("ROLLBACK");
            break;
        }
        if (answer.error && isNews(answer.error))
            qCWarning(databaseFaults).noquote()
                << (job.operation.isEmpty() ? QStringLiteral("The database") : job.operation)
                << "failed:" << answer.error.toString();
        return answer;
    }

    // After a begin, only the statements of its session are served; after its end, everybody's. Called under
    // the lock.
    void settle(const Job &job, const SqlAnswer &answer) {
        // Example: A's begin succeeds while A2, B1, A3 wait. A2 and A3 move to the transaction's
        // queue in that order and B1 stays. If A commits while A3 is still queued, A3 goes back in
        // front of B1.
        auto &waiting = m_owner.m_waiting;
        auto &own = m_owner.m_inTransaction;
        if ((job.task == Task::Begin || job.task == Task::BeginLight) && !answer.error) {
            m_owner.m_transaction = job.session;
            const auto others = std::stable_partition(
                waiting.begin(), waiting.end(), [&](const Job &next) { return next.session == job.session; });
            own.assign(std::make_move_iterator(waiting.begin()), std::make_move_iterator(others));
            waiting.erase(waiting.begin(), others);
        } else if (m_owner.m_transaction != 0 && (job.task == Task::Commit || job.task == Task::Rollback)) {
            // Holds for a failed commit as well, because work() has rolled it back.
            m_owner.m_transaction = 0;
            waiting.insert(waiting.begin(), std::make_move_iterator(own.begin()),
                           std::make_move_iterator(own.end()));
            own.clear();
        }
    }

    SqlError open(const QString &path) {
        close();
        // Without SQLITE_OPEN_CREATE a missing file is an error instead of a new, empty database.
        // No mutexes are needed with a single thread, and extended codes are needed to recognize a
        // file that was moved.
        int result =
            sqlite3_open_v2(path.toUtf8().constData(), &m_database,
                            SQLITE_OPEN_READWRITE | SQLITE_OPEN_NOMUTEX | SQLITE_OPEN_EXRESCODE, nullptr);
        if (result == SQLITE_OK) {
            // A lock held by another program is waited for up to five seconds before SQLITE_BUSY
            // comes back.
            sqlite3_busy_timeout(m_database, 5000);
            sqlite3_progress_handler(m_database, StepsBetweenLooks, isStopped, this);
            result = addNameRules(m_database);
        }
        if (result == SQLITE_OK) {
            // Refused while another program has the database open with a journal that is written ahead.
            m_isAhead = control(UsualJournal).code == SQLITE_BUSY;
            // Reading the schema finds a damaged file, and an empty one.
            result =
                inspect(m_database, "PRAGMA synchronous = FULL; SELECT COUNT(*) > 0 FROM sqlite_master;");
        }
        // When SQLite may not write the file, it opens it for reading alone and reports success,
        // which would otherwise show at the first save.
        if (result == SQLITE_OK && sqlite3_db_readonly(m_database, "main") == 1)
            result = SQLITE_READONLY;
        if (result == SQLITE_OK)
            return {};
        // An empty schema and a read-only file are errors found here, not by SQLite, whose message
        // would then be "not an error"; the general text for the code is used instead. The message
        // has to be read before close() frees the handle, which exists even after a failed open.
        const SqlError error =
            errorOf(sqlite3_errcode(m_database) == SQLITE_OK ? nullptr : m_database, result);
        close();
        return error;
    }

    // The statements have to be finalized first: sqlite3_close() refuses with SQLITE_BUSY while
    // one is left. With nothing open this does nothing, so it may be called repeatedly.
    void close() {
        for (const Prepared &prepared : m_prepared)
            sqlite3_finalize(prepared.statement);
        m_prepared.clear();
        sqlite3_close(m_database);
        m_database = nullptr;
    }

    // Whether an error is worth a line in the log: not when it follows from an earlier one, when the read was
    // stopped, or when the caller expects it.
    static bool isNews(const SqlError &error) {
        static constexpr int known[] = {SQLITE_ABORT, SQLITE_INTERRUPT, SQLITE_MISUSE, SqlError::ColumnExists,
                                        SqlError::Replaced};
        return std::ranges::find(known, error.code) == std::end(known);
    }

    static SqlError closedError() { return {SQLITE_MISUSE, QStringLiteral("The database isn't open")}; }

    static SqlError endedError() { return {SQLITE_ABORT, QStringLiteral("The transaction has ended")}; }

    SqlError control(const char *text) {
        if (!m_database)
            return closedError();
        const int result = sqlite3_exec(m_database, text, nullptr, nullptr, nullptr);
        return result == SQLITE_OK ? SqlError() : errorOf(m_database, result);
    }

    // The result of the call is ignored: where the file system layer can't tell, the file counts
    // as unmoved.
    bool isReplaced() const {
        int hasMoved = 0;
        if (m_database)
            sqlite3_file_control(m_database, "main", SQLITE_FCNTL_HAS_MOVED, &hasMoved);
        return hasMoved != 0;
    }

    // A light transaction needs a journal that is written ahead: only then can a commit skip the wait for the
    // disk without risk to the file.
    SqlError begin(bool isLight) {
        // If the journal can't be changed, the transaction still runs, as an ordinary one with
        // full waits. The log may grow to 8000 pages before a commit has to copy it into the
        // database.
        if (isLight && !m_isAhead)
            m_isAhead = !control("PRAGMA journal_mode = WAL; PRAGMA wal_autocheckpoint = 8000;");
        // Set at each begin because light and ordinary transactions may alternate, and before
        // BEGIN because SQLite refuses to change it inside a transaction. With the usual journal
        // it stays at FULL, as open() left it.
        if (m_isAhead)
            control(isLight ? "PRAGMA synchronous = NORMAL" : "PRAGMA synchronous = FULL");
        // Takes the right to write at once, so a busy database shows here and not halfway through
        // the statements.
        SqlError error = control("BEGIN IMMEDIATE");
        if (!error && isReplaced()) { // nobody replaces it from here on
            control("ROLLBACK");
            error = errorOf(nullptr, SQLITE_READONLY_DBMOVED);
        }
        // A begin that succeeds starts with a clean mark. One that fails may have come inside an
        // open transaction, whose mark has to stay so that its commit is still refused.
        m_hasFailed = m_hasFailed && error;
        return error;
    }

    SqlError settle() {
        if (!m_isAhead || isReplaced()) // the journal of that name belongs to another file
            return {};
        // Copies the log into the database file before the journal is changed back. If the change
        // is refused, m_isAhead stays true and a later call tries again; the caller learns only of
        // an error in this first step.
        const SqlError error = control("PRAGMA synchronous = FULL; PRAGMA wal_checkpoint;");
        // Refused while another program has the database open.
        m_isAhead = bool(control(UsualJournal));
        return error;
    }

    // A prepared statement, from the most recently used ones when it is among them.
    struct Prepared {
        QString text;
        sqlite3_stmt *statement = nullptr;
        // Shared by the answers that use them. When the columns change a new object is made, so
        // older answers keep theirs.
        std::shared_ptr<const SqlColumns> columns = nullptr; // known once it has returned a row
        int schema = 0;                                      // for which they hold
    };

    // Null when the text can't be prepared.
    Prepared *prepare(const QString &text) {
        // The text is the key, so statements that differ only in their values share one entry.
        // With A, B, C in the list, asking for C gives C, A, B. The pointer returned holds until
        // the next prepare() or close().
        const auto known = std::ranges::find(m_prepared, text, &Prepared::text);
        if (known != m_prepared.end()) {
            std::rotate(m_prepared.begin(), known, std::next(known));
            return &m_prepared.front();
        }
        sqlite3_stmt *statement = nullptr;
        const QByteArray utf8 = text.toUtf8();
        // The length includes the closing zero, which spares SQLite a copy of the text.
        sqlite3_prepare_v3(m_database, utf8.constData(), static_cast<int>(utf8.size()) + 1,
                           SQLITE_PREPARE_PERSISTENT, &statement, nullptr);
        if (!statement)
            return nullptr;
        m_prepared.push_front({text, statement});
        // The new statement is at the front, so the one dropped is the one unused for longest.
        if (m_prepared.size() > PreparedStatements) {
            sqlite3_finalize(m_prepared.back().statement);
            m_prepared.pop_back();
        }
        return &m_prepared.front();
    }

    // Call it after the first step: only then does the statement know columns that were added since it was
    // prepared.
    static std::shared_ptr<const SqlColumns> columnsOf(Prepared &prepared) {
        // SQLite counts here how often it has prepared the statement again after a change of the
        // schema; the 0 leaves the count as it is. If it goes from 0 to 1, the names kept for 0
        // are read anew.
        const int schema = sqlite3_stmt_status(prepared.statement, SQLITE_STMTSTATUS_REPREPARE, 0);
        if (!prepared.columns || prepared.schema != schema) {
            std::vector<std::string> names;
            for (int column = 0; column < sqlite3_column_count(prepared.statement); ++column)
                names.emplace_back(sqlite3_column_name(prepared.statement, column));
            prepared.columns = std::make_shared<SqlColumns>(std::move(names));
            prepared.schema = schema;
        }
        return prepared.columns;
    }

    static void bind(sqlite3_stmt *statement, const QList<SqlValue> &values) {
        int position = 0;
        for (const SqlValue &given : values) {
            // SQLite numbers its parameters from 1.
            ++position;
            if (const auto *whole = std::get_if<qint64>(&given.value())) {
                sqlite3_bind_int64(statement, position, *whole);
            } else if (const auto *real = std::get_if<double>(&given.value())) {
                sqlite3_bind_double(statement, position, *real);
            } else {
                // A value that is neither a number nor a text is bound as an empty text, not as
                // NULL. SQLITE_TRANSIENT makes SQLite copy the bytes, which are gone at the end of
                // this block.
                const auto *text = std::get_if<QString>(&given.value());
                const QByteArray utf8 = text ? text->toUtf8() : QByteArray();
                sqlite3_bind_text(statement, position, utf8.isEmpty() ? "" : utf8.constData(),
                                  static_cast<int>(utf8.size()), SQLITE_TRANSIENT);
            }
        }
    }

    static void copyRow(sqlite3_stmt *statement, int columns, SqlRows &rows) {
        for (int column = 0; column < columns; ++column) {
            // Saves looking the column up for each call. Only a connection without mutexes allows it.
            sqlite3_value *value = sqlite3_column_value(statement, column);
            switch (sqlite3_value_type(value)) {
            case SQLITE_INTEGER:
                rows.addInteger(sqlite3_value_int64(value));
                break;
            case SQLITE_FLOAT:
                rows.addReal(sqlite3_value_double(value));
                break;
            case SQLITE_NULL:
                rows.addNull();
                break;
            default: {
                // The text is fetched before its size, since fetching may convert the value and
                // change the number of bytes. The size is passed along because a text may contain
                // zeros. Blobs come this way, too.
                const auto *text = reinterpret_cast<const char *>(sqlite3_value_text(value));
                rows.addText({text, static_cast<size_t>(sqlite3_value_bytes(value))});
            }
            }
        }
    }

    void execute(const Job &job, SqlAnswer &answer) {
        if (!m_database) {
            answer.error = closedError();
            return;
        }
        // Statements that were handed over before the fault of their transaction was known don't run.
        if (m_owner.m_transaction != 0 && m_hasFailed) {
            answer.error = endedError();
            return;
        }
        // Asked before each statement outside a transaction. Inside one, begin() has asked
        // already.
        if (m_owner.m_transaction == 0 && isReplaced()) {
            answer.error = errorOf(nullptr, SQLITE_READONLY_DBMOVED);
            return;
        }
        Prepared *prepared = prepare(job.text);
        if (!prepared) {
            answer.error = errorOf(m_database, sqlite3_errcode(m_database));
            return;
        }
        sqlite3_stmt *statement = prepared->statement;
        bind(statement, job.values);
        // The difference of totals gives 0 for a read, where sqlite3_changes() would repeat the
        // count of an earlier statement. Rows changed by triggers are included.
        const int changesBefore = sqlite3_total_changes(m_database);
        std::shared_ptr<SqlRows> rows;
        // A read inside a transaction can't be stopped: the interruption would count as a failure
        // and spoil the commit.
        if (m_owner.m_transaction == 0 && sqlite3_stmt_readonly(statement))
            m_stopped = job.stopped.get();
        int result = sqlite3_step(statement);
        if (result == SQLITE_ROW)
            rows = std::make_shared<SqlRows>(columnsOf(*prepared));
        // Read after the first step, which may have prepared the statement again with more
        // columns.
        const int columns = sqlite3_column_count(statement);
        for (; result == SQLITE_ROW; result = sqlite3_step(statement))
            copyRow(statement, columns, *rows);
        m_stopped = nullptr;
        // Rows copied before an error are dropped, so an answer has either rows or an error. A
        // query that finds nothing has neither.
        if (result != SQLITE_DONE)
            answer.error = errorOf(m_database, result);
        else
            answer.rows = std::move(rows);
        // Belongs to the connection: after a statement that inserts nothing it is still the ID of
        // an earlier insert.
        answer.lastInsertID = sqlite3_last_insert_rowid(m_database);
        answer.changedRows = sqlite3_total_changes(m_database) - changesBefore;
        // The statement stays in the list for its next use. Until it is reset it could keep its
        // lock on the file and would refuse new values; clearing the bindings frees the copied
        // texts.
        sqlite3_reset(statement);
        sqlite3_clear_bindings(statement);
    }

    // SQLite calls this every StepsBetweenLooks steps, and a result other than 0 ends the
    // statement with SQLITE_INTERRUPT. The pointer is used on this thread alone; the flag behind
    // it is atomic because others may set it.
    static int isStopped(void *worker) {
        const std::atomic<bool> *stopped = static_cast<Worker *>(worker)->m_stopped;
        return stopped && *stopped;
    }

    SqlConnection &m_owner;
    sqlite3 *m_database = nullptr;
    const std::atomic<bool> *m_stopped = nullptr; // tells whether the read that runs may end
    bool m_isAhead = false;                       // whether the journal is written ahead
    bool m_hasFailed = false;                     // a statement of the transaction
    std::deque<Prepared> m_prepared;              // the most recently used first
};

// The thread starts at once, so the members it uses have to be declared before m_thread.
SqlConnection::SqlConnection()
    : m_thread([this] { Worker(*this).run(); }) {}

SqlConnection::~SqlConnection() {
    {
        // Set under the lock so that the worker can't miss it between its look at m_quit and its
        // wait.
        const std::scoped_lock lock(m_lock);
        m_quit = true;
    }
    m_wake.notify_one();
    m_thread.join();
}

// Works on the calling thread with a connection of its own, read-only and apart from the worker's.
SqlError SqlConnection::check(const QString &path) {
    sqlite3 *database = nullptr;
    int result = sqlite3_open_v2(path.toUtf8().constData(), &database, SQLITE_OPEN_READONLY, nullptr);
    // An intact database with at least one table gives 1. An empty file passes the quick check but
    // has no schema, gives 0 and is reported as damaged.
    if (result == SQLITE_OK)
        result = inspect(database, "SELECT quick_check = 'ok' AND (SELECT COUNT(*) > 0 FROM sqlite_master)"
                                   " FROM pragma_quick_check;");
    sqlite3_close(database);
    return result == SQLITE_OK ? SqlError() : errorOf(nullptr, result);
}

void SqlConnection::rekey(const Rekeyed &record) {
    m_rekeyed.push_back(record);
    emit rekeyed(record.kind, record.localID, record.id);
}

void SqlConnection::open(const QString &path, Handler done, const QString &model) {
    // Cleared when the call is made, not when the file is open.
    m_rekeyed.clear();
    hand({.task = Task::Open,
          .text = path,
          .handler =
              [this, done = std::move(done)](const SqlAnswer &answer) {
                  // Changes when the answer is delivered, so it lags behind the worker. The
                  // handler uses this, and m_life as its asker keeps it from running once the
                  // connection has gone.
                  m_connected = !answer.error;
                  if (done)
                      done(answer);
              },
          .asker = m_life,
          .model = model});
}

void SqlConnection::close(Handler done) {
    // Carries no session, so it waits until an open transaction has ended; the same holds for
    // opening and settling.
    hand({.task = Task::Close,
          .handler =
              [this, done = std::move(done)](const SqlAnswer &answer) {
                  m_connected = false;
                  if (done)
                      done(answer);
              },
          .asker = m_life});
}

void SqlConnection::settle(Handler done) {
    hand({.task = Task::Settle, .handler = std::move(done), .asker = m_life});
}

void SqlConnection::hand(Job job) {
    {
        const std::scoped_lock lock(m_lock);
        // A session whose begin is still queued isn't in m_transaction yet. Its jobs go to the
        // common queue, and the worker's settle() moves them once the begin has succeeded.
        auto &jobs = job.session != 0 && job.session == m_transaction ? m_inTransaction : m_waiting;
        jobs.push_back(std::move(job));
    }
    m_wake.notify_one();
}

void SqlConnection::deliver() {
    {
        const std::scoped_lock lock(m_lock);
        // m_arrived is used on this thread alone, so handlers run without the lock and may hand
        // over new jobs. What an earlier turn left there stays in front.
        std::ranges::move(m_ended, std::back_inserter(m_arrived));
        m_ended.clear();
        m_delivers = false;
    }
    // A handler may run the main loop or delete the connection. Many answers are spread over several turns of
    // the main loop.
    const QPointer<SqlConnection> alive(this);
    QElapsedTimer turn;
    turn.start();
    while (alive && !m_arrived.empty()) {
        // The rest stays in m_arrived for the call posted here, which lets the main loop handle
        // input in between.
        if (turn.elapsed() > MillisecondsPerTurn) {
            QMetaObject::invokeMethod(this, &SqlConnection::deliver, Qt::QueuedConnection);
            return;
        }
        // Taken out before its handler runs: if that runs the main loop, a nested deliver() goes
        // on with the next answer and doesn't repeat this one.
        const Ended next = std::move(m_arrived.front());
        m_arrived.pop_front();
        if (next.answer.error.code == SqlError::Replaced)
            emit replaced();
        // An asker that has gone gets no call, though its statement has run.
        if (next.handler && next.asker.lock())
            next.handler(next.answer);
    }
}

SqlSession::SqlSession(std::shared_ptr<SqlConnection> connection)
    : m_connection(std::move(connection))
    , m_id(++m_connection->m_sessions) {}

SqlSession::~SqlSession() {
    // Queued behind the session's earlier statements, which still run. If another session's
    // transaction is open, this waits in the common queue and so can't roll that one back.
    m_connection->hand({.task = SqlConnection::Task::Rollback, .session = m_id});
}

void SqlSession::run(const QString &text, const QList<SqlValue> &values, const QString &operation,
                     SqlConnection::Handler handler) {
    m_connection->hand({.session = m_id,
                        .text = text,
                        .operation = operation,
                        .values = values,
                        .handler = std::move(handler),
                        .asker = m_inTransaction,
                        .stopped = m_stopped});
}

void SqlSession::hand(SqlConnection::Task task, SqlConnection::Handler done) {
    const bool begins = task == SqlConnection::Task::Begin || task == SqlConnection::Task::BeginLight;
    // A commit or rollback clears the flag even when it fails, as the worker leaves no transaction
    // open after either. The flag is also the asker, so the handler, which uses this, doesn't run
    // after the session has gone.
    m_connection->hand({.task = task,
                        .session = m_id,
                        .handler =
                            [this, begins, done = std::move(done)](const SqlAnswer &answer) {
                                // When a begin fails because a transaction is open, that one stays open.
                                if (!begins || !answer.error)
                                    *m_inTransaction = begins;
                                if (done)
                                    done(answer);
                            },
                        .asker = m_inTransaction});
}
