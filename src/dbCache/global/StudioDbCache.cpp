#include "dbCache/global/StudioDbCache.h"

Async<> StudioDbCache::writeReferredRows(const QueueItemPtr &item) {
    const StudioPtr studio = recordIn(item);
    const QList<int> ids(1, studio->studioID);
    const QHash<int, RecordPtr> known = co_await recordsWithIDs(dao(), studio, ids);
    const auto stored = std::static_pointer_cast<Studio>(known.value(studio->studioID));
    if (!stored || stored->studioName == studio->studioName)
        co_return;
    co_await moveRows(stored->studioName, studio->studioName);
}
