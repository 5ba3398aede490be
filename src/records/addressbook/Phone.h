#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Studio;

// A telephone number of a person.
struct Phone : RecordOf<Phone> {
    static const RecordTable &describe();

    QString getNumber() const { return countryCode + areaCode + regionalNumber; }
    QString getFormattedNumber() const;

    int localPhoneID = 0;
    int phoneID = 0;
    QString type; // "Work Phone", "Home Phone" or "Cell Phone" for the numbers that the screens show
    QString countryCode;
    QString areaCode;
    QString regionalNumber; // the number itself
    bool primary = false;
    Lazy<Studio> studio;
};

using PhonePtr = std::shared_ptr<Phone>;
