/*
 * Builds simple statements from lists of column and value pairs and hands them to the runner. The
 * text and the values are made separately from the same list, so the order of the cells ties each
 * "?" to its value. Table and column names go into the text as they stand, while values are always
 * bound.
 */
#include "db/BaseDAO.h"

namespace {

// Joins one piece for each cell; %1 in it is the column's name.
QString joined(const auto &cells, const char *piece, const char *between) {
    QStringList pieces;
    for (const auto &cell : cells)
        pieces.append(QString::fromLatin1(piece).arg(QLatin1String(cell.column)));
    return pieces.join(QLatin1String(between));
}

// Needs at least one cell, as an empty list would leave a bare WHERE. Cells A and B give " WHERE A
// = ? AND B = ?;".
QString meeting(const auto &cells) {
    return QLatin1String(" WHERE ") + joined(cells, "%1 = ?", " AND ") + u';';
}

QList<SqlValue> valuesOf(const auto &cells) {
    QList<SqlValue> values;
    for (const auto &cell : cells)
        values.append(cell.value);
    return values;
}

// Cells A and B for table t give "INSERT INTO main.t (A, B) VALUES (?, ?);".
QString inserting(const char *table, const auto &cells) {
    return QStringLiteral("INSERT INTO main.%1 (%2) VALUES (%3);")
        .arg(QLatin1String(table), joined(cells, "%1", ", "),
             QStringList(cells.size(), QStringLiteral("?")).join(QLatin1String(", ")));
}

} // namespace

void BaseDAO::selectRows(const char *operation, const char *columns, const char *table, const Cells &where) {
    run(operation,
        {QStringLiteral("SELECT %1 FROM main.%2").arg(QLatin1String(columns), QLatin1String(table)) +
             meeting(where),
         valuesOf(where)});
}

void BaseDAO::insertRow(const char *operation, const char *table, const Cells &row) {
    run(operation, {inserting(table, row), valuesOf(row)});
}

void BaseDAO::insertRows(const char *operation, const char *table, const QList<Cells> &rows) {
    QList<QList<SqlValue>> values;
    for (const Cells &row : rows)
        values.append(valuesOf(row));
    dbConn->lastOperation = QLatin1String(operation);
    // The first row supplies the columns for all, so the others must list theirs in the same
    // order. Without rows, the batch still begins and commits its transaction, and so still
    // answers.
    dbConn->batchQuery(rows.isEmpty() ? QString() : inserting(table, rows.first()), values);
}

void BaseDAO::updateRows(const char *operation, const char *table, const Cells &changed, const Cells &where) {
    // SET comes before WHERE in the text, so the changed values have to come first.
    run(operation, {QStringLiteral("UPDATE main.%1 SET ").arg(QLatin1String(table)) +
                        joined(changed, "%1 = ?", ", ") + meeting(where),
                    valuesOf(changed) + valuesOf(where)});
}

void BaseDAO::deleteRows(const char *operation, const char *table, const Cells &where) {
    run(operation,
        {QStringLiteral("DELETE FROM main.%1").arg(QLatin1String(table)) + meeting(where), valuesOf(where)});
}
