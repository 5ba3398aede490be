#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct InternalError;
struct Studio;

// A pipeline, through whose stages the studio moves its work, or one of these stages.
struct WorkflowCategory : RecordOf<WorkflowCategory> {
    static const RecordTable &describe();

    QString toString() const override;

    // The types of pipelines, by what moves through them.
    static inline const QString TYP_CLIENT = QStringLiteral("clienttracking");
    static inline const QString TYP_EVENT = QStringLiteral("eventtracking");
    static inline const QString TYP_ORDER = QStringLiteral("ordertracking");
    static inline const QString TYP_PROJ = QStringLiteral("projecttracking");
    static inline const QString TYP_SERV = QStringLiteral("service");
    static inline const QString TYP_PROD = QStringLiteral("product");

    int localID = 0;
    int categoryID = 0;
    int parentID = 0; // 0 for a pipeline, the pipeline of a stage
    QString name;
    int priority = 1; // the place in the list, lowest first
    bool defaultPipeline = false;
    QString pipelineType;                   // one of the types above
    QString pipelineInfo;                   // a document of the service, carried as it is
    std::shared_ptr<InternalError> dbError; // of the last write that failed
    Lazy<Studio> studio;
    QList<std::shared_ptr<WorkflowCategory>> children; // a pipeline's stages, by priority
};

using WorkflowCategoryPtr = std::shared_ptr<WorkflowCategory>;
