#include "db/addressbook/UserRelationshipTypeDAO.h"

#include "db/TableTexts.h"
#include "records/global/Studio.h"

namespace {

const QString Table = QStringLiteral("jtbluserrelationship"), Key = QStringLiteral("UserRelationshipID");

// All rows from and to certain people, counted for each pair.
const QString Links =
    QStringLiteral("WITH link AS (SELECT jtbluserrelationship.*, RelationshipTypeName,"
                   " RelationshipTypeDeletedOn = 0 AS isKnown, ROW_NUMBER() OVER"
                   " (PARTITION BY PrimaryUserID, SecondaryUserID"
                   " ORDER BY UserRelationshipID < 0, ABS(UserRelationshipID)) AS place"
                   " FROM main.jtbluserrelationship LEFT JOIN main.tblrelationshiptypes"
                   " USING (RelationshipTypeID) WHERE %1 OR %2)")
        .arg(sql::isIn(QStringLiteral("PrimaryUserID")), sql::isIn(QStringLiteral("SecondaryUserID")));
const QString IsWayBack =
    QStringLiteral("back.PrimaryUserID = link.SecondaryUserID AND back.SecondaryUserID = link.PrimaryUserID"
                   " AND back.place = link.place");

} // namespace

void UserRelationshipTypeDAO::getUserRelationships(const Studio &studio, const QList<int> &userIDs) {
    static const QString text =
        Links +
        QStringLiteral(" SELECT link.PrimaryUserID, link.*, person.UserFirst, person.UserLast,"
                       " back.UserRelationshipID AS BackID, back.RelationshipTypeID AS BackTypeID,"
                       " back.RelationshipTypeName AS BackTypeName"
                       " FROM link JOIN main.tblusers AS person ON person.UserID = link.SecondaryUserID"
                       " LEFT JOIN link AS back ON %1 AND back.isKnown"
                       " WHERE %2 AND link.isKnown AND person.StudioID = ? AND person.UserDeletedOn = 0"
                       " ORDER BY link.UserRelationshipID < 0, ABS(link.UserRelationshipID);")
            .arg(IsWayBack, sql::isIn(QStringLiteral("link.PrimaryUserID")));
    const SqlValue people = sql::list(userIDs);
    run("getUserRelationships", {text, {people, people, people, studio.studioName}});
}

void UserRelationshipTypeDAO::deleteAllUserRelationships(int userID) {
    static const QString text =
        QStringLiteral("DELETE FROM main.%1 WHERE %2 IN (%3 SELECT back.%2 FROM link AS back"
                       " WHERE back.PrimaryUserID = ? OR EXISTS"
                       " (SELECT 1 FROM link WHERE link.PrimaryUserID = ? AND %4));")
            .arg(Table, Key, Links, IsWayBack);
    const SqlValue person = sql::list({userID});
    run("deleteAllUserRelationships", {text, {person, person, userID, userID}});
}

void UserRelationshipTypeDAO::create(int key, int relationshipTypeID, int primaryUserID,
                                     int secondaryUserID) {
    static const QString text =
        QLatin1String("INSERT OR REPLACE ") +
        sql::insert(
            Table,
            {Key, QStringLiteral("RelationshipTypeID"), QStringLiteral("PrimaryUserID"),
             QStringLiteral("SecondaryUserID")},
            {sql::freeKey(Table, Key), QStringLiteral("?"), QStringLiteral("?"), QStringLiteral("?")});
    run("create", {text, {key, relationshipTypeID, primaryUserID, secondaryUserID}});
}
