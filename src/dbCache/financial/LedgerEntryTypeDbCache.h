/*
 * Gives ledger entry types the reads and writes of RecordCache through LedgerEntryTypeDAO,
 * unchanged.
 */
#pragma once

#include "db/financial/LedgerEntryTypeDAO.h"
#include "dbCache/RecordCache.h"
#include "records/financial/LedgerEntryType.h"

class LedgerEntryTypeDbCache : public RecordCache<LedgerEntryType, LedgerEntryTypeDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;
};
