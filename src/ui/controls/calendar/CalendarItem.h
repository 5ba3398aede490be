#pragma once

#include "records/Record.h"

#include <QRgb>

#include <optional>

// An entry of a calendar, such as a session. Times are milliseconds since 1970.
struct CalendarItem {
    qint64 startTime = 0;
    qint64 endTime = 0;
    QString label;
    std::optional<QRgb> color; // none: the calendar's own
    int column = 0;            // among the columns of a day; -1 where it isn't shown in columns
    RecordPtr data;
};
