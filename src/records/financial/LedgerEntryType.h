/*
 * Declares the payment method that a ledger entry refers to through entryType and whose name picks
 * the deposit report's payment detail.
 */
#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Studio;

// A payment method: cash, check, credit card.
struct LedgerEntryType : RecordOf<LedgerEntryType> {
    static const RecordTable &describe();

    int localID = 0;
    int ledgerEntryTypeID = 0;
    QString name;
    QString description;
    Lazy<Studio> studio;
};

using LedgerEntryTypePtr = std::shared_ptr<LedgerEntryType>;
