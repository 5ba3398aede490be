#pragma once

#include "db/TableDAO.h"

// The support tickets of a studio, with their log.
class TroubleTicketDAO : public TableDAO {
public:
    TroubleTicketDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();

    // Deleted tickets, too.
    void getData(const Studio &studio) override;
};
