/*
 * Holds a group of ledger categories as a record that starts out selected and counts as an expense
 * until changed.
 */
#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Studio;

// A group of ledger categories.
struct MetaLedgerCategory : RecordOf<MetaLedgerCategory> {
    static const RecordTable &describe();

    MetaLedgerCategory() { selected = true; }

    int localID = 0;
    int metaLedgerCategoryID = 0;
    QString name;
    bool expense = true;
    Lazy<Studio> studio;
};
