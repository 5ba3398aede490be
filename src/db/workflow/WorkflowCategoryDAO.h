#pragma once

#include "db/TableDAO.h"

// The pipelines of a studio and their stages, which stand in the same table.
struct WorkflowCategoryDAO : TableDAOOf<WorkflowCategoryDAO> {
    static TableDescription describe();
    // For searches: the pipelines and stages of one of the types.
    static SearchFilter ofType(const QString &pipelineType);

    // The pipelines alone, in their order.
    void getData(const Studio &studio) override;
};
