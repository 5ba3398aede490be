/*
 * Keeps a selection of two list positions, one for the pipeline and one for its stage, and turns
 * it into the single category that is committed. Position 0 among the stages stands for the
 * pipeline itself, so stage positions are one higher than those in the pipeline's children. The
 * pipelines are copied from the lookup lists at construction.
 */
#include "ui/views/work/PipelineCallout.h"

#include "app/KestrowMobilePOS.h"
#include "ui/Shell.h"

namespace {

qsizetype placeOf(const QList<WorkflowCategoryPtr> &categories, int id) {
    for (qsizetype i = 0; i < categories.size(); ++i)
        if (categories[i]->categoryID == id)
            return i;
    return -1;
}

QStringList namesOf(const QList<WorkflowCategoryPtr> &categories) {
    QStringList names;
    for (const WorkflowCategoryPtr &category : categories)
        names.append(category->name);
    return names;
}

} // namespace

PipelineCallout::PipelineCallout(Shell &shell, SelectCallback<WorkflowCategoryPtr> committed)
    : CalloutFor(std::move(committed))
    , m_shell(shell)
    , m_pipelines(shell.application.lists.pipelinesListA) {}

void PipelineCallout::loadPipelineID(int id) {
    const WorkflowCategoryPtr known = m_shell.application.lists.pipelineDictionaryFunction(id);
    if (!known)
        return;
    // A category without a parent is a pipeline itself; for a stage, the parent is looked up
    // instead.
    m_pipeline = static_cast<int>(placeOf(m_pipelines, known->parentID == 0 ? id : known->parentID));
    // With children 8 and 9, ID 9 is found at 1 and gives stage 2. The pipeline's own ID isn't
    // among its children, so -1 + 1 gives 0, "No stage".
    m_stage = m_pipeline < 0 ? 0 : static_cast<int>(placeOf(m_pipelines[m_pipeline]->children, id)) + 1;
}

QStringList PipelineCallout::pipelines() const {
    return namesOf(m_pipelines);
}

QStringList PipelineCallout::stages() const {
    const WorkflowCategoryPtr pipeline = m_pipelines.value(m_pipeline);
    if (!pipeline || pipeline->children.isEmpty())
        return {};
    return QStringList{QStringLiteral("No stage")} + namesOf(pipeline->children);
}

void PipelineCallout::selectPipeline(int index) {
    // Choosing the same pipeline again keeps the stage, which would otherwise fall back to "No
    // stage".
    if (index == m_pipeline)
        return;
    m_pipeline = index;
    m_stage = 0;
    emit changed();
}

WorkflowCategoryPtr PipelineCallout::chosen() const {
    const WorkflowCategoryPtr pipeline = m_pipelines.value(m_pipeline);
    // value() gives a null pointer for a position outside the list, such as the initial -1, and
    // ok() then asks for a pipeline.
    return pipeline && m_stage > 0 ? pipeline->children.value(m_stage - 1) : pipeline;
}

void PipelineCallout::ok() {
    if (const WorkflowCategoryPtr category = chosen())
        commit(category);
    else
        m_shell.popUps.open(std::make_unique<PopUpError>(QStringLiteral("Pipeline Not Selected"),
                                                         QStringLiteral("Please select a pipeline")));
}
