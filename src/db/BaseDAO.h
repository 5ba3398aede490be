#pragma once

#include "db/DBI.h"

#include <memory>

// The base of every table-access object. Its operations name themselves, hand one statement to the runner
// that the owning cache attached, and return nothing: the answer reaches that cache.
class BaseDAO {
public:
    virtual ~BaseDAO() = default;

    void createConnection(std::shared_ptr<DBI> dbi) { dbConn = std::move(dbi); }
    void destroyConnection() { dbConn.reset(); }
    bool isConnected() const { return dbConn != nullptr; }
    QString getLastOperation() const { return dbConn ? dbConn->lastOperation : QString(); }
    void setLastOperation(const QString &operation) {
        if (dbConn)
            dbConn->lastOperation = operation;
    }

    // The transaction of the cache that owns this object. Each calls back exactly once.
    void beginTransaction(SqlConnection::Handler done) { dbConn->sqlConnection->begin(std::move(done)); }
    // For data that can be fetched again: see SqlSession::beginLight().
    void beginLightTransaction(SqlConnection::Handler done) {
        dbConn->sqlConnection->beginLight(std::move(done));
    }
    void commitTransaction(SqlConnection::Handler done) { dbConn->sqlConnection->commit(std::move(done)); }
    void rollbackTransaction(SqlConnection::Handler done) {
        dbConn->sqlConnection->rollback(std::move(done));
    }
    bool inTransaction() const { return dbConn && dbConn->sqlConnection->inTransaction(); }
    qint64 getLastInsertID() const { return dbConn ? dbConn->lastInsertID() : -1; }

protected:
    void run(const char *operation, const DBIStatement &statement) {
        dbConn->lastOperation = QLatin1String(operation);
        dbConn->query(statement);
    }
    // The result of an operation that the class doesn't support.
    static DBIResult getNotImplementedError(const QString &name) {
        return {.alternateErrorMessage = name + QLatin1String(" is not implemented in this class.")};
    }

    // Statements on rows that are found by some of their columns, such as those of a table of links.
    struct Cell {
        const char *column;
        SqlValue value;
    };
    using Cells = QList<Cell>;
    void selectRows(const char *operation, const char *columns, const char *table, const Cells &where);
    void insertRow(const char *operation, const char *table, const Cells &row);
    // Inserts rows with the same columns, all or none.
    void insertRows(const char *operation, const char *table, const QList<Cells> &rows);
    void updateRows(const char *operation, const char *table, const Cells &changed, const Cells &where);
    void deleteRows(const char *operation, const char *table, const Cells &where);

    std::shared_ptr<DBI> dbConn;
};
