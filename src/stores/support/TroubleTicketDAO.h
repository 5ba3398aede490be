#pragma once

#include "db/TableDAO.h"

// The support tickets of a studio, with their log.
struct TroubleTicketDAO : TableDAOOf<TroubleTicketDAO> {
    static TableDescription describe();

    // Deleted tickets, too.
    void getData(const Studio &studio) override;
    // Also notes the name of who changed the ticket last, and when.
    void deleteItem(const RecordPtr &record, const Studio &studio) override;
};
