#include "records/RecordPartners.h"
#include "records/RecordTable.h"

#include <QSet>

#include <algorithm>

// Brings versions of a record together.

namespace {

bool isSingle(const Field &field) {
    const auto *nested = std::get_if<Nested>(&field.member);
    return !field.column && nested && !nested->list;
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
