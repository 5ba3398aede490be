#pragma once

#include "db/DBIStatement.h"
#include "db/TableDescription.h"

struct Studio;

// What fills the columns of one table, worked out once.
class Columns {
public:
    // The fields come from the record of a row, or from the one to which it belongs.
    Columns(const std::vector<Column> &columns, const RecordTable *row, const RecordTable *owner = nullptr);

    QStringList names, places; // of the columns, and what stands for each value
    QStringList changedPlaces; // the same for updates
    // The values of a row; a row that is no record is just a number.
    void bind(QList<SqlValue> &values, const Studio &studio, const Record *row, const Record *owner = nullptr,
              int number = 0) const;

private:
    struct Source {
        const Field *field; // none for the studio's name, or for a row that is just a number
        bool takesStudio;   // its name comes first
        bool ofOwner;
        bool hasValue;
        SqlValue (*value)(const Record &);
    };
    std::vector<Source> m_sources;
};

// What the inserts of a table fill besides its key and the studio.
std::vector<Column> columnsOf(const TableDescription &description);

// The statements for one kind of rows that a record owns.
class OwnedTexts {
public:
    OwnedTexts(const OwnedRows &description, const RecordTable &owner);

    const OwnedRows &description;
    const Field &field;
    int Record::*ownerID = nullptr; // the field of a row that holds the key of its record, where it has one
    QString readText;               // for any number of records at once; their keys come first
    QStringList deleteTexts;
    QString createText;

    DBIStatement read(const QList<int> &owners, const Studio &studio) const;
    // One of the statements that take away what an owner has.
    DBIStatement remove(const QString &deleteText, int owner, const Studio &studio) const;
    // A row with a key of its own keeps it unless another row has it by now.
    DBIStatement create(const Record &owner, const RecordPtr &row, int key, int number,
                        const Studio &studio) const;

private:
    Columns m_columns;
};

// The texts of the statements that every record table has.
class TableTexts {
public:
    explicit TableTexts(TableDescription description);
    TableTexts(const TableTexts &) = delete;

    const TableDescription description;

    QString getNextLocalIDText, getDataText, getDataNotSynchedText, getDataNotSynchedWithIDText,
        getUnansweredText;
    QString findByNameText, getCountFindByNamePagedText, findByNamePagedText; // completed per search
    QString createText, createWithIDText,
        keepText; // the last one inserts under a free key or takes the row over
    QString getItemByIDText, getItemsByIDText;
    QString updateSynchText, updateLastReceivedSynchText, updateLastSentSynchText;
    QString updateItemByLocalIDText, updateItemText, deleteItemText;
    QString removeText;      // the row itself
    QStringList followTexts; // one for each referrer
    QStringList moveTexts;   // to another studio; one for each table
    QString nameCondition, nameOrder;
    QString behindName; // the condition for what follows a row in that order; "" when it isn't by name
    QString select;     // "SELECT … FROM … " with every column of the table, for reads of one's own
    QString columns;    // those columns, for joined reads
    QString live;       // the condition that leaves deleted rows out

    std::vector<OwnedTexts> owned;

    // The studio's name where it distinguishes the rows.
    QList<SqlValue> scope(const Studio &studio) const;
    QList<SqlValue> values(const Record &record, const Studio &studio) const;
    // Who changed the record when.
    QList<SqlValue> changes(const Record &record, const Studio &studio) const;

private:
    Columns m_changes, m_columns;
};

// Pieces of statement text.
namespace sql {

// The key of a new row made on the device: below every key of 0 or less, and below the last reserved one.
QString newKey(const QString &table, const QString &key, const QString &reserved);
// The given key, unless another row made on the device has it by now; otherwise a new one.
QString freeKey(const QString &table, const QString &key);
// Inserts all columns; each takes what stands for its value.
QString insert(const QString &table, const QStringList &columns, const QStringList &places);
// Whether a column is one of the numbers in a parameter made by list(): one text, however many there are.
QString isIn(const QString &column);
SqlValue list(const QList<int> &numbers);

} // namespace sql
