#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Studio;
struct User;

// The person or business that pays or is paid in a ledger entry.
struct LedgerPerson : RecordOf<LedgerPerson> {
    static const RecordTable &describe();

    int localID = 0;
    int ledgerPersonID = 0;
    QString name;
    bool expense = true;   // is paid
    bool revenue = false;  // pays
    bool customer = false; // is a client of the studio
    Lazy<Studio> studio;
    Lazy<User> user; // the contact that the person stands for
};

using LedgerPersonPtr = std::shared_ptr<LedgerPerson>;
