#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Studio;

// A payment in the form that came before ledger entries.
struct Payment : RecordOf<Payment> {
    static const RecordTable &describe();

    int paymentID = 0;
    int invoiceID = 0;
    QString type = QStringLiteral("Cash");
    double amount = 0;
    QString date;
    int tax = 0;
    bool taxable = true;
    QString checkNumber;
    bool uncollectable = false;
    QString creditCardType;
    QString notes;
    Lazy<Studio> studio;
};
