#pragma once

#include "db/addressbook/UserDAO.h"
#include "db/addressbook/UserRelationshipTypeDAO.h"
#include "dbCache/RecordCache.h"
#include "records/addressbook/User.h"
#include "records/addressbook/UserRelationshipType.h"

#include <QHash>

// The people of a studio, with their phones, addresses, tags, organizations, dates, relationships and role.
class UserDbCache : public RecordCache<User, UserDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

    void getCountFindByNamePaged(const StudioPtr &studio, const ClientFilter &filter,
                                 SelectCallback<int> selectCallback);
    void findByNamePaged(const StudioPtr &studio, const ClientFilter &filter, const PageStart &start,
                         int limit, SelectCallback<Records> selectCallback);
    // UserDAO tells what these find.
    void findByName(const StudioPtr &studio, const ClientFilter &filter,
                    SelectCallback<Records> selectCallback);
    void findAll(const StudioPtr &studio, SelectCallback<Records> selectCallback);
    void findByFirstName(const StudioPtr &studio, const QString &text,
                         SelectCallback<Records> selectCallback);
    void findByLastName(const StudioPtr &studio, const QString &text, SelectCallback<Records> selectCallback);
    // The employees; all of them unless both numbers are given.
    void getUsers(const StudioPtr &studio, SelectCallback<Records> selectCallback, int limit = -1,
                  int offset = -1);

    // For the login on the device: the person with that user name, deleted or not, and the ID of that person
    // if the password is right and the person wasn't deleted, else -1.
    void getItemByUsername(const StudioPtr &studio, const QString &username,
                           SelectCallback<Records> selectCallback);
    void authenticateUser(const StudioPtr &studio, const QString &username, const QString &password,
                          SelectCallback<int> selectCallback);

    // The names of the studio's types of people, deleted ones too.
    void getUserTypes(const StudioPtr &studio, SelectCallback<QStringList> selectCallback);
    // Deletes how the item's person stands to others, but not how they stand to the person.
    void deleteAllUserPrimaryRelationships(const QueueItemPtr &item);

protected:
    Async<> readOwnedRows(const RecordList &records) override;
    Async<> writeOwnedRows(const QueueItemPtr &item) override;
    void keepFault(const QueueItemPtr &item, const SqlAnswer &answer) override {
        recordIn(item)->dbError = faultReport(item, answer, "user");
    }

private:
    Async<> writeRelationships(UserPtr person, bool isFromServer);
    // Marks everybody who gains or loses a relationship with the person as edited, so that they are sent,
    // too. Call it before the relationships are written.
    Async<> markRelated(UserPtr person);
    // Writes how one person stands to another.
    Async<> writeLink(UserRelationshipTypePtr link, int from, int to);

    std::unique_ptr<UserRelationshipTypeDAO> m_relationshipDao;
};
