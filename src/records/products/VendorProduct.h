/*
 * Holds a supplier's item and its price, tied to the supplier by the number in vendorID and not by
 * a pointer.
 */
#pragma once

#include "records/Record.h"

// An item that a supplier offers.
struct VendorProduct : RecordOf<VendorProduct> {
    static const RecordTable &describe();

    int localID = 0;
    int vendorProductID = 0;
    int studioID = 0;
    int vendorID = 0;
    QString name;
    double price = 0;
    QString description;
    QString lastModifiedBy;
    qint64 lastModifiedOn = 0;
};

using VendorProductPtr = std::shared_ptr<VendorProduct>;
