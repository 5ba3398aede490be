#pragma once

#include "db/TableDAO.h"

// The addresses of people. Each belongs to one person.
struct AddressDAO : TableDAOOf<AddressDAO> {
    static TableDescription describe();
};
