#pragma once

#include "db/TableDAO.h"

// The stored e-mail messages of a studio.
struct EmailDAO : TableDAOOf<EmailDAO> {
    static TableDescription describe();

    // All that were changed here since they last came, deleted ones too.
    void getDataNotSynched(const Studio &studio) override;
};
