#include "dbCache/BaseDbCache.h"
#include "platform/device/Device.h"
#include "records/RecordTable.h"

#include <QHash>
#include <QJsonDocument>
#include <QJsonObject>

#include <algorithm>

// Stores records in their tables, and the rows that they own in theirs.

void BaseDbCache::stampEdit(Record &record, qint64 storedOn) {
    record.localModifiedOn =
        std::max({device().now(), record.serviceModifiedOn() + 1, record.lastSentSynch + 1, storedOn + 1});
}

Async<RecordPtr> BaseDbCache::storedRecord(TableDAO &dao, const Record &like, int id) {
    dao.getItemByIDForUpdate(id, *defaultStudio);
    const SqlAnswer found = co_await answer();
    if (!found.rows)
        co_return nullptr;
    const RecordPtr record = like.blank();
    record->fromDB((*found.rows)[0]);
    co_return record;
}

Async<> BaseDbCache::insert(TableDAO &dao, RecordPtr record) {
    if (record->isNew()) {
        dao.create(record, *defaultStudio);
        const SqlAnswer created = co_await answer();
        giveID(record, created.lastInsertID);
    } else {
        dao.createWithID(record, *defaultStudio);
        answer();
    }
}

Async<> BaseDbCache::readRowsOf(TableDAO &dao, const RecordList &records) {
    return &dao == &this->dao() ? readOwnedRows(records) : readDescribedRows(dao, records);
}

Async<RecordPtr> BaseDbCache::store(TableDAO &dao, RecordPtr record, RecordPtr previous, bool isFromServer) {
    // Only the answer to an upload gives a row made on the device the service's ID. When the service's own
    // copy came before it, there are two rows, which become one.
    const int id = record->getID(), localID = record->getLocalID();
    if (isFromServer && dao.texts().description.receivesTimeOfEdit)
        record->lastReceivedSynch = record->localModifiedOn;
    RecordPtr local, known;
    if (isFromServer && localID < 0 && localID != id)
        local = co_await storedRecord(dao, *record, localID);
    if (!record->isNew())
        known = co_await storedRecord(dao, *record, id);
    const RecordPtr stored = local ? local : known;
    if (!stored) {
        if (isFromServer)
            stampCopy(*record);
        else
            stampEdit(*record);
        co_await insert(dao, record);
        co_return nullptr;
    }

    if (isFromServer)
        co_await completeCopy(dao, record, stored, previous);
    else
        co_await completeEdit(dao, record, stored, previous);
    if (local && !known) {
        dao.updateItemByLocalID(record, localID, *defaultStudio);
        co_await answer();
    } else {
        if (local) {
            dao.removeItem(localID);
            co_await answer();
        }
        dao.updateItem(record, stored, *defaultStudio);
        answer();
    }
    if (local)
        co_await followKey(dao, *record, localID);
    co_return stored;
}

Async<> BaseDbCache::completeEdit(TableDAO &dao, RecordPtr record, RecordPtr stored, RecordPtr read) {
    const bool isEdit = read && read != record;
    if (isEdit || isKnownToService(dao, *stored))
        co_await keepBase(dao, stored);
    const bool isChanged = isEdit && (read->localModifiedOn != stored->localModifiedOn ||
                                      read->serviceModifiedOn() != stored->serviceModifiedOn());
    if (isEdit && record->keepUnedited(*read, *stored) && isChanged)
        tellOfSums(*record, *read, *stored, true);
    record->keepBlanks(*stored);
    record->lastSentSynch = std::max(record->lastSentSynch, stored->lastSentSynch);
    record->serviceModifiedOn() = std::max(record->serviceModifiedOn(), stored->serviceModifiedOn());
    stampEdit(*record, stored->localModifiedOn);
}

Async<> BaseDbCache::completeCopy(TableDAO &dao, RecordPtr record, RecordPtr stored, RecordPtr sent) {
    const RecordList one(1, stored);
    co_await readRowsOf(dao, one);
    if (sent)
        record->doubtEmpty(*sent);
    record->keepBlanks(*stored);
    record->keepUncarried(*stored);
    const bool waits = waitsToBeSent(dao, *stored);
    const bool isAnswer = sent && (sent == record || sent->localModifiedOn == stored->localModifiedOn);
    // The record was deleted here and at the service, which has restored it.
    if (!waits && !sent && record->deletedOn == 0)
        record->localDeletedOn = 0;
    if (waits && !isAnswer)
        co_await keepEdits(record, stored, sent);
    else
        stampCopy(*record);
    if (waits && !waitsToBeSent(dao, *record)) {
        versions().forget(*record, stored->getID());
        answer();
    }
}

bool BaseDbCache::waitsToBeSent(TableDAO &dao, Record &record) {
    return dao.texts().description.isSent && record.localModifiedOn > record.serviceModifiedOn();
}

void BaseDbCache::tellOfSums(const Record &mine, const Record &before, const Record &theirs, bool keepsMine) {
    if (!before.hasSameSum(theirs) && !before.hasSameSum(mine) && !mine.hasSameSum(theirs))
        m_warning = sumWarning(mine, keepsMine);
}

Async<> BaseDbCache::keepEdits(RecordPtr record, RecordPtr stored, RecordPtr answered) {
    const int id = record->getID();
    const qint64 changedOn = record->serviceModifiedOn();
    versions().get(*record, stored->getID());
    const SqlAnswer kept = co_await answer();
    RecordPtr base = answered, sent;
    if (!answered && kept.rows) {
        base = versionIn((*kept.rows)[0], "Base", *stored);
        sent = versionIn((*kept.rows)[0], "Sent", *stored);
    }
    // An old database: nobody knows what was edited, so the later version wins as a whole. Accounts don't
    // tell when they were changed.
    if (!base && !sent && (changedOn == 0 || changedOn > stored->localModifiedOn)) {
        stampCopy(*record);
        if (record->deletedOn == 0)
            record->localDeletedOn = 0;
        co_return;
    }
    const RecordPtr theirs = record->copy(), mine = stored->copy();
    theirs->leaveOutLocalEntries();
    const Record &before = base ? *base : sent ? *sent : *theirs;
    const bool keepsSum = mine->keepUnedited(before, *theirs, sent.get());
    if (!sent || !sent->hasSameSum(*theirs))
        tellOfSums(*stored, before, *theirs, keepsSum);
    record->takeAll(*mine);
    record->setID(id);
    record->serviceModifiedOn() = changedOn;
    record->localModifiedOn = std::max(stored->localModifiedOn, changedOn + 1);
    if (stored->getID() != id) {
        versions().forget(*record, stored->getID());
        answer();
    }
    versions().keepBase(*theirs, id);
    answer();
}

Async<RecordPtr> BaseDbCache::sentVersion(const Record &stored) {
    versions().get(stored, stored.getID());
    const SqlAnswer kept = co_await answer();
    RecordPtr sent;
    if (kept.rows)
        sent = versionIn((*kept.rows)[0], "Sent", stored);
    // A backup's new records have probably gone up as they stood in it.
    if (!sent && kept.rows && stored.lastSentSynch == Record::SentBeforeBackup)
        sent = versionIn((*kept.rows)[0], "Base", stored);
    co_return sent;
}

Async<> BaseDbCache::noteSent(TableDAO &dao, RecordPtr record) {
    if (record->getID() <= 0) {
        dao.updateLastSentSynch(record, *defaultStudio);
        answer();
    } else if (!waitsToBeSent(dao, *record)) {
        co_return; // it only goes along with another one
    }
    versions().keepSent(*record, record->getID());
    co_await answer();
}

Async<> BaseDbCache::forgetEdits(TableDAO &dao, RecordPtr stored) {
    stored->localDeletedOn = 0;
    stampCopy(*stored);
    versions().forget(*stored, stored->getID());
    answer();
    dao.deleteItem(stored, *defaultStudio); // writes only the times
    co_await answer();
}

RecordPtr BaseDbCache::versionIn(const SqlRow &row, const char *column, const Record &stored) {
    const QString text = row.text(column);
    if (text.isEmpty())
        return nullptr;
    const RecordPtr version = stored.blank();
    version->fromSaved(QJsonDocument::fromJson(text.toUtf8()).object());
    version->takeSecrets(stored); // they aren't saved, and nobody edits them here
    version->leaveOutLocalEntries();
    return version;
}

bool BaseDbCache::isKnownToService(TableDAO &dao, const Record &record) {
    return dao.texts().description.isSent &&
           (record.getID() > 0 || record.lastSentSynch == Record::SentBeforeBackup);
}

Async<> BaseDbCache::keepBase(TableDAO &dao, RecordPtr stored) {
    const RecordList one(1, stored);
    co_await readRowsOf(dao, one);
    if (isKnownToService(dao, *stored)) {
        versions().keepFirstBase(*stored, stored->getID());
        answer();
    }
}

Async<> BaseDbCache::storeDeletion(TableDAO &dao, RecordPtr record, bool isFromServer) {
    const RecordPtr stored = co_await storedRecord(dao, *record, record->getID());
    if (stored) {
        // The caller may know no more of the record than its ID and the time of its deletion.
        record->keepBlanks(*stored);
        if (record->modifiedBy.isEmpty())
            record->modifiedBy = stored->modifiedBy;
        record->serviceModifiedOn() = std::max(record->serviceModifiedOn(), stored->serviceModifiedOn());
        if (!isFromServer) {
            co_await keepBase(dao, stored);
        } else if (waitsToBeSent(dao, *stored)) {
            versions().forget(*stored, stored->getID());
            answer();
        }
    }
    if (!isFromServer)
        stampEdit(*record, stored ? stored->localModifiedOn : 0);
    dao.deleteItem(record, *defaultStudio);
    co_await answer();
}

Async<> BaseDbCache::markEdited(int id) {
    const RecordPtr any = makeRecord();
    const RecordPtr stored = co_await storedRecord(dao(), *any, id);
    if (!stored)
        co_return;
    co_await keepBase(dao(), stored);
    stampEdit(*stored, stored->localModifiedOn);
    dao().deleteItem(stored, *defaultStudio); // writes who changed it when; its times of deletion stay
    answer();
}

Async<QHash<int, RecordPtr>> BaseDbCache::recordsWithIDs(TableDAO &dao, RecordPtr like, QList<int> ids) {
    dao.getItemsByID(ids, *defaultStudio);
    const SqlAnswer found = co_await answer();
    QHash<int, RecordPtr> records;
    for (int i = 0; found.rows && i < found.rows->count(); ++i) {
        const RecordPtr record = like->blank();
        record->fromDB((*found.rows)[i]);
        records.insert(record->getID(), record);
    }
    co_return records;
}

Async<> BaseDbCache::followKey(TableDAO &dao, const Record &record, int localID) {
    const int id = record.getID();
    for (const QString &text : dao.texts().followTexts) {
        dao.followKey(text, localID, id);
        co_await answer();
    }
    if (&dao == &this->dao())
        co_await repointReferences(localID, id);
    m_rekeyed.push_back({record.table().name, localID, id});
}

void BaseDbCache::giveID(const RecordPtr &record, qint64 id) {
    m_givenIDs.emplace_back(record, record->getID());
    record->setID(static_cast<int>(id));
}

// Rows that a record owns

namespace {

// The records in the field; none where it holds numbers.
RecordList rowsIn(const Record &record, const Field &field) {
    if (const auto *nested = std::get_if<Nested>(&field.member))
        return nested->get(record);
    return {};
}

QList<int> numbersIn(const Record &record, const Field &field) {
    const auto *numbers = std::get_if<QList<int> Record::*>(&field.member);
    return numbers ? record.**numbers : QList<int>();
}

// The rows of one kind that a record owns, with the keys under which they will be written.
struct NewRows {
    const OwnedTexts &rows;
    RecordList entries;
    QList<int> keys;
};

NewRows newRows(const OwnedTexts &rows, const Record &owner, bool isFromServer) {
    const OwnedRows &kind = rows.description;
    const bool hasKey = kind.key || kind.ownsLinked;
    const auto isLinkToNothing = [&](const RecordPtr &row) {
        if (!hasKey && row->isNew())
            return true;
        if (!kind.needs)
            return false;
        const RecordList needed = rowsIn(*row, row->table().at(kind.needs));
        return needed.isEmpty() || needed.first()->isNew();
    };
    NewRows list{rows, rowsIn(owner, rows.field), {}};
    list.entries.removeIf(isLinkToNothing);
    // A new row must not take the key of one that is about to be written back.
    if (hasKey)
        std::ranges::stable_partition(list.entries, [](const RecordPtr &row) { return !row->isNew(); });
    // A negative key in a list from the service was given by another device: the row needs a new one. Lists
    // that didn't come hold this device's own rows.
    const bool came = isFromServer && owner.brings(rows.field.element());
    for (const RecordPtr &row : list.entries) {
        list.keys.append(came && row->getID() < 0 ? 0 : row->getID());
        if (rows.ownerID)
            (*row).*rows.ownerID = owner.getID();
    }
    return list;
}

} // namespace

Async<> BaseDbCache::readDescribedRows(TableDAO &dao, RecordList records) {
    QList<int> owners;
    for (const RecordPtr &record : records)
        owners.append(record->getID());
    std::vector<RequestLine::Answer> asked;
    for (const OwnedTexts &rows : dao.texts().owned) {
        dao.getOwned(rows, owners, *defaultStudio);
        asked.push_back(answer());
    }
    auto next = asked.begin();
    for (const OwnedTexts &rows : dao.texts().owned) {
        const SqlAnswer found = co_await *next++;
        const auto *nested = std::get_if<Nested>(&rows.field.member);
        QHash<int, RecordList> inner;
        QHash<int, QList<int>> numbers;
        const int ownerColumn = 0, firstColumn = 1;
        for (int i = 0; found.rows && i < found.rows->count(); ++i) {
            const SqlRow row = (*found.rows)[i];
            const int owner = static_cast<int>(row.integer(ownerColumn));
            if (nested)
                inner[owner].emplaceBack(nested->make())->fromDB(row);
            else
                numbers[owner].append(static_cast<int>(row.integer(firstColumn)));
        }
        for (const RecordPtr &record : records)
            if (nested)
                nested->set(*record, inner.value(record->getID()));
            else
                (*record).*std::get<QList<int> Record::*>(rows.field.member) = numbers.value(record->getID());
    }
}

Async<> BaseDbCache::deleteDescribedRows(TableDAO &dao, int id, bool onlyThoseThatGoWithIt) {
    std::vector<Issued> deletions;
    for (const OwnedTexts &rows : dao.texts().owned)
        for (const QString &text : rows.deleteTexts)
            if (rows.description.goWithRecord || !onlyThoseThatGoWithIt) {
                dao.deleteOwned(rows, text, id);
                deletions.push_back({answer()});
            }
    co_await ended(std::move(deletions));
}

Async<> BaseDbCache::writeDescribedRows(TableDAO &dao, RecordPtr record, bool isFromServer) {
    const auto keepsOld = [&](const OwnedTexts &rows) {
        const RecordList entries = rowsIn(*record, rows.field);
        // Rows that the service's copy doesn't mention stay: they may have come before the record, as stages
        // do before their pipeline.
        if (isFromServer && !record->brings(rows.field.element()) && entries.isEmpty() &&
            numbersIn(*record, rows.field).isEmpty())
            return true;
        return rows.description.keepWithoutNew &&
               std::ranges::all_of(entries, [](const RecordPtr &row) { return row->isNew(); });
    };
    std::vector<Issued> linked, others;
    std::vector<NewRows> lists;
    // Some kinds share a table, so all old rows are deleted before any new one is written.
    for (const OwnedTexts &rows : dao.texts().owned) {
        lists.push_back(newRows(rows, *record, isFromServer));
        if (!keepsOld(rows))
            for (const QString &text : rows.deleteTexts) {
                dao.deleteOwned(rows, text, record->getID());
                others.push_back({answer()});
            }
    }
    for (const auto &[rows, entries, keys] : lists)
        if (rows.description.ownsLinked)
            for (qsizetype i = 0; i < entries.size(); ++i) {
                dao.createLinked(rows, entries[i], keys[i], *defaultStudio);
                linked.push_back({answer(), entries[i]});
            }
    co_await ended(std::move(linked));
    for (const auto &[rows, entries, keys] : lists) {
        for (qsizetype i = 0; i < entries.size(); ++i) {
            dao.createOwned(rows, *record, entries[i], keys[i], 0, *defaultStudio);
            others.push_back({answer(), rows.description.key ? entries[i] : nullptr});
        }
        for (const int number : numbersIn(*record, rows.field)) {
            dao.createOwned(rows, *record, nullptr, 0, number, *defaultStudio);
            others.push_back({answer()});
        }
    }
    co_await ended(std::move(others));
}

Async<> BaseDbCache::ended(std::vector<Issued> statements) {
    for (const auto &[expected, row] : statements) {
        const SqlAnswer answer = co_await expected;
        if (row && answer.lastInsertID != row->getID())
            giveID(row, answer.lastInsertID);
    }
}
