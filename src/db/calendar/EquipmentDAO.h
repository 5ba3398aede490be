#pragma once

#include "db/TableDAO.h"

// The equipment that sessions book: "SessionEquipment" in SessionDAO.
struct EquipmentDAO : TableDAOOf<EquipmentDAO> {
    static TableDescription describe();
};
