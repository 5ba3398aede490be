#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

#include <QDateTime>

struct Studio;
struct User;

// A project, or a task; `parentID` tells them apart.
struct Task : RecordOf<Task> {
    static const RecordTable &describe();

    // The parent of a task that belongs to no project. A project has the parent 0.
    static constexpr int NoProject = -10;

    Task();

    // Takes over the deadline into `dueOnDate`.
    void setDates();

    int localID = 0;
    int taskID = 0;
    int parentID = 0;
    QString name;
    QString description;
    QString dueOn;       // the decimal text of milliseconds since 1970, "" for none
    QString completedOn; // the same; "" while the task is open
    int priority = 0;    // 1 (very low) to 5 (very high)
    bool taskTemplate = false;
    int invoiceProductID = 0;
    bool taskPrivate = false;
    QString templateGroupName;
    QString ParentName;    // the project's name, where lists show it
    int workflowIndex = 0; // a pipeline stage
    int sessionID = 0;
    int userID = 0;     // the client
    int workflowID = 0; // the pipeline, or the stage of one, that the task is in
    int employeeID = 0; // whom the task is assigned to
    int invoiceID = 0;
    bool alertFired = false; // its reminder has gone off
    Lazy<Studio> studio;
    Lazy<User> createdBy;
    QString createdOn; // the decimal text of milliseconds since 1970
    QDateTime dueOnDate;
    QList<int> sessions; // IDs of the sessions linked to the task
};

using TaskPtr = std::shared_ptr<Task>;
