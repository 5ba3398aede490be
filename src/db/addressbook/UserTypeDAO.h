#pragma once

#include "db/TableDAO.h"

struct User;

// The kinds of people that a studio tells apart. They come with its data; people refer to them by name.
struct UserTypeDAO : TableDAOOf<UserTypeDAO> {
    static TableDescription describe();

    // The types of one person, by their names.
    void getUserUserTypes(const User &user);
    void getUserUserTypeByName(const User &user, const QString &type);
    void createUserUserType(const User &user, const QString &type);
    void updateUserUserType(const User &user, const User &previous, const QString &type,
                            const QString &previousType);
    void deleteUserUserType(const User &user, const QString &type);
    void deleteAllUserTypesForUser(int userID);
};
