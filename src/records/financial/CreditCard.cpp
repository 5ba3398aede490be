#include "records/financial/CreditCard.h"

#include "records/RecordTable.h"
#include "records/addressbook/Address.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/User.h"
#include "records/global/Studio.h"
#include "records/tools/StringHelper.h"

const RecordTable &CreditCard::describe() {
    static const RecordTable table{
        .name = "CreditCard",
        .fields =
            {
                {&CreditCard::creditCardID, "creditCardID"},
                {&CreditCard::studio,
                 "studio",
                 nullptr,
                 Xml::InOut,
                 {.element = "Studio", .replaces = true, .around = "[]"}},
                {&CreditCard::type, "type"},
                {&CreditCard::user,
                 "user",
                 nullptr,
                 Xml::InOut,
                 {.element = "User", .replaces = true, .around = "[]"}},
                {&CreditCard::nameAsAppears, "nameAsAppears"},
                {&CreditCard::number, "number", nullptr, Xml::InOut, {.secret = true}},
                {&CreditCard::expireMonth, "expireMonth"},
                {&CreditCard::expireYear, "expireYear"},
                {&CreditCard::zipCode, "zipCode"},
                {&CreditCard::iv, "iv", nullptr, Xml::InOut, {.secret = true}},
                {&CreditCard::authorizationCode, "authorizationCode"},
                {&CreditCard::xmlDetails, "xmlDetails", nullptr, Xml::In},
            },
        .text = {"creditCardID", "studio", "type", "user", "nameAsAppears", "expireMonth", "expireYear",
                 "zipCode", "authorizationCode"},
        .id = &CreditCard::creditCardID,
        .textBrackets = "()",
    };
    return table;
}

XmlElement CreditCard::addXML(XmlElement parent) const {
    const XmlElement element = Record::addXML(parent);
    xml::add(element, "xmlDetails", StringHelper().toHtmlEntities(xmlDetails));
    return element;
}

QString CreditCard::readableToString(const QString &invoiceNumber) const {
    QString text;
    if (!invoiceNumber.isEmpty())
        text = QStringLiteral("Invoice Number: %1\n").arg(invoiceNumber);
    if (user->userID > 0) {
        const Address &home = *user->homeAddress;
        text += QStringLiteral("\nClient Home Address and Phone:\n") + user->fullName() + u'\n' +
                home.street + u'\n' + home.city + QLatin1String(", ") + home.state + u' ' + home.zipCode +
                u'\n' + user->homePhone->regionalNumber + QLatin1String("\n\n");
    }
    return text + QLatin1String("Type: ") + type + QLatin1String("\nName: ") + nameAsAppears +
           QLatin1String("\nNumber: ") + number + QLatin1String("\nExpires: ") + expireMonth + u'\\' +
           expireYear + QLatin1String("\nZip Code:") + zipCode;
}
