#include "dbCache/workflow/WorkflowCategoryDbCache.h"

#include "platform/device/Device.h"

Async<> WorkflowCategoryDbCache::writeOwnedRows(const QueueItemPtr &item) {
    const auto pipeline = recordIn(item);
    if (pipeline->deletedOn != 0 || pipeline->localDeletedOn != 0)
        return deleteOwnedRows(item);
    if (!item->isFromServer)
        for (const WorkflowCategoryPtr &stage : pipeline->children)
            if (stage)
                stage->localModifiedOn = device().now();
    return RecordCache::writeOwnedRows(item);
}

// Without their pipeline, stages would be found as pipelines of their own.
Async<> WorkflowCategoryDbCache::deleteOwnedRows(const QueueItemPtr &item) {
    return deleteDescribedRows(dao(), recordIn(item)->categoryID, false);
}
