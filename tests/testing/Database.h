#pragma once

#include "platform/sql/SqlConnection.h"

#include <QTemporaryDir>

#include <functional>
#include <ostream>

// Shows texts as texts where a test has failed.
inline void PrintTo(const QString &text, std::ostream *out) {
    *out << '"' << text.toStdString() << '"';
}

// Runs the main loop until the condition holds; false when it doesn't within a minute.
bool waitFor(const std::function<bool()> &condition);

// A working database of its own, copied from the seed, for one test.
class Database {
public:
    Database();

    QString path() const { return m_folder.filePath(QStringLiteral("Kestrow.s3db")); }

    // Runs one statement and waits for its answer.
    SqlAnswer run(const QString &text, const QList<SqlValue> &values = {});
    // The first value of the first row as text; "" when there is no row.
    QString value(const QString &text, const QList<SqlValue> &values = {});

    std::shared_ptr<SqlConnection> connection;

private:
    QTemporaryDir m_folder;
};
