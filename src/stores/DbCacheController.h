#pragma once

#include "stores/StudioCache.h"
#include "stores/lists/Observable.h"
#include "stores/mail/EmailDbCache.h"
#include "stores/support/TroubleTicketDbCache.h"

// Holds the stores of support tickets, of mail and of the studio's records in memory, and tells one listener
// how their writes ended.
class DbCacheController : public Notifier {
public:
    DbCacheController(std::shared_ptr<StudioCache> studioCache, std::shared_ptr<SqlConnection> sqlConnection,
                      StudioPtr studio, bool debug = true);

    Observable<std::shared_ptr<StudioCache>> studioCache;
    Observable<std::shared_ptr<SqlConnection>> sqlConnection;
    bool debug;
    std::function<void(const QString &)> showMessage;
    QueueItem::Callback callback;
    QueueItem::Callback faultCallback;
    StudioPtr defaultStudio;
    std::unique_ptr<EmailDbCache> emailDbCache;
    std::unique_ptr<TroubleTicketDbCache> troubleTicketDbCache;
};
