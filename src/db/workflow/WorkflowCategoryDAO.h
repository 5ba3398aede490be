#pragma once

#include "db/TableDAO.h"

// The pipelines of a studio and their stages, which stand in the same table.
class WorkflowCategoryDAO : public TableDAO {
public:
    WorkflowCategoryDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
    // For searches: the pipelines and stages of one of the types.
    static SearchFilter ofType(const QString &pipelineType);

    // The pipelines alone, in their order.
    void getData(const Studio &studio) override;
};
