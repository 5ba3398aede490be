#pragma once

#include "platform/sql/SqlRows.h"
#include "platform/sql/SqlValue.h"

#include <QList>

#include <memory>

// The error of a statement. The codes named here mean the same whatever the database library calls them.
struct SqlError {
    static constexpr int Constraint = 3131;   // another row already holds the key
    static constexpr int ColumnExists = 3115; // detail: "column 'Name' already exists"
    static constexpr int Replaced = 3100;     // another file has taken the place of the open one
    static constexpr int Mistake = -1;        // the detail is a sentence, perhaps for the user
    static constexpr int Deleted = -2;        // the record that was edited is there no more

    int code = 0; // 0: nothing went wrong
    QString detail;

    explicit operator bool() const { return code != 0; }
    QString toString() const {
        return code == Mistake ? detail : QStringLiteral("Error #%1: %2").arg(code).arg(detail);
    }
    // The file itself is broken, or no database at all.
    bool isDamage() const;
    // The cause in a sentence for the user, where the user can do something about it; else "".
    QString advice() const;
    // Tells the user that these records, as he calls them, couldn't be read, and why.
    QString notRead(const QString &many) const;
};

// The outcome of one statement as it was when the statement ended.
struct SqlAnswer {
    QString text;                        // as it was run
    QString operation;                   // the name under which it was issued
    std::shared_ptr<const SqlRows> rows; // none when the statement returned no rows
    qint64 lastInsertID = 0;
    int changedRows = 0;
    SqlError error;
};
