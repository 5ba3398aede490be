#pragma once

#include "db/TableDAO.h"

// The equipment that sessions book.
class EquipmentDAO : public TableDAO {
public:
    EquipmentDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};
