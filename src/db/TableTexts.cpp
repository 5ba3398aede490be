/*
 * Turns a table's description into the SQL that reads, writes and uploads its rows, and gathers
 * the values those statements bind. The constructor of TableTexts builds the texts once, first its
 * own and then, through OwnedTexts, those for the rows its records own; later calls just collect
 * values. Columns keeps names, SQL places and value sources in one order, so that the values
 * bind() appends meet the question marks of the texts. Whoever runs a text adds the key and the
 * studio's name: before the columns in an insert, behind them in an update.
 */
#include "db/TableTexts.h"

#include "records/global/Studio.h"

#include <QJsonArray>
#include <QJsonDocument>

namespace {

// The columns that say who changed a row and when, without their prefix, in the order of the inserts.
constexpr const char *Changes[] = {"LastModifiedBy",      "LastModifiedOn",    "DeletedOn",
                                   "LastSentSynch",       "LastReceivedSynch", "LocalLastModifiedBy",
                                   "LocalLastModifiedOn", "LocalDeletedOn"};

// Ignores case, as SQLite does with column names. Null means that no field is read from the
// column, which changesOf() relies on to skip it.
const Field *fieldOf(const RecordTable &record, const QByteArray &column) {
    for (const Field &field : record.fields)
        if (field.column && column.compare(field.column, Qt::CaseInsensitive) == 0)
            return &field;
    return nullptr;
}

// A column without a source is a mistake in the description. It ends the program while the texts
// are built, before a statement could bind its values one place off.
const Field &sourceOf(const RecordTable &record, const Column &column) {
    const Field *field = column.field ? record.field(column.field) : fieldOf(record, column.name);
    if (!field)
        qFatal("%s has no field for the column %s", record.name, column.name.constData());
    return *field;
}

const char *changesBegin(const TableDescription &description) {
    return description.changes ? description.changes : description.entity;
}

// A record class may have fields for fewer than the eight columns. Those it lacks are left out
// here and so out of the inserts, updates and conditions made from this list.
std::vector<Column> changesOf(const TableDescription &description) {
    std::vector<Column> columns;
    for (const char *ending : Changes)
        if (const QByteArray name = QByteArray(changesBegin(description)) + ending;
            fieldOf(description.record, name))
            columns.emplace_back(name.constData());
    return columns;
}

// The class of the records in the field; null for a list of numbers.
const RecordTable *rowsOf(const Field &field) {
    // While the texts are built there is no record to look into, so one is made just to ask for
    // its class's table.
    const auto *nested = std::get_if<Nested>(&field.member);
    return nested ? &nested->make()->table() : nullptr;
}

QStringList qualified(const QString &table, const QStringList &columns) {
    QStringList names;
    for (const QString &column : columns)
        names.append(table + u'.' + column);
    return names;
}

// Keys from the service come first, ascending, then those made on the device. These count
// downwards, so ABS puts the older ones first: 5, -3, 2, -2 are read as 2, 5, -2, -3.
QString inOrder(const QString &key, const char *before) {
    return QStringLiteral(" ORDER BY %2%1 < 0, ABS(%1);")
        .arg(key, before ? QLatin1String(before) + QLatin1String(", ") : QString());
}

// Assignments for an update.
QString assigned(const QStringList &columns, const QStringList &places) {
    QStringList pairs;
    for (qsizetype i = 0; i < columns.size(); ++i)
        pairs.append(columns[i] + QLatin1String(" = ") + places[i]);
    return pairs.join(QLatin1String(", "));
}

} // namespace

namespace sql {

// The inner MIN is the aggregate over the keys, the outer one picks the lower of two numbers. With
// a reserved key of -1, the keys -7, -2 and 12 give -8; a table without keys of 0 or less gives
// -2, as IFNULL turns the missing minimum into 0.
QString newKey(const QString &table, const QString &key, const QString &reserved) {
    return QStringLiteral("(SELECT MIN(IFNULL(MIN(%2), 0), %3) - 1 FROM main.%1 WHERE %1.%2 <= 0)")
        .arg(table, key, reserved);
}

// The inner SELECT names the one bound value so that it can be used several times. A positive key
// stays even if a row has it; 0 and -1 stand for no key and are replaced. If -5 is taken and -9 is
// the lowest key, -5 becomes -10.
QString freeKey(const QString &table, const QString &key) {
    return QStringLiteral("(SELECT IIF(given > 0 OR (given < -1 AND NOT EXISTS (SELECT 1 FROM main.%1 WHERE "
                          "%1.%2 = given)), given, %3) FROM (SELECT ? AS given))")
        .arg(table, key, newKey(table, key, QStringLiteral("-1")));
}

// The verb is left to the caller because it decides what a key that exists already does: INSERT
// fails, INSERT OR REPLACE puts the new row in place of the old.
QString insert(const QString &table, const QStringList &columns, const QStringList &places) {
    return QStringLiteral("INTO main.%1 (%2) VALUES (%3);")
        .arg(table, columns.join(QLatin1String(", ")), places.join(QLatin1String(", ")));
}

QString isIn(const QString &column) {
    return column + QLatin1String(" IN (SELECT value FROM json_each(?))");
}

// 3 and -4 become the text [3,-4]. An empty list becomes [], from which json_each makes no rows,
// so that isIn() matches nothing.
SqlValue list(const QList<int> &numbers) {
    QJsonArray values;
    for (const int number : numbers)
        values.append(number);
    return QString::fromLatin1(QJsonDocument(values).toJson(QJsonDocument::Compact));
}

} // namespace sql

// Adds one entry per column to each of the lists, in the order given. `row` is null where the rows
// hold a number instead of a record.
Columns::Columns(const std::vector<Column> &columns, const RecordTable *row, const RecordTable *owner) {
    for (const Column &column : columns) {
        names.append(QLatin1String(column.name));
        places.append(column.lookup ? QLatin1String(column.lookup) : QLatin1String("?"));
        // An update has to take the same values as an insert, as bind() knows no difference. This
        // place uses up its question mark but assigns the column to itself; without the mark, the
        // values behind it would slip into the wrong columns.
        changedPlaces.append(column.onlyNew ? QStringLiteral("IIF(1, %1, ?)").arg(names.last())
                                            : places.last());
        const RecordTable *source = column.ofOwner ? owner : row;
        // A lookup has one or two question marks, the studio's name first. "StudioID = ? AND
        // AddressTypeName = ?" counts two, so the field's value follows the name; with one, no
        // field is needed.
        const auto values = column.lookup ? QByteArrayView(column.lookup).count('?') : 1;
        const bool isStudio = !column.lookup && !column.field && column.name == "StudioID";
        // A lookup may need the studio's name alone.
        const bool hasValue = !isStudio && (!column.lookup || values > 1);
        // Fields are looked up here once rather than for each row. A null field with hasValue set
        // and no function makes bind() fall back to the number.
        m_sources.push_back(
            {.field = source && hasValue && !column.value ? &sourceOf(*source, column) : nullptr,
             .takesStudio = isStudio || column.lookup,
             .ofOwner = column.ofOwner,
             .hasValue = hasValue,
             .value = column.value});
    }
}

// Appends and never clears, so that callers can put keys in front. The studio's name goes before
// the column's own value, as the lookups expect.
void Columns::bind(QList<SqlValue> &values, const Studio &studio, const Record *row, const Record *owner,
                   int number) const {
    for (const Source &source : m_sources) {
        if (source.takesStudio)
            values.append(studio.studioName);
        // A computed column asks the row's record even if others ask the owner, so it needs a row
        // that isn't null.
        if (source.value)
            values.append(source.value(*row));
        else if (source.field)
            values.append(columnValue(source.ofOwner ? *owner : *row, *source.field));
        else if (source.hasValue)
            values.append(number);
    }
}

// This order runs through the inserts, the updates and the columns read, so what binds values has
// to follow it: the table's own, those of the changes, then the last ones.
std::vector<Column> columnsOf(const TableDescription &description) {
    std::vector<Column> columns = description.columns;
    for (const std::vector<Column> &more : {changesOf(description), description.lastColumns})
        columns.insert(columns.end(), more.begin(), more.end());
    return columns;
}

// The description is kept by reference and must outlive this object. `field` has to be declared
// before m_columns, whose construction uses it.
OwnedTexts::OwnedTexts(const OwnedRows &description, const RecordTable &owner)
    : description(description)
    , field(owner.at(description.field))
    , m_columns(description.columns, rowsOf(field), &owner) {
    const QString table = QLatin1String(description.table), ownerKey = QLatin1String(description.owner);
    const TableTexts *linked = description.linked ? &description.linked() : nullptr;
    const QString linkedKey =
        linked ? QLatin1String(linked->description.entity) + QLatin1String("ID") : QString();

    // Only rows with a record and a key of their own can name their owner in a field. std::get
    // throws if that field isn't an int.
    if (const RecordTable *row = rowsOf(field); row && description.key)
        if (const Field *holder = fieldOf(*row, description.owner))
            ownerID = std::get<int Record::*>(holder->member);

    QStringList columns = m_columns.names, places = m_columns.places;
    // Prepending works backwards: the row's own key ends up first, the owner's key second, the
    // columns behind them. create() appends its values in that order.
    columns.prepend(ownerKey);
    places.prepend(QStringLiteral("?"));
    if (description.key) {
        columns.prepend(QLatin1String(description.key));
        places.prepend(sql::freeKey(table, columns.first()));
    }
    createText = QLatin1String("INSERT OR REPLACE ") + sql::insert(table, columns, places);

    QStringList read = qualified(table, m_columns.names);
    if (description.key)
        read.append(table + u'.' + QLatin1String(description.key));
    QString joins = QLatin1String(description.joins);
    // The last assignment wins: the rows' own key if they have one, otherwise the key of linked
    // rows that belong to the record, otherwise the rowid.
    QString order = table + QLatin1String(".rowid");
    QStringList conditions{sql::isIn(table + u'.' + ownerKey)};
    if (linked) {
        // The condition for live rows stands in the ON, not in the WHERE, so that with a LEFT JOIN
        // a deleted row leaves its link with empty columns instead of taking it out of the result.
        // It brings a question mark for the studio's name ahead of the one for the owners.
        const QString linkedTable = QLatin1String(linked->description.table);
        // A link stays when its other end has gone or isn't here yet; it comes without a name then.
        joins = QStringLiteral(" %1 JOIN main.%2 ON %3.%4 = %2.%4%5%6")
                    .arg(description.ownsLinked ? QStringLiteral("INNER") : QStringLiteral("LEFT"),
                         linkedTable, table, linkedKey,
                         description.liveOnly ? QLatin1String(" AND ") + linked->live : QString(),
                         QLatin1String(linked->description.joins)) +
                joins;
        read.append(linked->columns);
        if (linked->description.alsoRead)
            read.append(QLatin1String(linked->description.alsoRead));
        if (description.ownsLinked)
            order = linkedTable + u'.' + linkedKey;
    }
    if (description.key)
        order = table + u'.' + QLatin1String(description.key);
    if (description.alsoRead)
        read.append(QLatin1String(description.alsoRead));
    if (description.where)
        conditions.append(QLatin1String(description.where));
    readText = QStringLiteral("SELECT %1.%2, %3 FROM main.%1%4 WHERE %5")
                   .arg(table, ownerKey, read.join(QLatin1String(", ")), joins,
                        conditions.join(QLatin1String(" AND "))) +
               inOrder(order, description.order);

    // The service may have moved a row to another owner, who keeps it.
    if (description.ownsLinked)
        deleteTexts.append(
            QStringLiteral(
                "DELETE FROM main.%1 WHERE %1.%2 IN (SELECT %2 FROM main.%3 AS link WHERE link.%4 = ?1"
                " AND NOT EXISTS (SELECT 1 FROM main.%3 AS other WHERE other.%2 = link.%2 AND"
                " other.%4 != ?1));")
                .arg(QLatin1String(linked->description.table), linkedKey, table, ownerKey));
    // Has to run after the text above, which finds the linked rows through the very links that
    // this one removes. keepsUnread needs `where`, as the rows to delete are then told by it.
    deleteTexts.append(QStringLiteral("DELETE FROM main.%1 WHERE %1.%2 = ?%3;")
                           .arg(table, ownerKey,
                                description.keepsUnread
                                    ? QLatin1String(" AND ") + QLatin1String(description.where)
                                    : QString()));
}

// The studio's name goes first because the join with the live condition precedes the WHERE that
// takes the list.
DBIStatement OwnedTexts::read(const QList<int> &owners, const Studio &studio) const {
    QList<SqlValue> values{sql::list(owners)};
    if (description.liveOnly)
        values.prepend(studio.studioName);
    return {readText, values};
}

// The owner's key is read now, so the owner must already have the key under which it is saved.
// `key` is ignored for rows without one, and `number` matters where `row` is null.
DBIStatement OwnedTexts::create(const Record &owner, const RecordPtr &row, int key, int number,
                                const Studio &studio) const {
    QList<SqlValue> values;
    if (description.key)
        values.append(key);
    values.append(owner.getID());
    m_columns.bind(values, studio, row.get(), &owner, number);
    return {createText, values, row};
}

// `given` is moved from at once, so everything after reads the member, which is declared before
// the columns built from it.
TableTexts::TableTexts(TableDescription given)
    : description(std::move(given))
    , m_changes(changesOf(description), &description.record)
    , m_columns(columnsOf(description), &description.record) {
    const QString table = QLatin1String(description.table), entity = QLatin1String(description.entity);
    const QString key = entity + QLatin1String("ID"), studio = QLatin1String(description.studioColumn);
    const QString changed = QLatin1String(changesBegin(description));

    // The key has a column but no place yet, since its SQL differs between the three inserts
    // below.
    QStringList inserted{key}, places;
    if (description.ofStudio) {
        inserted.append(studio);
        places.append(QStringLiteral("?"));
    }
    inserted += m_columns.names;
    places += m_columns.places;
    columns = qualified(table, inserted).join(QLatin1String(", "));

    // Ends in AND so that it can stand before any further condition, and is empty for a table
    // without a studio. scope() returns the value to match.
    const QString ofStudio =
        description.ofStudio ? QStringLiteral("%1.%2 = ? AND ").arg(table, studio) : QString();
    // The ending fits both DeletedOn and LocalDeletedOn. A row is live while each of them is 0;
    // NULL wouldn't do.
    QStringList notDeleted;
    for (const QString &column : m_changes.names)
        if (column.endsWith(QLatin1String("DeletedOn")))
            notDeleted.append(QStringLiteral("%1.%2 = 0").arg(table, column));
    live = ofStudio + notDeleted.join(QLatin1String(" AND "));
    // No space is put before the joins, so a description's text has to bring its own.
    const QString from = QStringLiteral("FROM main.%1%2 ").arg(table, QLatin1String(description.joins));
    select =
        QStringLiteral("SELECT %1%2 %3")
            .arg(columns,
                 description.alsoRead ? QLatin1String(", ") + QLatin1String(description.alsoRead) : QString(),
                 from);
    const QString isRow = QStringLiteral(" WHERE %3%1.%2 = ?;").arg(table, key, ofStudio);
    // Binds the new values first, then the studio's name where there is one, then the key.
    const auto update = [&](const QStringList &columns, const QStringList &places) {
        return QStringLiteral("UPDATE main.%1 SET ").arg(table) + assigned(columns, places) + isRow;
    };
    const auto updateOne = [&](const QStringList &endings) {
        QStringList columns;
        for (const QString &ending : endings)
            columns.append(changed + ending);
        return update(columns, QStringList(columns.size(), QStringLiteral("?")));
    };

    // Gives the lowest key in use, not the next one: with the default reservedKey of -1, the keys
    // -6, -2 and 9 give -6. Without a key in that range, the result is a row with NULL.
    getNextLocalIDText = QStringLiteral("SELECT MIN(%2) AS %2 FROM main.%1 WHERE %1.%2 <= %3;")
                             .arg(table, key)
                             .arg(description.reservedKey + 1);
    getDataText = select + QLatin1String("WHERE ") + live + u';';
    // The plus keeps SQLite from going through all rows of the studio, or of the key, to find the few that
    // wait.
    const QString plus = ofStudio.isEmpty() ? QString() : QStringLiteral("+");
    // Stops in the middle of a column name, after its prefix; `due` adds the rest, and with it
    // what the local change is compared to.
    const QString changedSince =
        select +
        QStringLiteral("WHERE %4%3%1.%2LocalLastModifiedOn > %1.%2").arg(table, changed, ofStudio, plus);
    const QString uploadOrder = description.uploadOrder
                                    ? QLatin1String(" ORDER BY ") + QLatin1String(description.uploadOrder)
                                    : QString();
    const char *received = description.dueSinceReceived;
    const QString sentAlone =
        description.sentAlone ? QLatin1String(" AND ") + QLatin1String(description.sentAlone) : QString();
    // A row made here and deleted before the service gave it an ID is never sent: -4 with a
    // LocalDeletedOn is passed over, while 12 goes up, deleted or not. Keys 0 and -1 stay out too.
    const QString due =
        changedSince + (received ? QStringLiteral("LastReceivedSynch")
                                 : QStringLiteral("LastModifiedOn AND ((+%1.%3 < -1 AND %1.%2LocalDeletedOn"
                                                  " = 0) OR +%1.%3 > 0)%4")
                                       .arg(table, changed, key, sentAlone));
    getDataNotSynchedText =
        due + (received ? QLatin1String(received) : uploadOrder + QLatin1String(" LIMIT 1")) + u';';
    // Takes the last key twice and steps through the waiting rows. 0 starts from the beginning,
    // which "> 0" alone couldn't, as it would miss negative keys: with -3 and 8 waiting, 0 finds
    // -3, -3 finds 8, and 8 finds nothing.
    getDataNotSynchedWithIDText =
        due + QStringLiteral(" AND (? = 0 OR %1.%2 > ?) ORDER BY %1.%2 LIMIT 1;").arg(table, key);
    // Rows that were sent but still have a key made on the device, so no ID has come back for
    // them.
    getUnansweredText = select + QStringLiteral("WHERE %6%3%1.%4 < -1 AND %1.%2LastSentSynch > 0%5;")
                                     .arg(table, changed, ofStudio, key, sentAlone, plus);
    // Without a name column these texts stay empty. The two searches and the count have no
    // semicolon, since conditions and order are still to be added.
    if (description.nameColumn) {
        const QString name = QLatin1String(description.nameColumn);
        findByNameText = findByNamePagedText = select + QLatin1String("WHERE ") + live;
        getCountFindByNamePagedText =
            QStringLiteral("SELECT COUNT(%1.%2) AS COUNT %3WHERE %4").arg(table, key, from, live);
        nameCondition = QStringLiteral(" AND %1.%2 LIKE ?").arg(table, name);
        // As the user's language sorts; rows of the same name stand in the order of their keys.
        const QString byName = QStringLiteral("IFNULL(%1.%2, '') COLLATE NAMES, %1.%3").arg(table, name, key);
        // Compares name and key as a pair: behind ("Lens", 7) come later names, and "Lens" with a
        // key above 7. NAMES isn't a collation of SQLite's own, so the connection must know it
        // before such a text is prepared.
        if (!description.searchOrder)
            behindName = QStringLiteral(" AND (%1) > (?, ?)").arg(byName);
        nameOrder = QStringLiteral(" ORDER BY %1 LIMIT ? OFFSET ?;")
                        .arg(description.searchOrder ? QLatin1String(description.searchOrder) : byName);
    }
    const auto insert = [&](const QString &keyPlace) {
        return sql::insert(table, inserted, QStringList{keyPlace} + places);
    };
    // All three inserts take one value for the key, then the studio's name, then the columns. Here
    // that first value is the reserved key, not a key for the row.
    createText = QLatin1String("INSERT ") + insert(sql::newKey(table, key, QStringLiteral("?")));
    createWithIDText = QLatin1String("INSERT ") + insert(QStringLiteral("?"));
    keepText = QLatin1String("INSERT OR REPLACE ") + insert(sql::freeKey(table, key));
    // Finds deleted rows too, as `live` isn't part of it.
    getItemByIDText = select.trimmed() + isRow;
    // The plus keeps SQLite from going through all rows of the studio.
    getItemsByIDText = select + QLatin1String("WHERE +") + ofStudio + sql::isIn(table + u'.' + key);
    updateSynchText = updateOne({QStringLiteral("LastReceivedSynch"), QStringLiteral("LastSentSynch")});
    updateLastReceivedSynchText = updateOne({QStringLiteral("LastReceivedSynch")});
    updateLastSentSynchText = updateOne({QStringLiteral("LastSentSynch")});
    updateItemText = update(m_columns.names, m_columns.changedPlaces);
    // Gives the row a new key as well: the new one is bound first, the old one last.
    updateItemByLocalIDText = update(QStringList{key} + m_columns.names,
                                     QStringList{QStringLiteral("?")} + m_columns.changedPlaces);
    // Only marks the row, with the values from changes(); it stays in the table until removeText,
    // which looks at the key alone.
    deleteItemText = update(m_changes.names, m_changes.places);
    removeText = QStringLiteral("DELETE FROM main.%1 WHERE %1.%2 = ?;").arg(table, key);
    // Each takes the new key, then the old: when -4 becomes 31, they bind 31 and -4. Otherwise the
    // other tables would go on pointing to -4.
    for (const Referrer &referrer : description.referrers)
        followTexts.append(
            QStringLiteral("UPDATE main.%1 SET %2 = ? WHERE %1.%2 = ?%3;")
                .arg(QLatin1String(referrer.table), QLatin1String(referrer.column),
                     referrer.where ? QLatin1String(" AND ") + QLatin1String(referrer.where) : QString()));
    // Each entry refers to its rows in the member `description`, which stays in place because a
    // TableTexts can't be copied.
    for (const OwnedRows &rows : description.owned)
        owned.emplace_back(rows, description.record);
}

QList<SqlValue> TableTexts::scope(const Studio &studio) const {
    return description.ofStudio ? QList<SqlValue>{studio.studioName} : QList<SqlValue>();
}

// Holds neither the key nor the scope, which callers add on the side their text needs. A lookup
// may add two values, so there can be more of them than columns.
QList<SqlValue> TableTexts::values(const Record &record, const Studio &studio) const {
    QList<SqlValue> values;
    values.reserve(m_columns.names.size() + 3);
    m_columns.bind(values, studio, &record);
    return values;
}

QList<SqlValue> TableTexts::changes(const Record &record, const Studio &studio) const {
    QList<SqlValue> values;
    m_changes.bind(values, studio, &record);
    return values;
}
