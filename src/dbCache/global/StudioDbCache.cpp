#include "dbCache/global/StudioDbCache.h"

Async<> StudioDbCache::writeReferredRows(const QueueItemPtr &item) {
    const StudioPtr studio = recordIn(item);
    const QList<int> ids(1, studio->studioID);
    const QHash<int, RecordPtr> known = co_await recordsWithIDs(dao(), studio, ids);
    const auto stored = std::static_pointer_cast<Studio>(known.value(studio->studioID));
    if (!stored || stored->studioName == studio->studioName)
        co_return;
    dao().getTablesOfStudios();
    const SqlAnswer tables = co_await answer();
    for (int i = 0; tables.rows && i < tables.rows->count(); ++i) {
        dao().updateStudioIDForAll(QStringLiteral("UPDATE main.%1 SET StudioID = ? WHERE StudioID = ?;")
                                       .arg((*tables.rows)[i].text(0)),
                                   stored->studioName, studio->studioName);
        co_await answer();
    }
}
