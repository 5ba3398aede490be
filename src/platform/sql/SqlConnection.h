#pragma once

#include "platform/sql/SqlAnswer.h"

#include <QObject>

#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

struct sqlite3;

// The database file, worked by one thread of its own. Answers come back on the main loop, never from
// inside the call, in the order in which the statements were handed over.
//
// Statements are handed over through an SqlSession. While a session has a transaction open, only its own
// statements run and those of the others wait, so nobody's statement slips into it and nobody else's fault
// ends it. After a fault of its own, it can only be rolled back.
class SqlConnection : public QObject {
    Q_OBJECT

public:
    using Handler = std::function<void(const SqlAnswer &)>;

    SqlConnection();
    ~SqlConnection() override;

    // Reads a whole database file that isn't to be opened and tells what is wrong with it.
    static SqlError check(const QString &path);

    // Opens an existing database file. The answer carries an error when there is none or it can't be used.
    // What the file lacks beside the model, because an older version of the app has made it, is added.
    void open(const QString &path, Handler done, const QString &model = {});
    // Closes the file when everything handed over before has ended. Statements that follow end in a fault.
    void close(Handler done = {});
    bool isConnected() const { return m_connected; }
    // Answers when everything written so far is on the disk for good, light transactions too.
    void settle(Handler done);

    // A record made on the device that has got the service's ID.
    struct Rekeyed {
        QByteArray kind;
        int localID, id;
    };
    // Records and announces a new ID. Call it after the commit, before anything else is written.
    void rekey(const Rekeyed &record);
    // All new IDs since the file was opened.
    const std::vector<Rekeyed> &rekeyedRecords() const { return m_rekeyed; }

signals:
    // The record has a new ID. Screens that hold it, or a record that refers to it, call Record::follow().
    void rekeyed(const QByteArray &kind, int localID, int id);
    // A statement was refused, because another program has put another file in the place of the open one.
    void replaced();

private:
    friend class SqlSession;
    enum class Task { Statement, Begin, BeginLight, Commit, Rollback, Open, Close, Settle };
    struct Job {
        Task task = Task::Statement;
        quint64 session = 0;
        QString text;
        QString operation;
        QList<SqlValue> values;
        Handler handler;
        std::weak_ptr<void> asker; // the handler isn't called once this has expired
        std::shared_ptr<const std::atomic<bool>> stopped = {}; // set: the read may end early
        QString model = {};                                    // of the file to be opened
    };
    struct Ended {
        SqlAnswer answer;
        Handler handler;
        std::weak_ptr<void> asker;
    };
    class Worker;

    void hand(Job job);
    void deliver();

    std::mutex m_lock;
    std::condition_variable m_wake;
    std::deque<Job> m_waiting;
    std::deque<Job> m_inTransaction; // the statements of the open transaction's session
    quint64 m_transaction = 0;       // that session, or 0
    std::deque<Ended> m_ended;
    bool m_delivers = false; // the main loop is about to take what has ended
    bool m_quit = false;

    std::deque<Ended> m_arrived; // this and the members below belong to the main loop
    bool m_connected = false;
    std::vector<Rekeyed> m_rekeyed;
    quint64 m_sessions = 0;
    std::shared_ptr<void> m_life = std::make_shared<char>();
    std::thread m_thread;
};

// One user of the connection, usually a record cache, with its own transaction.
class SqlSession {
public:
    explicit SqlSession(std::shared_ptr<SqlConnection> connection);
    // Rolls back an open transaction. The handlers of unfinished statements aren't called.
    ~SqlSession();
    SqlSession(const SqlSession &) = delete;
    SqlSession &operator=(const SqlSession &) = delete;

    void run(const QString &text, const QList<SqlValue> &values, const QString &operation,
             SqlConnection::Handler handler);
    // Lets the reads handed over so far end early, in a fault. Changes, and all statements in a transaction,
    // go on.
    void stopReads() {
        *m_stopped = true;
        m_stopped = std::make_shared<std::atomic<bool>>(false);
    }
    // Each calls back exactly once, with an error when it failed. A commit that fails rolls back.
    void begin(SqlConnection::Handler done) { hand(SqlConnection::Task::Begin, std::move(done)); }
    // Begins a transaction for data that can be fetched again. Its commit doesn't wait for the disk: until
    // the next settle() or ordinary transaction, a power cut may undo it as a whole.
    void beginLight(SqlConnection::Handler done) { hand(SqlConnection::Task::BeginLight, std::move(done)); }
    void commit(SqlConnection::Handler done) { hand(SqlConnection::Task::Commit, std::move(done)); }
    void rollback(SqlConnection::Handler done) { hand(SqlConnection::Task::Rollback, std::move(done)); }
    bool inTransaction() const { return *m_inTransaction; }

    const std::shared_ptr<SqlConnection> &connection() const { return m_connection; }

private:
    void hand(SqlConnection::Task task, SqlConnection::Handler done);

    std::shared_ptr<SqlConnection> m_connection;
    quint64 m_id;
    std::shared_ptr<bool> m_inTransaction = std::make_shared<bool>(false); // no handler runs when it is gone
    std::shared_ptr<std::atomic<bool>> m_stopped = std::make_shared<std::atomic<bool>>(false);
};
