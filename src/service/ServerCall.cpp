#include "service/ServerCall.h"

#include "dbCache/Asked.h"
#include "platform/device/Device.h"
#include "platform/soap/SoapFault.h"
#include "platform/text/Numbers.h"

#include <QLoggingCategory>

Q_DECLARE_LOGGING_CATEGORY(serviceTrace)

namespace {

const QString SaysNothing = QStringLiteral("The online service doesn't say what it has stored");

// A page may come without a record. So many in a row say that there are no more, whatever was counted.
constexpr int ManyEmptyPages = 10;

} // namespace

ServerCall::ServerCall(const SyncKind &kind, StudioPtr studio, BaseDbCache &cache, WebServiceCache &service,
                       std::function<void(const QString &)> progress)
    : m_kind(kind)
    , m_studio(std::move(studio))
    , m_cache(cache)
    , m_service(service)
    , m_progress(std::move(progress)) {}

Async<bool> ServerCall::run(qint64 since, Way way, qint64 now) {
    const SyncRules &rules = m_kind.rules;
    m_since = m_heardOn = std::max<qint64>(since, 1);
    m_now = now;
    m_isWhole = true;
    if (m_cache.description().isSent) {
        co_await findLost();
        if (way != OnlyChanges)
            co_await upload();
    }
    if (way == OnlyUp)
        co_return false;

    const int changed = co_await download(false, m_isWhole ? m_heardOn : m_since);
    // After a restore, what comes inside other records may have been deleted since the backup.
    if (way == OnlyChanges && since > 1)
        co_return false;
    if (changed > 0 && (rules.end == SyncRules::Always || (rules.end == SyncRules::UnlessFirst && since > 0)))
        tell(QStringLiteral("Downloading %1: 100% Complete").arg(QLatin1String(m_kind.label)));
    // After a first exchange, nothing is here that was deleted at the service before.
    if (changed == 0 || since > 0)
        co_await download(true, m_since);
    const auto settle = [this](auto callback) { m_cache.settle(callback); };
    co_await Asked<bool>(settle);
    co_return m_isWhole;
}

QStringList ServerCall::notes() const {
    QStringList notes = m_notes;
    if (m_unreadable > 0) {
        // "client or employee": the first word says enough.
        const TableDescription &kind = m_cache.description();
        const QString name = QString::fromLatin1(m_unreadable == 1 ? kind.one : kind.many);
        const QString words = name.section(QLatin1String(" or "), 0, 0).section(u',', 0, 0);
        notes.append(m_unreadable == 1
                         ? QStringLiteral("One %1 couldn't be read").arg(words)
                         : QStringLiteral("%1 %2 couldn't be read").arg(m_unreadable).arg(words));
    }
    return notes;
}

void ServerCall::tell(const QString &text) const {
    if (m_progress)
        m_progress(text);
}

// Up

Async<> ServerCall::upload() {
    const auto readDue = [this](auto callback) { m_cache.getDataNotSynched(m_studio, callback); };
    int confirmedID = 0;
    qint64 confirmedChange = 0;
    for (bool hasHeard = false;;) {
        const RecordList due = co_await Asked<RecordList>(readDue);
        if (due.isEmpty())
            co_return;
        const RecordPtr record = due.first();
        // Others may have changed the record a moment ago. Their changes come first, so that this one doesn't
        // undo them.
        if (record->getID() > 0 && !hasHeard) {
            co_await download(false, m_heardOn);
            if (const auto read = std::exchange(readParts, {}))
                co_await read();
            hasHeard = true;
            continue;
        }
        const RecordPtr sent = toSend(*record);
        const qint64 change = sent->localModifiedOn;
        if (sent->getID() == confirmedID && change == confirmedChange)
            throw SoapFault(QStringLiteral("A record counts as changed although it was sent: ") +
                            sent->listName());
        confirmedID = co_await send(sent);
        confirmedChange = change;
        hasHeard = false;
    }
}

RecordPtr ServerCall::toSend(const Record &record) const {
    RecordPtr sent = record.copy();
    if (m_kind.rules.prepare)
        m_kind.rules.prepare(*sent);
    if (const Field *studio = sent->table().field("studio"))
        std::get<Nested>(studio->member).set(*sent, {m_studio});
    // People may refer to each other in a circle. The first one goes up without the links and dated a moment
    // earlier, so that these count as a later edit and follow.
    if (sent->leaveOutLocal() && sent->getID() <= 0)
        --sent->localModifiedOn;
    return sent;
}

Async<int> ServerCall::send(RecordPtr record) {
    if (m_kind.rules.sending)
        for (const QString &text : m_kind.rules.sending(*record))
            tell(text);
    const int id = record->getID();
    const bool isNew = id <= 0, isDeletion = record->localDeletedOn != 0;
    if (isNew)
        record->lastSentSynch = timeOfSending(record->localModifiedOn);
    const QString operation = isDeletion ? QStringLiteral("deleteItem")
                              : isNew    ? QStringLiteral("create")
                                         : QStringLiteral("edit");
    const SoapArguments arguments{m_studio->studioID, xml::markup(record->toXML().root())};
    if (isNew)
        record->serviceModifiedOn() = m_now; // what was there before can't be this record
    co_await note(&BaseDbCache::noteSending, record);
    const ServiceAnswer answer = co_await m_service.ask(m_kind.service, operation, arguments);
    RecordPtr confirmed = recordsIn(answer).value(0);
    if (answer.code != 0) {
        const bool isThere = !isDeletion || co_await isAtService(id, record->serviceModifiedOn());
        if (isThere) {
            co_await note(&BaseDbCache::noteRefusal, record);
            throw SoapFault(answer.text().isEmpty() ? QStringLiteral("The online service refuses a record")
                                                    : answer.text());
        }
        confirmed = record->copy(); // a record that is gone there needn't be deleted
        confirmed->deletedOn = record->localDeletedOn;
        confirmed->serviceModifiedOn() = record->localModifiedOn;
    }
    const int newID = confirmed ? confirmed->getID() : 0;
    if (newID <= 0 || (!isNew && newID != id))
        throw SoapFault(SaysNothing);
    // It was changed at the service just now, unless the answer only repeats a time that was sent.
    const qint64 changedOn = confirmed->serviceModifiedOn();
    if (changedOn != record->localModifiedOn && changedOn != record->serviceModifiedOn())
        m_answeredOn = std::max(m_answeredOn, changedOn);
    if (m_kind.rules.sent)
        tell(m_kind.rules.sent(*confirmed));
    co_await confirm(confirmed, record);
    co_return newID;
}

Async<bool> ServerCall::isAtService(int id, qint64 changedOn) {
    const qint64 since = std::max<qint64>(changedOn - 1, 1);
    for (const bool deleted : {true, false}) { // mostly somebody else has just deleted it, too
        const std::optional<int> total = co_await count(deleted, since);
        if (!total)
            co_return true;
        int empty = 0;
        for (int start = *total; --start >= 0 && empty < ManyEmptyPages;) {
            const std::optional<RecordList> records = co_await patientPage(deleted, since, start);
            empty = records && records->isEmpty() ? empty + 1 : 0;
            if (empty == 0 && records && records->first()->getID() == id)
                co_return !deleted;
        }
    }
    co_return false;
}

Async<> ServerCall::confirm(RecordPtr answer, RecordPtr sent) {
    answer->lastReceivedSynch = device().now();
    return store(answer, sent);
}

Async<> ServerCall::note(void (BaseDbCache::*what)(const QueueItemPtr &), RecordPtr record) {
    const auto item = std::make_shared<QueueItem>(QueueItem::UpdateConst, record);
    co_await Written(m_cache, what, item);
}

Async<> ServerCall::findLost() {
    const auto readSent = [this](auto callback) { m_cache.getUnanswered(m_studio, callback); };
    RecordList lost = co_await Asked<RecordList>(readSent);
    for (const bool deleted : {false, true}) {
        if (lost.isEmpty())
            co_return;
        std::optional<int> total = co_await count(deleted, m_since);
        // From the end, where the latest uploads stand: a record that is changed meanwhile moves there, and
        // no other is skipped.
        int empty = 0;
        for (int start = total.value_or(0); --start >= 0 && !lost.isEmpty();) {
            const std::optional<RecordList> candidates = co_await patientPage(deleted, m_since, start);
            empty = candidates && candidates->isEmpty() ? empty + 1 : 0;
            if (!candidates)
                continue;
            if (empty == ManyEmptyPages) { // they have gone meanwhile, or the service can't count
                total = co_await count(deleted, m_since);
                if (total.value_or(0) > start)
                    throw SoapFault(SaysNothing);
                start = total.value_or(0);
                empty = 0;
            }
            for (const RecordPtr &candidate : *candidates) {
                candidate->forgetOtherDevice();
                if (deleted && candidate->deletedOn == 0)
                    candidate->deletedOn = 1; // nobody knows when
            }
            const RecordList found = Record::knownAgain(*candidates, lost);
            for (qsizetype i = 0; i < found.size(); ++i) {
                const bool isFound = found[i] && co_await isAnswerTo(found[i], candidates->at(i));
                if (!isFound)
                    continue;
                lost.removeOne(found[i]);
                co_await confirm(candidates->at(i), found[i]);
            }
        }
        if (!total)
            throw SoapFault(SaysNothing);
    }
    for (const RecordPtr &record : lost)
        co_await note(&BaseDbCache::noteRefusal, record);
}

Async<bool> ServerCall::isAnswerTo(RecordPtr sent, RecordPtr candidate) {
    if (candidate->wasMadeWith(*sent))
        co_return true;
    // It is only alike: another one, if it is older than the upload, deleted or known here. What a backup has
    // brought may have been deleted since.
    const bool wasAlive = candidate->deletedOn == 0 || (sent->lastSentSynch == Record::SentSometime &&
                                                        candidate->deletedOn > sent->localModifiedOn);
    const qint64 changedOn = candidate->serviceModifiedOn();
    if (!wasAlive || (changedOn != 0 && changedOn < sent->serviceModifiedOn()))
        co_return false;
    const auto read = [&](auto callback) { m_cache.getItemByID(m_studio, candidate->getID(), callback); };
    const RecordList known = co_await Asked<RecordList>(read);
    co_return known.isEmpty();
}

// Down

Async<int> ServerCall::download(bool deleted, qint64 since) {
    const SyncRules &rules = m_kind.rules;
    const QString label = QLatin1String(m_kind.label);
    const QString arriving = (deleted && rules.namesDeleted ? QStringLiteral("Deleted ") : QString()) + label;
    const std::optional<int> counted = co_await count(deleted, since);
    const int total = counted.value_or(0);
    if (!deleted && rules.tellsCount)
        tell(QStringLiteral("Downloading %1 Invoice ").arg(total));
    if (deleted && total > 0 && rules.end == SyncRules::BeforeDeleted)
        tell(QStringLiteral("Downloading %1: 100% Complete").arg(label));

    QSet<int> ids;
    int unreadable = 0, empty = 0;
    qint64 latest = m_now;
    for (int start = 0; start < total && empty < ManyEmptyPages; ++start) {
        const int percent = static_cast<int>(static_cast<double>(start) / total * 100);
        tell(QStringLiteral("Downloading %1: %2% Complete").arg(arriving).arg(percent));
        const std::optional<RecordList> records = co_await page(deleted, since, start);
        empty = records && records->isEmpty() ? empty + 1 : 0;
        if (!records) {
            ++unreadable;
            continue;
        }
        for (const RecordPtr &record : *records) {
            if (record->getID() <= 0)
                continue; // it would be stored as a record of this device
            ids.insert(record->getID());
            latest = std::max(latest, record->serviceModifiedOn());
            if (!deleted && rules.clean)
                rules.clean(*record);
            if (deleted && record->deletedOn == 0)
                record->deletedOn = device().now();
            if (isOfStudio(*record))
                co_await store(record);
        }
    }
    // Pages are asked for by position: when a record is changed meanwhile, another may be skipped.
    const bool isWhole = counted && ids.size() >= total;
    if (deleted || since != m_since) {
        m_isWhole = m_isWhole && isWhole;
    } else { // it has read all again
        m_isWhole = isWhole;
        m_unreadable = 0;
    }
    m_unreadable += unreadable;
    if (!deleted) { // a record may be dated by a clock that was ahead
        qint64 now = device().now();
        if (isWhole) { // or a change from before the service's last answer may still be missing
            const qint64 room = latest % 1000 == 0 ? 1000 : 0; // it may date in whole seconds
            now = std::max(now, m_answeredOn - room);
        }
        m_heardOn = std::max(m_heardOn, std::min(latest, now));
    }
    if (deleted && total > 0)
        tell(QStringLiteral("Downloading Deleted %1: 100% Complete")
                 .arg(QLatin1String(rules.lastLabel ? rules.lastLabel : m_kind.label)));
    co_return total;
}

Async<std::optional<int>> ServerCall::count(bool deleted, qint64 since) {
    const SyncKind::Downloads &names = m_kind.downloads;
    const QString operation = QLatin1String(deleted ? names.countDeleted : names.countChanged);
    const SoapArguments arguments{m_studio->studioID, since};
    const ServiceAnswer answer = co_await read(operation, arguments);
    const std::string text = answer.text().toStdString();
    std::optional<int> total;
    if (numbers::isNumber(text))
        total = numbers::toInt(text);
    co_return total;
}

Async<std::optional<RecordList>> ServerCall::page(bool deleted, qint64 since, int start) {
    const SyncKind::Downloads &names = m_kind.downloads;
    const QString operation = QLatin1String(deleted ? names.pageDeleted : names.pageChanged);
    const SoapArguments arguments{m_studio->studioID, since, start, 1};
    std::optional<RecordList> records;
    try {
        const ServiceAnswer answer = co_await read(operation, arguments);
        records = recordsIn(answer);
        if (records->isEmpty() && !answer.text().isEmpty())
            records.reset();
    } catch (const SoapFault &fault) {
        if (fault.kind != SoapFault::Unreadable)
            throw;
    }
    co_return records;
}

Async<std::optional<RecordList>> ServerCall::patientPage(bool deleted, qint64 since, int start) {
    std::optional<RecordList> records;
    for (int tries = 0; tries < ManyEmptyPages && (!records || records->isEmpty()); ++tries)
        records = co_await page(deleted, since, start);
    if (records && records->isEmpty()) {
        const bool gives = co_await givesAnything();
        if (!gives)
            throw SoapFault(SaysNothing);
        records = co_await page(deleted, since, start);
    }
    co_return records;
}

Async<bool> ServerCall::givesAnything() {
    for (int start = 0; start < ManyEmptyPages; ++start)
        for (const bool deleted : {false, true}) {
            const std::optional<RecordList> records = co_await page(deleted, 1, start);
            if (!records || !records->isEmpty())
                co_return true;
        }
    co_return false;
}

bool ServerCall::isOfStudio(const Record &record) const {
    const Field *const field = record.table().field("studio");
    const auto *studio = field ? std::get_if<Nested>(&field->member) : nullptr;
    const RecordList named = studio ? studio->get(record) : RecordList();
    return named.isEmpty() || named.first()->getID() <= 0 || named.first()->getID() == m_studio->studioID;
}

// Repeats a read whose connection broke off: on a bad line, a long row of them would never reach its end.
Async<ServiceAnswer> ServerCall::read(QString operation, SoapArguments arguments) {
    qCDebug(serviceTrace).noquote().nospace() << '[' << m_kind.name << "] " << operation;
    for (int triesLeft = 5;;) {
        try {
            ServiceAnswer answer = co_await m_service.ask(m_kind.service, operation, arguments);
            co_return answer;
        } catch (const SoapFault &fault) {
            if (fault.kind != SoapFault::BrokeOff || --triesLeft == 0)
                throw;
        }
    }
}

RecordList ServerCall::recordsIn(const ServiceAnswer &answer) const {
    RecordList records;
    for (const char *name : {m_kind.record().name, m_kind.rules.secondElement})
        for (XmlElement element = name ? answer.message().child(name) : XmlElement(); element;
             element = element.next_sibling(name))
            records.emplaceBack(m_kind.make())->readXMLData(element);
    return records;
}

Async<> ServerCall::store(RecordPtr record, RecordPtr sent) {
    record->forgetOtherDevice(sent.get());
    // Nobody knows in which version a backup's new records went up, so that nothing here counts as sent.
    const bool isFromBackup = sent && sent->getID() < 0 && sent->lastSentSynch == Record::SentSometime;
    const RecordPtr answered = isFromBackup ? nullptr : sent;
    const auto item =
        std::make_shared<QueueItem>(QueueItem::UpdateConst, record, answered, QueueItem::Callback(), true);
    co_await Written(m_cache, &BaseDbCache::updateItem, item);
    if (!item->advice.isEmpty())
        m_notes.append(item->advice);
}
