#pragma once

#include "records/Record.h"

struct Tag;

// One tag on one person.
struct UserTag : RecordOf<UserTag> {
    static const RecordTable &describe();

    QString listName() const override { return tagName; }
    void importTag(const Tag &tag, int userID = 0);

    int userTagID = 0;
    int userID = 0;
    int tagID = 0;
    QString tagName; // copies of the tag's own, for lists
    QString tagDescription;
};
