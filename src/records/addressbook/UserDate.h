#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct DateType;

// One date of a person, of one of the studio's kinds.
struct UserDate : RecordOf<UserDate> {
    static const RecordTable &describe();

    QString listName() const override; // that of its kind

    int userDateID = 0;
    int userID = 0;
    qint64 timestamp = 0; // in milliseconds since 1970
    Lazy<DateType> type;
};

using UserDatePtr = std::shared_ptr<UserDate>;
