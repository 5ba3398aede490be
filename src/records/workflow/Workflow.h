#pragma once

#include "records/Lazy.h"
#include "records/Notifier.h"
#include "records/Record.h"

#include <QDateTime>

struct Invoice;
struct InvoiceProduct;
struct Role;
struct Studio;
struct User;
struct WorkflowCategory;

// An order or project on its way through a pipeline.
struct Workflow : RecordOf<Workflow> {
    static const RecordTable &describe();

    // Takes over the deadline into `dueOnDate`.
    void setDates();

    // Setters that notify the listeners of `changes`.
    void setCompleted(bool is) { changes.set(completed, "completed", is); }
    void setPipeline(const std::shared_ptr<WorkflowCategory> &category);
    void setPipelineStages(const QList<std::shared_ptr<WorkflowCategory>> &stages) {
        changes.set(pipelineStages, "pipelineStages", stages);
    }
    void setAccessRoles(const QList<std::shared_ptr<Role>> &roles) {
        changes.set(AccessRoles, "AccessRoles", roles);
    }

    Changes changes;
    int localID = 0;
    int orderID = 0;
    int parentID = 0;
    QString name;
    QString description;
    QString createdOn; // the decimal text of milliseconds since 1970, as are the next two
    QString dueOn;
    QString completedOn;
    QDateTime dueOnDate;
    bool completed = false;
    int priority = 0;
    double percentageCompleted = 0;
    int workflowCategoryID = 0;
    int workflowIndex = 0;
    int visibilityIndex = 0;
    int orderStatus = 0;
    int employeeID = 0;
    bool alertFired = false;
    Lazy<Studio> studio;
    Lazy<User> createdBy;
    Lazy<Invoice> invoice;
    Lazy<InvoiceProduct> invoiceProduct;
    Lazy<WorkflowCategory> pipeline;
    QList<std::shared_ptr<WorkflowCategory>> pipelineStages;
    QStringList projectChangeLog;
    QList<std::shared_ptr<Role>> AccessRoles; // who may see it
};
