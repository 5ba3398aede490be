#pragma once

#include "db/TableDAO.h"

// The kinds of people that a studio tells apart. They come with its data; people refer to them by name.
struct UserTypeDAO : TableDAOOf<UserTypeDAO> {
    static TableDescription describe();
};
