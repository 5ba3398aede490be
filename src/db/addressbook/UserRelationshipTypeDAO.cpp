#include "db/addressbook/UserRelationshipTypeDAO.h"

#include "db/TableTexts.h"
#include "records/global/Studio.h"

namespace {

const QString Table = QStringLiteral("jtbluserrelationship"), Key = QStringLiteral("UserRelationshipID");

// All rows from and to certain people, and which of those between the same two each one is: a row and its way
// back have the same place. Where there are fewer rows one way, each of them belongs to the last one before
// it that is still free, for a way back is stored right behind its row.
const QString Links =
    QStringLiteral("WITH entry AS (SELECT jtbluserrelationship.*, RelationshipTypeName,"
                   " ROW_NUMBER() OVER (oneWay ORDER BY %3) AS number,"
                   " ROW_NUMBER() OVER (bothWays ORDER BY %3) AS numberOfBoth,"
                   " COUNT(*) OVER bothWays - 2 * COUNT(*) OVER oneWay AS fewer"
                   " FROM main.jtbluserrelationship LEFT JOIN main.tblrelationshiptypes AS type"
                   " ON type.RelationshipTypeID = jtbluserrelationship.RelationshipTypeID"
                   " AND RelationshipTypeDeletedOn = 0 WHERE %1 OR %2"
                   " WINDOW oneWay AS (PARTITION BY PrimaryUserID, SecondaryUserID),"
                   " bothWays AS (PARTITION BY MIN(PrimaryUserID, SecondaryUserID),"
                   " MAX(PrimaryUserID, SecondaryUserID))),"
                   " link AS (SELECT *, number + MAX(0, MIN(fewer, MAX(numberOfBoth - 2 * number) OVER"
                   " (PARTITION BY PrimaryUserID, SecondaryUserID ORDER BY number))) AS place FROM entry)")
        .arg(sql::isIn(QStringLiteral("PrimaryUserID")), sql::isIn(QStringLiteral("SecondaryUserID")),
             QStringLiteral("UserRelationshipID < 0, ABS(UserRelationshipID)"));
const QString IsWayBack =
    QStringLiteral("back.PrimaryUserID = link.SecondaryUserID AND back.SecondaryUserID = link.PrimaryUserID"
                   " AND back.place = link.place");

} // namespace

void UserRelationshipTypeDAO::getUserRelationships(const Studio &studio, const QList<int> &userIDs) {
    static const QString text =
        Links +
        QStringLiteral(" SELECT link.PrimaryUserID, link.*, person.UserFirst, person.UserLast,"
                       " person.UserBusiness,"
                       " back.UserRelationshipID AS BackID, back.RelationshipTypeID AS BackTypeID,"
                       " back.RelationshipTypeName AS BackTypeName"
                       " FROM link LEFT JOIN main.tblusers AS person ON person.UserID = link.SecondaryUserID"
                       " AND person.StudioID = ?"
                       " AND person.UserDeletedOn = 0 AND person.UserLocalDeletedOn = 0"
                       " LEFT JOIN link AS back ON %1 WHERE %2"
                       " ORDER BY link.UserRelationshipID < 0, ABS(link.UserRelationshipID);")
            .arg(IsWayBack, sql::isIn(QStringLiteral("link.PrimaryUserID")));
    const SqlValue people = sql::list(userIDs);
    run("getUserRelationships", {text, {people, people, studio.studioName, people}});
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

void UserRelationshipTypeDAO::deleteTwin(int key, int relationshipTypeID, int primaryUserID,
                                         int secondaryUserID) {
    run("deleteTwin",
        {QStringLiteral("DELETE FROM main.jtbluserrelationship WHERE UserRelationshipID ="
                        " (SELECT UserRelationshipID FROM main.jtbluserrelationship"
                        " WHERE RelationshipTypeID = ? AND PrimaryUserID = ? AND SecondaryUserID = ?"
                        " ORDER BY UserRelationshipID = ? DESC, UserRelationshipID LIMIT 1);"),
         {relationshipTypeID, primaryUserID, secondaryUserID, key}});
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

void UserRelationshipTypeDAO::updateUserIDs(const Studio &studio, int firstUserID, int secondUserID,
                                            const QString &modifiedBy, qint64 modifiedOn) {
    run("updateUserIDs", {QStringLiteral("UPDATE main.tblusers SET UserLastModifiedBy = ?,"
                                         " UserLastModifiedOn = ? WHERE StudioID = ? AND UserID IN (?, ?);"),
                          {modifiedBy, modifiedOn, studio.studioName, firstUserID, secondUserID}});
}
