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
    void open(const QString &path, Handler done);
    // Closes the file when everything handed over before has ended. Statements that follow end in a fault.
    void close(Handler done = {});
    bool isConnected() const { return m_connected; }
    // Answers when everything written so far is on the disk for good, light transactions too.
    void settle(Handler done);

    // A record that was made on the device and has the service's ID from now on.
    struct Rekeyed {
        QByteArray kind;
        int localID, id;
    };
    // For whoever has changed its row, before anything else is written.
    void rekey(const Rekeyed &record);
    // All of them since the file was opened.
    const std::vector<Rekeyed> &rekeyedRecords() const { return m_rekeyed; }

signals:
    // Whoever shows the record, or one that refers to it, follows.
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
        std::weak_ptr<void> asker; // the answer is dropped when whoever asked is gone
        std::shared_ptr<const std::atomic<bool>> stopped = {}; // nobody needs what it reads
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
    std::deque<Job> m_inTransaction; // what the session of the open transaction has handed over
    quint64 m_transaction = 0;       // that session, or 0
    std::deque<Ended> m_ended;
    bool m_delivers = false; // the main loop is about to take what has ended
    bool m_quit = false;

    std::deque<Ended> m_arrived; // main loop only, and what follows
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
    // An open transaction is rolled back, and answers that are still out reach nobody.
    ~SqlSession();
    SqlSession(const SqlSession &) = delete;
    SqlSession &operator=(const SqlSession &) = delete;

    void run(const QString &text, const QList<SqlValue> &values, const QString &operation,
             SqlConnection::Handler handler);
    // What was handed over so far needn't be read to its end: a read may end in a fault. Changes, and all
    // that is in a transaction, go on.
    void stopReads() {
        *m_stopped = true;
        m_stopped = std::make_shared<std::atomic<bool>>(false);
    }
    // Each calls back exactly once, with an error when it was refused. A refused commit has been rolled back.
    void begin(SqlConnection::Handler done) { hand(SqlConnection::Task::Begin, std::move(done)); }
    // For what can be fetched again. It doesn't wait for the disk: until the next settle() or the next other
    // transaction, a power cut may undo it, whole.
    void beginLight(SqlConnection::Handler done) { hand(SqlConnection::Task::BeginLight, std::move(done)); }
    void commit(SqlConnection::Handler done) { hand(SqlConnection::Task::Commit, std::move(done)); }
    void rollback(SqlConnection::Handler done) { hand(SqlConnection::Task::Rollback, std::move(done)); }
    bool inTransaction() const { return *m_inTransaction; }

    const std::shared_ptr<SqlConnection> &connection() const { return m_connection; }

private:
    void hand(SqlConnection::Task task, SqlConnection::Handler done);

    std::shared_ptr<SqlConnection> m_connection;
    quint64 m_id;
    std::shared_ptr<bool> m_inTransaction = std::make_shared<bool>(false); // no answer comes when it is gone
    std::shared_ptr<std::atomic<bool>> m_stopped = std::make_shared<std::atomic<bool>>(false);
};
