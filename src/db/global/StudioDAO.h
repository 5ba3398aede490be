#pragma once

#include "db/TableDAO.h"

// The studios known to the device. All other tables refer to them by name.
struct StudioDAO : TableDAOOf<StudioDAO> {
    static TableDescription describe();

    void getNextLocalID(const Studio &studio) override; // the lowest number of all
    // The studio's rows, found by its name in any letter case.
    void getData(const Studio &studio) override;
    void getDataNotSynched(const Studio &studio) override;
    // The studio of that name, in any letter case.
    void getItemByName(const QString &name);
    void getAllData(); // all studios with a name
    // For support: all rows.
    void getSupportData();
    void getSupportDataNotSynched();

private:
    void getRows(const char *operation, const QString &condition, const QList<SqlValue> &values = {});
};
