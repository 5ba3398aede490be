/*
 * Builds the mail and ticket stores on one shared connection and leads the ends of their writes to
 * the controller's two callbacks.
 */
#include "stores/DbCacheController.h"

DbCacheController::DbCacheController(std::shared_ptr<StudioCache> studioCache,
                                     std::shared_ptr<SqlConnection> connection, StudioPtr studio, bool debug)
    : studioCache(*this, "studioCache", std::move(studioCache))
    , sqlConnection(*this, "sqlConnection", connection)
    , debug(debug)
    , defaultStudio(std::move(studio)) {
    // Passes the end of a write on to the callback that is set by then.
    const auto passOn = [this](QueueItem::Callback DbCacheController::*to) {
        // Keeps which member to call, not its present value, so a callback may be set or replaced
        // after construction; an empty one is skipped.
        return [this, to](const QueueItemPtr &item) {
            if (this->*to)
                (this->*to)(item);
        };
    };
    const auto make = [&]<class Cache>(std::unique_ptr<Cache> &cache) {
        cache = std::make_unique<Cache>(connection, defaultStudio, passOn(&DbCacheController::callback),
                                        passOn(&DbCacheController::faultCallback), debug);
    };
    make(emailDbCache);
    make(troubleTicketDbCache);
}
