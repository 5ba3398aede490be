#pragma once

#include "dbCache/RecordCache.h"
#include "records/support/TroubleTicket.h"
#include "stores/support/TroubleTicketDAO.h"

// The support tickets of a studio. Their writes end in the cache's own callback.
class TroubleTicketDbCache : public RecordCache<TroubleTicket, TroubleTicketDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

protected:
    // A ticket bears the name and the number of its studio.
    Async<> writeReferredRows(const QueueItemPtr &item) override;
    // An entry that stands in the log twice is stored once.
    Async<> writeOwnedRows(const QueueItemPtr &item) override;
};
