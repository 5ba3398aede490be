#include "db/addressbook/TagDAO.h"

#include "records/addressbook/Tag.h"
#include "records/addressbook/UserTag.h"
#include "records/global/Studio.h"

namespace {

const TableDescription Table{
    .table = "tbltags",
    .entity = "Tag",
    .record = Tag::describe(),
    .columns = {"TagType", "TagName", "TagDescription"},
    .nameColumn = "TagName",
    .sharedLookup = true,
    .stampsRekey = true,
};
const TableTexts Texts(Table);
const QStringList LinkColumns{"UserTagID", "StudioID", "UserID", "TagID"};

} // namespace

const QString TagDAO::getUserTagsText =
    QStringLiteral(
        "SELECT %1 FROM main.jtblusertag LEFT JOIN main.tbltags ON jtblusertag.TagID = tbltags.TagID "
        "WHERE %2 AND jtblusertag.UserID = ?;")
        .arg(Texts.columns, Texts.live);
const QString TagDAO::updateAllUserTagsText = QStringLiteral(
    "UPDATE main.jtblusertag SET TagID=? WHERE jtblusertag.TagID=? AND jtblusertag.StudioID=?;");
const QString TagDAO::deleteAllUserTagsText =
    QStringLiteral("DELETE FROM main.jtblusertag WHERE jtblusertag.UserID = ? AND jtblusertag.StudioID = ?;");
const QString TagDAO::createUserTagText =
    sql::insert("jtblusertag", LinkColumns, sql::newKey("jtblusertag", "UserTagID"));
const QString TagDAO::createUserTagWithIDText = sql::insert("jtblusertag", LinkColumns);

TagDAO::TagDAO()
    : TableDAO(Table, Texts) {}

void TagDAO::getUserTags(const Studio &studio, int userID) {
    run("getUserTags", {getUserTagsText, {studio.studioName, userID}});
}

void TagDAO::updateAllUserTags(const Studio &studio, int oldTagID, int newTagID) {
    run("updateAllUserTags", {updateAllUserTagsText, {newTagID, oldTagID, studio.studioName}});
}

void TagDAO::deleteAllUserTags(const Studio &studio, int userID) {
    run("deleteAllUserTags", {deleteAllUserTagsText, {userID, studio.studioName}});
}

void TagDAO::createUserTag(const std::shared_ptr<UserTag> &userTag, const Studio &studio) {
    run("createUserTag", {createUserTagText, {studio.studioName, userTag->userID, userTag->tagID}, userTag});
}

void TagDAO::createUserTagWithID(const std::shared_ptr<UserTag> &userTag, const Studio &studio) {
    run("createUserTagWithID", {createUserTagWithIDText,
                                {userTag->userTagID, studio.studioName, userTag->userID, userTag->tagID},
                                userTag});
}
