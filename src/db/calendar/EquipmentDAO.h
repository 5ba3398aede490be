#pragma once

#include "db/TableDAO.h"

// The equipment that sessions book.
struct EquipmentDAO : TableDAOOf<EquipmentDAO> {
    static TableDescription describe();
};
