/*
 * Walks the field tables of records to take out, put back or replace links that use device keys,
 * which are IDs below -1. leaveOut() and localEndOf() decide which links go, from the record
 * itself and from the parts it owns; forgetOtherDevice() then resets keys of the record and its
 * parts as well. keepLocal() works the other way and brings such links back from the stored
 * version, which keepUncarried() has it do as its last step. follow() swaps one key for another
 * throughout a record.
 */
#include "records/RecordPartners.h"
#include "records/RecordTable.h"

#include <QSet>

#include <algorithm>
#include <functional>

// Keys that a device has given, which mean nothing elsewhere.

namespace {

// Whether a device has given the ID, which means nothing elsewhere. `none` stands for no record.
bool isLocal(int id, int none = 0) {
    // -1 isn't a device's key, and neither is a field's own `none`: where that is -2, -2 refers to
    // nothing while -3 is local.
    return id < -1 && id != none;
}

// If the entry leads to a record that only this device has, that record's kind; otherwise null. The owner
// itself doesn't count.
const char *localEndOf(const Record &entry, const Record &owner) {
    const auto end = [&](int id, const char *kind) {
        // Records of different kinds may have the same number, so the ID and the kind must both
        // match.
        const bool isOwner = id == owner.getID() && qstrcmp(kind, owner.table().name) == 0;
        return isLocal(id) && !isOwner ? kind : nullptr;
    };
    const RecordTable &table = entry.table();
    if (!table.isPart)
        return end(entry.getID(), table.name);
    // A part is judged by its `leads` fields, and the first with a device key decides. Such a
    // field has to hold a number or a nested record, since std::get throws for anything else.
    for (const Field &field : table.fields) {
        if (!field.rules.leads)
            continue;
        const char *kind = nullptr;
        if (const auto *number = std::get_if<int Record::*>(&field.member))
            kind = end(entry.**number, field.rules.refersTo);
        else if (const QList<RecordPtr> inner = std::get<Nested>(field.member).get(entry); !inner.isEmpty())
            kind = end(inner.first()->getID(), inner.first()->table().name);
        if (kind)
            return kind;
    }
    return nullptr;
}

// Removes links to records that only one device has from a record, or from a part of it; from its lists, or
// all. Gives whether one of them led to a record of the owner's kind.
bool leaveOut(Record &record, const Record &owner, bool onlyFromLists = false) {
    bool isOfKind = false;
    const auto isOther = [&](int id, const Field &field) {
        const char *const kind = field.rules.refersTo;
        // qstrcmp() accepts null, so the kind may be compared before the check for fields that
        // refer to nothing.
        const bool ofKind = qstrcmp(kind, owner.table().name) == 0;
        if (!kind || !isLocal(id, field.rules.none) || (ofKind && id == owner.getID()))
            return false;
        isOfKind = isOfKind || ofKind;
        return true;
    };
    for (const Field &field : record.table().fields) {
        if (const auto *number = std::get_if<int Record::*>(&field.member)) {
            if (!onlyFromLists && isOther(record.**number, field))
                record.**number = field.rules.none;
        } else if (const auto *numbers = std::get_if<QList<int> Record::*>(&field.member)) {
            (record.**numbers).removeIf([&](int id) { return isOther(id, field); });
        } else if (const auto *nested = std::get_if<Nested>(&field.member);
                   nested && nested->owns(record) && (nested->list || !onlyFromLists)) {
            QList<RecordPtr> inner = nested->get(record);
            // removeIf() gives how many entries have gone, so `left` isn't the number that remain.
            const auto left = inner.removeIf([&](const RecordPtr &entry) {
                const char *const kind = localEndOf(*entry, owner);
                isOfKind = isOfKind || qstrcmp(kind, owner.table().name) == 0;
                return kind != nullptr;
            });
            // Parts that stay may hold further links. The call stands before || so that it runs
            // even when isOfKind is already true.
            for (const RecordPtr &entry : inner)
                if (entry->table().isPart)
                    isOfKind = leaveOut(*entry, owner, onlyFromLists) || isOfKind;
            // A list is set to its shortened version; a single record gives way to what a blank
            // record has in that field.
            if (left > 0 && nested->list)
                nested->set(record, inner);
            else if (left > 0)
                take(record, *record.blank(), field);
        }
    }
    return isOfKind;
}

// Visits a part before what is inside it. Owned records that aren't parts are searched, too, but
// not visited. The nested records are reached by pointer, so `visit` may change them although the
// record is const.
void forEachPart(const Record &record, const std::function<void(Record &)> &visit) {
    for (const Field &field : record.table().fields)
        if (const auto *nested = std::get_if<Nested>(&field.member); nested && nested->owns(record))
            for (const RecordPtr &inner : nested->get(record)) {
                if (inner->table().isPart)
                    visit(*inner);
                forEachPart(*inner, visit);
            }
}

} // namespace

// The record is its own owner here, so links back to itself stay.
bool Record::leaveOutLocal() {
    return leaveOut(*this, *this);
}

// Single references and single nested records stay, also inside the entries that remain in a list.
void Record::leaveOutLocalEntries() {
    leaveOut(*this, *this, true);
}

// Keeps negative keys of parts only if `sent` has them. If it has a part with the key -7, a part
// of the same table with the local ID -7 keeps that, while -9 becomes 0. Without `sent`, no part
// keeps a negative key.
void Record::forgetOtherDevice(const Record *sent) {
    leaveOut(*this, *this);
    if (!sent)
        localDeletedOn = 0;
    QSet<std::pair<const RecordTable *, int>> ours;
    if (sent)
        forEachPart(*sent, [&](const Record &part) { ours.insert({&part.table(), part.getID()}); });
    const auto isOurs = [&](const Record &part, int key) {
        return key > 0 || ours.contains({&part.table(), key});
    };
    if (const auto localID = table().localID.member)
        this->*localID = sent ? sent->getID() : 0;
    forEachPart(*this, [&](Record &part) {
        if (!isOurs(part, part.getID()))
            part.setID(0);
        if (const auto localID = part.table().localID.member; localID && !isOurs(part, part.*localID))
            part.*localID = 0;
    });
}

// Only fills gaps: with a stored -4, a reference that is `none` becomes -4, but one that is 12
// stays.
void Record::keepLocal(const Record &stored) {
    for (const Field &field : table().fields) {
        if (const auto *number = std::get_if<int Record::*>(&field.member)) {
            const int none = field.rules.none;
            if (field.rules.refersTo && this->**number == none && isLocal(stored.**number, none))
                this->**number = stored.**number;
        } else if (const auto *numbers = std::get_if<QList<int> Record::*>(&field.member)) {
            if (field.rules.refersTo)
                for (const int known : stored.**numbers)
                    if (isLocal(known) && !(this->**numbers).contains(known))
                        (this->**numbers).append(known);
        } else if (const auto *nested = std::get_if<Nested>(&field.member); nested && nested->owns(*this)) {
            QList<RecordPtr> inner = nested->get(*this);
            const QList<RecordPtr> known = nested->get(stored);
            if (nested->list) {
                // An entry with a partner is in the list already, and adding its stored version
                // would double it.
                const Partners versions(inner, known);
                const qsizetype came = inner.size();
                for (const RecordPtr &entry : known)
                    if (localEndOf(*entry, stored) && !versions.of(entry))
                        inner.append(entry);
                if (inner.size() > came)
                    nested->set(*this, inner);
            } else if (!known.isEmpty() && localEndOf(*known.first(), stored) &&
                       (inner.isEmpty() || inner.first()->isNew())) {
                nested->set(*this, known);
            }
        }
    }
}

// `localID` has to be a key that a device has given: with 0, empty references to that kind would
// get the new ID, too.
void Record::follow(const QByteArray &kind, int localID, int id) {
    if (getID() == localID && kind == table().name)
        setID(id);
    for (const Field &field : table().fields) {
        const bool refers = field.rules.refersTo && kind == field.rules.refersTo;
        // Nested records are searched whatever the field refers to, since they have an ID and
        // references of their own.
        if (const auto *nested = std::get_if<Nested>(&field.member)) {
            if (nested->owns(*this))
                for (const RecordPtr &inner : nested->get(*this))
                    inner->follow(kind, localID, id);
        } else if (const auto *number = std::get_if<int Record::*>(&field.member)) {
            if (refers && this->**number == localID)
                this->**number = id;
        } else if (const auto *numbers = std::get_if<QList<int> Record::*>(&field.member);
                   numbers && refers) {
            std::ranges::replace(this->**numbers, localID, id);
        }
    }
}
