#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Studio;
struct User;

// The card of a payment, as the service holds it. The device never stores it.
struct CreditCard : RecordOf<CreditCard> {
    static const RecordTable &describe();

    XmlElement addXML(XmlElement parent) const override;

    void storeCardNumber(const QString &cardNumber) { number = cardNumber; }
    const QString &getCardNumber() const { return number; }
    // The card for a person to read, its number included.
    QString readableToString(const QString &invoiceNumber = {}) const;

    int creditCardID = 0;
    QString type;
    QString nameAsAppears;
    QString number;
    QString expireMonth;
    QString expireYear;
    QString zipCode;
    QString iv;
    QString authorizationCode;
    QString xmlDetails;
    Lazy<Studio> studio;
    Lazy<User> user;
};
