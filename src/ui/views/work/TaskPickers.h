#pragma once

#include "records/tasks/Task.h"

#include <functional>

class QObject;
class Shell;

// The texts for a task's or project's priority, employee, deadline and pipeline, and the pickers that change
// them. Rows and the editor share them.
class TaskPickers {
public:
    // Answers reach nobody once the asker is gone.
    TaskPickers(Shell &shell, QObject *asker)
        : m_shell(shell)
        , m_asker(asker) {}

    // All texts of a row, and the icon of its priority.
    QVariantMap texts(const Task &task) const;
    QString employee(const Task &task) const;
    QString deadline(const Task &task) const;
    QString pipeline(const Task &task) const;

    // Each writes what was picked into the task and then calls.
    using Changed = std::function<void()>;
    void choosePriority(const TaskPtr &task, Changed changed);
    void chooseEmployee(const TaskPtr &task, Changed changed);
    void chooseDeadline(const TaskPtr &task, Changed changed);
    void choosePipeline(const TaskPtr &task, Changed changed);

private:
    Shell &m_shell;
    QObject *m_asker;
};
