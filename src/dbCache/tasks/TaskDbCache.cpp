/*
 * Turns the reads of tasks into DAO queries that run through RecordCache. A method wraps its query
 * in a lambda for readRecords(), and typed() adapts the caller's callback. Searches go to the
 * base's paged methods with a filter from TaskDAO, and new columns go to addColumns().
 * readOwnedRows() completes the tasks of a read before the base adds what belongs to them.
 */
#include "dbCache/tasks/TaskDbCache.h"

#include "platform/text/Numbers.h"

void TaskDbCache::getProjects(const StudioPtr &studio, SelectCallback<Records> selectCallback) {
    // The lambda holds copies of its arguments, the studio pointer included, so it doesn't depend
    // on the caller's variables. It does use this cache, which must still exist when it runs.
    readRecords([=, this] { dao().getProjects(*studio); }, typed(selectCallback));
}

void TaskDbCache::getAllTasks(const StudioPtr &studio, SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getAllTasks(*studio); }, typed(selectCallback));
}

void TaskDbCache::getAllIncompleteProjects(const StudioPtr &studio, SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getAllIncompleteProjects(*studio); }, typed(selectCallback));
}

void TaskDbCache::getAllIncompleteTasks(const StudioPtr &studio, SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getAllIncompleteTasks(*studio); }, typed(selectCallback));
}

void TaskDbCache::getDataByParentID(const StudioPtr &studio, const TaskPtr &project,
                                    SelectCallback<Records> selectCallback) {
    // The ID is taken from the project when the lambda runs, not at the call, so a change in
    // between counts. getTasks() copies its number at the call.
    readRecords([=, this] { dao().getDataByParentID(*studio, project->taskID); }, typed(selectCallback));
}

void TaskDbCache::getTasks(const StudioPtr &studio, int parentID, SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getTasks(*studio, parentID); }, typed(selectCallback));
}

void TaskDbCache::getDataByUserID(const StudioPtr &studio, int userID,
                                  SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getDataByUserID(*studio, userID); }, typed(selectCallback));
}

void TaskDbCache::getDataByTimecardID(const StudioPtr &studio, int timeCardID,
                                      SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getDataByTimecardID(*studio, timeCardID); }, typed(selectCallback));
}

void TaskDbCache::getCountFindProjectOrTaskByName(const StudioPtr &studio, const TaskSearch &search,
                                                  SelectCallback<int> selectCallback) {
    // The same text and filter as in findProjectOrTaskByName(), so that the count fits the pages:
    // change both together.
    getCountFindByNamePaged(studio, search.text, std::move(selectCallback), TaskDAO::filter(search));
}

void TaskDbCache::findProjectOrTaskByName(const StudioPtr &studio, const TaskSearch &search, int offset,
                                          int limit, SelectCallback<Records> selectCallback) {
    findByNamePaged(studio, search.text, offset, limit, std::move(selectCallback), TaskDAO::filter(search));
}

void TaskDbCache::addTaskFiredAlert(SelectCallback<bool> selectCallback) {
    addColumns({{"TaskAlertFired", "INTEGER DEFAULT 0"}}, std::move(selectCallback));
}

void TaskDbCache::addTaskTemplateGroupName(SelectCallback<bool> selectCallback) {
    addColumns({{"TaskTemplateGroup", "VARCHAR(255)"}}, std::move(selectCallback));
}

void TaskDbCache::addWorkflowIndex(SelectCallback<bool> selectCallback) {
    addColumns({{"WorkflowIndex", "INTEGER DEFAULT 0"}}, std::move(selectCallback));
}

Async<> TaskDbCache::readOwnedRows(const RecordList &records) {
    for (const RecordPtr &record : records) {
        const auto task = std::static_pointer_cast<Task>(record);
        // dueOn is text that holds milliseconds since 1970, and dueOnDate is derived from it:
        // "86400000" gives the start of 2 January 1970 in UTC, held as local time.
        task->dueOnDate = QDateTime::fromMSecsSinceEpoch(numbers::toInt64(task->dueOn.toStdString()));
    }
    return RecordCache::readOwnedRows(records);
}
