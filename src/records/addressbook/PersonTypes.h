#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Studio;

// The studio's lists of types: phones, addresses and persons refer to their entries by name.
struct ListedType : Record {
    int localID = 0;
    int id = 0;
    QString name;
    QString description;
    Lazy<Studio> studio;
};

struct PhoneType : RecordOf<PhoneType, ListedType> {
    static const RecordTable &describe();
};

struct AddressType : RecordOf<AddressType, ListedType> {
    static const RecordTable &describe();
};

struct UserType : RecordOf<UserType, ListedType> {
    static const RecordTable &describe();

    int login = 0; // 10 for the staff types, 0 for "Customer"
};
