#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Studio;

// The heading under which a ledger entry is booked.
struct LedgerCategory : RecordOf<LedgerCategory> {
    static const RecordTable &describe();

    LedgerCategory() { selected = true; }

    int localID = 0;
    int ledgerCategoryID = 0;
    QString name;
    QString description;
    bool revenue = false; // income; otherwise expense
    bool paymentDefault = false;
    bool includeExpenseCalculations = false;
    int metaLedgerCategoryID = 0; // the group it belongs to
    Lazy<Studio> studio;
};

using LedgerCategoryPtr = std::shared_ptr<LedgerCategory>;
