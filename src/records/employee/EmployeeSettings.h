#pragma once

#include <QString>

// How the studio divides time into pay periods.
struct EmployeeSettings {
    QString syncID;
    int employeeSettingsID = 0;
    QString studioID;
    qint64 initialPayPeriodDate = 0; // when the first one began, in milliseconds since 1970
    int payPeriodLength = 0;
    QString lastModifiedBy;
    qint64 lastModifiedOn = 0;
    int errorCode = 0;
};
