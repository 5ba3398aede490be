#pragma once

#include <QString>

// A span of dates that time cards fall into.
struct PayPeriod {
    QString syncID;
    int payPeriodID = 0;
    QString studioID;
    qint64 start = 0; // its first and last moment, in milliseconds since 1970
    qint64 end = 0;
};
