#pragma once

#include "records/Record.h"

// A label for clients.
struct Tag : RecordOf<Tag> {
    static const RecordTable &describe();

    int localID = 0;
    int tagID = 0;
    int tagType = 0; // as the service sends it; nothing on the device interprets it
    QString name;
    QString description;
};

using TagPtr = std::shared_ptr<Tag>;
