#pragma once

#include <QString>

// One customer's amount in a list of customers who owe money or who spend it.
struct CustomerFinancial {
    QString name;
    QString address;
    QString phone;
    double amount = 0;
};
