#pragma once

#include "db/workflow/WorkflowCategoryDAO.h"
#include "dbCache/RecordCache.h"
#include "records/workflow/WorkflowCategory.h"

// The pipelines of a studio, each with its stages. Searches find pipelines and stages alike.
class WorkflowCategoryDbCache : public RecordCache<WorkflowCategory, WorkflowCategoryDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

    // For searches: those of one of the types, or of all with a text that is null. A search without it finds
    // those of none.
    static SearchFilter ofType(const QString &pipelineType) {
        return WorkflowCategoryDAO::ofType(pipelineType);
    }

    using RecordCache::getData;
    void getData(const StudioPtr &studio, const QString &pipelineType,
                 SelectCallback<Records> selectCallback) {
        readRecords([=, this] { dao().getData(*studio, pipelineType); }, typed(selectCallback));
    }

protected:
    Async<> writeOwnedRows(const QueueItemPtr &item) override;
    Async<> deleteOwnedRows(const QueueItemPtr &item) override;
    void keepFault(const QueueItemPtr &item, const SqlAnswer &answer) override {
        recordIn(item)->dbError = faultReport(item, answer, "WorkflowCategory");
    }
};
