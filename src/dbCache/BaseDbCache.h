#pragma once

#include "db/ServerVersionDAO.h"
#include "db/TableDAO.h"
#include "dbCache/RequestLine.h"
#include "dbCache/SelectCallback.h"
#include "records/global/Studio.h"
#include "records/queue/QueueItem.h"

#include <QHash>

struct InternalError;
using RecordList = QList<RecordPtr>;

// Reads and writes the records of one kind. It keeps no records: every read is a query.
//
// Requests wait in line. A write is one transaction: it happens whole or not at all, and nobody sees it half
// done. A kind of record derives from RecordCache and adds only what its table's description can't say.
class BaseDbCache : public QObject {
    Q_OBJECT

public:
    // `faultCallback` hears of every write that failed, before the item's own does. `callback` is for the few
    // kinds that report their writes there instead of to the item.
    BaseDbCache(std::shared_ptr<SqlConnection> connection, StudioPtr studio,
                QueueItem::Callback callback = {}, QueueItem::Callback faultCallback = {}, bool debug = true);
    ~BaseDbCache() override;

    // The table in which the records are kept.
    const TableDescription &description() { return dao().texts().description; }

    // Sets the studio for everything asked for from now on.
    void setDefaultStudio(const StudioPtr &studio);
    // Calls when everything asked for up to now has ended.
    void afterAll(std::function<void()> ended);

    // Reads of the live records of a studio. A read by ID also finds a deleted record.
    void getData(const StudioPtr &studio, SelectCallback<RecordList> selectCallback);
    void getDataNotSynched(const StudioPtr &studio, SelectCallback<RecordList> selectCallback);
    // Records made on the device whose upload got no answer, as they were sent: the service may have them.
    void getUnanswered(const StudioPtr &studio, SelectCallback<RecordList> selectCallback);
    void getItemByID(const StudioPtr &studio, int id, SelectCallback<RecordList> selectCallback);
    void findByName(const StudioPtr &studio, const QString &text, SelectCallback<RecordList> selectCallback,
                    const SearchFilter &filter = {});
    void getCountFindByNamePaged(const StudioPtr &studio, const QString &text,
                                 SelectCallback<int> selectCallback, const SearchFilter &filter = {});
    void findByNamePaged(const StudioPtr &studio, const QString &text, const PageStart &start, int limit,
                         SelectCallback<RecordList> selectCallback, const SearchFilter &filter = {});

    // Lets reads that still run end early, in a fault, when nobody needs them any more.
    void stopReads() { m_session->stopReads(); }

    // Inserts the record, under a new local ID when it has none.
    void createItem(const QueueItemPtr &item);
    // Stores the record, whether or not it is stored already.
    //
    // An edit whose `prevObject` is the record as it was read changes only what differs between the two; with
    // the record itself or nothing there, everything is written. An answer to an upload has the record that
    // was sent as its `prevObject`: it gives the row its ID and keeps what was typed meanwhile. Any other
    // copy from the service is merged with the changes that wait here to be sent.
    virtual void updateItem(const QueueItemPtr &item);
    // Writes the deletion times that the caller has set on the record; its row and what it owns stay.
    void deleteItem(const QueueItemPtr &item);
    // Moves the rows of all kinds from one studio to another, as the first login does with those made before
    // it. The item holds the new name, and the old one as its previous version.
    void updateStudioID(const QueueItemPtr &item);
    // Notes that the record is about to be sent as it is in the item, since the answer may get lost. The row
    // doesn't count as edited.
    void noteSending(const QueueItemPtr &item);
    // Takes the note back, after the service has refused the record.
    void noteRefusal(const QueueItemPtr &item);
    // Answers when all copies from the service are on the disk for good: their writes don't wait for it.
    void settle(SelectCallback<bool> selectCallback);

protected:
    virtual TableDAO &dao() = 0;
    virtual RecordPtr makeRecord() const = 0;

    // Steps that a kind can add. The rows that records own are read with them, for all records of an answer
    // at once, and written again with each save. By default, they are those that the table's description
    // names.
    virtual Async<> readOwnedRows(const RecordList &records);
    // Runs before the record's own row is written, for the records to which it refers.
    virtual Async<> writeReferredRows(const QueueItemPtr &item);
    virtual Async<> writeOwnedRows(const QueueItemPtr &item);
    // Runs after deleteItem() has written the deletion times.
    virtual Async<> deleteOwnedRows(const QueueItemPtr &item);
    // Runs after a row has taken the service's ID and the description's referrers have been updated.
    virtual Async<> repointReferences(int localID, int id);
    // Runs after a failed write. Some kinds keep a report of the fault in the record.
    virtual void keepFault(const QueueItemPtr &item, const SqlAnswer &answer);
    // Notes that a record is about to be sent as it is, or that the service hasn't taken it; and the same of
    // those of its parts that are records of their own.
    using Note = Async<> (BaseDbCache::*)(TableDAO &dao, RecordPtr record);
    Async<> noteSent(TableDAO &dao, RecordPtr record);
    Async<> noteRefused(TableDAO &dao, RecordPtr record);
    virtual Async<> noteWhole(RecordPtr record, Note note);
    // The warning to the user when two people have changed the record's lines and total, of which only one
    // version can stay: this one, or the other.
    virtual QString sumWarning(const Record &, bool) const { return {}; }
    static std::shared_ptr<InternalError> faultReport(const QueueItemPtr &item, const SqlAnswer &answer,
                                                      const char *dataType);

    // A kind's own reads. `issue` issues one statement; the answer is its records, its one number or its rows
    // as they are. With read(), write the steps yourself.
    void readRecords(std::function<void()> issue, SelectCallback<RecordList> selectCallback);
    void readCount(std::function<void()> issue, SelectCallback<int> selectCallback);
    void readAnswer(std::function<void()> issue, SelectCallback<SqlAnswer> selectCallback);
    template <class Result>
    void read(std::function<Async<Result>()> steps, SelectCallback<Result> selectCallback);
    // Makes the records of an answer, and reads the rows that they own.
    Async<RecordList> takeRecords(SqlAnswer answer);
    // Adds columns that the kind's table lacks in older databases, each with its type. Answers when all are
    // there.
    void addColumns(const std::vector<std::pair<const char *, const char *>> &columns,
                    SelectCallback<bool> selectCallback);
    // A kind's own write. The steps run in a transaction.
    void write(const QueueItemPtr &item, std::function<Async<>()> steps);
    static RecordPtr recordOf(const QueueItemPtr &item);

    // Gives a table-access object the runner through which it reaches this cache. Made on first use.
    template <class Dao>
    Dao &connected(std::unique_ptr<Dao> &dao) {
        if (!dao) {
            dao = std::make_unique<Dao>();
            dao->createConnection(getDBI());
        }
        return *dao;
    }

    // The answer to the statement just issued, to be awaited now or, when others are issued first, later.
    // Throws a Fault when the statement failed.
    RequestLine::Answer answer() { return m_line.answer(); }

    // The record with this ID, also a deleted one, without the rows that it owns; or null.
    Async<RecordPtr> storedRecord(TableDAO &dao, const Record &like, int id);
    // Stores one record through its table, as updateItem() tells: also a record inside the one that is being
    // saved. Gives the version that was stored before, or nothing.
    Async<RecordPtr> store(TableDAO &dao, RecordPtr record, RecordPtr previous, bool isFromServer);
    // Whether the row holds changes that the service doesn't have.
    static bool waitsToBeSent(TableDAO &dao, Record &record);
    // Makes the record with this ID count as edited when only links to it change, unless it is deleted. Call
    // it before they do.
    Async<> markEdited(int id);
    // Writes the deletion times that the caller has set on a record, and nothing else of it.
    Async<> storeDeletion(TableDAO &dao, RecordPtr record, bool isFromServer);
    // Moves the rows of all tables from one studio to another.
    Async<> moveRows(QString from, QString to);
    // The records with these IDs, also deleted ones.
    Async<QHash<int, RecordPtr>> recordsWithIDs(TableDAO &dao, RecordPtr like, QList<int> ids);
    // Read, write and delete the owned rows that the table's description names.
    Async<> readDescribedRows(TableDAO &dao, RecordList records);
    Async<> writeDescribedRows(TableDAO &dao, RecordPtr record, bool isFromServer);
    Async<> deleteDescribedRows(TableDAO &dao, int id, bool onlyThoseThatGoWithIt);
    // The version of a record that was last sent, while its changes wait for an answer; otherwise null.
    Async<RecordPtr> sentVersion(const Record &stored);
    // Lets the service's next copy replace what was edited or deleted here.
    Async<> forgetEdits(TableDAO &dao, RecordPtr stored);
    // Gives a record the ID of the row just inserted. After a fault it gets its old one back.
    void giveID(const RecordPtr &record, qint64 id);

    StudioPtr defaultStudio;
    const QueueItem::Callback callback;
    const bool debug;
    QString m_warning; // to the user, about what this write has stored

private:
    std::shared_ptr<DBI> getDBI();
    Async<> writeWhole(QueueItemPtr item, std::function<Async<>()> steps, std::shared_ptr<bool> failed);
    // Replaces local IDs in a queued item by those that the service has given meanwhile.
    void followRekeyed(const QueueItem &item) const;
    Async<> insertSteps(QueueItemPtr item);
    Async<> upsertSteps(QueueItemPtr item);
    Async<> deleteSteps(QueueItemPtr item);
    Async<> insert(TableDAO &dao, RecordPtr record);
    Async<> readRowsOf(TableDAO &dao, const RecordList &records);
    // Replaces the record's local ID by its new one wherever the database holds it.
    Async<> followKey(TableDAO &dao, const Record &record, int localID);
    // The service's versions of records whose changes still have to go up.
    ServerVersionDAO &versions() { return connected(m_versions); }
    RecordPtr versionIn(const SqlRow &row, const char *column, const Record &stored);
    // Whether the service has the record, as far as this device knows: a row without edits came from there.
    static bool isKnownToService(TableDAO &dao, Record &record);
    // Before an edit: keeps the stored version, if it is the one that the service has, and reads what it owns
    // where that is needed.
    Async<> keepBase(TableDAO &dao, RecordPtr stored, bool needsRows = false);
    // Complete what is about to be written by what is stored: an edit of the record as it was `read`, or a
    // copy from the service, which may answer what was `sent`.
    Async<> completeEdit(TableDAO &dao, RecordPtr record, RecordPtr stored, RecordPtr read);
    Async<> completeCopy(TableDAO &dao, RecordPtr record, RecordPtr stored, RecordPtr sent);
    static bool isEdited(Record &record); // since it last came from the service
    // Whether a copy from the service is another version than the one that came before. One that doesn't say
    // when it was changed may be.
    static bool isNewer(Record &copy, Record &stored);
    void tellOfSums(const Record &mine, const Record &before, const Record &theirs, bool keepsMine);
    // Merges a copy from the service with the edits that wait here, field by field. `answered` is the version
    // that was sent, when the copy is the answer to it.
    Async<> keepEdits(RecordPtr record, RecordPtr stored, RecordPtr answered);
    // Keeps a copy from the service from counting as edited: a device whose clock is ahead would send it
    // back, without end.
    static void stampCopy(Record &record) {
        record.localModifiedOn = std::min(record.localModifiedOn, record.serviceModifiedOn());
    }
    // Makes an edit newer than the service's version, the last upload and the edit before it, so that it is
    // sent.
    static void stampEdit(Record &record, qint64 storedOn = 0);
    struct Issued {
        RequestLine::Answer answer;
        RecordPtr inserted = nullptr; // takes the key of the new row
    };
    Async<> ended(std::vector<Issued> statements);
    RequestLine::Answer transaction(void (BaseDAO::*change)(SqlConnection::Handler));

    const std::shared_ptr<SqlSession> m_session;
    const QueueItem::Callback m_faultCallback;
    RequestLine m_line{*this};
    std::unique_ptr<ServerVersionDAO> m_versions;
    std::vector<std::pair<RecordPtr, int>> m_givenIDs; // records with the IDs that they had before this write
    std::vector<SqlConnection::Rekeyed> m_rekeyed;     // by this write
};

template <class Result>
void BaseDbCache::read(std::function<Async<Result>()> steps, SelectCallback<Result> selectCallback) {
    struct Outcome {
        Result result{};
        SqlError error;
    };
    const auto outcome = std::make_shared<Outcome>();
    m_line.enqueue({.steps = [outcome, steps = std::move(steps)]() -> Async<> {
                        try {
                            outcome->result = co_await steps();
                        } catch (...) {
                            outcome->error = Fault::caught().error;
                        }
                    },
                    .done =
                        [outcome, selectCallback = std::move(selectCallback)] {
                            if (outcome->error)
                                selectCallback.fault(outcome->error);
                            else
                                selectCallback.answer(outcome->result);
                        }});
}
