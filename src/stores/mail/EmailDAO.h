#pragma once

#include "db/TableDAO.h"

// The stored e-mail messages of a studio.
struct EmailDAO : TableDAOOf<EmailDAO> {
    static TableDescription describe();
};
