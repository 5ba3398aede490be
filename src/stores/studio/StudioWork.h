/*
 * Holds the work side of a studio's data in observable collections, and offers the operations on
 * them as small callable members, each bound to one collection. Only what needs more than a plain
 * list operation is a method of its own: setting due dates, naming subtasks and choosing a pay
 * period. The virtual base lets this store be combined with others that share one `Notifier`.
 */
#pragma once

#include "records/employee/EmployeeSettings.h"
#include "records/employee/PayPeriod.h"
#include "records/employee/TimeCard.h"
#include "records/tasks/Task.h"
#include "records/workflow/Workflow.h"
#include "records/workflow/WorkflowCategory.h"
#include "stores/lists/Operations.h"

// Inline, because several sources may include this header and each then contains the definition.
inline int keyOf(const PayPeriod &period) {
    return period.payPeriodID;
}

// The studio's tasks and workflows, and its employees' time cards and pay periods.
struct StudioWork : virtual Notifier {
    using PayPeriodPtr = std::shared_ptr<PayPeriod>;

    // Members are initialised in the order of their declaration, so the collections already exist
    // when the operations below are given them. Keep them above.
    RecordCollection<Task> tasks{*this, "tasks"};
    RecordCollection<Task> subtasks{*this, "subtasks"};
    RecordCollection<WorkflowCategory> workflowCategories{*this, "workflowCategories"};
    RecordCollection<Workflow> workflows{*this, "workflows"};
    RecordCollection<Workflow> subworkflows{*this, "subworkflows"};
    RecordCollection<TimeCard> timeCards{*this, "timeCards"};
    RecordCollection<PayPeriod> payPeriods{*this, "payPeriods"};
    // Starts with a default object instead of null, so it can be read before any settings have
    // been loaded.
    Observable<std::shared_ptr<EmployeeSettings>> employeeSettings{*this, "employeeSettings",
                                                                   std::make_shared<EmployeeSettings>()};

    ReplaceAll<Task> updateTaskColl{tasks};
    LastIndex<Task> getTaskIndex{tasks};
    // Both set the task's `dueOnDate` from its `dueOn`.
    void addTask(const TaskPtr &task);
    // A method and not an `Update` member, because the due date must be set before the collection
    // gets the task.
    void updateTask(const TaskPtr &task);
    // Subtasks take the name of their task.
    void updateSubtaskColl(const QList<TaskPtr> &records);
    LastIndex<Task> getSubtaskIndex{subtasks};

    ReplaceAll<WorkflowCategory> updateWorkflowCategoryColl{workflowCategories};
    LastIndex<WorkflowCategory> getWorkflowCategoryIndex{workflowCategories};

    ReplaceAll<Workflow> updateWorkflowColl{workflows};
    LastIndex<Workflow> getWorkflowIndex{workflows};
    MergePage<Workflow> addWorkflow{workflows};
    RemovePage<Workflow> removeLimitedWorkflow{workflows};
    ReplaceAll<Workflow> updateSubWorkflowColl{subworkflows};
    LastIndex<Workflow> getSubWorkflowIndex{subworkflows};

    ReplaceAll<TimeCard> updateTimeCardsColl{timeCards};
    LastIndex<TimeCard> getTimeCardIndex{timeCards};
    LastIndexByID<TimeCard> getTimeCardIndexByID{timeCards};
    LastByIDOrNew<TimeCard> getTimeCardByID{timeCards};
    Update<TimeCard> updateTimeCard{timeCards};
    Append<TimeCard> addTimeCard{timeCards};
    Remove<TimeCard> removeTimeCardFromColl{timeCards};

    ReplaceAll<PayPeriod> updatePayPeriodsColl{payPeriods};
    LastIndex<PayPeriod> getPayPeriodIndex{payPeriods};
    LastIndexByID<PayPeriod> getPayPeriodIndexByID{payPeriods};
    Append<PayPeriod> addPayPeriod{payPeriods};
    // Of the periods around that time, the one that ends last; a new one when there is none.
    PayPeriodPtr getPayPeriodByDate(double time) const;
    // Takes the time from the device's clock, so a wrong clock gives another period.
    PayPeriodPtr getCurrentPayPeriod() const;
};
