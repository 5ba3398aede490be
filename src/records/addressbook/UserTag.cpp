#include "records/addressbook/UserTag.h"

#include "records/RecordTable.h"
#include "records/addressbook/Tag.h"

const RecordTable &UserTag::describe() {
    static const RecordTable table{
        .name = "UserTag",
        .fields =
            {
                {&UserTag::userTagID, "userTagID", "UserTagID"},
                {&UserTag::tagID, "tagID", "TagID", Xml::InOut, {.refersTo = "Tag", .leads = true}},
                {&UserTag::userID, "userID", "UserID", Xml::InOut, {.refersTo = "User"}},
                {&UserTag::tagName, "tagName", "TagName"},
                {&UserTag::tagDescription, "tagDescription", "TagDescription"},
            },
        .few = {"userTagID", "tagID", "userID", "tagName", "tagDescription"},
        .id = &UserTag::userTagID,
        .knownBy = {"tagID"},
        .isPart = true,
        .tracksChanges = false,
    };
    return table;
}

void UserTag::importTag(const Tag &tag, int userID) {
    this->userID = userID;
    tagID = tag.tagID;
    tagName = tag.name;
    tagDescription = tag.description;
}
