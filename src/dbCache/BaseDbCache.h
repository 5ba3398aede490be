#pragma once

#include "db/TableDAO.h"
#include "dbCache/SelectCallback.h"
#include "platform/async/Async.h"
#include "records/global/Studio.h"
#include "records/queue/QueueItem.h"

#include <deque>

struct InternalError;
using RecordList = QList<RecordPtr>;

// The one road on which records are read and written. A cache keeps no records: every read is a query.
//
// Reads and writes wait in line. A write is one transaction: it happens whole or not at all, and nobody sees
// it half done. A kind of record derives from RecordCache and says only what is special about it.
class BaseDbCache : public QObject {
    Q_OBJECT

public:
    // `faultCallback` hears of every write that failed, before the item's own does. `callback` is for the few
    // kinds that report their writes there instead of to the item.
    BaseDbCache(std::shared_ptr<SqlConnection> connection, StudioPtr studio,
                QueueItem::Callback callback = {}, QueueItem::Callback faultCallback = {}, bool debug = true);
    ~BaseDbCache() override;

    // For whatever is asked for from now on.
    void setDefaultStudio(const StudioPtr &studio);

    // Reads of the live records of a studio. A read by ID also finds a deleted record.
    void getData(const StudioPtr &studio, SelectCallback<RecordList> selectCallback);
    void getDataNotSynched(const StudioPtr &studio, SelectCallback<RecordList> selectCallback);
    void getItemByID(const StudioPtr &studio, int id, SelectCallback<RecordList> selectCallback);
    void findByName(const StudioPtr &studio, const QString &text, SelectCallback<RecordList> selectCallback);
    void getCountFindByNamePaged(const StudioPtr &studio, const QString &text,
                                 SelectCallback<int> selectCallback);
    void findByNamePaged(const StudioPtr &studio, const QString &text, int offset, int limit,
                         SelectCallback<RecordList> selectCallback);

    // Inserts the record, under a new local ID when it has none.
    void createItem(const QueueItemPtr &item);
    // Stores the record whether or not it is stored already.
    void updateItem(const QueueItemPtr &item);
    // Writes the deletion times that the caller has set on the record; its row stays.
    void deleteItem(const QueueItemPtr &item);

protected:
    // A statement has failed; ends the work that waited for it.
    struct Fault {
        SqlAnswer answer;
    };

    virtual TableDAO &dao() = 0;
    virtual RecordPtr makeRecord() const = 0;

    // What a kind adds. After a row has taken the service's ID, the rows that refer to it follow:
    virtual Async<> repointReferences(int localID, int id);
    // The rows that a record owns are read with it, and written again with each save. They may still stand
    // under the ID of `item->prevObject`:
    virtual Async<> readOwnedRows(const RecordPtr &record);
    virtual Async<> writeOwnedRows(const QueueItemPtr &item);
    // and some kinds keep a report of the fault with the record.
    virtual void keepFault(const QueueItemPtr &item, const SqlAnswer &answer);
    static std::shared_ptr<InternalError> faultReport(const QueueItemPtr &item, const SqlAnswer &answer,
                                                      const char *dataType);
    // Hands a finished write to whoever this kind reports to.
    virtual void report(const QueueItemPtr &item);

    // Gives a table-access object the runner through which it reaches this cache. Made on first use.
    template <class Dao>
    Dao &connected(std::unique_ptr<Dao> &dao) {
        if (!dao) {
            dao = std::make_unique<Dao>();
            dao->createConnection(getDBI());
        }
        return *dao;
    }

    // The answer to the statement just issued; throws a Fault when it failed. Nothing may be issued in
    // between.
    auto answer() { return Answer{*this, {}}; }

    // Replaces the rows of one kind that a record owns. `deleteAll` and `insert` issue one statement each.
    Async<> rewriteRows(QList<RecordPtr> rows, std::function<void()> deleteAll,
                        std::function<void(const RecordPtr &)> insert);
    // Gives a record the ID of the row just inserted; a fault takes it back.
    void giveID(const RecordPtr &record, qint64 id);

    StudioPtr defaultStudio;
    const QueueItem::Callback callback;
    const bool debug;

private:
    struct Request {
        bool writes = false;
        std::function<Async<>()> steps;
        std::function<void()> done; // called when the work has ended and the cache is ready for the next
        Async<> work = {};          // may use what `steps` has captured
    };
    using RequestPtr = std::shared_ptr<Request>;
    struct Answer {
        BaseDbCache &cache;
        SqlAnswer given;
        bool await_ready() const { return false; }
        void await_suspend(std::coroutine_handle<> waiting) {
            cache.m_expected.push_back({waiting, &given, cache.m_current});
        }
        SqlAnswer await_resume() {
            if (given.error)
                throw Fault{std::move(given)};
            return std::move(given);
        }
    };
    struct Expected {
        std::coroutine_handle<> waiting;
        SqlAnswer *answer;
        RequestPtr request;
    };

    std::shared_ptr<DBI> getDBI();
    void arrived(const SqlAnswer &answer);
    void enqueue(RequestPtr request);
    void startWaiting();
    void advance(const RequestPtr &request, std::coroutine_handle<> step);

    template <class Result>
    void read(std::function<void()> issue, Async<Result> (BaseDbCache::*take)(SqlAnswer),
              SelectCallback<Result> selectCallback);
    Async<RecordList> takeRecords(SqlAnswer answer);
    Async<int> takeCount(SqlAnswer answer);

    using Steps = Async<> (BaseDbCache::*)(QueueItemPtr);
    void write(const QueueItemPtr &item, Steps steps);
    Async<> writeWhole(QueueItemPtr item, Steps steps, std::shared_ptr<bool> failed);
    Async<> insertSteps(QueueItemPtr item);
    Async<> upsertSteps(QueueItemPtr item);
    Async<> deleteSteps(QueueItemPtr item);
    Async<RecordPtr> storedRecord(int id);
    // What has just been caught: a mistake of the program ends a read or a write as a failed statement does.
    static SqlAnswer thrownFault();
    static RecordPtr recordOf(const QueueItemPtr &item);
    Async<> transaction(void (BaseDAO::*change)(SqlConnection::Handler));

    const std::shared_ptr<SqlSession> m_session;
    const QueueItem::Callback m_faultCallback;

    std::deque<RequestPtr> m_line; // not started yet
    int m_running = 0;             // one write, or any number of reads
    bool m_writing = false;
    std::deque<Expected> m_expected; // the statements that are out, in the order of their answers
    RequestPtr m_current;            // whose steps run at this moment
    std::vector<std::pair<RecordPtr, int>> m_givenIDs; // records with the IDs that they had before this write
};
