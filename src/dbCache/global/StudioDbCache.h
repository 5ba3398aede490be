#pragma once

#include "db/global/StudioDAO.h"
#include "dbCache/RecordCache.h"

class StudioDbCache : public RecordCache<Studio, StudioDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

    // All studios that the device knows by name, and for support all rows, or those changed here since they
    // last came.
    void getAllData(SelectCallback<Records> selectCallback) {
        readRecords([this] { dao().getAllData(); }, typed(selectCallback));
    }
    void getSupportData(SelectCallback<Records> selectCallback) {
        readRecords([this] { dao().getSupportData(); }, typed(selectCallback));
    }
    void getSupportDataNotSynched(SelectCallback<Records> selectCallback) {
        readRecords([this] { dao().getSupportDataNotSynched(); }, typed(selectCallback));
    }
    // The studio of that name, in any letter case; none when the device doesn't know it.
    void getItemByName(const QString &name, SelectCallback<StudioPtr> selectCallback) {
        readRecords([=, this] { dao().getItemByName(name); },
                    selectCallback.from<RecordList>([](const RecordList &found) {
                        return std::static_pointer_cast<Studio>(found.value(0));
                    }));
    }

protected:
    // All rows refer to their studio by its name. When the service knows it under another one, they follow.
    Async<> writeReferredRows(const QueueItemPtr &item) override;
};
