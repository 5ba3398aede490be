#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Studio;

// A bookkeeping account of the studio: a bank account, a credit card, cash.
struct Account : RecordOf<Account> {
    static const RecordTable &describe();

    int localID = 0;
    int accountID = 0;
    QString name;
    QString description;
    QString type = QStringLiteral("BANK");
    bool paymentDefault = false;
    double startingBalance = 0;
    double balance = 0; // as the service computed it
    Lazy<Studio> studio;
};

using AccountPtr = std::shared_ptr<Account>;
