#pragma once

#include "db/financial/TaxProfileDAO.h"
#include "dbCache/RecordCache.h"
#include "records/financial/TaxProfile.h"

class TaxProfileDbCache : public RecordCache<TaxProfile, TaxProfileDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

protected:
    // Its writes are reported to the cache's callback.
    void report(const QueueItemPtr &item) override {
        if (callback)
            callback(item);
    }
};
