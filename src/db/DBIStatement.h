#pragma once

#include "platform/sql/SqlValue.h"
#include "records/Record.h"

// One statement on its way to the database, with the record that it writes.
struct DBIStatement {
    QString text;
    QList<SqlValue> params = {};
    RecordPtr newItem = nullptr;
    RecordPtr oldItem = nullptr;
    bool carriesCredential = false; // traced without its values

    // The text with its values filled in, for traces only.
    QString constructSQL() const;
};
