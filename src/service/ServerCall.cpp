#include "service/ServerCall.h"

#include "dbCache/Asked.h"
#include "platform/device/Device.h"
#include "platform/soap/SoapFault.h"
#include "platform/text/Numbers.h"
#include "service/Content.h"

namespace {

// What another device calls -3 is no record of this one.
void forgetLocalIDs(Record &record) {
    if (const auto localID = record.table().localID.member)
        record.*localID = 0;
    for (const Field &field : record.table().fields)
        if (const auto *nested = std::get_if<Nested>(&field.member); nested && nested->owns(record))
            for (const RecordPtr &inner : nested->get(record))
                forgetLocalIDs(*inner);
}

// Takes out whom a person refers to and the service doesn't know yet. Gives whether there was anybody.
bool leaveOutUnknown(Record &record, int ownID) {
    bool found = false;
    for (const Field &field : record.table().fields) {
        if (const auto *number = std::get_if<int Record::*>(&field.member)) {
            if (qstrcmp(field.rules.refersTo, "User") == 0 && record.**number < 0 &&
                record.**number != ownID) {
                record.**number = 0;
                found = true;
            }
        } else if (const auto *nested = std::get_if<Nested>(&field.member); nested && nested->list) {
            RecordList rows = nested->get(record);
            if (rows.removeIf([=](const RecordPtr &row) { return leaveOutUnknown(*row, ownID); }) > 0) {
                nested->set(record, rows);
                found = true;
            }
        }
    }
    return found;
}

} // namespace

ServerCall::ServerCall(const SyncKind &kind, StudioPtr studio, BaseDbCache &cache, WebServiceCache &service,
                       std::function<void(const QString &)> progress)
    : m_kind(kind)
    , m_studio(std::move(studio))
    , m_cache(cache)
    , m_service(service)
    , m_progress(std::move(progress)) {}

Async<bool> ServerCall::run(qint64 since, Way way) {
    const SyncRules &rules = m_kind.rules;
    m_since = std::max<qint64>(since, 1);
    m_isWhole = true;
    if (m_cache.description().isSent)
        co_await upload();
    if (way == OnlyUp)
        co_return false;

    const int changed = co_await download(false);
    if (changed > 0 && (rules.end == SyncRules::Always || (rules.end == SyncRules::UnlessFirst && since > 0)))
        tell(QStringLiteral("Downloading %1: 100% Complete").arg(QLatin1String(m_kind.label)));
    // What was deleted before the first exchange never came here.
    if (changed == 0 || since > 0)
        co_await download(true);
    const auto settle = [this](auto callback) { m_cache.settle(callback); };
    co_await Asked<bool>(settle);
    co_return m_isWhole;
}

void ServerCall::tell(const QString &text) const {
    if (m_progress)
        m_progress(text);
}

// Up

Async<> ServerCall::upload() {
    co_await findLost();
    const auto readDue = [this](auto callback) { m_cache.getDataNotSynched(m_studio, callback); };
    int confirmedID = 0;
    qint64 confirmedChange = 0;
    for (;;) {
        const RecordList due = co_await Asked<RecordList>(readDue);
        if (due.isEmpty())
            co_return;
        for (const RecordPtr &record : due) {
            const RecordPtr sent = toSend(*record);
            const qint64 change = sent->localModifiedOn;
            if (sent->getID() == confirmedID && change == confirmedChange)
                throw SoapFault(QStringLiteral("A record counts as changed although it was sent: ") +
                                sent->listName());
            confirmedID = co_await send(sent);
            confirmedChange = change;
        }
    }
}

RecordPtr ServerCall::toSend(const Record &record) const {
    RecordPtr sent = record.copy();
    if (const Field *studio = sent->table().field("studio"))
        std::get<Nested>(studio->member).set(*sent, {m_studio});
    // People may refer to each other in a circle. The first of them goes up as if the links had been added a
    // moment later, and these follow as an edit.
    const int id = sent->getID();
    if (m_kind.service == WebServiceCache::UserWS && leaveOutUnknown(*sent, id) && id <= 0)
        --sent->localModifiedOn;
    return sent;
}

Async<int> ServerCall::send(RecordPtr record) {
    if (m_kind.rules.sending)
        for (const QString &text : m_kind.rules.sending(*record))
            tell(text);
    const int id = record->getID();
    const bool isNew = id <= 0;
    if (isNew)
        co_await noteSending(record, std::max(device().now(), record->localModifiedOn));

    const QString operation = record->localDeletedOn != 0 ? QStringLiteral("deleteItem")
                              : isNew                     ? QStringLiteral("create")
                                                          : QStringLiteral("edit");
    const SoapArguments arguments{m_studio->studioID, xml::markup(record->toXML().root())};
    const ServiceAnswer answer = co_await m_service.ask(m_kind.service, operation, arguments);
    if (answer.code != 0) {
        if (isNew)
            co_await noteSending(record, 0);
        throw SoapFault(answer.text().isEmpty() ? QStringLiteral("The online service refuses a record")
                                                : answer.text());
    }
    const RecordPtr confirmed = recordsIn(answer).value(0);
    const int newID = confirmed ? confirmed->getID() : 0;
    if (newID <= 0 || (!isNew && newID != id))
        throw SoapFault(QStringLiteral("The online service doesn't say what it has stored"));
    if (m_kind.rules.sent)
        tell(m_kind.rules.sent(*confirmed));
    co_await confirm(confirmed, record);
    co_return newID;
}

Async<> ServerCall::confirm(RecordPtr answer, RecordPtr sent) {
    if (const auto localID = answer->table().localID.member)
        *answer.*localID = sent->getID();
    answer->lastReceivedSynch = device().now();
    return store(answer, sent);
}

// While it stands on a record without an ID of the service, the service may have that record.
Async<> ServerCall::noteSending(RecordPtr record, qint64 time) {
    record->lastSentSynch = time;
    const auto item = std::make_shared<QueueItem>(QueueItem::UpdateConst, record);
    co_await Written(m_cache, &BaseDbCache::updateLastSentSynch, item);
}

Async<> ServerCall::findLost() {
    const auto readSent = [this](auto callback) { m_cache.getUnanswered(m_studio, callback); };
    RecordList lost = co_await Asked<RecordList>(readSent);
    for (RecordPtr &record : lost)
        record = toSend(*record);
    for (const bool deleted : {false, true}) {
        if (lost.isEmpty())
            co_return;
        // Backwards: what was sent last comes first, and a record that is changed meanwhile pushes none past
        // us.
        int start = co_await count(deleted);
        if (!m_isWhole)
            throw SoapFault(QStringLiteral("The online service doesn't say what it has stored"));
        while (--start >= 0 && !lost.isEmpty()) {
            const RecordList candidates = co_await page(deleted, start);
            for (const RecordPtr &candidate : candidates)
                for (const RecordPtr &sent : RecordList(lost)) {
                    const bool isAnswer = co_await isAnswerTo(sent, candidate);
                    if (!isAnswer)
                        continue;
                    lost.removeOne(sent);
                    // An edit that has followed goes up next.
                    sent->localModifiedOn = std::min(sent->localModifiedOn, sent->lastSentSynch);
                    co_await confirm(candidate, sent);
                    break;
                }
        }
    }
    for (const RecordPtr &record : lost)
        co_await noteSending(record, 0);
}

Async<bool> ServerCall::isAnswerTo(RecordPtr sent, RecordPtr candidate) {
    const int localID = candidate->getLocalID();
    if (candidate->getID() <= 0 || (localID < 0 && localID != sent->getID()))
        co_return false;
    if (candidate->lastSentSynch != 0)
        co_return candidate->lastSentSynch == sent->lastSentSynch;
    // The service keeps no such notes. Of two equal records, the one that is known here is the other one, and
    // so is one that somebody has deleted.
    if (candidate->deletedOn != 0 || !hasSameContent(*candidate, *sent))
        co_return false;
    const auto read = [&](auto callback) { m_cache.getItemByID(m_studio, candidate->getID(), callback); };
    const RecordList known = co_await Asked<RecordList>(read);
    co_return known.isEmpty();
}

// Down

Async<int> ServerCall::download(bool deleted) {
    const SyncRules &rules = m_kind.rules;
    const QString label = QLatin1String(m_kind.label);
    const QString arriving = (deleted && rules.namesDeleted ? QStringLiteral("Deleted ") : QString()) + label;
    const int total = co_await count(deleted);
    if (!deleted && rules.tellsCount)
        tell(QStringLiteral("Downloading %1 Invoice ").arg(total));
    if (deleted && total > 0 && rules.end == SyncRules::BeforeDeleted)
        tell(QStringLiteral("Downloading %1: 100% Complete").arg(label));

    QSet<int> ids;
    for (int start = 0; start < total; ++start) {
        const int percent = static_cast<int>(static_cast<double>(start) / total * 100);
        tell(QStringLiteral("Downloading %1: %2% Complete").arg(arriving).arg(percent));
        const RecordList records = co_await page(deleted, start);
        for (const RecordPtr &record : records) {
            if (record->getID() <= 0)
                continue; // it would be stored as a record of this device
            ids.insert(record->getID());
            forgetLocalIDs(*record);
            if (deleted && record->deletedOn == 0)
                record->deletedOn = device().now();
            co_await store(record);
        }
    }
    // Pages are asked for by position: a record that is changed meanwhile pushes another past us.
    m_isWhole = m_isWhole && ids.size() >= total;
    if (deleted && total > 0)
        tell(QStringLiteral("Downloading Deleted %1: 100% Complete")
                 .arg(QLatin1String(rules.lastLabel ? rules.lastLabel : m_kind.label)));
    co_return total;
}

Async<int> ServerCall::count(bool deleted) {
    const SyncKind::Downloads &names = m_kind.downloads;
    const QString operation = QLatin1String(deleted ? names.countDeleted : names.countChanged);
    const SoapArguments arguments{m_studio->studioID, m_since};
    const ServiceAnswer answer = co_await read(operation, arguments);
    const std::string text = answer.text().toStdString();
    m_isWhole = m_isWhole && numbers::isNumber(text);
    co_return numbers::toInt(text);
}

Async<RecordList> ServerCall::page(bool deleted, int start) {
    const SyncKind::Downloads &names = m_kind.downloads;
    const QString operation = QLatin1String(deleted ? names.pageDeleted : names.pageChanged);
    const SoapArguments arguments{m_studio->studioID, m_since, start, 1};
    const ServiceAnswer answer = co_await read(operation, arguments);
    co_return recordsIn(answer);
}

// On a line that breaks off all the time, a long row of requests would never come to its end.
Async<ServiceAnswer> ServerCall::read(QString operation, SoapArguments arguments) {
    for (int triesLeft = 5;;) {
        try {
            ServiceAnswer answer = co_await m_service.ask(m_kind.service, operation, arguments);
            co_return answer;
        } catch (const SoapFault &fault) {
            if (!fault.brokeOff || --triesLeft == 0)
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
    const auto item =
        std::make_shared<QueueItem>(QueueItem::UpdateConst, record, sent, QueueItem::Callback(), true);
    co_await Written(m_cache, &BaseDbCache::updateItem, item);
}
