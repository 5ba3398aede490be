#include "records/RecordPartners.h"

#include "records/RecordTable.h"

#include <algorithm>
#include <span>

// Knows records again.

namespace {

// What two records say of their making, which nobody edits: a syncID, the time of sending, or when a part was
// added.
enum class Making { Unknown, Same, Other };

Making compareMaking(const Record &one, const Record &other) {
    const auto compared = [](const auto &a, const auto &b) { return a == b ? Making::Same : Making::Other; };
    if (!one.syncID.isEmpty() && !other.syncID.isEmpty())
        return compared(one.syncID, other.syncID);
    if (std::min(one.lastSentSynch, other.lastSentSynch) > Record::SentSometime)
        return compared(one.lastSentSynch, other.lastSentSynch);
    return one.sharesPart(other) ? Making::Same : Making::Unknown;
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
        return ours.lastSentSynch == Record::SentSometime &&
               isAlike(came, ours, ours.table().knownInBackupBy);
    },
};

} // namespace

Partners::Partners(const QList<RecordPtr> &list, const QList<RecordPtr> &ours, By by) {
    QList<RecordPtr> free = ours;
    for (const Sign isSame : by == ID ? std::span(Signs).first(1) : std::span(Signs))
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

Partners::Partners(const QList<RecordPtr> &list, const QList<RecordPtr> &ours)
    : Partners(list, ours, list.isEmpty() || list.first()->table().isPart ? AnySign : ID) {}

bool Record::wasMadeWith(const Record &other) const {
    return compareMaking(*this, other) == Making::Same;
}

QList<RecordPtr> Record::knownAgain(const QList<RecordPtr> &records, const QList<RecordPtr> &ours) {
    const Partners partners(records, ours, Partners::AnySign);
    QList<RecordPtr> versions;
    for (const RecordPtr &record : records)
        versions.append(partners.of(record));
    return versions;
}
