/*
 * Holds a supplier category's name with its own and studio IDs.
 */
#pragma once

#include "records/Record.h"

// A category of suppliers.
struct VendorType : RecordOf<VendorType> {
    static const RecordTable &describe();

    int localID = 0;
    int vendorTypeID = 0;
    int studioID = 0;
    QString name;
};
