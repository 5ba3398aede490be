#include "db/TableDAO.h"

#include "platform/device/Device.h"
#include "records/global/Studio.h"

namespace {

// The columns that say who changed a row when, by the end of their names, in the order of the inserts.
constexpr const char *Bookkeeping[] = {"LastModifiedBy",      "LastModifiedOn",    "DeletedOn",
                                       "LastSentSynch",       "LastReceivedSynch", "LocalLastModifiedBy",
                                       "LocalLastModifiedOn", "LocalDeletedOn"};

const Field *fieldOf(const RecordTable &record, const QString &column) {
    for (const Field &field : record.fields)
        if (field.column && column.compare(QLatin1String(field.column), Qt::CaseInsensitive) == 0)
            return &field;
    qFatal("%s has no field for the column %s", record.name, qPrintable(column));
}

} // namespace

namespace sql {

QString newKey(const QString &table, const QString &key) {
    return QStringLiteral("(SELECT MIN(IFNULL(MIN(%2), -1), -1) - 1 FROM main.%1 WHERE %1.%2 <= 0)")
        .arg(table, key);
}

QString insert(const QString &table, const QStringList &columns, const QString &first) {
    return QStringLiteral("INSERT INTO main.%1 (%2) VALUES (%3%4);")
        .arg(table, columns.join(QLatin1String(", ")), first,
             QStringLiteral(", ?").repeated(columns.size() - 1));
}

} // namespace sql

TableTexts::TableTexts(const TableDescription &description) {
    const QString table = QLatin1String(description.table), entity = QLatin1String(description.entity);
    const QString key = entity + QLatin1String("ID");
    const auto of = [&](const char *ending) { return entity + QLatin1String(ending); };

    QStringList own;
    for (const char *column : description.columns)
        own.append(QLatin1String(column));
    for (const char *ending : Bookkeeping)
        own.append(of(ending));
    for (const QString &column : own)
        fields.push_back(fieldOf(description.record, column));

    const QStringList all = QStringList{key, QStringLiteral("StudioID")} + own;
    columns = table + u'.' + all.join(QStringLiteral(", ") + table + u'.');
    live = QStringLiteral("%1.StudioID = ? AND %1.%2DeletedOn = 0 AND %1.%2LocalDeletedOn = 0")
               .arg(table, entity);
    const auto select = [&](const QString &condition) {
        return QStringLiteral("SELECT %1 FROM main.%2 WHERE %3").arg(columns, table, condition);
    };
    const auto update = [&](const QStringList &columns) {
        return QStringLiteral("UPDATE main.%1 SET %2 = ? WHERE %1.StudioID = ? AND %1.%3 = ?;")
            .arg(table, columns.join(QLatin1String(" = ?, ")), key);
    };
    const QString byID = QStringLiteral("%1.StudioID = ? AND %1.%2 = ?").arg(table, key);

    getNextLocalIDText =
        QStringLiteral("SELECT MIN(%2) AS %2 FROM main.%1 WHERE %1.%2 <= 0;").arg(table, key);
    getDataText = select(live) + u';';
    getDataNotSynchedText =
        select(QStringLiteral("StudioID = ? AND %1LocalLastModifiedOn > %1LastModifiedOn AND ((%1ID < -1 AND "
                              "%1LocalDeletedOn = 0) OR %1ID > 0) LIMIT 1;")
                   .arg(entity));
    if (description.nameColumn) {
        const QString name = QLatin1String(description.nameColumn);
        findByNameText = findByNamePagedText = select(live);
        getCountFindByNamePagedText =
            QStringLiteral("SELECT COUNT(%1.%2) AS COUNT FROM main.%1 WHERE %3").arg(table, key, live);
        nameCondition = QStringLiteral(" AND %1.%2 LIKE ?").arg(table, name);
        nameOrder = QStringLiteral(" ORDER BY %1 LIMIT ? OFFSET ?;").arg(name);
    }
    createText = sql::insert(table, all, sql::newKey(table, key));
    createWithIDText = sql::insert(table, all);
    getItemByIDText = select(byID) + u';';
    getItemByIDForUpdateText =
        description.sharedLookup ? getItemByIDText : select(byID + QLatin1String(" AND 1")) + u';';
    updateSynchText = update({of("LastReceivedSynch"), of("LastSentSynch")});
    updateLastReceivedSynchText = update({of("LastReceivedSynch")});
    updateLastSentSynchText = update({of("LastSentSynch")});
    updateItemByLocalIDText = update(QStringList{key} + own);
    updateItemText = update(own);
    deleteItemText = update({of("LocalLastModifiedBy"), of("LocalLastModifiedOn"), of("LocalDeletedOn"),
                             of("LastSentSynch"), of("LastReceivedSynch"), of("LastModifiedBy"),
                             of("LastModifiedOn"), of("DeletedOn")});
}

QList<SqlValue> TableDAO::values(const Record &record) const {
    QList<SqlValue> values;
    values.reserve(static_cast<qsizetype>(m_texts.fields.size()) + 3);
    for (const Field *field : m_texts.fields)
        values.append(columnValue(record, *field));
    return values;
}

void TableDAO::getNextLocalID(const Studio &) {
    run("getNextLocalID", {m_texts.getNextLocalIDText});
}

void TableDAO::getData(const Studio &studio) {
    run("getData", {m_texts.getDataText, {studio.studioName}});
}

void TableDAO::getDataNotSynched(const Studio &studio) {
    run("getDataNotSynched", {m_texts.getDataNotSynchedText, {studio.studioName}});
}

void TableDAO::findByName(const Studio &studio, const QString &text) {
    search("findByName", m_texts.findByNameText, studio, text);
}

void TableDAO::getCountFindByNamePaged(const Studio &studio, const QString &text) {
    search("getCountFindByNamePaged", m_texts.getCountFindByNamePagedText, studio, text);
}

void TableDAO::findByNamePaged(const Studio &studio, const QString &text, int offset, int limit) {
    search("findByNamePaged", m_texts.findByNamePagedText, studio, text, m_texts.nameOrder, {limit, offset});
}

void TableDAO::search(const char *operation, const QString &start, const Studio &studio, const QString &text,
                      const QString &end, const QList<SqlValue> &more) {
    if (text.isEmpty())
        run(operation, {start + end, QList<SqlValue>{studio.studioName} + more});
    else
        run(operation, {start + m_texts.nameCondition + end,
                        QList<SqlValue>{studio.studioName, u'%' + text + u'%'} + more});
}

void TableDAO::create(const RecordPtr &record, const Studio &studio) {
    run("create", {m_texts.createText, QList<SqlValue>{studio.studioName} + values(*record), record});
}

void TableDAO::createWithID(const RecordPtr &record, const Studio &studio) {
    run("createWithID", {m_texts.createWithIDText,
                         QList<SqlValue>{record->getID(), studio.studioName} + values(*record), record});
}

void TableDAO::getItemByIDForUpdate(int id, const Studio &studio) {
    run("getItemByIDForUpdate", {m_texts.getItemByIDForUpdateText, {studio.studioName, id}});
}

void TableDAO::getItemByID(int id, const Studio &studio) {
    run("getItemByID", {m_texts.getItemByIDText, {studio.studioName, id}});
}

void TableDAO::updateSynch(const RecordPtr &record, const Studio &studio) {
    run("updateSynch",
        {m_texts.updateSynchText,
         {record->lastReceivedSynch, record->lastSentSynch, studio.studioName, record->getID()},
         record});
}

void TableDAO::updateLastReceivedSynch(const RecordPtr &record, const Studio &studio) {
    run("updateLastReceivedSynch", {m_texts.updateLastReceivedSynchText,
                                    {record->lastReceivedSynch, studio.studioName, record->getID()},
                                    record});
}

void TableDAO::updateLastSentSynch(const RecordPtr &record, const Studio &studio) {
    run("updateLastSentSynch", {m_texts.updateLastSentSynchText,
                                {record->lastSentSynch, studio.studioName, record->getID()},
                                record});
}

void TableDAO::updateItemByLocalID(const RecordPtr &record, const RecordPtr &previous, const Studio &studio) {
    // Never later than the service's time: the row would count as changed again and be sent without end.
    if (m_description.stampsRekey)
        record->localModifiedOn = std::min(device().now(), record->modifiedOn);
    run("updateItemByLocalID", {m_texts.updateItemByLocalIDText,
                                QList<SqlValue>{record->getID()} + values(*record) +
                                    QList<SqlValue>{studio.studioName, record->getLocalID()},
                                record, previous});
}

void TableDAO::updateItem(const RecordPtr &record, const RecordPtr &previous, const Studio &studio) {
    run("updateItem",
        {m_texts.updateItemText, values(*record) + QList<SqlValue>{studio.studioName, record->getID()},
         record, previous});
}

void TableDAO::deleteItem(const RecordPtr &record, const Studio &studio) {
    run("deleteItem", {m_texts.deleteItemText,
                       {record->localModifiedBy, record->localModifiedOn, record->localDeletedOn,
                        record->lastSentSynch, record->lastReceivedSynch, record->modifiedBy,
                        record->modifiedOn, record->deletedOn, studio.studioName, record->getID()},
                       record});
}
