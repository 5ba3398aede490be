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

// The one road on which records are read and written. A cache keeps no records: every read is a query.
//
// Reads and writes wait in line. A write is one transaction: it happens whole or not at all, and nobody sees
// it half done. A kind of record derives from RecordCache and says only what its table's description can't.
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

    // For whatever is asked for from now on.
    void setDefaultStudio(const StudioPtr &studio);
    // Calls when everything asked for up to now has ended.
    void afterAll(std::function<void()> ended);

    // Reads of the live records of a studio. A read by ID also finds a deleted record.
    void getData(const StudioPtr &studio, SelectCallback<RecordList> selectCallback);
    void getDataNotSynched(const StudioPtr &studio, SelectCallback<RecordList> selectCallback);
    // What was made on the device and sent, and may be at the service although no answer came: as it was
    // sent.
    void getUnanswered(const StudioPtr &studio, SelectCallback<RecordList> selectCallback);
    void getItemByID(const StudioPtr &studio, int id, SelectCallback<RecordList> selectCallback);
    void findByName(const StudioPtr &studio, const QString &text, SelectCallback<RecordList> selectCallback,
                    const SearchFilter &filter = {});
    void getCountFindByNamePaged(const StudioPtr &studio, const QString &text,
                                 SelectCallback<int> selectCallback, const SearchFilter &filter = {});
    void findByNamePaged(const StudioPtr &studio, const QString &text, const PageStart &start, int limit,
                         SelectCallback<RecordList> selectCallback, const SearchFilter &filter = {});

    // Nobody needs the reads that are out any more: those that still run may end at once, in a fault.
    void stopReads() { m_session->stopReads(); }

    // Inserts the record, under a new local ID when it has none.
    void createItem(const QueueItemPtr &item);
    // Stores the record whether or not it is stored already.
    //
    // An edit whose `prevObject` is the record as it was read changes only what differs between the two; with
    // the record itself or nothing there, everything is written. An answer to an upload brings what was sent
    // as its `prevObject`: it gives the row its ID, and keeps what was typed meanwhile. Other copies from the
    // service leave a row alone that still has to go up.
    virtual void updateItem(const QueueItemPtr &item);
    // Writes the deletion times that the caller has set on the record; its row and what it owns stay.
    void deleteItem(const QueueItemPtr &item);
    // Gives what belongs to one studio to another, as the first login does with what was made before it. The
    // item holds the new name, and the old one as its previous version.
    void updateStudioID(const QueueItemPtr &item);
    // The record is about to be sent as it is in the item: its answer may get lost. That is no edit.
    void noteSending(const QueueItemPtr &item);
    // The service has refused it.
    void noteRefusal(const QueueItemPtr &item);
    // Copies from the service don't wait for the disk one by one. Answers when all are there for good.
    void settle(SelectCallback<bool> selectCallback);

protected:
    virtual TableDAO &dao() = 0;
    virtual RecordPtr makeRecord() const = 0;

    // What a kind adds. The rows that records own are read with them, for all records of an answer at once,
    // and written again with each save. The base does what the table's description says.
    virtual Async<> readOwnedRows(const RecordList &records);
    // Before the record's own row is written: what it brings along and refers to.
    virtual Async<> writeReferredRows(const QueueItemPtr &item);
    virtual Async<> writeOwnedRows(const QueueItemPtr &item);
    // After deleteItem() has written the deletion times.
    virtual Async<> deleteOwnedRows(const QueueItemPtr &item);
    // After a row has taken the service's ID, and the columns that the description names have followed.
    virtual Async<> repointReferences(int localID, int id);
    // Some kinds keep a report of the fault with the record.
    virtual void keepFault(const QueueItemPtr &item, const SqlAnswer &answer);
    // After a record was noted as sent: the parts that go along and are records of their own.
    virtual Async<> noteSentParts(RecordPtr) { return {}; }
    // What the user is told when a record's lines and total replace those that somebody else has written.
    virtual QString sumWarning(const Record &) const { return {}; }
    static std::shared_ptr<InternalError> faultReport(const QueueItemPtr &item, const SqlAnswer &answer,
                                                      const char *dataType);

    // A kind's own reads: issue one statement and get its records, its one number or its rows as they are, or
    // write the steps yourself.
    void readRecords(std::function<void()> issue, SelectCallback<RecordList> selectCallback);
    void readCount(std::function<void()> issue, SelectCallback<int> selectCallback);
    void readAnswer(std::function<void()> issue, SelectCallback<SqlAnswer> selectCallback);
    template <class Result>
    void read(std::function<Async<Result>()> steps, SelectCallback<Result> selectCallback);
    // The records of an answer, with the rows that they own.
    Async<RecordList> takeRecords(SqlAnswer answer);
    // For a database from before there were these columns of the kind's table, each with its type. Answers
    // when all are there.
    void addColumns(const std::vector<std::pair<const char *, const char *>> &columns,
                    SelectCallback<bool> selectCallback);
    // A kind's own writes. The steps run in a transaction.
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

    // Stores one record through its table, as updateItem() tells: also a record inside the one that is being
    // saved. Gives the version that was stored before, or nothing.
    Async<RecordPtr> store(TableDAO &dao, RecordPtr record, RecordPtr previous, bool isFromServer);
    // The record with this ID counts as edited, though only links to it have changed. Call it before they do.
    Async<> markEdited(int id);
    // Writes the deletion times that the caller has set on a record, and nothing else of it.
    Async<> storeDeletion(TableDAO &dao, RecordPtr record, bool isFromServer);
    // The records with these IDs, also deleted ones.
    Async<QHash<int, RecordPtr>> recordsWithIDs(TableDAO &dao, RecordPtr like, QList<int> ids);
    // The rows that the table's description names.
    Async<> readDescribedRows(TableDAO &dao, RecordList records);
    Async<> writeDescribedRows(TableDAO &dao, RecordPtr record, bool isFromServer);
    Async<> deleteDescribedRows(TableDAO &dao, int id, bool onlyThoseThatGoWithIt);
    // A record with changes that wait to be sent, as it was last sent, or nothing.
    Async<RecordPtr> sentVersion(const Record &stored);
    // Gives a record the ID of the row just inserted; a fault takes it back.
    void giveID(const RecordPtr &record, qint64 id);

    StudioPtr defaultStudio;
    const QueueItem::Callback callback;
    const bool debug;

private:
    std::shared_ptr<DBI> getDBI();
    Async<> writeWhole(QueueItemPtr item, std::function<Async<>()> steps, std::shared_ptr<bool> failed);
    // What waited, or was on a screen, may still have or name the ID that a record had on the device.
    void followRekeyed(const QueueItem &item) const;
    Async<> insertSteps(QueueItemPtr item);
    Async<> upsertSteps(QueueItemPtr item);
    Async<> deleteSteps(QueueItemPtr item);
    Async<> insert(TableDAO &dao, RecordPtr record);
    Async<RecordPtr> storedRecord(TableDAO &dao, const Record &like, int id);
    Async<> readRowsOf(TableDAO &dao, const RecordList &records);
    // Whatever held the local ID of the record holds its new one.
    Async<> followKey(TableDAO &dao, const Record &record, int localID);
    // What the service has of records with changes that still have to go up.
    ServerVersionDAO &versions() { return connected(m_versions); }
    RecordPtr versionIn(const SqlRow &row, const char *column, const Record &stored);
    // Whether the row holds changes that the service doesn't have.
    static bool waitsToBeSent(TableDAO &dao, Record &record);
    // Brings a copy from the service and the edits that wait here together, field by field. `answered` is
    // what was sent, when the copy is the answer to it.
    Async<> keepEdits(RecordPtr record, RecordPtr stored, RecordPtr answered);
    // A device whose clock is ahead would otherwise send a copy from the service back to it, without end.
    static void stampCopy(Record &record) {
        record.localModifiedOn = std::min(record.localModifiedOn, record.serviceModifiedOn());
    }
    // An edit counts as newer than the service's version, what was last sent and the edit before it, which
    // may be on its way: it goes up, too.
    static void stampEdit(Record &record, const Record *stored = nullptr);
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
    QString m_warning;                                 // of this write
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
