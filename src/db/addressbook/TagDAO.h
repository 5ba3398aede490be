#pragma once

#include "db/TableDAO.h"

// The tags of a studio. Who carries them is read and written with people: "UserTags" in UserDAO.
struct TagDAO : TableDAOOf<TagDAO> {
    static TableDescription describe();
};
