#pragma once

#include "db/financial/LedgerPersonDAO.h"
#include "dbCache/BaseDbCache.h"

struct LedgerEntry;
struct User;

// What the caches that write ledger entries share: whoever pays or is paid has a row of their own.
class LedgerCache : public BaseDbCache {
public:
    using BaseDbCache::BaseDbCache;

protected:
    // Before the entry is written. `sent` is the version to whose upload the entry is the answer, if it is
    // one; the client is the one who pays unless somebody else is named.
    Async<> storePerson(std::shared_ptr<LedgerEntry> entry, std::shared_ptr<LedgerEntry> sent,
                        std::shared_ptr<User> client, bool isFromServer);

private:
    Async<> storeServicesPerson(std::shared_ptr<LedgerEntry> entry, std::shared_ptr<LedgerEntry> sent);

    std::unique_ptr<LedgerPersonDAO> m_personDAO;
};
