#pragma once

#include "records/Record.h"

// A place where sessions take place.
struct Location : RecordOf<Location> {
    static const RecordTable &describe();

    int localID = 0;
    int locationID = 0;
    QString name;
    QString address;
    QString phone;
    QString type = QStringLiteral("In Studio");
    int sortOrder = 0;
};

using LocationPtr = std::shared_ptr<Location>;
