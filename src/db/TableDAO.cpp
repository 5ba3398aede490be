/*
 * Runs the statements of one record table by pairing the texts in TableTexts with values for their
 * marks. Values are bound by position, so each method must list them in the order in which its
 * text uses them: a search starts with those of the studio's scope, while an update has them
 * between the written values and the key. Statements without a record go through query(), and
 * those that write one attach it for the runner. Answers come later, under the operation's name.
 */
#include "db/TableDAO.h"

#include "records/global/Studio.h"

#include <QLoggingCategory>

// The category is defined beside the runner, so one logging rule switches the traces of both.
Q_DECLARE_LOGGING_CATEGORY(sqlTrace)

void TableDAO::getNextLocalID(const Studio &) {
    query("getNextLocalID", m_texts.getNextLocalIDText, {});
}

void TableDAO::getData(const Studio &studio) {
    query("getData", m_texts.getDataText, m_texts.scope(studio));
}

void TableDAO::getDataNotSynched(const Studio &studio) {
    query("getDataNotSynched", m_texts.getDataNotSynchedText, m_texts.scope(studio));
}

// The text takes the key in two places, hence the repeated value.
void TableDAO::getDataNotSynched(const Studio &studio, int afterID) {
    query("getDataNotSynched", m_texts.getDataNotSynchedWithIDText,
          m_texts.scope(studio) + QList<SqlValue>{afterID, afterID});
}

void TableDAO::getUnanswered(const Studio &studio) {
    query("getUnanswered", m_texts.getUnansweredText, m_texts.scope(studio));
}

void TableDAO::findByName(const Studio &studio, const QString &text, const SearchFilter &filter) {
    search("findByName", m_texts.findByNameText, studio, text, filter);
}

void TableDAO::getCountFindByNamePaged(const Studio &studio, const QString &text,
                                       const SearchFilter &filter) {
    search("getCountFindByNamePaged", m_texts.getCountFindByNamePagedText, studio, text, filter);
}

void TableDAO::findByNamePaged(const Studio &studio, const QString &text, const PageStart &start, int limit,
                               const SearchFilter &filter) {
    // Continuing after a known row takes its name and key, and the offset is then 0 because the
    // condition has already passed over the earlier rows. For a second page of 25, the values
    // added are the name, the key, 25 and 0; without such a row, or for a table that has no
    // condition for it, they are 25 and 25.
    if (start.last && !m_texts.behindName.isEmpty())
        search("findByNamePaged", m_texts.findByNamePagedText, studio, text, filter,
               m_texts.behindName + m_texts.nameOrder,
               {start.last->sortName(), start.last->getID(), limit, 0});
    else
        search("findByNamePaged", m_texts.findByNamePagedText, studio, text, filter, m_texts.nameOrder,
               {limit, start.offset});
}

// The text grows in the order start, filter, name, end, and the values must follow it: scope,
// filter, name pattern, then those for the end.
void TableDAO::search(const char *operation, const QString &start, const Studio &studio, const QString &text,
                      const SearchFilter &filter, const QString &end, const QList<SqlValue> &more) {
    QString statement = start + filter.condition;
    // The table's standard condition applies when the filter brings none of its own; a filter that
    // has one replaces it.
    if (filter.condition.isEmpty() && m_texts.description.searched)
        statement += QLatin1String(m_texts.description.searched);
    QList<SqlValue> values = m_texts.scope(studio) + filter.values;
    // An empty text adds neither the condition nor a value, so the marks still match. A text of
    // "ann" is bound as "%ann%".
    if (!text.isEmpty()) {
        statement += m_texts.nameCondition;
        values.append(u'%' + text + u'%');
    }
    query(operation, statement + end, values + more);
}

// The condition is put directly behind the one for live rows, so it has to begin with a space and
// then AND or an ORDER BY. The scope's values come before the filter's.
void TableDAO::getLive(const char *operation, const Studio &studio, const SearchFilter &filter) {
    query(operation, m_texts.select + QLatin1String("WHERE ") + m_texts.live + filter.condition,
          m_texts.scope(studio) + filter.values);
}

// Runs the same statement as getItemByID(). The operation's name is what lets the receiver of the
// answer tell the two apart.
void TableDAO::getItemByIDForUpdate(int id, const Studio &studio) {
    query("getItemByIDForUpdate", m_texts.getItemByIDText, m_texts.scope(studio) + QList<SqlValue>{id});
}

void TableDAO::getItemByID(int id, const Studio &studio) {
    query("getItemByID", m_texts.getItemByIDText, m_texts.scope(studio) + QList<SqlValue>{id});
}

// The whole list is bound as one value, so the text stays the same for any number of IDs.
void TableDAO::getItemsByID(const QList<int> &ids, const Studio &studio) {
    query("getItemsByID", m_texts.getItemsByIDText, m_texts.scope(studio) + QList<SqlValue>{sql::list(ids)});
}

void TableDAO::create(const RecordPtr &record, const Studio &studio) {
    // Local keys that were replaced by the service's aren't given again: a screen may still use them.
    int reserved = m_texts.description.reservedKey;
    // The lowest key wins, and other kinds are skipped because their keys belong to other tables.
    // With a reserved key of 0 and replaced keys -3 and -5 of this kind, the statement gets -5.
    for (const SqlConnection::Rekeyed &other : dbConn->sqlConnection->connection()->rekeyedRecords())
        if (other.kind == record->table().name)
            reserved = std::min(reserved, other.localID);
    // The first value is the bound for the new key, not the key itself. The record goes along as
    // the new item, which the runner keeps in lastQuery unless the table carries a credential.
    run("create", {m_texts.createText,
                   QList<SqlValue>{reserved} + m_texts.scope(studio) + m_texts.values(*record, studio),
                   record, nullptr, m_texts.description.carriesCredential});
}

// Here the first value is the key that the record already has, so it must be set before the call.
void TableDAO::createWithID(const RecordPtr &record, const Studio &studio) {
    run("createWithID",
        {m_texts.createWithIDText,
         QList<SqlValue>{record->getID()} + m_texts.scope(studio) + m_texts.values(*record, studio), record,
         nullptr, m_texts.description.carriesCredential});
}

// The key is always the last value, behind the scope, so each text passed here has to compare it
// last. For updateSynch() the order is received, sent, scope, key.
void TableDAO::write(const char *operation, const QString &text, QList<SqlValue> values, int id,
                     const RecordPtr &record, const Studio &studio, const RecordPtr &previous) {
    run(operation, {text, values + m_texts.scope(studio) + QList<SqlValue>{id}, record, previous,
                    m_texts.description.carriesCredential});
}

void TableDAO::updateSynch(const RecordPtr &record, const Studio &studio) {
    write("updateSynch", m_texts.updateSynchText, {record->lastReceivedSynch, record->lastSentSynch},
          record->getID(), record, studio);
}

void TableDAO::updateLastReceivedSynch(const RecordPtr &record, const Studio &studio) {
    write("updateLastReceivedSynch", m_texts.updateLastReceivedSynchText, {record->lastReceivedSynch},
          record->getID(), record, studio);
}

void TableDAO::updateLastSentSynch(const RecordPtr &record, const Studio &studio) {
    write("updateLastSentSynch", m_texts.updateLastSentSynchText, {record->lastSentSynch}, record->getID(),
          record, studio);
}

// The record's key is written and the old one finds the row: with a record of ID 812 and a local
// ID of -4, 812 is bound first and -4 last, and the row moves from -4 to 812.
void TableDAO::updateItemByLocalID(const RecordPtr &record, int localID, const Studio &studio) {
    write("updateItemByLocalID", m_texts.updateItemByLocalIDText,
          QList<SqlValue>{record->getID()} + m_texts.values(*record, studio), localID, record, studio);
}

// The previous version isn't written; it travels with the statement as the old item.
void TableDAO::updateItem(const RecordPtr &record, const RecordPtr &previous, const Studio &studio) {
    write("updateItem", m_texts.updateItemText, m_texts.values(*record, studio), record->getID(), record,
          studio, previous);
}

void TableDAO::deleteItem(const RecordPtr &record, const Studio &studio) {
    // Nothing runs for such a table, so no answer comes either, and a caller must not wait for
    // one.
    if (m_texts.description.staysForGood)
        return;
    qCDebug(sqlTrace).noquote().nospace()
        << '[' << m_texts.description.entity << "DAO:deleteItem] ID: " << record->getID();
    write("deleteItem", m_texts.deleteItemText, m_texts.changes(*record, studio), record->getID(), record,
          studio);
}

// The text has to set the new key before it compares the old one, as the values come in that
// order.
void TableDAO::followKey(const QString &followText, int oldID, int newID) {
    query("followKey", followText, {newID, oldID});
}

// Joining each table with its columns and keeping the one called StudioID gives one row per table.
// In the result, %w doubles any double quotes within a name, so a"b becomes "a""b" and can be put
// into a statement as it is.
void TableDAO::getTablesOfStudios() {
    // A backup may have brought others under any name, and virtual ones, which have no page.
    query("getTablesOfStudios",
          QStringLiteral(
              "SELECT printf('\"%w\"', t.name) FROM main.sqlite_master t, pragma_table_info(t.name) c"
              " WHERE t.type = 'table' AND t.rootpage > 0 AND c.name = 'StudioID'"
              " AND t.name <> 'tblstudios';"),
          {});
}

// A table's name can't be bound as a value, so it goes into the text unchanged and has to arrive
// quoted, as getTablesOfStudios() returns it.
void TableDAO::updateStudioIDForAll(const QString &table, const QString &oldName, const QString &newName) {
    query("updateStudioIDForAll",
          QStringLiteral("UPDATE main.%1 SET StudioID = ? WHERE StudioID = ?;").arg(table),
          {newName, oldName});
}

// The key is the sole value: no scope is bound, so the studio plays no part.
void TableDAO::removeItem(int id) {
    query("removeItem", m_texts.removeText, {id});
}

// SQLite takes no bound values for a column's name or type, so both become part of the text.
void TableDAO::addColumn(const char *name, const char *type) {
    query("addColumn",
          QStringLiteral("ALTER TABLE main.%1 ADD COLUMN %2 %3;")
              .arg(QLatin1String(m_texts.description.table), QLatin1String(name), QLatin1String(type)),
          {});
}

// The operation's name is the verb and the name of the rows, so "get" and "Phones" give
// "getPhones". The joined bytes last until run() returns, and it has copied them into a string by
// then.
void TableDAO::runOwned(const char *verb, const OwnedTexts &rows, const DBIStatement &statement) {
    run((QByteArray(verb) + rows.description.name).constData(), statement);
}

void TableDAO::getOwned(const OwnedTexts &rows, const QList<int> &owners, const Studio &studio) {
    runOwned("get", rows, rows.read(owners, studio));
}

void TableDAO::deleteOwned(const OwnedTexts &rows, const QString &deleteText, int owner) {
    runOwned("deleteAll", rows, {deleteText, {owner}});
}

void TableDAO::createOwned(const OwnedTexts &rows, const Record &owner, const RecordPtr &row, int key,
                           int number, const Studio &studio) {
    runOwned("create", rows, rows.create(owner, row, key, number, studio));
}

// The texts and values are those of the table that the link leads to, not of this object's own.
// The statement still goes through this object's runner, so the owner's cache gets the answer.
void TableDAO::createLinked(const OwnedTexts &rows, const RecordPtr &row, int key, const Studio &studio) {
    const TableTexts &linked = rows.description.linked();
    runOwned(
        "createLinked", rows,
        {linked.keepText, QList<SqlValue>{key} + linked.scope(studio) + linked.values(*row, studio), row});
}
