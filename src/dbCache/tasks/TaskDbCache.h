#pragma once

#include "db/tasks/TaskDAO.h"
#include "dbCache/RecordCache.h"
#include "records/tasks/Task.h"

// The projects of a studio and their tasks, each with the sessions linked to it.
class TaskDbCache : public RecordCache<Task, TaskDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

    void getProjects(const StudioPtr &studio, SelectCallback<Records> selectCallback);
    // What is still to do, the most urgent first; templates aren't.
    void getAllIncompleteProjects(const StudioPtr &studio, SelectCallback<Records> selectCallback);
    void getAllIncompleteTasks(const StudioPtr &studio, SelectCallback<Records> selectCallback);
    // The tasks of a project, completed ones included.
    void getDataByParentID(const StudioPtr &studio, const TaskPtr &project,
                           SelectCallback<Records> selectCallback);
    void getCountFindProjectOrTaskByName(const StudioPtr &studio, const TaskSearch &search,
                                         SelectCallback<int> selectCallback);
    void findProjectOrTaskByName(const StudioPtr &studio, const TaskSearch &search, int offset, int limit,
                                 SelectCallback<Records> selectCallback);

protected:
    Async<> readOwnedRows(const RecordList &records) override;
};
