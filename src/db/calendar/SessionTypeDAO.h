#pragma once

#include "db/TableDAO.h"

// The kinds of appointment: primary types and their sub-types.
struct SessionTypeDAO : TableDAOOf<SessionTypeDAO> {
    static TableDescription describe();

    // For searches: 0 finds the primary types, 1 the sub-types, anything else both.
    static SearchFilter ofLevel(int level);
    // Deleted types are found, too.
    void getItemByName(const Studio &studio, const QString &name);
};
