#pragma once

#include <QString>

#include <limits>

// What one client still owes on one invoice.
struct OwesMoney {
    QString customer; // last name first
    QString address;
    QString phone;
    double balance = std::numeric_limits<double>::quiet_NaN();
};
