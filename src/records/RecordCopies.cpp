#include "records/RecordTable.h"

#include <QHash>
#include <QJsonObject>

#include <algorithm>

// What one record takes over from another.

namespace {

void take(Record &record, const Record &other, const Field &field) {
    std::visit(Overloaded{
                   [&](const Nested &nested) {
                       const QList<RecordPtr> taken = nested.get(other);
                       if (!nested.owns(record)) {
                           // It goes on pointing to the one that it knows, and keeps any other.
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

bool isSame(const Record &record, const Record &other, const Field &field) {
    return std::visit(Overloaded{
                          [&](const Nested &nested) {
                              return std::ranges::equal(
                                  nested.get(record), nested.get(other),
                                  [](const RecordPtr &a, const RecordPtr &b) { return a->isLike(*b); });
                          },
                          [](const Special &) { return true; },
                          [&](auto member) { return record.*member == other.*member; },
                      },
                      field.member);
}

// Whether the field stands in rows of its own, not in the record's.
bool isList(const Field &field) {
    const auto *nested = std::get_if<Nested>(&field.member);
    return !field.column &&
           (nested ? nested->list : std::holds_alternative<QList<int> Record::*>(field.member));
}

bool isSingle(const Field &field) {
    const auto *nested = std::get_if<Nested>(&field.member);
    return !field.column && nested && !nested->list;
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
        if (const Field *field = table().field(name))
            take(*this, other, *field);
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

RecordPtr Record::versionIn(const QList<RecordPtr> &records) const {
    const auto found = std::ranges::find_if(records, [&](const RecordPtr &record) {
        return !record->isNew() && (record->getID() == getID() || record->getID() == getLocalID());
    });
    return found == records.end() ? nullptr : *found;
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

void Record::keepUncarried(const Record &stored) {
    const RecordPtr untouched = blank();
    for (const Field &field : table().fields) {
        if (isList(field)) {
            const auto *nested = std::get_if<Nested>(&field.member);
            if (!brings(field.element()))
                take(*this, stored, field);
            else if (nested)
                for (const RecordPtr &entry : nested->get(*this))
                    if (const RecordPtr before = entry->versionIn(nested->get(stored)))
                        entry->keepUncarried(*before);
        } else if (isSingle(field)) {
            if (!brings(field.element()) && !std::get<Nested>(field.member).get(stored).isEmpty())
                take(*this, stored, field);
        } else if (field.column && !field.isRead() &&
                   columnValue(*this, field).value() == columnValue(*untouched, field).value()) {
            // A record that was restored at the service comes back.
            const auto *time = std::get_if<qint64 Record::*>(&field.member);
            if (!time || *time != &Record::deletedOn)
                take(*this, stored, field);
        }
    }
}

void Record::keepUnedited(const Record &read, const Record &stored) {
    const std::vector<Field> &fields = table().fields;
    const bool newSum = std::ranges::any_of(
        fields, [&](const Field &field) { return field.rules.together && !isSame(*this, read, field); });
    for (const Field &field : fields) {
        const bool isEdited = field.rules.together ? newSum : !isSame(*this, read, field);
        // The stored version has no records inside it but those of its columns and lists.
        const bool isUnknown = isSingle(field) && std::get<Nested>(field.member).get(stored).isEmpty();
        if (!isEdited && !isUnknown)
            take(*this, stored, field);
    }
    m_brought.reset(); // its lists are the device's own now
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
