#pragma once

#include <QString>

#include <limits>

// One payment in a list of deposits.
struct DepositReport {
    double date = std::numeric_limits<double>::quiet_NaN(); // milliseconds since 1970
    QString formatDate;
    int invoiceNumber = 0;
    QString customer;
    QString paymentType;
    QString paymentDetail; // the check's number or the card's type
    double amount = std::numeric_limits<double>::quiet_NaN();
};
