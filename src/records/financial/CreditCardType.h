#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Studio;

// A kind of card that the studio may take.
struct CreditCardType : RecordOf<CreditCardType> {
    static const RecordTable &describe();

    int creditCardTypeID = 0;
    QString name;
    bool accepted = false;
    bool onLocation = false;
    Lazy<Studio> studio;
};
