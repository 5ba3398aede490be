/*
 * Reads pipelines and their stages and marks stages as deleted, all in one table where the parent
 * ID tells the two apart: 0 for a pipeline, the pipeline's ID for a stage. The description
 * therefore names the table twice, as the kind's own and as that of the rows it owns. The ordered
 * reads build on the type filter, and the deletion of stages is made from the statement that
 * deletes a single row.
 */
#include "db/workflow/WorkflowCategoryDAO.h"

#include "records/workflow/WorkflowCategory.h"

// Stages are owned rows with a key and with times of edit and deletion of their own, so these have
// to be listed among the owned columns too.
TableDescription WorkflowCategoryDAO::describe() {
    return {
        .table = "tblworkflowcategories",
        .entity = "WorkflowCategory",
        .one = "pipeline",
        .many = "pipelines",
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
                   .keepsUnread = true, // a deleted stage would come back with the next sync
                   .order = "tblworkflowcategories.WorkflowCategoryPriority"}},
    };
}

// A null text and an empty one differ here: null lets rows of all types through, while an empty
// text is compared like any other type.
SearchFilter WorkflowCategoryDAO::ofType(const QString &pipelineType) {
    if (pipelineType.isNull())
        return {QStringLiteral(" AND TRUE")};
    return {QStringLiteral(" AND tblworkflowcategories.PipelineType = ?"), {pipelineType}};
}

void WorkflowCategoryDAO::getOrdered(const char *operation, const Studio &studio, int parentID,
                                     const QString &pipelineType) {
    // Unlike in ofType(), an empty type sets no limit here, just like a null one.
    SearchFilter filter = pipelineType.isEmpty() ? SearchFilter() : ofType(pipelineType);
    filter.condition += QLatin1String(" AND tblworkflowcategories.WorkflowCategoryParentID = ?"
                                      " ORDER BY tblworkflowcategories.WorkflowCategoryPriority;");
    // The parent comes after the type, as its question mark does: type "x" and parent 12 give the
    // values "x", 12.
    filter.values += QList<SqlValue>{parentID};
    getLive(operation, studio, filter);
}

// The record must already carry its deletion times, which are written to the stages. If the key
// condition were spelled differently in the table's text, nothing would be replaced, and the
// statement would still act on the pipeline's own row.
void WorkflowCategoryDAO::deletePipelineListPipelines(const RecordPtr &pipeline, const Studio &studio) {
    // 0 is the parent of all pipelines.
    static const QString text =
        QString(table().deleteItemText)
            .replace(
                QLatin1String(".WorkflowCategoryID = ?"),
                QLatin1String(".WorkflowCategoryParentID = ? AND WorkflowCategoryParentID NOT IN (0, -1)"));
    // The order follows the statement: first the changes, then the studio, then the ID in the
    // replaced condition.
    query("deletePipelineListPipelines", text,
          table().changes(*pipeline, studio) + table().scope(studio) + QList<SqlValue>{pipeline->getID()});
}
