#include "db/addressbook/TagDAO.h"

#include "records/addressbook/Tag.h"

TableDescription TagDAO::describe() {
    return {
        .table = "tbltags",
        .entity = "Tag",
        .one = "tag",
        .many = "tags",
        .record = Tag::describe(),
        .columns = {"TagType", "TagName", "TagDescription"},
        .nameColumn = "TagName",
        .referrers = {{"jtblusertag", "TagID"}},
    };
}
