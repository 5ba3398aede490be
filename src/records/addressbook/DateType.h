#pragma once

#include "records/Record.h"

struct InternalError;

// A kind of date worth remembering about a client.
struct DateType : RecordOf<DateType> {
    static const RecordTable &describe();

    int localID = 0;
    int dateTypeID = 0;
    bool selectedB = false; // a check-box mark, never stored
    QString name;
    QString description;
    std::shared_ptr<InternalError> dbError;
};

using DateTypePtr = std::shared_ptr<DateType>;
