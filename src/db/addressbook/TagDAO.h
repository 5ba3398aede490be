#pragma once

#include "db/TableDAO.h"

// The tags of a studio.
struct TagDAO : TableDAOOf<TagDAO> {
    static TableDescription describe();
};
