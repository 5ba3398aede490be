#pragma once

#include "db/BaseDAO.h"
#include "db/IDao.h"
#include "db/PageStart.h"
#include "db/TableTexts.h"

// A condition of a search besides the name.
struct SearchFilter {
    QString condition = {}; // " AND …"
    QList<SqlValue> values = {};
};

// Access to the table of one record kind, as its description tells. Rows belong to a studio, whose name they
// carry; rows made on the device have negative keys until the service confirms them; a deleted row stays,
// with the time of its deletion.
class TableDAO : public BaseDAO, public IDao {
public:
    explicit TableDAO(const TableTexts &texts)
        : m_texts(texts) {}

    const TableTexts &texts() const { return m_texts; }

    void getNextLocalID(const Studio &studio) override;
    void getData(const Studio &studio) override;
    virtual void getDataNotSynched(const Studio &studio);
    // The unsent row with the next key after that one; 0 gives the first.
    void getDataNotSynched(const Studio &studio, int afterID);
    // Rows made on the device that were sent, deleted ones too, but have no ID of the service.
    void getUnanswered(const Studio &studio);
    void findByName(const Studio &studio, const QString &text = {}, const SearchFilter &filter = {});
    void getCountFindByNamePaged(const Studio &studio, const QString &text = {},
                                 const SearchFilter &filter = {});
    void findByNamePaged(const Studio &studio, const QString &text = {}, const PageStart &start = {},
                         int limit = 25, const SearchFilter &filter = {});
    void create(const RecordPtr &record, const Studio &studio) override;
    void createWithID(const RecordPtr &record, const Studio &studio) override;
    void getItemByIDForUpdate(int id, const Studio &studio) override;
    void getItemByID(int id, const Studio &studio) override;
    void getItemsByID(const QList<int> &ids, const Studio &studio);
    void updateSynch(const RecordPtr &record, const Studio &studio) override;
    void updateLastReceivedSynch(const RecordPtr &record, const Studio &studio) override;
    void updateLastSentSynch(const RecordPtr &record, const Studio &studio) override;
    void updateItemByLocalID(const RecordPtr &record, int localID, const Studio &studio) override;
    void updateItem(const RecordPtr &record, const RecordPtr &previous, const Studio &studio) override;
    void deleteItem(const RecordPtr &record, const Studio &studio) override;

    // Updates one of the columns elsewhere that hold a row's key, after this has changed.
    void followKey(const QString &followText, int oldID, int newID);
    // The tables whose rows name their studio, quoted, and the move of one table's rows to another studio.
    void getTablesOfStudios();
    void updateStudioIDForAll(const QString &table, const QString &oldName, const QString &newName);
    // Deletes the row for good, while deleteItem() marks it as deleted.
    void removeItem(int id);
    void addColumn(const char *name, const char *type);

    // The rows that belong to records.
    void getOwned(const OwnedTexts &rows, const QList<int> &owners, const Studio &studio);
    void deleteOwned(const OwnedTexts &rows, const QString &deleteText, int owner);
    // A key of 0 asks for a new one. A row without a record holds just the number.
    void createOwned(const OwnedTexts &rows, const Record &owner, const RecordPtr &row, int key, int number,
                     const Studio &studio);
    // Writes the row to which a link leads, where that belongs to the same record.
    void createLinked(const OwnedTexts &rows, const RecordPtr &row, int key, const Studio &studio);

protected:
    // The live records of the studio that meet the filter; it may end in an order.
    void getLive(const char *operation, const Studio &studio, const SearchFilter &filter);
    // A statement of the class's own: a name for its traces, a text, the values in the order of its "?".
    void query(const char *operation, const QString &text, const QList<SqlValue> &values) {
        run(operation,
            {.text = text, .params = values, .carriesCredential = m_texts.description.carriesCredential});
    }

private:
    void runOwned(const char *verb, const OwnedTexts &rows, const DBIStatement &statement);
    // Reads the live rows whose name contains the text.
    void search(const char *operation, const QString &start, const Studio &studio, const QString &text,
                const SearchFilter &filter, const QString &end = {}, const QList<SqlValue> &more = {});
    // Writes the values into the row with that key.
    void write(const char *operation, const QString &text, QList<SqlValue> values, int id,
               const RecordPtr &record, const Studio &studio, const RecordPtr &previous = {});

    const TableTexts &m_texts;
};

// Base of the access to one table: `struct TagDAO : TableDAOOf<TagDAO>`. The class has a static `describe()`
// that returns its description.
template <class Dao>
struct TableDAOOf : TableDAO {
    TableDAOOf()
        : TableDAO(table()) {}

    static const TableTexts &table() {
        static const TableTexts texts(Dao::describe());
        return texts;
    }
};
