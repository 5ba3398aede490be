#pragma once

#include "db/TableDAO.h"

// The bookkeeping accounts of a studio.
struct AccountDAO : TableDAOOf<AccountDAO> {
    static TableDescription describe();
};
