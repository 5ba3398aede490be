#pragma once

#include "db/global/SettingsDAO.h"
#include "dbCache/RecordCache.h"
#include "records/global/Settings.h"

// The settings of the studio. Their writes end in the cache's own callback.
class SettingsDbCache : public RecordCache<Settings, SettingsDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

    // The settings of the cache's own studio, whatever is asked for.
    void getItemByID(const StudioPtr &, int id, SelectCallback<Records> selectCallback) {
        readRecords([=, this] { dao().getItemByID(id, *defaultStudio); }, typed(selectCallback));
    }
    void updateItem(const QueueItemPtr &item) override;
};
