#pragma once

#include "db/TableDAO.h"

// The kinds of appointment: primary types and their sub-types.
class SessionTypeDAO : public TableDAO {
public:
    SessionTypeDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();

    // For searches: 0 finds the primary types, 1 the sub-types, anything else both.
    static SearchFilter ofLevel(int level);
    // Deleted types are found, too.
    void getItemByName(const Studio &studio, const QString &name);
};
