/*
 * Merges a record that comes from an editor or from the service with the row already stored.
 * store() looks the row up, lets completeEdit or completeCopy settle the fields, and then writes.
 * A row counts as edited while localModifiedOn is above serviceModifiedOn; for such rows,
 * versions() keeps the base and the sent copy against which keepEdits compares. Answers that
 * aren't awaited on the spot report their faults at the next await.
 */
#include "dbCache/BaseDbCache.h"
#include "platform/device/Device.h"
#include "records/RecordTable.h"

#include <QHash>
#include <QJsonDocument>
#include <QJsonObject>

#include <algorithm>

// Stores records in their tables, and keeps the versions that the online service has of them.

void BaseDbCache::stampEdit(Record &record, qint64 storedOn) {
    // The stamp must exceed every earlier time even when the device's clock is slow. With now
    // 1000, service 1200, last sent 1100 and stored 1250, it is 1251.
    record.localModifiedOn =
        std::max({device().now(), record.serviceModifiedOn() + 1, record.lastSentSynch + 1, storedOn + 1});
}

// Null when there is no such row. `like` only supplies the type of the record, and must outlive
// the wait.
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
    // Only a new record has to wait here, since its ID comes with the answer. The other branch
    // still calls answer(), which keeps answers and statements in step.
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
    // Tables are told apart by address. `this->` is needed because the parameter hides the method.
    return &dao == &this->dao() ? readOwnedRows(records) : readDescribedRows(dao, records);
}

// Returns the row as it was found, or null when the record was inserted.
Async<RecordPtr> BaseDbCache::store(TableDAO &dao, RecordPtr record, RecordPtr previous, bool isFromServer) {
    // Only the answer to an upload gives a row made on the device the service's ID. When the service's own
    // copy came before it, there are two rows, which become one.
    const int id = record->getID(), localID = record->getLocalID();
    // This must come before completeCopy, which may set localModifiedOn anew.
    if (isFromServer && dao.texts().description.receivesTimeOfEdit)
        record->lastReceivedSynch = record->localModifiedOn;
    RecordPtr local, known;
    // For a copy with ID 42 and local ID -7, `local` is row -7 and `known` is row 42. With only -7
    // present, that row is updated to become 42; with both, -7 is removed and 42 updated.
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

    if (local && known) { // what the service had of the other row goes with it
        versions().forget(*record, id);
        answer();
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
    // References to the old key are moved only after the row itself has been dealt with.
    if (local)
        co_await followKey(dao, *record, localID);
    co_return stored;
}

Async<> BaseDbCache::completeEdit(TableDAO &dao, RecordPtr record, RecordPtr stored, RecordPtr read) {
    // `read` is the record as the editor got it. Without it, or when it is the same object, there
    // is nothing to compare with.
    const bool isEdit = read && read != record;
    // The base has to be kept before the row is overwritten. For an edit, this also loads the
    // owned rows of `stored`, which the comparison below needs.
    co_await keepBase(dao, stored, isEdit);
    const bool isChanged = isEdit && (read->localModifiedOn != stored->localModifiedOn ||
                                      read->serviceModifiedOn() != stored->serviceModifiedOn());
    // keepUnedited stands before isChanged because it must run for every edit; isChanged only
    // decides on the warning.
    if (isEdit && record->keepUnedited(*read, *stored) && isChanged)
        tellOfSums(*record, *read, *stored, true);
    record->keepBlanks(*stored);
    // The record may have been read before an upload or a download, so the later times win. The
    // stamp comes last, as it builds on them.
    record->lastSentSynch = std::max(record->lastSentSynch, stored->lastSentSynch);
    record->serviceModifiedOn() = std::max(record->serviceModifiedOn(), stored->serviceModifiedOn());
    stampEdit(*record, stored->localModifiedOn);
}

Async<> BaseDbCache::completeCopy(TableDAO &dao, RecordPtr record, RecordPtr stored, RecordPtr sent) {
    const RecordList one(1, stored);
    co_await readRowsOf(dao, one);
    const bool isSent = dao.texts().description.isSent;
    const bool neverGoesUp = !isSent && !dao.texts().description.dueSinceReceived;
    const bool isDownload = !sent && stored->getID() > 0;
    // Edits of a kind that isn't sent exist only here, so a copy that brings nothing newer must
    // not replace them.
    if (neverGoesUp && isDownload && isEdited(*stored) && !isNewer(*record, *stored)) {
        record->keepUnedited(*record, *stored); // all stays as it is here
        co_return;
    }
    if (sent)
        record->doubtEmpty(*sent);
    record->keepBlanks(*stored);
    record->keepUncarried(*stored);
    // Taken before the record is stamped, to be compared with its state at the end.
    const bool waits = waitsToBeSent(dao, *stored);
    // If the upload was made at 500 and the row still says 500, the copy answers all that is here.
    // If the row says 620, it was edited meanwhile and has to be merged.
    const bool isAnswer = sent && (sent == record || sent->localModifiedOn == stored->localModifiedOn);
    // The record was deleted here and at the service, which has restored it. Of some kinds, the service never
    // hears what was deleted here.
    if (isSent && !waits && !sent && record->deletedOn == 0)
        record->localDeletedOn = 0;
    if (waits && !isAnswer)
        co_await keepEdits(record, stored, sent);
    else
        stampCopy(*record);
    // Once nothing waits, the kept versions have served their purpose. After a merge in keepEdits
    // the record still waits, so the new base stays.
    if (waits && !waitsToBeSent(dao, *record)) {
        versions().forget(*record, stored->getID());
        answer();
    }
}

bool BaseDbCache::isEdited(Record &record) {
    return record.localModifiedOn > record.serviceModifiedOn();
}

bool BaseDbCache::waitsToBeSent(TableDAO &dao, Record &record) {
    // An edited row of a kind that isn't sent doesn't wait.
    return dao.texts().description.isSent && isEdited(record);
}

bool BaseDbCache::isNewer(Record &copy, Record &stored) {
    // A copy without a time counts as newer, and so does one whose deletion differs, whether it
    // was deleted or restored.
    const qint64 changedOn = copy.serviceModifiedOn();
    return changedOn == 0 || changedOn > stored.serviceModifiedOn() || copy.deletedOn != stored.deletedOn;
}

void BaseDbCache::tellOfSums(const Record &mine, const Record &before, const Record &theirs, bool keepsMine) {
    // Warns only when both sides changed the sum, and differently. From 100, theirs 120 and mine
    // 90 give a warning; mine 120 or mine 100 give none.
    if (!before.hasSameSum(theirs) && !before.hasSameSum(mine) && !mine.hasSameSum(theirs))
        m_warning = sumWarning(mine, keepsMine);
}

// A three-way merge: what was edited here since the common version stays, and the rest comes from
// the service. `answered` is what an upload carried; when present, it is that common version and
// the kept ones aren't used.
Async<> BaseDbCache::keepEdits(RecordPtr record, RecordPtr stored, RecordPtr answered) {
    // Both are saved now, because takeAll may replace them in the record.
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
    // The merge works on copies, since `theirs` must survive unmixed to become the next base.
    const RecordPtr theirs = record->copy(), mine = stored->copy();
    theirs->leaveOutLocalEntries();
    // When neither version is known, the service's copy stands in, so whatever differs from it
    // counts as edited here.
    const Record &before = base ? *base : sent ? *sent : *theirs;
    const bool keepsSum = mine->keepUnedited(before, *theirs, sent.get());
    // If the service's sum is the one this device sent, nobody else changed it and there is no
    // conflict to tell of.
    if (!sent || !sent->hasSameSum(*theirs))
        tellOfSums(*stored, before, *theirs, keepsSum);
    record->takeAll(*mine);
    record->setID(id);
    record->serviceModifiedOn() = changedOn;
    // Keeps the merged record waiting to be sent. With stored 500 and service 700 it becomes 701;
    // with stored 900 it stays 900.
    record->localModifiedOn = std::max(stored->localModifiedOn, changedOn + 1);
    if (stored->getID() != id) {
        versions().forget(*record, stored->getID());
        answer();
    }
    // Later edits are measured against what the service has now, under the service's ID.
    versions().keepBase(*theirs, id);
    answer();
}

// Null when it isn't known what was sent.
Async<RecordPtr> BaseDbCache::sentVersion(const Record &stored) {
    versions().get(stored, stored.getID());
    const SqlAnswer kept = co_await answer();
    RecordPtr sent;
    if (kept.rows)
        sent = versionIn((*kept.rows)[0], "Sent", stored);
    // A backup's new records have probably gone up as they stood in it.
    if (!sent && kept.rows && stored.lastSentSynch == Record::SentSometime)
        sent = versionIn((*kept.rows)[0], "Base", stored);
    co_return sent;
}

Async<> BaseDbCache::noteSent(TableDAO &dao, RecordPtr record) {
    // A row without an ID from the service also records the sending in itself, apart from the
    // version kept below.
    if (record->getID() <= 0) {
        dao.updateLastSentSynch(record, *defaultStudio);
        answer();
    } else if (!waitsToBeSent(dao, *record)) {
        co_return; // it only goes along with another one
    }
    versions().keepSent(*record, record->getID());
    co_await answer();
}

Async<> BaseDbCache::noteRefused(TableDAO &dao, RecordPtr record) {
    if (record->getID() <= 0) {
        // Back to 0, the new record no longer counts as sent.
        record->lastSentSynch = 0;
        dao.updateLastSentSynch(record, *defaultStudio);
        answer();
    }
    versions().forgetSent(*record, record->getID());
    co_await answer();
}

// The fields of the row stay as they are; its times and the kept versions change.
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

bool BaseDbCache::isKnownToService(TableDAO &dao, Record &record) {
    // A negative ID doesn't rule a row out: it may come from a backup, or hold nothing newer than
    // the service's time.
    return dao.texts().description.isSent &&
           (record.getID() > 0 || record.lastSentSynch == Record::SentSometime || !isEdited(record));
}

// Keeps the row as the service knows it, before a change overwrites it. A base already there
// stays: if 10 is edited to 12 and then to 15, the second edit finds the row waiting with a base,
// which remains 10.
Async<> BaseDbCache::keepBase(TableDAO &dao, RecordPtr stored, bool needsRows) {
    const RecordList one(1, stored);
    bool keeps = isKnownToService(dao, *stored);
    std::optional<RequestLine::Answer> asked;
    // What waits is kept already, but for what a backup has brought. So may be a payment that went up within
    // its sale.
    if (keeps && (waitsToBeSent(dao, *stored) || stored->getID() < 0)) {
        // Only issued here and awaited after the rows are read, so the two needn't wait for each
        // other.
        versions().find(*stored, stored->getID());
        asked = answer();
    }
    if (needsRows)
        co_await readRowsOf(dao, one);
    if (asked) {
        const SqlAnswer kept = co_await *asked;
        keeps = !kept.rows;
    }
    if (!keeps)
        co_return;
    // The base includes the owned rows. A caller that doesn't need them itself pays for reading
    // them only when a base is written.
    if (!needsRows)
        co_await readRowsOf(dao, one);
    versions().keepBase(*stored, stored->getID());
    answer();
}

Async<> BaseDbCache::storeDeletion(TableDAO &dao, RecordPtr record, bool isFromServer) {
    const RecordPtr stored = co_await storedRecord(dao, *record, record->getID());
    if (stored) {
        // The caller may know no more of the record than its ID and the time of its deletion.
        record->keepBlanks(*stored);
        if (record->modifiedBy.isEmpty())
            record->modifiedBy = stored->modifiedBy;
        record->serviceModifiedOn() = std::max(record->serviceModifiedOn(), stored->serviceModifiedOn());
        // A deletion made here keeps a base like any edit. One from the service ends the waiting
        // edits, so their versions go.
        if (!isFromServer) {
            co_await keepBase(dao, stored);
        } else if (waitsToBeSent(dao, *stored)) {
            versions().forget(*stored, stored->getID());
            answer();
        }
    }
    // Without a stored row, 0 leaves the stamp to the other times.
    if (!isFromServer)
        stampEdit(*record, stored ? stored->localModifiedOn : 0);
    dao.deleteItem(record, *defaultStudio);
    co_await answer();
}

// Makes a row count as edited without changing its contents. The base is kept first, while the
// times still tell whether the service knows the row.
Async<> BaseDbCache::markEdited(int id) {
    const RecordPtr any = makeRecord();
    const RecordPtr stored = co_await storedRecord(dao(), *any, id);
    if (!stored || stored->isDeleted()) // an edit would bring it back
        co_return;
    co_await keepBase(dao(), stored);
    stampEdit(*stored, stored->localModifiedOn);
    dao().deleteItem(stored, *defaultStudio); // writes who changed it when; its times of deletion stay
    answer();
}

// IDs without a row are missing from the result, so callers must expect gaps.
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

// Moves what refers to the row from its local key to the service's, say from -7 to 42. References
// known to the cache itself are moved only when the table is its own.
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
    // The old ID must be noted before setID replaces it.
    m_givenIDs.emplace_back(record, record->getID());
    record->setID(static_cast<int>(id));
}
