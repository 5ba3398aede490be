#pragma once

#include "records/Record.h"

// An item of the studio's equipment that sessions book.
struct Equipment : RecordOf<Equipment> {
    static const RecordTable &describe();

    int localID = 0;
    int equipmentID = 0;
    QString name;
    QString description;
    int sortOrder = 0;
};
