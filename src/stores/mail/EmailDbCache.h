#pragma once

#include "dbCache/RecordCache.h"
#include "records/mail/Email.h"
#include "stores/mail/EmailDAO.h"

// The stored e-mail messages of a studio. Their writes end in the cache's own callback.
class EmailDbCache : public RecordCache<Email, EmailDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;
};
