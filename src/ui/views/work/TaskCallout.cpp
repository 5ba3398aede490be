/*
 * Collects the fields of a task or project in m_task and stores them on save(). The pickers write
 * straight into m_task, while the name arrives only with save(). The answer is committed from the
 * callback of the save, so the caller gets the stored record.
 */
#include "ui/views/work/TaskCallout.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/tasks/TaskDbCache.h"
#include "ui/Shell.h"

TaskCallout::TaskCallout(Shell &shell, bool ofProject, SelectCallback<TaskPtr> committed)
    : CalloutFor(std::move(committed))
    , m_shell(shell)
    , m_ofProject(ofProject)
    , m_task(std::make_shared<Task>()) {
    m_task->priority = 3;
    m_task->parentID = ofProject ? 0 : Task::NoProject;
}

void TaskCallout::loadTask(const TaskPtr &task) {
    // The record as given is kept beside the copy, since the save needs both.
    m_edited = task;
    m_task = task->copy();
}

void TaskCallout::save(const QString &name) {
    if (name.isEmpty()) {
        m_shell.popUps.open(std::make_unique<PopUpError>(
            QStringLiteral("Missing Task Name"), QStringLiteral("The task name is a required field")));
        return;
    }
    // A tap during the save must not change what is being written.
    const TaskPtr typed = m_task->copy();
    typed->name = name;
    typed->syncedWithServer = 0;
    typed->localModifiedBy = m_shell.application.user->username;
    const auto stored = [this](const RecordPtr &task) { commit(std::static_pointer_cast<Task>(task)); };
    // A new task has no earlier record, so it is passed as its own.
    m_saving.save(*m_shell.application.taskCache, typed, m_edited ? m_edited : typed, {this, stored},
                  QStringLiteral("What you typed is still here."));
}
