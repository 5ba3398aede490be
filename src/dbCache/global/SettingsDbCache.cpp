#include "dbCache/global/SettingsDbCache.h"

void SettingsDbCache::updateItem(const QueueItemPtr &item) {
    write(item, [=, this]() -> Async<> {
        const SettingsPtr settings = recordIn(item);
        dao().getData(*defaultStudio);
        const SqlAnswer found = co_await answer();
        // A studio has one row, whatever ID the record brings.
        if (found.rows)
            giveID(settings, (*found.rows)[0].integer("SettingsID"));
        co_await store(dao(), settings, item->prevObject.record(), item->isFromServer);
    });
}
