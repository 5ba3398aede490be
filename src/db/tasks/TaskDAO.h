#pragma once

#include "db/TableDAO.h"

// The conditions of a search for projects or tasks. Deadlines lie between the two bounds, not on them; 0 is
// no bound.
struct TaskSearch {
    bool wantTasks = false; // or projects
    bool wantCompleted = false;
    QString text = {};
    qint64 dueAfter = 0;
    qint64 dueBefore = 0;
};

// The projects of a studio and their tasks.
struct TaskDAO : TableDAOOf<TaskDAO> {
    static TableDescription describe();
    static SearchFilter filter(const TaskSearch &search);

    void getData(const Studio &studio) override;
    void getProjects(const Studio &studio);
    void getAllTasks(const Studio &studio);
    // Open projects and tasks without templates, the most urgent first.
    void getAllIncompleteProjects(const Studio &studio);
    void getAllIncompleteTasks(const Studio &studio);
    // The tasks of a project, completed ones included; getTasks() also finds templates.
    void getDataByParentID(const Studio &studio, int parentID);
    void getTasks(const Studio &studio, int parentID);
    // The projects and tasks of a client.
    void getDataByUserID(const Studio &studio, int userID);

    // The projects on which the time of a card was spent.
    void getDataByTimecardID(const Studio &studio, int timeCardID);
    void createTimeCardTask(int timeCardID, int projectID);
    void deleteAllTasksForTimeCard(int timeCardID);

private:
    void list(const char *operation, const QString &condition, const Studio &studio,
              const QList<SqlValue> &values = {});
};
