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

    // The transaction of the cache that owns this object. Each calls back exactly once.
    void beginTransaction(SqlConnection::Handler done) { dbConn->sqlConnection->begin(std::move(done)); }
    // For what can be fetched again.
    void beginLightTransaction(SqlConnection::Handler done) {
        dbConn->sqlConnection->beginLight(std::move(done));
    }
    void commitTransaction(SqlConnection::Handler done) { dbConn->sqlConnection->commit(std::move(done)); }
    void rollbackTransaction(SqlConnection::Handler done) {
        dbConn->sqlConnection->rollback(std::move(done));
    }
    qint64 getLastInsertID() const { return dbConn ? dbConn->lastInsertID() : -1; }

protected:
    void run(const char *operation, const DBIStatement &statement) {
        dbConn->lastOperation = QLatin1String(operation);
        dbConn->query(statement);
    }

    std::shared_ptr<DBI> dbConn;
};
