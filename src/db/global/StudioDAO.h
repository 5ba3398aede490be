#pragma once

#include "db/TableDAO.h"

// The studios known to the device. All other tables refer to them by name.
class StudioDAO : public TableDAO {
public:
    StudioDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();

    // The studio of that name, in any letter case.
    void getItemByName(const QString &name);
};
