/*
 * Walks the table of a record's fields to compare two records or to carry values from one to
 * another, so a record class needs no such code of its own. take and isSame handle a single field
 * and branch on what its member is: nested records, a Special, or a plain member. The functions
 * for whole records loop over the table, choose fields by their rules and mostly hand each one to
 * these two. What they do with a nested record depends on whether the record owns it or merely
 * refers to it.
 */
#include "records/RecordTable.h"

#include <QHash>

#include <algorithm>
#include <functional>

// Compares and copies records.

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
                           // Also reached when the other record has nothing in this field: the
                           // reference is then cleared and stays empty.
                           nested.set(record, {});
                       }
                       nested.set(record, taken);
                   },
                   [](const Special &) {},
                   [&](auto member) { record.*member = other.*member; },
               },
               field.member);
}

namespace {

// Whether two nested records are the same: parts when their fields are equal, records that are only referred
// to when their IDs are, or their names when neither is stored.
bool isSameInner(const RecordPtr &a, const RecordPtr &b) {
    // Parts are compared by content, which goes on into the parts' own nested records through
    // isLike.
    if (a->table().isPart)
        return a->isLike(*b);
    // IDs 0 and -1 both count as new, so such a pair is compared by name. With 0 and 7 only one is
    // new, so the IDs decide and the records differ.
    return a->isNew() && b->isNew() ? a->listName() == b->listName() : a->getID() == b->getID();
}

} // namespace

bool isSame(const Record &record, const Record &other, const Field &field) {
    return std::visit(Overloaded{
                          [&](const Nested &nested) {
                              const QList<RecordPtr> one = nested.get(record), two = nested.get(other);
                              // An absent record is the same as a new one, which is made by merely reading
                              // the field.
                              if (one.size() != two.size() && nested.always)
                                  return isSameInner(nested.shown(record).first(),
                                                     nested.shown(other).first());
                              // Order counts, and so does length: the same entries in another
                              // order are a difference.
                              return std::ranges::equal(one, two, isSameInner);
                          },
                          [](const Special &) { return true; },
                          [&](auto member) { return record.*member == other.*member; },
                      },
                      field.member);
}

// A nested field that holds a single record isn't a list, nor is any field that has a column of
// its own.
bool isList(const Field &field) {
    const auto *nested = std::get_if<Nested>(&field.member);
    return !field.column &&
           (nested ? nested->list : std::holds_alternative<QList<int> Record::*>(field.member));
}

bool Record::isLike(const Record &other) const {
    return this == &other ||
           (&table() == &other.table() && std::ranges::all_of(table().fields, [&](const Field &field) {
               // References are passed over, so two records that differ only in what they point to
               // are still alike.
               const auto *nested = std::get_if<Nested>(&field.member);
               return (nested && !nested->owns(*this)) || isSame(*this, other, field);
           }));
}

void Record::copyFields(const Record &other, const QByteArrayList &names) {
    for (const QByteArray &name : names)
        take(*this, other, table().at(name));
}

// Looks the fields up in the table of the first record and reads both records through them, so
// both must be of the same class. The values compared are those for the database columns, not the
// members themselves.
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
            // A line's field counts only if it has a column, goes both ways in the XML, refers to
            // no other record and isn't the ID. A line with ID 0 thus equals its stored version
            // with ID 12 if the rest agrees.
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

// Special fields keep their value here, because take does nothing for them.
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
    // Keyed by the object's address, not its ID, so that new records, which may all have ID 0,
    // stay apart.
    QHash<const Record *, RecordPtr> copies;
    const std::function<RecordPtr(const Record &)> deep = [&](const Record &original) {
        if (const auto known = copies.constFind(&original); known != copies.constEnd())
            return *known;
        const RecordPtr made = original.shallowCopy();
        // Has to come before the loop over the fields. If a sale owns a line that refers back to
        // the sale, the line's turn comes while the sale is still being copied, and it must find
        // the sale's copy here.
        copies.insert(&original, made);
        for (const Field &field : original.table().fields) {
            const auto *nested = std::get_if<Nested>(&field.member);
            if (!nested)
                continue;
            // The shallow copy still holds the original's nested records; each is replaced below
            // and the list is then set as a whole.
            QList<RecordPtr> inner = nested->get(*made);
            for (RecordPtr &entry : inner)
                entry = nested->owns(*made) ? deep(*entry) : copies.value(entry.get(), entry);
            nested->set(*made, inner);
        }
        return made;
    };
    return deep(*this);
}
