#pragma once

#include "db/DBIResult.h"

#include <QMap>

// Runs the statements of one table-access object and hands each answer to the cache that owns it: results to
// one handler, faults to the other, later and in order.
class DBI {
public:
    using Callback = SqlConnection::Handler;

    DBI(std::shared_ptr<SqlSession> sqlConnection, Callback resultCallback, Callback errorCallback,
        bool debug = false);

    void query(const DBIStatement &statement);
    // Runs one text for each row of values, all in one transaction; answers once.
    void batchQuery(const QString &text, const QList<QList<SqlValue>> &rows);
    // Runs a text with named parameters, such as ":id". The outcome isn't reported.
    void manualQuery(const QString &text, const QMap<QString, SqlValue> &params);
    // The text with these values filled in, for traces only.
    static QString constructManualSQL(const QString &text, const QMap<QString, SqlValue> &params);

    // From the latest answer; -1 when there is none, it was a fault, or the connection is closed.
    int affectedRows() const;
    qint64 lastInsertID() const;

    const std::shared_ptr<SqlSession> sqlConnection;
    // The name of the latest operation. Each answer carries the name under which its statement was issued.
    QString lastOperation;
    DBIStatement lastQuery; // the latest that query() ran, never with a credential
    DBIResult lastResult;   // the latest answer

private:
    void trace(const char *operation, const DBIStatement &statement) const;
    void answered(const SqlAnswer &answer);

    Callback m_resultCallback;
    Callback m_errorCallback;
    bool m_debug;
    const std::shared_ptr<void> m_life = std::make_shared<char>(); // tells handlers if this object exists
};
