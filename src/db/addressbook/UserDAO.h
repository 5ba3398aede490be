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

// The people of a studio: clients, prospective clients and employees.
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

    // The one person whom a user name stands for.
    void getItemByUsername(const Studio &studio, const QString &username);
    // The ID of that person if the password is right, -1 if it isn't or the person was deleted.
    void authenticateUser(const Studio &studio, const QString &username, const QString &password);
};
