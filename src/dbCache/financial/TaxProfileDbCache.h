#pragma once

#include "db/financial/TaxProfileDAO.h"
#include "dbCache/RecordCache.h"
#include "records/financial/TaxProfile.h"

// The sales-tax profiles of a studio. Their writes end in the cache's own callback.
class TaxProfileDbCache : public RecordCache<TaxProfile, TaxProfileDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;
};
