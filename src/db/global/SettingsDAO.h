#pragma once

#include "db/TableDAO.h"

// The settings of each studio, one row for each.
struct SettingsDAO : TableDAOOf<SettingsDAO> {
    static TableDescription describe();

    void getNextLocalID(const Studio &studio) override; // the lowest key of all
    // The studio's row, whatever its key and the times of its deletion say.
    void getData(const Studio &studio) override { getRow("getData", studio); }
    void getItemByID(int, const Studio &studio) override { getRow("getItemByID", studio); }
    void getItemByIDForUpdate(int, const Studio &studio) override { getRow("getItemByIDForUpdate", studio); }
    void updateItem(const RecordPtr &record, const RecordPtr &previous, const Studio &studio) override;
    // New settings that name their studio are that studio's.
    void create(const RecordPtr &record, const Studio &studio) override;
    void createWithID(const RecordPtr &record, const Studio &studio) override;

private:
    void getRow(const char *operation, const Studio &studio);
};
