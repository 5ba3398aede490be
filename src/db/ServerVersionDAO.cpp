/*
 * Stores record versions as JSON texts in one table for all kinds, where a row is found by the
 * kind and the record's key together. The key is passed apart from the record, so a version can be
 * filed under another key than the one the record holds.
 */
#include "db/ServerVersionDAO.h"

#include "records/RecordTable.h"

#include <QJsonDocument>
#include <QJsonObject>

namespace {

// The kind is the name of the record's table. The order matches the first two marks of each
// statement here; the methods that store a text append it as the third.
QList<SqlValue> keyOf(const Record &record, int id) {
    return {QString::fromLatin1(record.table().name), id};
}

QString textOf(const Record &record) {
    return QString::fromUtf8(QJsonDocument(record.toSaved()).toJson(QJsonDocument::Compact));
}

} // namespace

void ServerVersionDAO::get(const Record &record, int id) {
    run("getServerVersion",
        {QStringLiteral("SELECT Base, Sent FROM main.serverversions WHERE Kind = ? AND RecordID = ?;"),
         keyOf(record, id)});
}

void ServerVersionDAO::find(const Record &record, int id) {
    run("findServerVersion",
        {QStringLiteral("SELECT 1 FROM main.serverversions WHERE Kind = ? AND RecordID = ?;"),
         keyOf(record, id)});
}

// REPLACE removes the old row as a whole, and Sent, which isn't listed, falls back to its default.
void ServerVersionDAO::keepBase(const Record &record, int id) {
    run("keepBase", {QStringLiteral("INSERT OR REPLACE INTO main.serverversions (Kind, RecordID, Base)"
                                    " VALUES (?, ?, ?);"),
                     keyOf(record, id) << textOf(record)});
}

// Unlike keepBase(), this changes one column of an existing row, so its Base survives.
void ServerVersionDAO::keepSent(const Record &record, int id) {
    run("keepSent", {QStringLiteral("INSERT INTO main.serverversions (Kind, RecordID, Sent) VALUES (?, ?, ?)"
                                    " ON CONFLICT DO UPDATE SET Sent = excluded.Sent;"),
                     keyOf(record, id) << textOf(record)});
}

// The row itself stays, so find() still reports the record.
void ServerVersionDAO::forgetSent(const Record &record, int id) {
    run("forgetSent",
        {QStringLiteral("UPDATE main.serverversions SET Sent = NULL WHERE Kind = ? AND RecordID = ?;"),
         keyOf(record, id)});
}

void ServerVersionDAO::forget(const Record &record, int id) {
    run("forgetServerVersion",
        {QStringLiteral("DELETE FROM main.serverversions WHERE Kind = ? AND RecordID = ?;"),
         keyOf(record, id)});
}
