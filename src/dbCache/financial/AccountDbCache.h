/*
 * Connects accounts and AccountDAO to RecordCache, whose behaviour stays unchanged.
 */
#pragma once

#include "db/financial/AccountDAO.h"
#include "dbCache/RecordCache.h"
#include "records/financial/Account.h"

class AccountDbCache : public RecordCache<Account, AccountDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;
};
