#pragma once

#include "db/TableDAO.h"

// The phone numbers of people. Each belongs to one person.
struct PhoneDAO : TableDAOOf<PhoneDAO> {
    static TableDescription describe();
};
