#pragma once

#include "records/Record.h"

struct Task;

// One span of an employee's work, from clocking in to clocking out.
struct TimeCard : RecordOf<TimeCard> {
    static const RecordTable &describe();

    int localID = 0;
    int timeCardID = 0;
    QString studioID; // the studio's name
    int userID = 0;
    int payPeriodID = 0;
    qint64 timeIn = 0;  // milliseconds since 1970
    qint64 timeOut = 0; // 0 while the employee is at work
    QString notes;
    int workflowID = 0;
    int sessionID = 0;
    int billable = 0;
    bool timetracking = false;
    QString lastModifiedBy;
    qint64 lastModifiedOn = 0;
    QList<std::shared_ptr<Task>> projects; // that the time was spent on
};

using TimeCardPtr = std::shared_ptr<TimeCard>;
