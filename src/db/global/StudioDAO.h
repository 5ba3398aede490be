#pragma once

#include "db/TableDAO.h"

// The studios known to the device. All other tables refer to them by name.
struct StudioDAO : TableDAOOf<StudioDAO> {
    static TableDescription describe();

    // The studio of that name, in any letter case.
    void getItemByName(const QString &name);
};
