#pragma once

#include "db/TableDAO.h"

// The settings of each studio, one row for each.
struct SettingsDAO : TableDAOOf<SettingsDAO> {
    static TableDescription describe();

    // The studio's row, whatever the times of its deletion say.
    void getData(const Studio &studio) override;
};
