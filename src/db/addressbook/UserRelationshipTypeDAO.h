#pragma once

#include "db/BaseDAO.h"
#include "db/DBIStatement.h"

struct Studio;
struct UserRelationshipType;

// The relationships between people. Each is up to two rows: how one stands to the other, and the way back. No
// column ties the two together, only their order does: with as many rows from Ann to Bob as from Bob to Ann,
// the first belongs to the first, the second to the second.
class UserRelationshipTypeDAO : public BaseDAO {
public:
    // The relationships of several people, whose keys come first, each with its way back.
    void getUserRelationships(const Studio &studio, const QList<int> &userIDs);
    // Also takes away the ways back of the person's relationships, but none that only the other one has.
    void deleteAllUserRelationships(int userID);
    // Takes away how the person stands to others, but not how they stand to the person.
    void deleteAllUserPrimaryRelationships(int userID) {
        deleteRows("deleteAllUserPrimaryRelationships", "jtbluserrelationship", {{"PrimaryUserID", userID}});
    }
    // Marks both people of a relationship as changed.
    void updateUserIDs(const Studio &studio, int firstUserID, int secondUserID, const QString &modifiedBy,
                       qint64 modifiedOn);
    // Deletes one row that says the same: the one with that key, or else rather one made on the device.
    void deleteTwin(int key, int relationshipTypeID, int primaryUserID, int secondaryUserID);
    // How one person stands to another. A key of 0 asks for a new one.
    void create(int key, int relationshipTypeID, int primaryUserID, int secondaryUserID);
};
