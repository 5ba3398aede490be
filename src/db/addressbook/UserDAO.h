#pragma once

#include "db/TableDAO.h"

// Which clients a search finds; by default those that lists show.
struct ClientFilter {
    QString text; // stands anywhere in the first or the last name
    bool includeArchived = false;
    bool prospective = false; // prospects instead of clients; both when `clients` says the same
    bool includeHidden = false;
    bool clients = true;
};

struct User;

// The people of a studio: clients, prospective clients and employees. Whom a session books is read and
// written with it: "SessionCustomers" and the like in SessionDAO.
struct UserDAO : TableDAOOf<UserDAO> {
    static TableDescription describe();

    void getCountFindByNamePaged(const Studio &studio, const ClientFilter &filter);
    void findByNamePaged(const Studio &studio, const ClientFilter &filter, const PageStart &start, int limit);
    // Clients whatever their status, all at once and in no order.
    void findByName(const Studio &studio, const ClientFilter &filter);
    void findAll(const Studio &studio); // archived, hidden and prospective ones, too
    void findByFirstName(const Studio &studio, const QString &text);
    void findByLastName(const Studio &studio, const QString &text);
    // The employees; all of them unless both numbers are given.
    void getUsers(const Studio &studio, int limit = -1, int offset = -1);

    // How many employees there are.
    void getUsersCount(const Studio &studio);

    // The person with that user name.
    void getItemByUsername(const Studio &studio, const QString &username);
    // The ID of that person if the password is right, -1 if it isn't or the person was deleted.
    void authenticateUser(const Studio &studio, const QString &username, const QString &password);

    // Notes who changed a person on the device and when, and nothing else.
    void updateLocalModifiedBy(const Studio &studio, int userID, qint64 localModifiedOn,
                               const QString &localModifiedBy);
    // Link a person to the phones, and to the address, that have a slot of their own.
    void createUserPhoneRelationships(const User &user);
    void createUserAddressRelationships(const User &user);
    void saveUserPhones() {} // they are saved with their person

    // The types with which a studio starts. Staff may log in.
    static inline const QStringList types{"Photographer", "Assistant", "Manager", "Owner", "Customer"};
    static inline const QList<int> typesLogin{10, 10, 10, 10, 0};
    void createDefaultTypes(const Studio &studio);
    // The names of the studio's types, deleted ones too.
    void getUserTypes(const Studio &studio);
    // The names of a person's types. They come with the studio's data, and no save changes them: UserTypeDAO
    // does, one by one.
    void getUserUserTypes(int userID);
    void createUserUserTypes(const User &user);
    void updateUserUserTypes() {}
    void updateUserUserTypesWithLocalID() {}
    void deleteUserUserTypes() {}

    // The clients of a marketing campaign, with the time when each was written to.
    void getMarketingCampaignClients(int campaignID);
    void createMarketingCampaignUser(int campaignID, int userID, qint64 emailSentOn);
    // Takes a person out of all campaigns.
    void deleteAllMarketingCampaignUsers(int userID);
};
