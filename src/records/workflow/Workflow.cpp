/*
 * Ties the fields of an order or project to their names and XML rules, and holds the two setters
 * that need more than a plain assignment. The table returned by describe() is static and shared by
 * all records of this type, while setPipeline and setDates work on a single record. The includes
 * complete types that the header only declares.
 */
#include "records/workflow/Workflow.h"

#include "platform/text/Numbers.h"
#include "records/RecordTable.h"
#include "records/addressbook/User.h"
#include "records/authentication/Role.h"
#include "records/financial/Invoice.h"
#include "records/financial/InvoiceProduct.h"
#include "records/global/Studio.h"
#include "records/workflow/WorkflowCategory.h"

const RecordTable &Workflow::describe() {
    // Builds rules that set nothing but the element name, for rows that need no other rule.
    static const auto element = [](const char *name) { return FieldRules{.element = name}; };
    // createdBy has two rows because its XML differs by direction: it is read under
    // "WorkflowCreatedBy" and written with the element "User". Both point to the same member, so a
    // change of its type or name concerns both. The few list has all the names of the text list
    // and adds completed, employeeID, alertFired and invoice.
    static const RecordTable table{
        .name = "Workflow",
        .fields =
            {
                {&Workflow::orderID, "orderID", "WorkflowID"},
                {&Workflow::parentID, "parentID", "WorkflowParentID"},
                {&Workflow::name, "name", "WorkflowName"},
                {&Workflow::description, "description", "WorkflowDescription"},
                {&Workflow::dueOn, "dueOn", "WorkflowDueDate"},
                {&Workflow::alertFired, "alertFired"},
                {&Workflow::completedOn, "completedOn", "WorkflowCompletedOn"},
                {&Workflow::completed, "completed"},
                {&Workflow::priority, "priority", "WorkflowPriority"},
                {&Workflow::employeeID, "employeeID", "EmployeeID"},
                {&Workflow::createdOn, "createdOn", "WorkflowCreatedDate"},
                {&Workflow::createdBy, "createdBy", "WorkflowCreatedBy", Xml::In},
                {&Workflow::createdBy, "createdBy", nullptr, Xml::Out, element("User")},
                {&Workflow::studio, "studio", nullptr, Xml::InOut, {.element = "Studio", .around = "()"}},
                {&Workflow::invoice, "invoice", "InvoiceID", Xml::InOut, element("Invoice")},
                {&Workflow::invoiceProduct, "invoiceProduct", "InvoiceProductID", Xml::Out,
                 element("InvoiceProduct")},
                {&Workflow::percentageCompleted, "percentageCompleted", "WorkflowPercentageCompleted",
                 Xml::No},
                {&Workflow::workflowCategoryID, "workflowCategoryID", "WorkflowCategoryID", Xml::No},
                {&Workflow::workflowIndex, "workflowIndex", "WorkflowIndex", Xml::No},
                {&Workflow::visibilityIndex, "visibilityIndex", "WorkflowVisibilityIndex", Xml::No},
                {&Workflow::orderStatus, "orderStatus", "WorkflowOrderStatus", Xml::No},
                {&Workflow::pipeline, "pipeline", nullptr, Xml::No},
                {&Workflow::pipelineStages, "pipelineStages", nullptr, Xml::No},
                {&Workflow::projectChangeLog, "projectChangeLog", nullptr, Xml::No},
                {&Workflow::AccessRoles, "AccessRoles", nullptr, Xml::No},
                {&Workflow::modifiedBy, "modifiedBy", "WorkflowLastModifiedBy", Xml::No},
                {&Workflow::modifiedOn, "modifiedOn", "WorkflowLastModifiedOn", Xml::No},
                {&Workflow::deletedOn, "deletedOn", "WorkflowDeletedOn", Xml::No},
                {&Workflow::lastSentSynch, "lastSentSynch", "WorkflowLastSentSynch", Xml::No},
                {&Workflow::lastReceivedSynch, "lastReceivedSynch", "WorkflowLastReceivedSynch", Xml::No},
                {&Workflow::localModifiedBy, "localModifiedBy", "WorkflowLocalLastModifiedBy", Xml::No},
                {&Workflow::localModifiedOn, "localModifiedOn", "WorkflowLocalLastModifiedOn", Xml::No},
                {&Workflow::localDeletedOn, "localDeletedOn", "WorkflowLocalDeletedOn", Xml::No},
            },
        .text = {"studio", "orderID", "parentID", "name", "description", "createdBy", "createdOn", "dueOn",
                 "completedOn", "priority"},
        .few = {"orderID", "parentID", "name", "description", "createdOn", "dueOn", "completedOn",
                "completed", "priority", "employeeID", "alertFired", "createdBy", "studio", "invoice"},
        .id = &Workflow::orderID,
        .localID = &Workflow::localID,
    };
    return table;
}

// The other setters hand their field straight to changes.set, but pipeline is a Lazy, so a plain
// pointer copy stands in for it. The last line writes the copy back, which means pipeline itself
// changes only after set has returned.
void Workflow::setPipeline(const WorkflowCategoryPtr &category) {
    WorkflowCategoryPtr current = pipeline;
    changes.set(current, "pipeline", category);
    pipeline = current;
}

// Has to be called again after dueOn changes, since nothing here keeps the two fields in step. The
// text "86400000" becomes the moment one day after the start of 1970, expressed in local time. An
// empty dueOn leaves dueOnDate as it was.
void Workflow::setDates() {
    if (!dueOn.isEmpty())
        dueOnDate = QDateTime::fromMSecsSinceEpoch(numbers::toInt64(dueOn.toStdString()));
}
