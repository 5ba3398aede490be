#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Studio;

// A postal address of a person.
struct Address : RecordOf<Address> {
    static const RecordTable &describe();

    // The text in one line, without the "null" that stands in the place of missing parts.
    static QString cleanString(const QString &text);

    QString toOneLine() const;
    QString toMultiLine() const;
    QString printable() const;
    // The address part of a person's export line; nothing inside the values is escaped.
    QString toCSV() const;
    QString toCSVNew() const;

    int localAddressID = 0;
    int addressID = 0;
    QString addressType; // "Home Address" for the one that the screens show
    QString street;
    QString city;
    QString state;
    QString zipCode;
    QString country;
    bool primary = false;
    Lazy<Studio> studio;
};

using AddressPtr = std::shared_ptr<Address>;
