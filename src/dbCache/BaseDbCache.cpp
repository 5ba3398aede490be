/*
 * Queues the reads and writes of one kind of record and runs them as coroutines that issue
 * statements through the kind's DAO and await the answers. A read turns rows into records, fetches
 * what they own and hands the result or the error to its callback. A write runs its steps between
 * the begin and the commit of a transaction; a fault in a step leads to a rollback, and the item
 * then carries the message to the fault callbacks. Derived kinds add their own work by overriding
 * the steps around the record's row.
 */
#include "dbCache/BaseDbCache.h"

#include "platform/device/Device.h"
#include "records/support/InternalError.h"

#include <QLoggingCategory>
#include <QRegularExpression>

// Off unless a developer turns it on with QT_LOGGING_RULES="kestrow.cache.debug=true": it names clients.
Q_LOGGING_CATEGORY(cacheTrace, "kestrow.cache", QtWarningMsg)

#define TRACE(step, text)                                                                                    \
    do {                                                                                                     \
        if (debug)                                                                                           \
            qCDebug(cacheTrace).noquote().nospace()                                                          \
                << '[' + QByteArray(metaObject()->className()) + ":" step "] " << text;                      \
    } while (false)

namespace {

// Names the table on which a statement worked.
QString tableIn(const QString &text) {
    // Takes the first name behind "main.", with or without a quotation mark: UPDATE
    // main."tbltasks" gives " in tbltasks". A statement without such a name adds nothing to the
    // trace.
    static const QRegularExpression name(QStringLiteral("main\\.\"?(\\w+)"));
    const QRegularExpressionMatch found = name.match(text);
    return found.hasMatch() ? QLatin1String(" in ") + found.captured(1) : QString();
}

} // namespace

BaseDbCache::BaseDbCache(std::shared_ptr<SqlConnection> connection, StudioPtr studio,
                         QueueItem::Callback callback, QueueItem::Callback faultCallback, bool debug)
    : defaultStudio(std::move(studio))
    , callback(std::move(callback))
    , debug(debug)
    , m_session(std::make_shared<SqlSession>(std::move(connection)))
    , m_faultCallback(std::move(faultCallback)) {}

BaseDbCache::~BaseDbCache() = default;

// Results and faults share one handler, since the answer itself tells whether there was an error.
// The line then passes it to the step that awaits it.
std::shared_ptr<DBI> BaseDbCache::getDBI() {
    const auto handler = [this](const SqlAnswer &answer) { m_line.arrived(answer); };
    return std::make_shared<DBI>(m_session, handler, handler, debug);
}

// The change waits in line like a request, so that what was asked for earlier still runs with the
// old studio.
void BaseDbCache::setDefaultStudio(const StudioPtr &studio) {
    m_line.enqueue({.writes = true, .steps = [=, this]() -> Async<> {
                        defaultStudio = studio;
                        co_return;
                    }});
}

// An empty request that only holds a place in the line; its end is the signal.
void BaseDbCache::afterAll(std::function<void()> ended) {
    m_line.enqueue({.writes = true, .steps = [] { return Async<>(); }, .done = std::move(ended)});
}

// Reads

Async<RecordList> BaseDbCache::takeRecords(SqlAnswer answer) {
    RecordList records;
    // An answer without rows gives an empty list, not a fault.
    const int count = answer.rows ? answer.rows->count() : 0;
    records.reserve(count);
    for (int row = 0; row < count; ++row) {
        records.append(makeRecord());
        records.last()->fromDB((*answer.rows)[row]);
    }
    // The owned rows are read once for the whole list, and not at all when it is empty.
    if (!records.isEmpty())
        co_await readOwnedRows(records);
    TRACE("selectCallComplete", "CALL selectCallback");
    co_return records;
}

// The statement is issued when the request's turn comes, not when it is asked for. `issue` must
// issue just one, as only one answer is awaited.
void BaseDbCache::readRecords(std::function<void()> issue, SelectCallback<RecordList> selectCallback) {
    read<RecordList>(
        [this, issue = std::move(issue)]() -> Async<RecordList> {
            issue();
            SqlAnswer found = co_await answer();
            RecordList records = co_await takeRecords(std::move(found));
            co_return records;
        },
        std::move(selectCallback));
}

void BaseDbCache::readCount(std::function<void()> issue, SelectCallback<int> selectCallback) {
    read<int>(
        [this, issue = std::move(issue)]() -> Async<int> {
            issue();
            const SqlAnswer found = co_await answer();
            // The number stands in the first column of the first row; without rows the count is 0.
            co_return found.rows ? static_cast<int>((*found.rows)[0].integer(0)) : 0;
        },
        std::move(selectCallback));
}

void BaseDbCache::readAnswer(std::function<void()> issue, SelectCallback<SqlAnswer> selectCallback) {
    read<SqlAnswer>(
        [this, issue = std::move(issue)]() -> Async<SqlAnswer> {
            issue();
            SqlAnswer found = co_await answer();
            co_return found;
        },
        std::move(selectCallback));
}

// The names and types are kept as bare pointers until the request runs, so they have to live that
// long, as literals do. No transaction surrounds the statements.
void BaseDbCache::addColumns(const std::vector<std::pair<const char *, const char *>> &columns,
                             SelectCallback<bool> selectCallback) {
    const auto steps = [=, this]() -> Async<bool> {
        for (const auto &[name, type] : columns)
            try {
                dao().addColumn(name, type);
                co_await answer();
            } catch (const Fault &fault) {
                // A column that is already there counts as done: if the first of two exists, the
                // second is still added. Another fault ends the loop and goes to the callback.
                if (fault.answer.error.code != SqlError::ColumnExists)
                    throw;
            }
        co_return true;
    };
    read<bool>(steps, std::move(selectCallback));
}

// The lambda holds its own pointer to the studio, which keeps it alive while the read waits in
// line. The studio must not be null, since it is dereferenced.
void BaseDbCache::getData(const StudioPtr &studio, SelectCallback<RecordList> selectCallback) {
    readRecords([=, this] { dao().getData(*studio); }, std::move(selectCallback));
}

void BaseDbCache::getDataNotSynched(const StudioPtr &studio, SelectCallback<RecordList> selectCallback) {
    readRecords([=, this] { dao().getDataNotSynched(*studio); }, std::move(selectCallback));
}

void BaseDbCache::getUnanswered(const StudioPtr &studio, SelectCallback<RecordList> selectCallback) {
    const auto steps = [=, this]() -> Async<RecordList> {
        dao().getUnanswered(*studio);
        SqlAnswer found = co_await answer();
        RecordList records = co_await takeRecords(std::move(found));
        for (RecordPtr &record : records) {
            // The upload has to be compared with what was sent, not with what was typed since.
            // Where no sent version is kept, the record stays as it is stored.
            const RecordPtr sent = co_await sentVersion(*record);
            if (sent)
                record = sent;
        }
        co_return records;
    };
    read<RecordList>(steps, std::move(selectCallback));
}

void BaseDbCache::getItemByID(const StudioPtr &studio, int id, SelectCallback<RecordList> selectCallback) {
    readRecords([=, this] { dao().getItemByID(id, *studio); }, std::move(selectCallback));
}

void BaseDbCache::findByName(const StudioPtr &studio, const QString &text,
                             SelectCallback<RecordList> selectCallback, const SearchFilter &filter) {
    readRecords([=, this] { dao().findByName(*studio, text, filter); }, std::move(selectCallback));
}

// Gives the total for findByNamePaged() only if both get the same text and filter.
void BaseDbCache::getCountFindByNamePaged(const StudioPtr &studio, const QString &text,
                                          SelectCallback<int> selectCallback, const SearchFilter &filter) {
    readCount([=, this] { dao().getCountFindByNamePaged(*studio, text, filter); }, std::move(selectCallback));
}

void BaseDbCache::findByNamePaged(const StudioPtr &studio, const QString &text, const PageStart &start,
                                  int limit, SelectCallback<RecordList> selectCallback,
                                  const SearchFilter &filter) {
    readRecords([=, this] { dao().findByNamePaged(*studio, text, start, limit, filter); },
                std::move(selectCallback));
}

// Writes

void BaseDbCache::createItem(const QueueItemPtr &item) {
    write(item, [=, this] { return insertSteps(item); });
}

void BaseDbCache::updateItem(const QueueItemPtr &item) {
    write(item, [=, this] { return upsertSteps(item); });
}

void BaseDbCache::deleteItem(const QueueItemPtr &item) {
    write(item, [=, this] { return deleteSteps(item); });
}

// Asks the connection directly and takes no place in this cache's line.
void BaseDbCache::settle(SelectCallback<bool> selectCallback) {
    m_session->connection()->settle([selectCallback](const SqlAnswer &answer) {
        if (answer.error)
            selectCallback.fault(answer.error);
        else
            selectCallback.answer(true);
    });
}

// recordOf() runs inside the steps, so an item without a record ends as a failed write and not as
// an exception to the caller.
void BaseDbCache::noteSending(const QueueItemPtr &item) {
    write(item, [=, this] { return noteWhole(recordOf(item), &BaseDbCache::noteSent); });
}

void BaseDbCache::noteRefusal(const QueueItemPtr &item) {
    write(item, [=, this] { return noteWhole(recordOf(item), &BaseDbCache::noteRefused); });
}

// Notes the record alone. A kind whose parts are records of their own overrides this and applies
// the same note to them.
Async<> BaseDbCache::noteWhole(RecordPtr record, Note note) {
    return (this->*note)(dao(), record);
}

// The item holds two texts here and no records. Only the new name is checked; an empty old one is
// let through.
void BaseDbCache::updateStudioID(const QueueItemPtr &item) {
    write(item, [=, this]() -> Async<> {
        if (item->object.text().isEmpty())
            throw Fault(QStringLiteral("The item names no studio"));
        const QString from = item->prevObject.text(), to = item->object.text();
        co_await moveRows(from, to);
    });
}

// Must run inside a write: the tables are updated one after the other, and only the transaction
// keeps a fault in a later one from leaving the rows split between two studios.
Async<> BaseDbCache::moveRows(QString from, QString to) {
    dao().getTablesOfStudios();
    const SqlAnswer tables = co_await answer();
    for (int i = 0; tables.rows && i < tables.rows->count(); ++i) {
        dao().updateStudioIDForAll((*tables.rows)[i].text(0), from, to);
        co_await answer();
    }
}

void BaseDbCache::write(const QueueItemPtr &item, std::function<Async<>()> steps) {
    // Shared by the steps and `done`, which run at different times. writeWhole() catches the
    // faults of the steps, so this flag is how `done` learns of them.
    const auto failed = std::make_shared<bool>(false);
    // Keeps records alive to which this one only points, such as a payment's invoice, until the write has
    // ended.
    const RecordPtr record = item->object.record();
    const RecordList referred = record ? record->pointedTo() : RecordList();
    m_line.enqueue({.writes = true,
                    .steps = [=, this] { return writeWhole(item, steps, failed); },
                    .done =
                        [=, this, held = referred] {
                            if (!*failed) {
                                // For such kinds the cache's callback takes the place of the
                                // item's own; the item's isn't called on success.
                                const bool endsInCache = dao().texts().description.endsInCache;
                                const QueueItem::Callback told = endsInCache ? callback : item->callback;
                                if (told)
                                    told(item);
                                return;
                            }
                            // Copied before m_faultCallback runs, so that the item's own callback
                            // is still the one told if the item is changed there.
                            const QueueItem::Callback told = item->faultCallback;
                            if (m_faultCallback)
                                m_faultCallback(item);
                            if (told)
                                told(item);
                        }});
}

// The parameters are taken by value because they must outlive the caller while the coroutine is
// suspended. This matters most for `steps`: a lambda that is itself a coroutine, as in
// updateStudioID(), reads its captures from that object and not from its own frame.
Async<> BaseDbCache::writeWhole(QueueItemPtr item, std::function<Async<>()> steps,
                                std::shared_ptr<bool> failed) {
    // These three belong to the write that is running. They can be members because the line
    // doesn't let two writes overlap.
    m_givenIDs.clear();
    m_rekeyed.clear();
    m_warning.clear();
    std::optional<SqlAnswer> fault;
    // A copy from the service without a previous version takes the light transaction, for whose
    // way to the disk settle() can wait. An answer to an upload has a previous version and takes
    // the full one.
    const bool isDownload = item->isFromServer && !item->prevObject;
    const auto begin = isDownload ? &BaseDAO::beginLightTransaction : &BaseDAO::beginTransaction;
    try {
        if (item->isFromServer) { // not awaited here, since its steps begin with a read
            transaction(begin);
        } else {
            co_await transaction(begin);
            // IDs may have changed while the item waited in line. If an upload has turned -5 into
            // 812 meanwhile, a write under -5 would miss the row.
            followRekeyed(*item);
        }
        co_await steps();
        co_await transaction(&BaseDAO::commitTransaction);
    } catch (...) {
        // The fault is only kept here, since C++ allows no co_await inside a catch block and the
        // rollback has to be awaited.
        fault = Fault::caught();
    }
    if (!fault) {
        // A write that succeeds can still have a warning for the user; otherwise this clears older
        // advice.
        item->advice = m_warning;
        // The new IDs are announced only after the commit. Before it, others could follow an ID
        // that a rollback takes back.
        for (const SqlConnection::Rekeyed &record : m_rekeyed)
            m_session->connection()->rekey(record);
        co_return;
    }
    TRACE("handleFault", "ERROR: " << fault->error.toString() << tableIn(fault->text));
    item->errorMessage = fault->error.toString();
    item->advice = fault->error.advice();
    // Items that hold texts, such as those of updateStudioID(), are left out, because
    // faultReport() needs a record.
    if (item->object.record())
        keepFault(item, *fault);
    TRACE("handleFault", "********************ATTEMPT ROLLBACK********************");
    try {
        co_await transaction(&BaseDAO::rollbackTransaction);
    } catch (const Fault &) {
        // A further statement has failed; the first fault is the one reported.
    }
    TRACE("handleFault", "********************ROLLBACK SUCCESSFULL********************");
    // The rollback removes the rows but not the IDs in memory. A new record that went from 0 to -7
    // gets its 0 back; otherwise a second try would take it for a stored one.
    for (const auto &[record, id] : m_givenIDs)
        record->setID(id);
    *failed = true;
}

// Goes through the changed IDs of all kinds, since a record can also point to others, as a task
// does to its project. Both versions in the item have to follow, or the new ID would look like an
// edit between them. Texts are skipped.
void BaseDbCache::followRekeyed(const QueueItem &item) const {
    for (const auto &[kind, localID, id] : m_session->connection()->rekeyedRecords())
        for (const QueueValue &value : {item.object, item.prevObject})
            if (const RecordPtr record = value.record())
                record->follow(kind, localID, id);
}

// Begin, commit and rollback answer through the same line as other statements, so the caller can
// await them in the same way.
RequestLine::Answer BaseDbCache::transaction(void (BaseDAO::*change)(SqlConnection::Handler)) {
    (dao().*change)([this](const SqlAnswer &answer) { m_line.arrived(answer); });
    return answer();
}

RecordPtr BaseDbCache::recordOf(const QueueItemPtr &item) {
    if (const RecordPtr record = item->object.record())
        return record;
    throw Fault(QStringLiteral("The item holds no record"));
}

// The order matters: the records to which this one refers come first, so that their keys are known
// when its row is written, and the owned rows come last, because they need the key that insert()
// gives.
Async<> BaseDbCache::insertSteps(QueueItemPtr item) {
    const RecordPtr record = recordOf(item);
    // Makes an edit newer than the service's version: otherwise it would never be sent.
    if (!item->isFromServer && record->localModifiedOn <= record->serviceModifiedOn())
        stampEdit(*record);
    co_await writeReferredRows(item);
    co_await insert(dao(), record);
    co_await writeOwnedRows(item);
    TRACE("handleResult", "FINISH create: " << record->getID());
}

Async<> BaseDbCache::upsertSteps(QueueItemPtr item) {
    const RecordPtr record = recordOf(item);
    const RecordPtr previous = item->prevObject.record();
    co_await writeReferredRows(item);
    // Gives the version that was in the table before, or null if there was none; the lines below
    // rely on this to tell an update from a creation.
    const RecordPtr stored = co_await store(dao(), record, previous, item->isFromServer);
    // Only a previous version that is another object makes this an edit. The check follows
    // store(), which completes the record by what is stored, so that a deletion made meanwhile
    // shows in it. The throw then rolls everything back.
    const bool isEdit = previous && previous != record && item->action != QueueItem::DeleteConst;
    if (isEdit && !item->isFromServer && record->isDeleted()) // the edit would be lost without a word
        throw Fault(SqlAnswer{.error = {SqlError::Deleted, QStringLiteral("The record has been deleted")}});
    // The callbacks are to see what really happened. It comes before writeOwnedRows(), which goes
    // by the action: for a record that wasn't stored, it writes the owned rows even if a deletion
    // was asked for.
    if (!stored)
        item->action = QueueItem::CreateConst;
    co_await writeOwnedRows(item);
    // Gives the callbacks the version that this write has replaced, in place of the one that the
    // caller passed in.
    item->prevObject = stored;
    TRACE("handleResult", "FINISH " << (stored ? "updateItem: " : "create: ") << record->getID());
}

// Leaving early counts as success: the transaction commits without changes and the item's callback
// is called as usual.
Async<> BaseDbCache::deleteSteps(QueueItemPtr item) {
    // A record that was never stored has no rows, and its ID of 0 is the parent of all pipelines.
    if (recordOf(item)->isNew() || dao().texts().description.staysForGood)
        co_return;
    // Writes nothing of the record but its deletion times, so other unsaved changes in it don't
    // reach the table.
    co_await storeDeletion(dao(), recordOf(item), item->isFromServer);
    co_await deleteOwnedRows(item);
    TRACE("continueDelete", "FINISH DELETE: " << recordOf(item)->getID());
}

// Steps that a kind can add

Async<> BaseDbCache::readOwnedRows(const RecordList &records) {
    return readDescribedRows(dao(), records);
}

// An empty Async has no steps, so the write goes straight on where a kind has nothing to add.
Async<> BaseDbCache::writeReferredRows(const QueueItemPtr &) {
    return {};
}

// Relies on insertSteps() and upsertSteps() having checked that the item holds a record.
Async<> BaseDbCache::writeOwnedRows(const QueueItemPtr &item) {
    const RecordPtr record = item->object.record();
    // A deletion can also come through updateItem(), as an action on the item. Then only those
    // owned rows are deleted that go with the record.
    if (item->action == QueueItem::DeleteConst)
        return deleteDescribedRows(dao(), record->getID(), true);
    return writeDescribedRows(dao(), record, item->isFromServer);
}

Async<> BaseDbCache::deleteOwnedRows(const QueueItemPtr &) {
    return {};
}

Async<> BaseDbCache::repointReferences(int, int) {
    return {};
}

// Does nothing unless a kind overrides it, which can build its report with faultReport(). It runs
// before the rollback.
void BaseDbCache::keepFault(const QueueItemPtr &, const SqlAnswer &) {}

// Only builds the report; keeping it is left to the caller. The item must hold a record, which
// writeWhole() checks before it calls keepFault().
std::shared_ptr<InternalError> BaseDbCache::faultReport(const QueueItemPtr &item, const SqlAnswer &answer,
                                                        const char *dataType) {
    const auto report = std::make_shared<InternalError>();
    report->errorCode = QString::number(answer.error.code);
    report->errorMessage = answer.error.toString();
    report->process = item->action;
    report->dataType = QLatin1String(dataType);
    report->dataContents = reportXML(*item->object.record());
    // The text of the statement that failed, from which the trace also takes the table's name.
    report->sqlString = answer.text;
    return report;
}
