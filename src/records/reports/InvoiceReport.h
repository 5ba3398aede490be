#pragma once

#include <QString>

// One invoice's figures in a list of invoices.
struct InvoiceReport {
    int invoiceID = 0;
    int invoiceNumber = 0;
    QString customer; // last name first
    QString orderDate;
    double subtotal = 0;
    double discount = 0;
    double shipping = 0;
    double salesTax = 0;
    double balance = 0;
    double total = 0;
};
