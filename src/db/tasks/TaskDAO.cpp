/*
 * Builds the SQL for projects and tasks, which share one table: a parent ID of 0 marks a project,
 * another value a task. The description tells the shared table code which columns, links and owned
 * rows there are. The reads go through one helper that puts a condition behind the text for live
 * rows, while a search gets its condition and values from the filter. The links between time cards
 * and projects stand in a table of their own, and are written and deleted directly.
 */
#include "db/tasks/TaskDAO.h"

#include "records/tasks/Task.h"

namespace {

// Both pieces begin with AND, since they are put behind a condition that is already there.
const QString Projects = QStringLiteral(" AND tbltasks.TaskParentID = 0");
const QString Tasks = QStringLiteral(" AND tbltasks.TaskParentID != 0");
// First the tasks of the service's projects, then the projects, then the tasks of none or of a local one.
const QString ByParent = QStringLiteral(" ORDER BY tbltasks.TaskParentID DESC");
// This ends in an ORDER BY, so it has to be the last piece: Projects or Tasks goes before it, and
// ByParent can't follow.
const QString Incomplete = QStringLiteral(" AND tbltasks.TaskCompletedOn IN ('', '0')"
                                          " AND tbltasks.TaskIsTemplate = 0"
                                          " ORDER BY tbltasks.TaskPriority DESC");

} // namespace

// The referrers are the columns that have to follow when the service's ID replaces a local one.
// The table itself is among them, because a task holds its project's key.
TableDescription TaskDAO::describe() {
    return {
        .table = "tbltasks",
        .entity = "Task",
        .one = "project or task",
        .many = "projects or tasks",
        .record = Task::describe(),
        .columns = {"TaskParentID", "TaskName", "TaskDescription", "TaskCreatedBy", "TaskCreatedDate",
                    "TaskDueDate", "TaskCompletedOn", "TaskPriority", "TaskIsTemplate", "TaskIsPrivate",
                    "SessionID", "UserID", "WorkflowID", "EmployeeID", "InvoiceProductID"},
        .lastColumns = {"TaskAlertFired", "TaskTemplateGroup", "WorkflowIndex", "InvoiceID", "SyncUniqueID"},
        .nameColumn = "TaskName",
        .searchOrder = "TaskParentID",
        // A new project goes up before its tasks, which then know its ID.
        .uploadOrder = "tbltasks.TaskParentID DESC",
        .reservedKey = Task::NoProject - 1,
        .isSent = true,
        .receivesTimeOfEdit = true,
        .referrers = {{"tbltasks", "TaskParentID"},
                      {"jtbltasksession", "TaskID"},
                      {"jtbltimecardproject", "ProjectID"},
                      {"tblemailmessages", "TaskID"}},
        .owned = {{.field = "sessions",
                   .name = "TaskSessions",
                   .table = "jtbltasksession",
                   .owner = "TaskID",
                   .columns = {"SessionID"}}},
    };
}

// The casts make the comparisons numeric: as texts, '900' would come after '1000'. The search's
// text isn't read here and has to be passed on separately.
SearchFilter TaskDAO::filter(const TaskSearch &search) {
    // A database from the service may hold the times as texts.
    SearchFilter filter{(search.wantTasks ? Tasks : Projects) +
                        QLatin1String(" AND CAST(tbltasks.TaskCompletedOn AS INTEGER) ") +
                        QLatin1String(search.wantCompleted ? "> 0" : "= 0")};
    // Condition and value are added together, which keeps the values in the order of the question
    // marks. With bounds of 100 and 200 the values are 100, 200; with 0 and 200 only the second
    // condition and 200 are added.
    const auto bound = [&](const char *condition, qint64 time) {
        if (time <= 0)
            return;
        filter.condition += QLatin1String(condition);
        filter.values += QList<SqlValue>{time};
    };
    bound(" AND CAST(tbltasks.TaskDueDate AS INTEGER) > ?", search.dueAfter);
    bound(" AND CAST(tbltasks.TaskDueDate AS INTEGER) < ?", search.dueBefore);
    return filter;
}

void TaskDAO::list(const char *operation, const QString &condition, const Studio &studio,
                   const QList<SqlValue> &values) {
    // The studio's values go first, since the condition with its own question marks stands behind
    // the live text.
    query(operation, texts().select + QLatin1String("WHERE ") + texts().live + condition + u';',
          texts().scope(studio) + values);
}

void TaskDAO::getData(const Studio &studio) {
    list("getData", ByParent, studio);
}

void TaskDAO::getProjects(const Studio &studio) {
    list("getProjects", Projects, studio);
}

void TaskDAO::getAllTasks(const Studio &studio) {
    list("getAllTasks", Tasks + ByParent, studio);
}

void TaskDAO::getAllIncompleteProjects(const Studio &studio) {
    list("getAllIncompleteProjects", Projects + Incomplete, studio);
}

void TaskDAO::getAllIncompleteTasks(const Studio &studio) {
    list("getAllIncompleteTasks", Tasks + Incomplete, studio);
}

// A parentID of 0 would give the projects instead.
void TaskDAO::getTasks(const Studio &studio, int parentID) {
    list("getTasks", QStringLiteral(" AND tbltasks.TaskParentID = ?"), studio, {parentID});
}

void TaskDAO::getDataByParentID(const Studio &studio, int parentID) {
    list("getDataByParentID",
         QStringLiteral(" AND tbltasks.TaskParentID = ? AND tbltasks.TaskIsTemplate = 0"), studio,
         {parentID});
}

void TaskDAO::getDataByUserID(const Studio &studio, int userID) {
    list("getDataByUserID", QStringLiteral(" AND tbltasks.UserID = ?") + ByParent, studio, {userID});
}

// IN gives a project once, even if the card is linked to it twice.
void TaskDAO::getDataByTimecardID(const Studio &studio, int timeCardID) {
    list("getDataByTimecardID",
         QStringLiteral(" AND tbltasks.TaskID IN (SELECT ProjectID FROM main.jtbltimecardproject"
                        " WHERE TimeCardID = ?)") +
             ByParent,
         studio, {timeCardID});
}

// Adds only a link. Older links of the card stay until deleteAllTasksForTimeCard() removes them.
void TaskDAO::createTimeCardTask(int timeCardID, int projectID) {
    insertRow("createTimeCardTask", "jtbltimecardproject",
              {{"TimeCardID", timeCardID}, {"ProjectID", projectID}});
}

// Deletes the links of the card, not the projects to which they lead.
void TaskDAO::deleteAllTasksForTimeCard(int timeCardID) {
    deleteRows("deleteAllTasksForTimeCard", "jtbltimecardproject", {{"TimeCardID", timeCardID}});
}
