#include "dbCache/BaseDbCache.h"

#include "records/support/InternalError.h"

#include <QLoggingCategory>

// Off unless a developer turns it on with QT_LOGGING_RULES="kestrow.cache.debug=true": it names clients.
Q_LOGGING_CATEGORY(cacheTrace, "kestrow.cache", QtWarningMsg)

#define TRACE(step, text)                                                                                    \
    do {                                                                                                     \
        if (debug)                                                                                           \
            qCDebug(cacheTrace).noquote()                                                                    \
                << '[' + QByteArray(metaObject()->className()) + ":" step "] " << text;                      \
    } while (false)

BaseDbCache::BaseDbCache(std::shared_ptr<SqlConnection> connection, StudioPtr studio,
                         QueueItem::Callback callback, QueueItem::Callback faultCallback, bool debug)
    : defaultStudio(std::move(studio))
    , callback(std::move(callback))
    , debug(debug)
    , m_session(std::make_shared<SqlSession>(std::move(connection)))
    , m_faultCallback(std::move(faultCallback)) {}

BaseDbCache::~BaseDbCache() = default;

std::shared_ptr<DBI> BaseDbCache::getDBI() {
    const auto handler = [this](const SqlAnswer &answer) { arrived(answer); };
    return std::make_shared<DBI>(m_session, handler, handler, debug);
}

void BaseDbCache::setDefaultStudio(const StudioPtr &studio) {
    enqueue(std::make_shared<Request>(Request{
        .writes = true,
        .steps = [=, this]() -> Async<> {
            defaultStudio = studio;
            co_return;
        },
        .done = [] {},
    }));
}

// The line

void BaseDbCache::enqueue(RequestPtr request) {
    m_line.push_back(std::move(request));
    startWaiting();
}

void BaseDbCache::startWaiting() {
    const QPointer<BaseDbCache> alive(this);
    while (alive && !m_line.empty() && !m_writing && (m_running == 0 || !m_line.front()->writes)) {
        const RequestPtr next = std::move(m_line.front());
        m_line.pop_front();
        ++m_running;
        m_writing = next->writes;
        next->work = next->steps();
        advance(next, next->work.handle());
    }
}

void BaseDbCache::arrived(const SqlAnswer &answer) {
    const Expected expected = std::move(m_expected.front());
    m_expected.pop_front();
    *expected.answer = answer;
    advance(expected.request, expected.waiting);
}

void BaseDbCache::advance(const RequestPtr &request, std::coroutine_handle<> step) {
    m_current = request;
    step.resume();
    m_current.reset();
    if (!request->work.done())
        return;
    request->work.await_resume(); // what nobody caught is a mistake in the program, not an answer
    --m_running;
    m_writing = false;
    // What was in line goes first; the last thing is the caller's, who may drop this cache.
    const QPointer<BaseDbCache> alive(this);
    startWaiting();
    if (alive)
        request->done();
}

SqlAnswer BaseDbCache::thrownFault() {
    try {
        throw;
    } catch (const Fault &fault) {
        return fault.answer;
    } catch (const std::exception &mistake) {
        return {.error = {-1, QString::fromUtf8(mistake.what())}};
    }
}

// Reads

template <class Result>
void BaseDbCache::read(std::function<void()> issue, Async<Result> (BaseDbCache::*take)(SqlAnswer),
                       SelectCallback<Result> selectCallback) {
    struct Outcome {
        Result result{};
        SqlError error;
    };
    const auto outcome = std::make_shared<Outcome>();
    enqueue(std::make_shared<Request>(Request{
        .steps = [=, this]() -> Async<> {
            try {
                issue();
                SqlAnswer found = co_await answer();
                outcome->result = co_await (this->*take)(std::move(found));
            } catch (...) {
                outcome->error = thrownFault().error;
            }
        },
        .done =
            [=, this] {
                if (outcome->error) {
                    TRACE("handleFault", "ERROR: " << outcome->error.toString());
                    selectCallback.fault(outcome->error);
                } else {
                    selectCallback.answer(outcome->result);
                }
            },
    }));
}

Async<RecordList> BaseDbCache::takeRecords(SqlAnswer answer) {
    RecordList records;
    const int count = answer.rows ? answer.rows->count() : 0;
    records.reserve(count);
    for (int row = 0; row < count; ++row) {
        records.append(makeRecord());
        records.last()->fromDB((*answer.rows)[row]);
    }
    for (const RecordPtr &record : records)
        co_await readOwnedRows(record);
    TRACE("selectCallComplete", "CALL selectCallback");
    co_return records;
}

Async<int> BaseDbCache::takeCount(SqlAnswer answer) {
    co_return answer.rows ? static_cast<int>((*answer.rows)[0].integer("COUNT")) : 0;
}

void BaseDbCache::getData(const StudioPtr &studio, SelectCallback<RecordList> selectCallback) {
    read([=, this] { dao().getData(*studio); }, &BaseDbCache::takeRecords, std::move(selectCallback));
}

void BaseDbCache::getDataNotSynched(const StudioPtr &studio, SelectCallback<RecordList> selectCallback) {
    read([=, this] { dao().getDataNotSynched(*studio); }, &BaseDbCache::takeRecords,
         std::move(selectCallback));
}

void BaseDbCache::getItemByID(const StudioPtr &studio, int id, SelectCallback<RecordList> selectCallback) {
    read([=, this] { dao().getItemByID(id, *studio); }, &BaseDbCache::takeRecords, std::move(selectCallback));
}

void BaseDbCache::findByName(const StudioPtr &studio, const QString &text,
                             SelectCallback<RecordList> selectCallback) {
    read([=, this] { dao().findByName(*studio, text); }, &BaseDbCache::takeRecords,
         std::move(selectCallback));
}

void BaseDbCache::getCountFindByNamePaged(const StudioPtr &studio, const QString &text,
                                          SelectCallback<int> selectCallback) {
    read([=, this] { dao().getCountFindByNamePaged(*studio, text); }, &BaseDbCache::takeCount,
         std::move(selectCallback));
}

void BaseDbCache::findByNamePaged(const StudioPtr &studio, const QString &text, int offset, int limit,
                                  SelectCallback<RecordList> selectCallback) {
    read([=, this] { dao().findByNamePaged(*studio, text, offset, limit); }, &BaseDbCache::takeRecords,
         std::move(selectCallback));
}

// Writes

void BaseDbCache::createItem(const QueueItemPtr &item) {
    write(item, &BaseDbCache::insertSteps);
}

void BaseDbCache::updateItem(const QueueItemPtr &item) {
    write(item, &BaseDbCache::upsertSteps);
}

void BaseDbCache::deleteItem(const QueueItemPtr &item) {
    write(item, &BaseDbCache::deleteSteps);
}

void BaseDbCache::write(const QueueItemPtr &item, Steps steps) {
    const auto failed = std::make_shared<bool>(false);
    enqueue(std::make_shared<Request>(Request{
        .writes = true,
        .steps = [=, this] { return writeWhole(item, steps, failed); },
        .done =
            [=, this] {
                if (!*failed) {
                    report(item);
                    return;
                }
                const QueueItem::Callback told = item->faultCallback;
                if (m_faultCallback)
                    m_faultCallback(item);
                if (told)
                    told(item);
            },
    }));
}

Async<> BaseDbCache::writeWhole(QueueItemPtr item, Steps steps, std::shared_ptr<bool> failed) {
    m_givenIDs.clear();
    std::optional<SqlAnswer> fault;
    try {
        co_await transaction(&BaseDAO::beginTransaction);
        co_await (this->*steps)(item);
        co_await transaction(&BaseDAO::commitTransaction);
    } catch (...) {
        fault = thrownFault();
    }
    if (!fault)
        co_return;
    TRACE("handleFault", "ERROR: " << fault->error.toString());
    item->errorMessage = fault->error.toString();
    item->advice = fault->error.advice();
    if (item->object.record())
        keepFault(item, *fault);
    if (dao().inTransaction()) {
        try {
            co_await transaction(&BaseDAO::rollbackTransaction);
        } catch (const Fault &) {
            // The connection is gone, and the transaction with it.
        }
    }
    for (const auto &[record, id] : m_givenIDs)
        record->setID(id);
    *failed = true;
}

Async<> BaseDbCache::transaction(void (BaseDAO::*change)(SqlConnection::Handler)) {
    (dao().*change)([this](const SqlAnswer &answer) { arrived(answer); });
    co_await answer();
}

RecordPtr BaseDbCache::recordOf(const QueueItemPtr &item) {
    if (const RecordPtr record = item->object.record())
        return record;
    throw Fault{{.error = {-1, QStringLiteral("The item holds no record")}}};
}

Async<> BaseDbCache::insertSteps(QueueItemPtr item) {
    const RecordPtr record = recordOf(item);
    if (record->getID() == 0) {
        dao().create(record, *defaultStudio);
        const SqlAnswer created = co_await answer();
        giveID(record, created.lastInsertID);
        TRACE("handleResult", "FINISH create: " << record->listName());
    } else {
        dao().createWithID(record, *defaultStudio);
        co_await answer();
    }
    co_await writeOwnedRows(item);
}

Async<> BaseDbCache::upsertSteps(QueueItemPtr item) {
    const RecordPtr record = recordOf(item);
    const int localID = record->getLocalID();
    const bool answersUpload = item->isFromServer && item->prevObject.record();

    // Only the answer to an upload gives a row made on the device the service's ID. Where that row is gone,
    // the record is stored like any other.
    RecordPtr stored;
    if (answersUpload && localID < 0)
        stored = co_await storedRecord(localID);
    const bool takesServiceID = stored != nullptr;
    if (!stored)
        stored = co_await storedRecord(record->getID());

    if (stored) {
        const auto keep = [&](auto Record::*field) {
            if (record.get()->*field == std::remove_cvref_t<decltype(record.get()->*field)>())
                record.get()->*field = stored.get()->*field;
        };
        keep(&Record::localDeletedOn);
        keep(&Record::localModifiedOn);
        keep(&Record::lastReceivedSynch);
        keep(&Record::lastSentSynch);
        keep(&Record::localModifiedBy);
        if (item->isFromServer)
            record->keepUncarried(*stored);
    }
    // A device whose clock is ahead would otherwise send the record again without end.
    if (answersUpload)
        record->localModifiedOn = std::min(record->localModifiedOn, record->modifiedOn);

    item->prevObject = stored;
    if (!stored) {
        item->action = QueueItem::CreateConst;
        co_await insertSteps(item);
        co_return;
    }
    if (takesServiceID) {
        dao().updateItemByLocalID(record, stored, *defaultStudio);
        co_await answer();
        co_await repointReferences(localID, record->getID());
    } else {
        dao().updateItem(record, stored, *defaultStudio);
        co_await answer();
    }
    TRACE("handleResult", "FINISH " << dao().getLastOperation() << ": " << record->listName());
    co_await writeOwnedRows(item);
}

Async<> BaseDbCache::deleteSteps(QueueItemPtr item) {
    const RecordPtr record = recordOf(item);
    dao().deleteItem(record, *defaultStudio);
    co_await answer();
    TRACE("handleResult", "FINISH deleteItem: " << record->listName());
    co_await writeOwnedRows(item);
    TRACE("continueDelete", "FINISH DELETE");
}

Async<RecordPtr> BaseDbCache::storedRecord(int id) {
    dao().getItemByIDForUpdate(id, *defaultStudio);
    const SqlAnswer found = co_await answer();
    if (!found.rows)
        co_return nullptr;
    const RecordPtr record = makeRecord();
    record->fromDB((*found.rows)[0]);
    co_return record;
}

// What a kind adds

Async<> BaseDbCache::repointReferences(int, int) {
    return {};
}

Async<> BaseDbCache::readOwnedRows(const RecordPtr &) {
    return {};
}

Async<> BaseDbCache::writeOwnedRows(const QueueItemPtr &) {
    return {};
}

void BaseDbCache::keepFault(const QueueItemPtr &, const SqlAnswer &) {}

std::shared_ptr<InternalError> BaseDbCache::faultReport(const QueueItemPtr &item, const SqlAnswer &answer,
                                                        const char *dataType) {
    const auto report = std::make_shared<InternalError>();
    report->errorCode = QString::number(answer.error.code);
    report->errorMessage = answer.error.toString();
    report->process = item->action;
    report->dataType = QLatin1String(dataType);
    report->dataContents = reportXML(*item->object.record());
    report->sqlString = answer.text;
    return report;
}

void BaseDbCache::report(const QueueItemPtr &item) {
    if (item->callback)
        item->callback(item);
}

Async<> BaseDbCache::rewriteRows(QList<RecordPtr> rows, std::function<void()> deleteAll,
                                 std::function<void(const RecordPtr &)> insert) {
    deleteAll();
    co_await answer();
    // A new row must not take the key of one that is about to be written back.
    std::ranges::stable_partition(rows, [](const RecordPtr &row) { return row->getID() != 0; });
    for (const RecordPtr &row : rows) {
        insert(row);
        const SqlAnswer inserted = co_await answer();
        if (row->getID() == 0)
            giveID(row, inserted.lastInsertID);
    }
}

void BaseDbCache::giveID(const RecordPtr &record, qint64 id) {
    m_givenIDs.emplace_back(record, record->getID());
    record->setID(static_cast<int>(id));
}
