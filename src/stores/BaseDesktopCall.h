#pragma once

#include "stores/DbCacheController.h"

// Base of calls that work on the stores: what they are given, and the names of what a QueueItem does.
class BaseDesktopCall : public Notifier {
public:
    static inline const QString &CreateConst = QueueItem::CreateConst;
    static inline const QString &UpdateConst = QueueItem::UpdateConst;
    static inline const QString &DeleteConst = QueueItem::DeleteConst;

    BaseDesktopCall(std::shared_ptr<StudioCache> studioCache, std::shared_ptr<DbCacheController> dbCache,
                    std::function<void(const QString &)> loggingFunction)
        : loggingFunction(std::move(loggingFunction))
        , dbCache(*this, "dbCache", std::move(dbCache))
        , studioCacheObject(*this, "studioCacheObject", std::move(studioCache)) {}

    std::function<void(const QString &)> loggingFunction;
    std::function<void()> callback;

protected:
    Observable<std::shared_ptr<DbCacheController>> dbCache;
    Observable<std::shared_ptr<StudioCache>> studioCacheObject;
};
