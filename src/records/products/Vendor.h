/*
 * Holds a supplier's details as plain values that start empty or zero; its studio and category are
 * kept as ID numbers, not as pointers.
 */
#pragma once

#include "records/Record.h"

// A supplier.
struct Vendor : RecordOf<Vendor> {
    static const RecordTable &describe();

    int localID = 0;
    int vendorID = 0;
    int studioID = 0;
    int vendorTypeID = 0;
    QString name;
    QString address;
    QString city;
    QString state;
    QString postal;
    QString phone;
    QString fax;
    QString website;
    QString notes;
    QString xmlDetails; // a document
    QString lastModifiedBy;
    qint64 lastModifiedOn = 0;
};

using VendorPtr = std::shared_ptr<Vendor>;
