#pragma once

#include "db/financial/LedgerPersonDAO.h"
#include "dbCache/BaseDbCache.h"

struct LedgerEntry;
struct User;

// Base of the caches that write ledger entries: stores the people who pay or are paid.
class LedgerCache : public BaseDbCache {
public:
    using BaseDbCache::BaseDbCache;

protected:
    // Call it before the entry is written. `sent` is the version to whose upload the entry is the answer, if
    // it is one, `known` the one that stands here. The client pays unless the entry names somebody else.
    Async<> storePerson(std::shared_ptr<LedgerEntry> entry, std::shared_ptr<LedgerEntry> sent,
                        std::shared_ptr<LedgerEntry> known, std::shared_ptr<User> client, bool isFromServer);

private:
    std::unique_ptr<LedgerPersonDAO> m_personDAO;
};
