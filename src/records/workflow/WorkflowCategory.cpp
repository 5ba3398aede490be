/*
 * Describes a pipeline category or stage to the shared record code, with separate rules for XML
 * that is read and XML that is written. The table is built once and shared, and toString adds the
 * studio's name to the text that the base class makes.
 */
#include "records/workflow/WorkflowCategory.h"

#include "records/RecordTable.h"
#include "records/global/Studio.h"

const RecordTable &WorkflowCategory::describe() {
    // The service writes its flag as "1" and takes it as "true".
    static const FieldRules numberFlag{.numberFlag = true}, document{.markup = true};
    // defaultPipeline needs two rows because only the incoming form, "PipelineDefault", is a
    // number flag; the outgoing row carries no such rule. The rows marked Xml::In, such as the
    // local and synch times, are for reading only, so moving one to the default would change what
    // is written.
    static const RecordTable table{
        .name = "WorkflowCategory",
        .fields =
            {
                {&WorkflowCategory::syncID, "syncID", "SyncUniqueID", Xml::No},
                {&WorkflowCategory::localID, "localID", nullptr, Xml::In},
                {&WorkflowCategory::localModifiedBy, "localModifiedBy", "WorkflowCategoryLocalLastModifiedBy",
                 Xml::In},
                {&WorkflowCategory::localModifiedOn, "localModifiedOn", "WorkflowCategoryLocalLastModifiedOn",
                 Xml::In},
                {&WorkflowCategory::localDeletedOn, "localDeletedOn", "WorkflowCategoryLocalDeletedOn",
                 Xml::In},
                {&WorkflowCategory::lastSentSynch, "lastSentSynch", "WorkflowCategoryLastSentSynch", Xml::In},
                {&WorkflowCategory::lastReceivedSynch, "lastReceivedSynch",
                 "WorkflowCategoryLastReceivedSynch", Xml::In},
                {&WorkflowCategory::syncedWithServer, "syncedWithServer", nullptr, Xml::In},
                {&WorkflowCategory::categoryID, "categoryID", "WorkflowCategoryID"},
                {&WorkflowCategory::parentID, "parentID", "WorkflowCategoryParentID"},
                {&WorkflowCategory::name, "name", "WorkflowCategoryName"},
                {&WorkflowCategory::priority, "priority", "WorkflowCategoryPriority"},
                {&WorkflowCategory::defaultPipeline, "defaultPipeline", "PipelineDefault", Xml::In,
                 numberFlag},
                {&WorkflowCategory::defaultPipeline, "defaultPipeline", nullptr, Xml::Out},
                {&WorkflowCategory::pipelineType, "pipelineType", "PipelineType"},
                {&WorkflowCategory::pipelineInfo, "pipelineInfo", "PipelineXML", Xml::InOut, document},
                {&WorkflowCategory::modifiedBy, "modifiedBy", "WorkflowCategoryLastModifiedBy"},
                {&WorkflowCategory::modifiedOn, "modifiedOn", "WorkflowCategoryLastModifiedOn"},
                {&WorkflowCategory::deletedOn, "deletedOn", "WorkflowCategoryDeletedOn", Xml::In},
                {&WorkflowCategory::errorCode, "errorCode", nullptr, Xml::No},
                {&WorkflowCategory::studio, "studio", nullptr, Xml::No},
                {&WorkflowCategory::children, "children", nullptr, Xml::No},
            },
        .text = {"categoryID", "name", "priority", "modifiedOn", "errorCode"},
        .id = &WorkflowCategory::categoryID,
        .localID = &WorkflowCategory::localID,
        .idAttribute = false,
    };
    return table;
}

QString WorkflowCategory::toString() const {
    // The qualified name reaches the base version; a plain toString() would call this method again
    // without end.
    QString text = Record::toString();
    // Puts the studio just behind the first bracket, so "A[b" becomes "A[studio=North, b". Without
    // a bracket indexOf gives -1, the position becomes 0 and the studio goes to the front.
    return text.insert(text.indexOf(u'[') + 1, QStringLiteral("studio=%1, ").arg(studio->studioName));
}
