#include "dbCache/workflow/WorkflowCategoryDbCache.h"

#include "platform/device/Device.h"

Async<> WorkflowCategoryDbCache::writeOwnedRows(const QueueItemPtr &item) {
    const auto pipeline = recordIn(item);
    if (pipeline->isDeleted()) // the stages stay as deleted ones: else the next sync would bring them back
        return deleteOwnedRows(item);
    if (!item->isFromServer)
        for (const WorkflowCategoryPtr &stage : pipeline->children)
            if (stage)
                stage->localModifiedOn = device().now();
    return RecordCache::writeOwnedRows(item);
}

Async<> WorkflowCategoryDbCache::deleteOwnedRows(const QueueItemPtr &item) {
    dao().deletePipelineListPipelines(recordIn(item), *defaultStudio);
    co_await answer();
}
