/*
 * Derives fields of tasks and subtasks as they enter the collections, and picks the pay period for
 * a moment.
 */
#include "stores/studio/StudioWork.h"

#include "platform/device/Device.h"
#include "platform/text/Numbers.h"

namespace {

// `dueOn` holds milliseconds since 1970 as text.
void setDueDate(Task &task) {
    task.dueOnDate = QDateTime::fromMSecsSinceEpoch(numbers::toInt64(task.dueOn.toStdString()));
}

} // namespace

void StudioWork::addTask(const TaskPtr &task) {
    setDueDate(*task);
    tasks.append(task);
}

void StudioWork::updateTask(const TaskPtr &task) {
    setDueDate(*task);
    tasks.update(task);
}

void StudioWork::updateSubtaskColl(const QList<TaskPtr> &records) {
    subtasks.replaceAll(records);
    // The name is copied now, so the tasks must be loaded first; without a parent, `ParentName`
    // stays as it came.
    for (const TaskPtr &subtask : *subtasks)
        if (const TaskPtr task = tasks.firstByID(subtask->parentID))
            subtask->ParentName = task->name;
}

StudioWork::PayPeriodPtr StudioWork::getPayPeriodByDate(double time) const {
    auto best = std::make_shared<PayPeriod>();
    for (const PayPeriodPtr &period : *payPeriods)
        if (period->start <= time && time <= period->end && period->end > best->end)
            best = period;
    // At time 50, periods 0–60 and 40–90 both match and the second wins.
    return best;
}

StudioWork::PayPeriodPtr StudioWork::getCurrentPayPeriod() const {
    return getPayPeriodByDate(static_cast<double>(device().now()));
}
