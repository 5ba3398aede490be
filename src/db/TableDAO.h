#pragma once

#include "db/BaseDAO.h"
#include "db/IDao.h"
#include "records/RecordTable.h"

#include <QStringList>

// What distinguishes one record table from the next. The key and the eight columns that say who changed a row
// when are named after the entity.
struct TableDescription {
    const char *table;
    const char *entity;
    const RecordTable &record;         // tells which field fills which column
    std::vector<const char *> columns; // the table's own, in the order of its inserts
    const char *nameColumn = nullptr;  // searched and sorted by
    bool sharedLookup = false;         // the read before a save has the text of the plain read by ID
    bool stampsRekey = false;          // a row that takes the service's ID counts as changed at that moment
};

// The texts of the statements that every record table has.
struct TableTexts {
    explicit TableTexts(const TableDescription &description);

    QString getNextLocalIDText, getDataText, getDataNotSynchedText;
    QString findByNameText, getCountFindByNamePagedText, findByNamePagedText; // completed per search
    QString createText, createWithIDText;
    QString getItemByIDText, getItemByIDForUpdateText;
    QString updateSynchText, updateLastReceivedSynchText, updateLastSentSynchText;
    QString updateItemByLocalIDText, updateItemText, deleteItemText;
    QString nameCondition, nameOrder;
    QString columns; // every column of the table, for joined reads
    QString live;    // the condition that leaves deleted rows out

    std::vector<const Field *> fields; // what fills the columns behind the key and the studio
};

// Access to the table of one record kind. Rows belong to a studio, whose name they carry; rows made on the
// device have negative keys until the service confirms them; a deleted row stays, with the time of its
// deletion.
class TableDAO : public BaseDAO, public IDao {
public:
    const TableTexts &texts() const { return m_texts; }

    void getNextLocalID(const Studio &studio) override;
    void getData(const Studio &studio) override;
    void getDataNotSynched(const Studio &studio);
    void findByName(const Studio &studio, const QString &text = {});
    void getCountFindByNamePaged(const Studio &studio, const QString &text = {});
    void findByNamePaged(const Studio &studio, const QString &text = {}, int offset = 0, int limit = 25);
    void create(const RecordPtr &record, const Studio &studio) override;
    void createWithID(const RecordPtr &record, const Studio &studio) override;
    void getItemByIDForUpdate(int id, const Studio &studio) override;
    void getItemByID(int id, const Studio &studio) override;
    void updateSynch(const RecordPtr &record, const Studio &studio) override;
    void updateLastReceivedSynch(const RecordPtr &record, const Studio &studio) override;
    void updateLastSentSynch(const RecordPtr &record, const Studio &studio) override;
    void updateItemByLocalID(const RecordPtr &record, const RecordPtr &previous,
                             const Studio &studio) override;
    void updateItem(const RecordPtr &record, const RecordPtr &previous, const Studio &studio) override;
    void deleteItem(const RecordPtr &record, const Studio &studio) override;

protected:
    TableDAO(const TableDescription &description, const TableTexts &texts)
        : m_description(description)
        , m_texts(texts) {}

private:
    QList<SqlValue> values(const Record &record) const;
    // A read of the live rows whose name holds the text anywhere.
    void search(const char *operation, const QString &start, const Studio &studio, const QString &text,
                const QString &end = {}, const QList<SqlValue> &more = {});

    const TableDescription &m_description;
    const TableTexts &m_texts;
};

// Pieces of statement text that link tables need too.
namespace sql {

// The key of a new row made on the device: below every key of 0 or less, and never 0 or -1, which count as
// "not stored yet".
QString newKey(const QString &table, const QString &key);
// Inserts all columns; the first one takes the given expression, the others a value each.
QString insert(const QString &table, const QStringList &columns, const QString &first = QStringLiteral("?"));

} // namespace sql
