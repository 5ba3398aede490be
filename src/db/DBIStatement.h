#pragma once

#include "platform/sql/SqlConnection.h"
#include "records/Record.h"

// One statement on its way to the database, with the record that it writes.
struct DBIStatement {
    QString text;
    QList<SqlValue> params = {};
    RecordPtr newItem = nullptr;
    RecordPtr oldItem = nullptr;
    bool carriesCredential = false; // traced without its values
    int prefetch = -1;              // how many rows are wanted at once; the runner always fetches all

    // The statement with its values, to be run on a connection under an operation's name.
    auto getSqlStatement(std::shared_ptr<SqlSession> connection) const {
        return [=, text = text, params = params](const QString &operation, SqlConnection::Handler done) {
            connection->run(text, params, operation, std::move(done));
        };
    }

    // The text with its values filled in, for traces only.
    QString constructSQL() const;
};
