/*
 * Moves a studio's rows along when a write brings another name for a stored ID.
 */
#include "dbCache/global/StudioDbCache.h"

Async<> StudioDbCache::writeReferredRows(const QueueItemPtr &item) {
    const StudioPtr studio = recordIn(item);
    const QList<int> ids(1, studio->studioID);
    const QHash<int, RecordPtr> known = co_await recordsWithIDs(dao(), studio, ids);
    const auto stored = std::static_pointer_cast<Studio>(known.value(studio->studioID));
    if (!stored)
        co_return;
    if (studio->studioName.isEmpty()) // a copy that doesn't bring it
        studio->studioName = stored->studioName;
    // An empty name was filled in above, so it can't count as a change here.
    if (studio->studioName != stored->studioName)
        co_await moveRows(stored->studioName, studio->studioName);
}
