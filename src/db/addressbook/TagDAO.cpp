#include "db/addressbook/TagDAO.h"

#include "records/addressbook/Tag.h"

const TableTexts &TagDAO::table() {
    return described([] {
        return TableDescription{
            .table = "tbltags",
            .entity = "Tag",
            .record = Tag::describe(),
            .columns = {"TagType", "TagName", "TagDescription"},
            .nameColumn = "TagName",
            .stampsRekey = true,
            .referrers = {{"jtblusertag", "TagID", "StudioID = ?"}},
        };
    });
}
