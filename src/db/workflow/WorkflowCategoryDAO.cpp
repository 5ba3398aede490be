#include "db/workflow/WorkflowCategoryDAO.h"

#include "records/workflow/WorkflowCategory.h"

TableDescription WorkflowCategoryDAO::describe() {
    return {
        .table = "tblworkflowcategories",
        .entity = "WorkflowCategory",
        .record = WorkflowCategory::describe(),
        .columns = {"WorkflowCategoryParentID", "WorkflowCategoryName", "WorkflowCategoryPriority",
                    "PipelineDefault", "PipelineType", "PipelineXML"},
        .lastColumns = {"SyncUniqueID"},
        .nameColumn = "WorkflowCategoryName",
        .searched = " AND tblworkflowcategories.PipelineType = ''",
        .referrers = {{"tblworkflowcategories", "WorkflowCategoryParentID"},
                      {"tbltasks", "WorkflowID"},
                      {"tbltasks", "WorkflowIndex"},
                      {"tbltimecards", "WorkflowID"}},
        .owned = {{.field = "children",
                   .name = "Stages",
                   .table = "tblworkflowcategories",
                   .owner = "WorkflowCategoryParentID",
                   .columns = {"StudioID", "WorkflowCategoryName", "WorkflowCategoryPriority",
                               "PipelineDefault", "PipelineType", "PipelineXML",
                               "WorkflowCategoryLastModifiedBy", "WorkflowCategoryLastModifiedOn",
                               "WorkflowCategoryDeletedOn", "WorkflowCategoryLastSentSynch",
                               "WorkflowCategoryLastReceivedSynch", "WorkflowCategoryLocalLastModifiedBy",
                               "WorkflowCategoryLocalLastModifiedOn", "WorkflowCategoryLocalDeletedOn",
                               "SyncUniqueID"},
                   .key = "WorkflowCategoryID",
                   .where = "tblworkflowcategories.WorkflowCategoryDeletedOn = 0 AND"
                            " tblworkflowcategories.WorkflowCategoryLocalDeletedOn = 0",
                   .order = "tblworkflowcategories.WorkflowCategoryPriority"}},
    };
}

SearchFilter WorkflowCategoryDAO::ofType(const QString &pipelineType) {
    return {QStringLiteral(" AND tblworkflowcategories.PipelineType = ?"), {pipelineType}};
}

void WorkflowCategoryDAO::getData(const Studio &studio) {
    query("getData",
          texts().select + QLatin1String("WHERE ") + texts().live +
              QLatin1String(" AND tblworkflowcategories.WorkflowCategoryParentID = 0"
                            " ORDER BY tblworkflowcategories.WorkflowCategoryPriority;"),
          texts().scope(studio));
}
