#pragma once

#include "db/DBIStatement.h"
#include "db/TableDescription.h"

struct Studio;

// The columns that a table's inserts and updates write, and where their values come from.
class Columns {
public:
    // Values come from the row's record, or from the record that owns the row.
    Columns(const std::vector<Column> &columns, const RecordTable *row, const RecordTable *owner = nullptr);

    QStringList names, places; // of the columns, and the SQL for each value
    QStringList changedPlaces; // the SQL for each value in an update
    // Appends the values of a row. A row without a record holds just the number.
    void bind(QList<SqlValue> &values, const Studio &studio, const Record *row, const Record *owner = nullptr,
              int number = 0) const;

private:
    struct Source {
        const Field *field; // null for the studio's name, or for a row that holds just a number
        bool takesStudio;   // binds the studio's name first
        bool ofOwner;
        bool hasValue;
        SqlValue (*value)(const Record &);
    };
    std::vector<Source> m_sources;
};

// The columns that a table's inserts write besides the key and the studio.
std::vector<Column> columnsOf(const TableDescription &description);

// The statements for one kind of rows that a record owns.
class OwnedTexts {
public:
    OwnedTexts(const OwnedRows &description, const RecordTable &owner);

    const OwnedRows &description;
    const Field &field;
    int Record::*ownerID = nullptr; // the field of a row that holds the key of its record, where it has one
    QString readText;               // for any number of records at once; their keys come first
    QStringList deleteTexts;        // for one record, by its key
    QString createText;

    DBIStatement read(const QList<int> &owners, const Studio &studio) const;
    // Inserts a row. Its own key, if it has one, is replaced when another row has it by now.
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
    QString removeText;      // deletes the row for good
    QStringList followTexts; // updates the columns that hold a row's key, one text for each
    QString nameCondition, nameOrder;
    QString behindName; // condition for the rows after a given one; "" unless names sort them
    QString select;     // "SELECT … FROM … " with every column of the table, for reads of one's own
    QString columns;    // those columns, for joined reads
    QString live;       // the condition that leaves deleted rows out

    std::vector<OwnedTexts> owned;

    // The studio's name, for tables whose rows belong to one.
    QList<SqlValue> scope(const Studio &studio) const;
    QList<SqlValue> values(const Record &record, const Studio &studio) const;
    // The values that say who changed the record and when.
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
// The part of an insert after its verb. `places` holds the SQL for each value.
QString insert(const QString &table, const QStringList &columns, const QStringList &places);
// Whether the column is one of the numbers in a parameter made by list(): the same text for any count.
QString isIn(const QString &column);
SqlValue list(const QList<int> &numbers);

} // namespace sql
