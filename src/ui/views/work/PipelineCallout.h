#pragma once

#include "records/workflow/WorkflowCategory.h"
#include "ui/callouts/Callout.h"

#include <QStringList>

class Shell;

// Asks for a pipeline, or for one of its stages.
class PipelineCallout : public CalloutFor<WorkflowCategoryPtr> {
    Q_OBJECT
    Q_PROPERTY(QStringList pipelines READ pipelines CONSTANT)
    Q_PROPERTY(QStringList stages READ stages NOTIFY changed)
    Q_PROPERTY(int pipeline READ pipeline NOTIFY changed)
    Q_PROPERTY(int stage READ stage NOTIFY changed)

public:
    PipelineCallout(Shell &shell, SelectCallback<WorkflowCategoryPtr> committed);

    QString qml() const override { return QStringLiteral("views/work/PipelineCallout.qml"); }
    QString title() const override { return QStringLiteral("Select Pipeline"); }

    // Selects the pipeline or stage that is chosen already.
    void loadPipelineID(int id);

    QStringList pipelines() const;
    // The stages of the chosen pipeline, after "No stage" for the pipeline itself.
    QStringList stages() const;
    int pipeline() const { return m_pipeline; }
    int stage() const { return m_stage; }

    Q_INVOKABLE void selectPipeline(int index);
    Q_INVOKABLE void selectStage(int index) { m_stage = index; }
    Q_INVOKABLE void ok();

signals:
    void changed();

private:
    WorkflowCategoryPtr chosen() const;

    Shell &m_shell;
    const QList<WorkflowCategoryPtr> m_pipelines;
    int m_pipeline = -1;
    int m_stage = 0;
};
