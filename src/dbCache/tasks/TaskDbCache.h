/*
 * Offers the reads, searches and added columns of tasks on top of RecordCache, which is given Task
 * and TaskDAO to work with. The public methods return nothing and answer through the callback they
 * are given. A paged search takes the same TaskSearch twice: once for the count, and once with an
 * offset and a limit for a page.
 */
#pragma once

#include "db/tasks/TaskDAO.h"
#include "dbCache/RecordCache.h"
#include "records/tasks/Task.h"

// The projects of a studio and their tasks, each with the sessions linked to it. TaskDAO tells what each read
// finds.
class TaskDbCache : public RecordCache<Task, TaskDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

    void getProjects(const StudioPtr &studio, SelectCallback<Records> selectCallback);
    void getAllTasks(const StudioPtr &studio, SelectCallback<Records> selectCallback);
    void getAllIncompleteProjects(const StudioPtr &studio, SelectCallback<Records> selectCallback);
    void getAllIncompleteTasks(const StudioPtr &studio, SelectCallback<Records> selectCallback);
    // The project must not be null, for its taskID is what the query looks for.
    void getDataByParentID(const StudioPtr &studio, const TaskPtr &project,
                           SelectCallback<Records> selectCallback);
    void getTasks(const StudioPtr &studio, int parentID, SelectCallback<Records> selectCallback);
    void getDataByUserID(const StudioPtr &studio, int userID, SelectCallback<Records> selectCallback);
    void getDataByTimecardID(const StudioPtr &studio, int timeCardID, SelectCallback<Records> selectCallback);
    void getCountFindProjectOrTaskByName(const StudioPtr &studio, const TaskSearch &search,
                                         SelectCallback<int> selectCallback);
    void findProjectOrTaskByName(const StudioPtr &studio, const TaskSearch &search, int offset, int limit,
                                 SelectCallback<Records> selectCallback);

    // Adds the columns for reminders to an older database.
    void addTaskFiredAlert(SelectCallback<bool> selectCallback);
    // This column has no default, so tasks that exist already hold NULL in it, whereas the two
    // number columns give them 0.
    void addTaskTemplateGroupName(SelectCallback<bool> selectCallback);
    void addWorkflowIndex(SelectCallback<bool> selectCallback);

protected:
    // Sets dueOnDate from dueOn, then hands the same records to the base, whose task it returns.
    Async<> readOwnedRows(const RecordList &records) override;
};
