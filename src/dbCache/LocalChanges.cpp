/*
 * Queries the device's database through a connection of its own choosing and turns the answers
 * into records, words or SQL. Both reads go through answerTo, which throws a Fault for a failed
 * statement; each catches it and gives a lesser answer instead. The table descriptions supply the
 * names for the SQL and the nouns for the text.
 */
#include "dbCache/LocalChanges.h"

#include "db/Tables.h"
#include "dbCache/RequestLine.h"
#include "platform/async/Called.h"

namespace {

std::vector<const TableDescription *> kinds() {
    std::vector<const TableDescription *> kinds;
    for (const TableTexts *table : allTables())
        if (table->description.one)
            kinds.push_back(&table->description);
    return kinds;
}

// Counts the rows with changes that the service doesn't have, except those both made and deleted here.
QString countText(const TableDescription &kind) {
    // %2 is the prefix of the column names. Among rows changed here, ID -5 with LocalDeletedOn 900
    // is left out, while ID 5 with the same deletion counts.
    return QStringLiteral("SELECT COUNT(*) FROM %1 WHERE %2LocalLastModifiedOn > %2LastModifiedOn AND "
                          "(%2ID > 0 OR %2LocalDeletedOn = 0)")
        .arg(QLatin1String(kind.table), QLatin1String(kind.entity));
}

Async<SqlAnswer> answerTo(std::shared_ptr<SqlConnection> connection, QString text) {
    SqlSession session(connection);
    const auto read = [&](const auto &done) { session.run(text, {}, {}, done); };
    SqlAnswer answer = co_await Called<SqlAnswer>(read);
    if (answer.error)
        throw Fault(answer);
    co_return answer;
}

} // namespace

Async<QList<StudioPtr>> localChanges::studios(std::shared_ptr<SqlConnection> connection, StudioPtr current) {
    try {
        const SqlAnswer found =
            co_await answerTo(connection, QStringLiteral("SELECT * FROM tblstudios WHERE StudioID > 0"));
        co_return recordsOf<Studio>(found.rows.get());
    } catch (const Fault &) {
        co_return {current};
    }
}

Async<QString> localChanges::describe(std::shared_ptr<SqlConnection> connection) {
    QStringList changes;
    bool isReadable = true;
    // The try stands inside the loop, so a table that can't be read doesn't stop the count of the
    // others.
    for (const TableDescription *kind : kinds())
        try {
            const SqlAnswer counted = co_await answerTo(connection, countText(*kind));
            if (const qint64 count = (*counted.rows)[0].integer(0); count > 0)
                changes.append(QStringLiteral("%1 %2").arg(count).arg(
                    QLatin1String(count == 1 ? kind->one : kind->many)));
        } catch (const Fault &) {
            isReadable = false;
        }
    if (!isReadable)
        changes.append(QStringLiteral("data that can't be read any more"));
    // Three parts become "a, b and c". A single part leaves the list empty once taken, and stands
    // alone.
    const QString last = changes.isEmpty() ? QString() : changes.takeLast();
    co_return changes.isEmpty() ? last : changes.join(QLatin1String(", ")) + QStringLiteral(" and ") + last;
}

QStringList localChanges::statementsOfDoubt() {
    // With a condition, it writes nothing where there is nothing.
    QStringList statements{QStringLiteral("DELETE FROM serverversions WHERE RecordID <> 0")};
    // A row with ID -7 and LastSentSynch 0 gets 1; one with another value keeps it, and ID -1 is
    // outside the condition.
    for (const TableTexts *table : allTables())
        if (const TableDescription &kind = table->description; kind.isSent)
            statements.append(QStringLiteral("UPDATE %1 SET %2LastSentSynch = 1 WHERE %2ID < -1 AND"
                                             " %2LastSentSynch = 0 AND %2LocalDeletedOn = 0")
                                  .arg(QLatin1String(kind.table), QLatin1String(kind.entity)));
    return statements;
}
