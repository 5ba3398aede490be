/*
 * Turns a task's stored values into display texts and opens a callout to change each of them.
 * Every picker follows the same path: it starts from the task's present value, and its answer is
 * written into that same task before `changed` is called. Storing the task is left to the caller,
 * which can do it in `changed`. The callbacks hold the task by shared pointer, so it lives until
 * the callout is answered or dropped.
 */
#include "ui/views/work/TaskPickers.h"

#include "app/KestrowMobilePOS.h"
#include "records/workflow/WorkflowCategory.h"
#include "ui/Shell.h"
#include "ui/callouts/NumberStepperCallout.h"
#include "ui/callouts/SelectDate.h"
#include "ui/callouts/SingleListCallout.h"
#include "ui/views/work/PipelineCallout.h"

QVariantMap TaskPickers::texts(const Task &task) const {
    static const QString icons[] = {"keyboard_double_arrow_down", "keyboard_arrow_down", "drag_handle",
                                    "keyboard_arrow_up", "keyboard_double_arrow_up"};
    // Priorities 1 to 5 become positions 0 to 4, so 3 gives "drag_handle". Anything else takes the
    // first icon rather than reading outside the array.
    const bool isKnown = task.priority >= 1 && task.priority <= 5;
    return {{"name", task.name},
            {"priority", QString::number(task.priority)},
            {"priorityIcon", icons[isKnown ? task.priority - 1 : 0]},
            {"employee", employee(task)},
            {"deadline", deadline(task)},
            {"pipeline", pipeline(task)}};
}

QString TaskPickers::employee(const Task &task) const {
    for (const UserPtr &user : m_shell.application.lists.employees)
        if (user->userID == task.employeeID)
            return user->fullName();
    // An ID that isn't in the list gives an empty text.
    return {};
}

QString TaskPickers::deadline(const Task &task) const {
    return task.dueOn.isEmpty() ? QString()
                                : m_shell.application.settings.intFormatter(task.dueOn.toLongLong());
}

QString TaskPickers::pipeline(const Task &task) const {
    const auto pipeline = m_shell.application.lists.pipelineDictionaryFunction(task.workflowID);
    return pipeline ? pipeline->name : QString();
}

void TaskPickers::choosePriority(const TaskPtr &task, Changed changed) {
    const auto take = [=](double priority) {
        // The stepper answers with a double, but the priority is a whole number.
        task->priority = qRound(priority);
        changed();
    };
    auto picker = std::make_unique<NumberStepperCallout>(m_shell, SelectCallback<double>{m_asker, take});
    picker->heading = QStringLiteral("Select Priority");
    picker->amount = QString::number(task->priority);
    // The upper limit matches the five icons in texts().
    picker->setMax(5);
    m_shell.callouts.push(std::move(picker));
}

void TaskPickers::chooseEmployee(const TaskPtr &task, Changed changed) {
    const auto take = [=](const QList<RecordPtr> &chosen) {
        // No choice is stored as 0, which removes the employee.
        task->employeeID = chosen.isEmpty() ? 0 : chosen.last()->getID();
        changed();
    };
    const QList<UserPtr> &employees = m_shell.application.lists.employees;
    // Stays empty when the task's employee isn't in the list, so the picker then opens without a
    // selection.
    QList<UserPtr> selected;
    for (const UserPtr &user : employees)
        if (user->userID == task->employeeID)
            selected.append(user);
    auto picker = std::make_unique<SingleListCallout>(QStringLiteral("Employee"),
                                                      SelectCallback<QList<RecordPtr>>{m_asker, take});
    picker->show(employees, selected);
    m_shell.callouts.push(std::move(picker));
}

void TaskPickers::chooseDeadline(const TaskPtr &task, Changed changed) {
    const auto take = [=](const QDateTime &date) {
        // Stored as decimal text in milliseconds since 1970, the form that deadline() reads back:
        // a day after the epoch's start is "86400000".
        task->dueOn = QString::number(date.toMSecsSinceEpoch());
        changed();
    };
    // A task without a deadline gives an invalid date here, not the year 1970.
    const QDateTime start =
        task->dueOn.isEmpty() ? QDateTime() : QDateTime::fromMSecsSinceEpoch(task->dueOn.toLongLong());
    m_shell.callouts.push(std::make_unique<SelectDate>(SelectCallback<QDateTime>{m_asker, take}, start));
}

void TaskPickers::choosePipeline(const TaskPtr &task, Changed changed) {
    const auto take = [=](const WorkflowCategoryPtr &pipeline) {
        // Needs no null test, since PipelineCallout commits only a category that it has found.
        task->workflowID = pipeline->categoryID;
        changed();
    };
    auto picker =
        std::make_unique<PipelineCallout>(m_shell, SelectCallback<WorkflowCategoryPtr>{m_asker, take});
    picker->loadPipelineID(task->workflowID);
    m_shell.callouts.push(std::move(picker));
}
