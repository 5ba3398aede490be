/*
 * Describes a task to the record system and keeps its due date in two forms: dueOn, a text of
 * milliseconds since 1970, and dueOnDate, a date and time. A new task starts with the present
 * moment. After dueOn has been given a value, setDates() must be called to bring dueOnDate into
 * line.
 */
#include "records/tasks/Task.h"

#include "platform/device/Device.h"
#include "platform/text/Numbers.h"
#include "records/RecordTable.h"
#include "records/addressbook/User.h"
#include "records/global/Studio.h"

const RecordTable &Task::describe() {
    // The service writes its flags as "1" and takes them as "true".
    static const FieldRules numberFlag{.numberFlag = true};
    // Used for createdBy alone: the creator appears as a User element that is limited to the ID.
    static const FieldRules creator{.element = "User", .replaces = true, .onlyID = true};
    // The two flags have a row for each direction, because reading needs the number rule and
    // writing doesn't. A parentID equal to NoProject stands for no parent. Unlike the supplier
    // tables, this one also lists localID as a field. errorCode shows that .text doesn't depend on
    // the XML: it is part of the text form but marked Xml::No.
    static const RecordTable table{
        .name = "Task",
        .fields =
            {
                {&Task::syncID, "syncID", "SyncUniqueID", Xml::No},
                {&Task::localID, "localID"},
                {&Task::localModifiedBy, "localModifiedBy", "TaskLocalLastModifiedBy"},
                {&Task::localModifiedOn, "localModifiedOn", "TaskLocalLastModifiedOn"},
                {&Task::localDeletedOn, "localDeletedOn", "TaskLocalDeletedOn"},
                {&Task::lastSentSynch, "lastSentSynch", "TaskLastSentSynch"},
                {&Task::lastReceivedSynch, "lastReceivedSynch", "TaskLastReceivedSynch"},
                {&Task::syncedWithServer, "syncedWithServer"},
                {&Task::taskID, "taskID", "TaskID"},
                {"studioID", nullptr,
                 [](const Record &task, XmlElement element) {
                     // This row has no member behind it, so a function writes its content: the
                     // studio's name, under the name studioID. The cast holds because the table
                     // describes tasks only. The task's studio must be present by then.
                     xml::addText(element, static_cast<const Task &>(task).studio->studioName);
                 }},
                {&Task::parentID,
                 "parentID",
                 "TaskParentID",
                 Xml::InOut,
                 {.refersTo = "Task", .none = NoProject}},
                {&Task::name, "name", "TaskName"},
                {&Task::description, "description", "TaskDescription"},
                {&Task::createdBy, "createdBy", "TaskCreatedBy", Xml::InOut, creator},
                {&Task::createdOn, "createdOn", "TaskCreatedDate"},
                {&Task::dueOn, "dueOn", "TaskDueDate"},
                {&Task::completedOn, "completedOn", "TaskCompletedOn"},
                {&Task::priority, "priority", "TaskPriority"},
                {&Task::taskTemplate, "taskTemplate", "TaskIsTemplate", Xml::In, numberFlag},
                {&Task::taskTemplate, "taskTemplate", nullptr, Xml::Out},
                {&Task::invoiceProductID, "invoiceProductID", "InvoiceProductID"},
                {&Task::taskPrivate, "taskPrivate", "TaskIsPrivate", Xml::In, numberFlag},
                {&Task::taskPrivate, "taskPrivate", nullptr, Xml::Out},
                {&Task::templateGroupName, "templateGroupName", "TaskTemplateGroup"},
                {&Task::sessionID, "sessionID", "SessionID", Xml::InOut, {.refersTo = "Session"}},
                {&Task::userID, "userID", "UserID", Xml::InOut, {.refersTo = "User"}},
                {&Task::workflowID, "workflowID", "WorkflowID", Xml::InOut, {.refersTo = "WorkflowCategory"}},
                {&Task::employeeID, "employeeID", "EmployeeID", Xml::InOut, {.refersTo = "User"}},
                {&Task::deletedOn, "deletedOn", "TaskDeletedOn"},
                {&Task::modifiedBy, "modifiedBy", "TaskLastModifiedBy"},
                {&Task::modifiedOn, "modifiedOn", "TaskLastModifiedOn"},
                {&Task::studio, "studio", nullptr, Xml::InOut, {.element = "Studio", .around = "()"}},
                {&Task::workflowIndex,
                 "workflowIndex",
                 "WorkflowIndex",
                 Xml::No,
                 {.refersTo = "WorkflowCategory"}},
                {&Task::invoiceID, "invoiceID", "InvoiceID", Xml::No, {.refersTo = "Invoice"}},
                {&Task::alertFired, "alertFired", "TaskAlertFired", Xml::No},
                {&Task::sessions, "sessions", nullptr, Xml::No, {.refersTo = "Session"}},
                {&Task::errorCode, "errorCode", nullptr, Xml::No},
            },
        .text = {"studio", "taskID", "parentID", "name", "description", "createdBy", "createdOn", "dueOn",
                 "completedOn", "priority", "modifiedBy", "modifiedOn", "errorCode"},
        .id = &Task::taskID,
        .localID = &Task::localID,
        .knownBy = {"createdOn"},
        .idAttribute = false,
    };
    return table;
}

Task::Task() {
    // The clock is read once, so that both values below stand for the same moment.
    const qint64 now = device().now();
    createdOn = numbers::toText(now);
    dueOnDate = QDateTime::fromMSecsSinceEpoch(now);
}

// An empty dueOn leaves dueOnDate as it was, which for a new task is its time of creation. A dueOn
// of "86400000" gives the start of 2 January 1970 in UTC, held as local time.
void Task::setDates() {
    if (!dueOn.isEmpty())
        dueOnDate = QDateTime::fromMSecsSinceEpoch(numbers::toInt64(dueOn.toStdString()));
}
