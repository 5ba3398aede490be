#include "records/RecordTable.h"

#include <QHash>
#include <QJsonObject>

#include <algorithm>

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
    if (a->table().isPart())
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

// Pairs the entries of two lists that are versions of the same one: first those with the same ID, then those
// that were sent at the same time, then, where one of them has no ID of the service, those with the same
// identifying fields.
class Partners {
public:
    Partners(const QList<RecordPtr> &list, const QList<RecordPtr> &others) {
        QList<RecordPtr> free = others;
        for (const auto isSame : {hasSameID, wasSentAtSameTime, isKnownBySame})
            for (const RecordPtr &entry : list) {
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

    // The entry's partner, or null.
    RecordPtr of(const RecordPtr &entry) const { return m_partners.value(entry.get()); }

private:
    static bool hasSameID(const Record &one, const Record &other) {
        return !one.isNew() && (one.getID() == other.getID() || one.getLocalID() == other.getID());
    }
    // Each part has a time of its own, which the service passes on.
    static bool wasSentAtSameTime(const Record &one, const Record &other) {
        return one.table().isPart() && one.lastSentSynch != 0 && one.lastSentSynch == other.lastSentSynch;
    }
    static bool isKnownBySame(const Record &one, const Record &other) {
        const RecordTable &table = one.table();
        return table.isPart() && (one.getID() <= 0 || other.getID() <= 0) &&
               (one.lastSentSynch == 0 || other.lastSentSynch == 0) && agreeIn(table.knownBy, one, other);
    }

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
    if (!table.isPart())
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
    const Partners old(mine, before), gone(theirs, before), came(theirs, sent), pairs(mine, theirs);
    const Partners mineSent(mine, sent);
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
            if (!entry->table().isPart()) {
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
    const Partners versions(mine, theirs);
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

QList<RecordPtr> Record::versionsOf(const QList<RecordPtr> &records, const QList<RecordPtr> &others) {
    const Partners partners(records, others);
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

// Removes links to records that only one device has from a record, or from a part of it. Gives whether one of
// them led to a record of the owner's kind.
bool leaveOut(Record &record, const Record &owner) {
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
            if (isOther(record.**number, field))
                record.**number = field.rules.none;
        } else if (const auto *numbers = std::get_if<QList<int> Record::*>(&field.member)) {
            (record.**numbers).removeIf([&](int id) { return isOther(id, field); });
        } else if (const auto *nested = std::get_if<Nested>(&field.member); nested && nested->owns(record)) {
            QList<RecordPtr> inner = nested->get(record);
            const auto left = inner.removeIf([&](const RecordPtr &entry) {
                const char *const kind = localEndOf(*entry, owner);
                isOfKind = isOfKind || qstrcmp(kind, owner.table().name) == 0;
                return kind != nullptr;
            });
            for (const RecordPtr &entry : inner)
                if (entry->table().isPart())
                    isOfKind = leaveOut(*entry, owner) || isOfKind;
            if (left > 0 && nested->list)
                nested->set(record, inner);
            else if (left > 0)
                take(record, *record.blank(), field);
        }
    }
    return isOfKind;
}

// Clears the keys that another device has given to a record's parts.
void forgetKeys(Record &record) {
    if (const auto localID = record.table().localID.member)
        record.*localID = 0;
    for (const Field &field : record.table().fields)
        if (const auto *nested = std::get_if<Nested>(&field.member); nested && nested->owns(record))
            for (const RecordPtr &inner : nested->get(record)) {
                if (inner->table().isPart() && inner->getID() < 0)
                    inner->setID(0);
                forgetKeys(*inner);
            }
}

} // namespace

bool Record::leaveOutLocal() {
    return leaveOut(*this, *this);
}

void Record::forgetOtherDevice() {
    leaveOut(*this, *this);
    forgetKeys(*this);
}

void Record::keepUnedited(const Record &read, const Record &stored, const Record *sent) {
    const auto isEdited = [&](const Field &field) {
        return !isSame(*this, read, field) || (sent && !isSame(*this, *sent, field));
    };
    const std::vector<Field> &fields = table().fields;
    const bool newSum = std::ranges::any_of(
        fields, [&](const Field &field) { return field.rules.together && isEdited(field); });
    for (const Field &field : fields) {
        // Without a column, a single nested record isn't in the stored version, so its absence there means
        // nothing.
        const bool isUnknown = isSingle(field) && std::get<Nested>(field.member).get(stored).isEmpty();
        if (field.rules.together ? !newSum : !isEdited(field)) {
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
