#pragma once

#include "db/TableDAO.h"

// The settings of each studio, one row for each.
class SettingsDAO : public TableDAO {
public:
    SettingsDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();

    // The studio's row, whatever the times of its deletion say.
    void getData(const Studio &studio) override;
};
