/*
 * Prepares a ticket for storing by giving it the default studio's identity and tidying its log
 * before the base class writes the entries.
 */
#include "stores/support/TroubleTicketDbCache.h"

#include "records/support/TroubleTicketLogEntry.h"

#include <QSet>

Async<> TroubleTicketDbCache::writeReferredRows(const QueueItemPtr &item) {
    recordIn(item)->studioID = defaultStudio->studioID;
    recordIn(item)->studioName = defaultStudio->studioName;
    return {};
}

Async<> TroubleTicketDbCache::writeOwnedRows(const QueueItemPtr &item) {
    QSet<int> seen;
    // Null entries go and new ones stay. Of equal IDs the first stays: 7, 7, new, new becomes 7,
    // new, new.
    recordIn(item)->logEntries.removeIf([&](const TroubleTicketLogEntryPtr &entry) {
        if (!entry || entry->isNew())
            return !entry;
        const bool isRepeated = seen.contains(entry->troubleTicketLogEntryID);
        seen.insert(entry->troubleTicketLogEntryID);
        return isRepeated;
    });
    return RecordCache::writeOwnedRows(item);
}
