#include "records/addressbook/Tag.h"

#include "records/RecordTable.h"

const RecordTable &Tag::describe() {
    static const RecordTable table{
        .name = "Tag",
        .fields =
            {
                {&Tag::syncID, "syncID", nullptr, Xml::Out},
                {&Tag::localID, "localID"},
                {&Tag::localModifiedBy, "localModifiedBy", "TagLocalLastModifiedBy"},
                {&Tag::localModifiedOn, "localModifiedOn", "TagLocalLastModifiedOn"},
                {&Tag::localDeletedOn, "localDeletedOn", "TagLocalDeletedOn"},
                {&Tag::lastSentSynch, "lastSentSynch", "TagLastSentSynch"},
                {&Tag::lastReceivedSynch, "lastReceivedSynch", "TagLastReceivedSynch"},
                {&Tag::syncedWithServer, "syncedWithServer"},
                {&Tag::tagID, "tagID", "TagID"},
                {&Tag::tagType, "tagType", "TagType"},
                {&Tag::name, "name", "TagName"},
                {&Tag::description, "description", "TagDescription"},
                {&Tag::modifiedBy, "modifiedBy", "TagLastModifiedBy"},
                {&Tag::modifiedOn, "modifiedOn", "TagLastModifiedOn"},
                {&Tag::deletedOn, "deletedOn", "TagDeletedOn"},
                {&Tag::errorCode, "errorCode", nullptr, Xml::No},
            },
        .text = {"tagID", "tagType", "name", "description", "modifiedBy", "modifiedOn", "errorCode"},
        .few = {"tagID", "tagType", "name", "description"},
        .id = &Tag::tagID,
        .localID = &Tag::localID,
    };
    return table;
}
