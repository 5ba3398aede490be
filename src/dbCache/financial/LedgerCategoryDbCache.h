/*
 * Gives ledger categories the reads and writes of RecordCache through LedgerCategoryDAO,
 * unchanged.
 */
#pragma once

#include "db/financial/LedgerCategoryDAO.h"
#include "dbCache/RecordCache.h"
#include "records/financial/LedgerCategory.h"

class LedgerCategoryDbCache : public RecordCache<LedgerCategory, LedgerCategoryDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;
};
