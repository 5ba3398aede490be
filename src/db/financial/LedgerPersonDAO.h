#pragma once

#include "db/TableDAO.h"

// Those who pay the studio or are paid by it.
class LedgerPersonDAO : public TableDAO {
public:
    LedgerPersonDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();

    // Those that stand for a contact.
    void getLedgerPersonByUserID(const Studio &studio, int userID);
};
