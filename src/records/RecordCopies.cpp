#include "records/RecordTable.h"

#include <QHash>
#include <QJsonObject>

#include <algorithm>
#include <span>

// Compares, copies and merges records.

namespace {

void take(Record &record, const Record &other, const Field &field) {
    std::visit(Overloaded{
                   [&](const Nested &nested) {
                       const QList<RecordPtr> taken = nested.get(other);
                       if (!nested.owns(record)) {
                           // A reference to the same record stays as it is. Any other record is owned from
                           // now on.
                           if (!taken.isEmpty() &&
                               taken.first()->getID() == nested.get(record).first()->getID())
                               return;
                           nested.set(record, {});
                       }
                       nested.set(record, taken);
                   },
                   [](const Special &) {},
                   [&](auto member) { record.*member = other.*member; },
               },
               field.member);
}

// Whether two nested records are the same: parts when their fields are equal, records that are only referred
// to when their IDs are, or their names when neither is stored.
bool isSameInner(const RecordPtr &a, const RecordPtr &b) {
    if (a->table().isPart)
        return a->isLike(*b);
    return a->isNew() && b->isNew() ? a->listName() == b->listName() : a->getID() == b->getID();
}

bool isSame(const Record &record, const Record &other, const Field &field) {
    return std::visit(Overloaded{
                          [&](const Nested &nested) {
                              const QList<RecordPtr> one = nested.get(record), two = nested.get(other);
                              // An absent record is the same as a new one, which is made by merely reading
                              // the field.
                              if (one.size() != two.size() && nested.always)
                                  return isSameInner(nested.shown(record).first(),
                                                     nested.shown(other).first());
                              return std::ranges::equal(one, two, isSameInner);
                          },
                          [](const Special &) { return true; },
                          [&](auto member) { return record.*member == other.*member; },
                      },
                      field.member);
}

// Whether the field is a list that is stored in rows of its own.
bool isList(const Field &field) {
    const auto *nested = std::get_if<Nested>(&field.member);
    return !field.column &&
           (nested ? nested->list : std::holds_alternative<QList<int> Record::*>(field.member));
}

bool isSingle(const Field &field) {
    const auto *nested = std::get_if<Nested>(&field.member);
    return !field.column && nested && !nested->list;
}

// What two records say of their making, which nobody edits: a syncID, or the time of sending.
enum class Making { Unknown, Same, Other };

Making compareMaking(const Record &one, const Record &other) {
    const auto compared = [](const auto &a, const auto &b) { return a == b ? Making::Same : Making::Other; };
    if (!one.syncID.isEmpty() && !other.syncID.isEmpty())
        return compared(one.syncID, other.syncID);
    if (std::min(one.lastSentSynch, other.lastSentSynch) > Record::SentBeforeBackup)
        return compared(one.lastSentSynch, other.lastSentSynch);
    return Making::Unknown;
}

// How a record is known again, the surest sign first. The second one stands here; the first one mostly comes
// from the service.
using Sign = bool (*)(const Record &, const Record &);

bool hasSameID(const Record &one, const Record &ours) {
    return !one.isNew() && one.getID() == ours.getID();
}

// The key that this device has given. It is gone from whatever isn't the answer to an upload.
bool hasItsKey(const Record &came, const Record &ours) {
    return came.getLocalID() < 0 && came.getLocalID() == ours.getID() &&
           compareMaking(came, ours) != Making::Other;
}

// What was never sent can't come. Only some parts tell when they were sent; of the others, such as a client's
// tags, there can't be two.
bool mayHaveCome(const Record &ours) {
    const Field *const sent = ours.table().field("lastSentSynch");
    return ours.getID() > 0 || ours.lastSentSynch != 0 || !sent || !sent->isRead();
}

bool isAlike(const Record &came, const Record &ours, const QByteArrayList &fields) {
    return (came.getID() <= 0 || ours.getID() <= 0) && agreeIn(fields, came, ours) &&
           compareMaking(came, ours) != Making::Other && mayHaveCome(ours) &&
           (ours.table().isPart || !agreeIn(fields, ours, *ours.blank())); // blank fields identify nobody
}

constexpr Sign Signs[] = {
    hasSameID,
    hasItsKey,
    [](const Record &came, const Record &ours) { return came.wasMadeWith(ours); },
    [](const Record &came, const Record &ours) { return isAlike(came, ours, ours.table().knownBy); },
    [](const Record &came, const Record &ours) {
        return ours.lastSentSynch == Record::SentBeforeBackup &&
               isAlike(came, ours, ours.table().knownInBackupBy);
    },
};

// Pairs the versions of the same records in two lists, of which the second one is ours. No record has two
// partners.
class Partners {
public:
    Partners(const QList<RecordPtr> &list, const QList<RecordPtr> &ours, std::span<const Sign> signs) {
        QList<RecordPtr> free = ours;
        for (const Sign isSame : signs)
            for (const RecordPtr &entry : list) {
                if (free.isEmpty())
                    return;
                if (m_partners.contains(entry.get()))
                    continue;
                const auto found =
                    std::ranges::find_if(free, [&](const auto &other) { return isSame(*entry, *other); });
                if (found == free.end())
                    continue;
                m_partners.insert(entry.get(), *found);
                m_partners.insert(found->get(), entry);
                free.erase(found);
            }
    }
    // For lists inside records. What isn't a part is only named there, by its ID.
    Partners(const QList<RecordPtr> &list, const QList<RecordPtr> &ours)
        : Partners(list, ours,
                   list.isEmpty() || list.first()->table().isPart ? std::span(Signs)
                                                                  : std::span(Signs).first(1)) {}

    // The record's partner, or null.
    RecordPtr of(const RecordPtr &record) const { return m_partners.value(record.get()); }

private:
    QHash<const Record *, RecordPtr> m_partners;
};

// Whether a device has given the ID, which means nothing elsewhere. `none` stands for no record.
bool isLocal(int id, int none = 0) {
    return id < -1 && id != none;
}

// If the entry leads to a record that only this device has, that record's kind; otherwise null. The owner
// itself doesn't count.
const char *localEndOf(const Record &entry, const Record &owner) {
    const auto end = [&](int id, const char *kind) {
        const bool isOwner = id == owner.getID() && qstrcmp(kind, owner.table().name) == 0;
        return isLocal(id) && !isOwner ? kind : nullptr;
    };
    const RecordTable &table = entry.table();
    if (!table.isPart)
        return end(entry.getID(), table.name);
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

// Merges a list that two sides have changed, entry by entry. `mine` and `theirs` both come from `before`;
// `sent` is the last upload of mine, which the other side may have got. Entries that either side has added
// stay, those that either has removed go.
QList<RecordPtr> merged(const QList<RecordPtr> &mine, const QList<RecordPtr> &before,
                        const QList<RecordPtr> &sent, const QList<RecordPtr> &theirs) {
    const Partners old(before, mine), gone(theirs, before), came(theirs, sent), pairs(theirs, mine);
    const Partners mineSent(sent, mine);
    QList<RecordPtr> list;
    QSet<const Record *> met;
    for (const RecordPtr &entry : mine) {
        const RecordPtr was = old.of(entry), wasSent = mineSent.of(entry);
        RecordPtr other;
        // First by its earlier version: the entry itself may have changed too much to be recognised.
        if (was)
            other = gone.of(was);
        if (!other && wasSent)
            other = came.of(wasSent);
        if (!other)
            other = pairs.of(entry);
        if (other && met.contains(other.get()))
            other = nullptr;
        if (!other && was)
            continue;
        if (other) {
            met.insert(other.get());
            if (!entry->table().isPart) {
                list.append(other);
                continue;
            }
            if (was || wasSent)
                entry->keepUnedited(was ? *was : *wasSent, *other, wasSent.get());
            if (entry->getID() <= 0 && other->getID() > 0)
                entry->setID(other->getID());
        }
        list.append(entry);
    }
    for (const RecordPtr &entry : theirs)
        if (!met.contains(entry.get()) && !gone.of(entry) && !came.of(entry))
            list.append(entry);
    return list;
}

// Gives lines that have no ID of the service the one of their version there.
void takeIDs(const QList<RecordPtr> &mine, const QList<RecordPtr> &theirs) {
    const Partners versions(theirs, mine);
    for (const RecordPtr &entry : mine)
        if (const RecordPtr other = versions.of(entry); other && entry->getID() <= 0 && other->getID() > 0)
            entry->setID(other->getID());
}

QList<int> merged(const QList<int> &mine, const QList<int> &before, const QList<int> &theirs) {
    QList<int> list;
    for (const int number : mine)
        if (theirs.contains(number) || !before.contains(number))
            list.append(number);
    for (const int number : theirs)
        if (!list.contains(number) && !before.contains(number))
            list.append(number);
    return list;
}

} // namespace

bool Record::isLike(const Record &other) const {
    return this == &other ||
           (&table() == &other.table() && std::ranges::all_of(table().fields, [&](const Field &field) {
               const auto *nested = std::get_if<Nested>(&field.member);
               return (nested && !nested->owns(*this)) || isSame(*this, other, field);
           }));
}

void Record::copyFields(const Record &other, const QByteArrayList &names) {
    for (const QByteArray &name : names)
        take(*this, other, table().at(name));
}

bool agreeIn(const QByteArrayList &names, const Record &one, const Record &other) {
    return std::ranges::all_of(names, [&](const QByteArray &name) {
        const Field &field = one.table().at(name);
        return columnValue(one, field).value() == columnValue(other, field).value();
    });
}

bool Record::hasSameSum(const Record &other) const {
    const auto isSameLine = [](const RecordPtr &one, const RecordPtr &two) {
        const RecordTable &table = one->table();
        return std::ranges::all_of(table.fields, [&](const Field &field) {
            const auto *number = std::get_if<int Record::*>(&field.member);
            const bool says = field.column && field.xml == Xml::InOut && !field.rules.refersTo &&
                              !(number && *number == table.id.member);
            return !says || isSame(*one, *two, field);
        });
    };
    return std::ranges::all_of(table().fields, [&](const Field &field) {
        const auto *nested = std::get_if<Nested>(&field.member);
        return !field.rules.together ||
               (nested ? std::ranges::equal(nested->get(*this), nested->get(other), isSameLine)
                       : isSame(*this, other, field));
    });
}

void Record::takeAll(const Record &other) {
    for (const Field &field : table().fields)
        take(*this, other, field);
}

void Record::takeSecrets(const Record &other) {
    for (const Field &field : table().fields)
        if (field.rules.secret)
            take(*this, other, field);
}

QList<RecordPtr> Record::pointedTo() const {
    QList<RecordPtr> records;
    for (const Field &field : table().fields)
        if (const auto *nested = std::get_if<Nested>(&field.member); nested && !nested->owns(*this))
            records += nested->get(*this);
    return records;
}

RecordPtr Record::copy() const {
    QHash<const Record *, RecordPtr> copies;
    const std::function<RecordPtr(const Record &)> deep = [&](const Record &original) {
        if (const auto known = copies.constFind(&original); known != copies.constEnd())
            return *known;
        const RecordPtr made = original.shallowCopy();
        copies.insert(&original, made);
        for (const Field &field : original.table().fields) {
            const auto *nested = std::get_if<Nested>(&field.member);
            if (!nested)
                continue;
            QList<RecordPtr> inner = nested->get(*made);
            for (RecordPtr &entry : inner)
                entry = nested->owns(*made) ? deep(*entry) : copies.value(entry.get(), entry);
            nested->set(*made, inner);
        }
        return made;
    };
    return deep(*this);
}

bool Record::wasMadeWith(const Record &other) const {
    return compareMaking(*this, other) == Making::Same;
}

QList<RecordPtr> Record::knownAgain(const QList<RecordPtr> &records, const QList<RecordPtr> &ours) {
    const Partners partners(records, ours, Signs);
    QList<RecordPtr> versions;
    for (const RecordPtr &record : records)
        versions.append(partners.of(record));
    return versions;
}

void Record::keepBlanks(const Record &stored) {
    const auto keep = [&](auto Record::*field) {
        if (this->*field == std::remove_cvref_t<decltype(this->*field)>())
            this->*field = stored.*field;
    };
    keep(&Record::localDeletedOn);
    keep(&Record::localModifiedOn);
    keep(&Record::lastReceivedSynch);
    keep(&Record::lastSentSynch);
    keep(&Record::localModifiedBy);
}

void Record::doubtEmpty(const Record &sent) {
    const RecordTable &described = table();
    for (const Field &field : described.fields) {
        const auto *nested = std::get_if<Nested>(&field.member);
        if (!isList(field) || !nested || !nested->get(*this).isEmpty() || nested->get(sent).isEmpty())
            continue;
        for (size_t i = 0; i < described.elements.size(); ++i)
            if (std::string_view(described.elements[i].name) == field.element())
                m_brought.reset(i);
    }
}

void Record::keepUncarried(const Record &stored) {
    const RecordPtr untouched = blank();
    for (const Field &field : table().fields) {
        if (isList(field)) {
            if (!brings(field.element())) {
                take(*this, stored, field);
            } else if (const auto *nested = std::get_if<Nested>(&field.member)) {
                const QList<RecordPtr> entries = nested->get(*this), before = nested->get(stored);
                const Partners versions(entries, before);
                for (const RecordPtr &entry : entries)
                    if (const RecordPtr known = versions.of(entry))
                        entry->keepUncarried(*known);
            }
        } else if (const auto *nested = std::get_if<Nested>(&field.member);
                   nested && (!field.column || field.isRead())) {
            if (!brings(field.element()) && !nested->get(stored).isEmpty())
                take(*this, stored, field);
        } else if (field.column &&
                   (field.rules.keepUnlessSaid ? !brings(field.element()) : !field.isRead()) &&
                   columnValue(*this, field).value() == columnValue(*untouched, field).value()) {
            // The time of deletion isn't taken over, since the service may have restored the record.
            const auto *time = std::get_if<qint64 Record::*>(&field.member);
            if (!time || *time != &Record::deletedOn)
                take(*this, stored, field);
        }
    }
    keepLocal(stored);
}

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

namespace {

// Removes links to records that only one device has from a record, or from a part of it; from its lists, or
// all. Gives whether one of them led to a record of the owner's kind.
bool leaveOut(Record &record, const Record &owner, bool onlyFromLists = false) {
    bool isOfKind = false;
    const auto isOther = [&](int id, const Field &field) {
        const char *const kind = field.rules.refersTo;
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
            const auto left = inner.removeIf([&](const RecordPtr &entry) {
                const char *const kind = localEndOf(*entry, owner);
                isOfKind = isOfKind || qstrcmp(kind, owner.table().name) == 0;
                return kind != nullptr;
            });
            for (const RecordPtr &entry : inner)
                if (entry->table().isPart)
                    isOfKind = leaveOut(*entry, owner, onlyFromLists) || isOfKind;
            if (left > 0 && nested->list)
                nested->set(record, inner);
            else if (left > 0)
                take(record, *record.blank(), field);
        }
    }
    return isOfKind;
}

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

bool Record::leaveOutLocal() {
    return leaveOut(*this, *this);
}

void Record::leaveOutLocalEntries() {
    leaveOut(*this, *this, true);
}

void Record::forgetOtherDevice(const Record *sent) {
    leaveOut(*this, *this);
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

bool Record::keepUnedited(const Record &read, const Record &stored, const Record *sent) {
    // Where a field has changed there, what was sent may have arrived: only what was typed later is an edit
    // then, and gives nobody's later change up.
    const auto isChanged = [&](const Field &field) { return sent && !isSame(stored, read, field); };
    const auto isEdited = [&](const Field &field, bool mayHaveArrived) {
        return !isSame(*this, mayHaveArrived ? *sent : read, field);
    };
    const std::vector<Field> &fields = table().fields;
    const auto anyTogether = [&](auto is) {
        return std::ranges::any_of(fields,
                                   [&](const Field &field) { return field.rules.together && is(field); });
    };
    const bool isSumChanged = anyTogether(isChanged);
    const bool keepsSum = anyTogether([&](const Field &field) { return isEdited(field, isSumChanged); });
    for (const Field &field : fields) {
        // Without a column, a single nested record isn't in the stored version, so its absence there means
        // nothing.
        const bool isUnknown = isSingle(field) && std::get<Nested>(field.member).get(stored).isEmpty();
        const bool keeps =
            field.rules.together ? keepsSum : (sent && isList(field)) || isEdited(field, isChanged(field));
        if (!keeps) {
            if (!isUnknown)
                take(*this, stored, field);
        } else if (!isList(field)) {
            continue;
        } else if (const auto *nested = std::get_if<Nested>(&field.member)) {
            const QList<RecordPtr> mine = nested->get(*this), theirs = nested->get(stored);
            const QList<RecordPtr> before = nested->get(read), there = sent ? nested->get(*sent) : before;
            if (!field.rules.together)
                nested->set(*this, merged(mine, before, there, theirs));
            else // the sum of this side counts, with all of its lines
                takeIDs(mine, theirs);
        } else if (const auto *numbers = std::get_if<QList<int> Record::*>(&field.member)) {
            this->**numbers = merged(this->**numbers, read.**numbers, stored.**numbers);
        }
    }
    m_brought.reset(); // the lists are complete now, whatever the XML had
    return keepsSum;
}

void Record::follow(const QByteArray &kind, int localID, int id) {
    if (getID() == localID && kind == table().name)
        setID(id);
    for (const Field &field : table().fields) {
        const bool refers = field.rules.refersTo && kind == field.rules.refersTo;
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
