#pragma once

#include <QDateTime>

// A span of whole days in the device's local time, from one midnight up to another.
struct Timeframe {
    // "Last Month" and the like, as of today. A name that isn't known gives an empty span today.
    static Timeframe named(const QString &name);

    QDateTime startDate;
    QDateTime endDate;
};
