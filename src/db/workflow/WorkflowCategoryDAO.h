#pragma once

#include "db/TableDAO.h"

// The pipelines of a studio and their stages, which stand in the same table.
struct WorkflowCategoryDAO : TableDAOOf<WorkflowCategoryDAO> {
    static TableDescription describe();
    // For searches: the pipelines and stages of one of the types; of all with a text that is null.
    static SearchFilter ofType(const QString &pipelineType);

    // The pipelines alone, or the stages of one, in their order; of one type where one is given.
    void getData(const Studio &studio) override { getData(studio, {}); }
    void getData(const Studio &studio, const QString &pipelineType) {
        getOrdered("getData", studio, 0, pipelineType);
    }
    void getDataByParentID(const Studio &studio, int parentID, const QString &pipelineType = {}) {
        getOrdered("getDataByParentID", studio, parentID, pipelineType);
    }

    // Marks the stages of a pipeline as deleted, as the pipeline is.
    void deletePipelineListPipelines(const RecordPtr &pipeline, const Studio &studio);

private:
    void getOrdered(const char *operation, const Studio &studio, int parentID, const QString &pipelineType);
};
