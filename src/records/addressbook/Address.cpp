/*
 * Describes an address to the record engine and writes it as text for display and CSV. describe()
 * gives the table by which the shared code compares and merges addresses, while the text methods
 * work directly on the members. toOneLine() passes its result through cleanString() and toCSV()
 * extends toCSVNew(); the other forms leave the values as they are.
 */
#include "records/addressbook/Address.h"

#include "records/RecordTable.h"
#include "records/global/Studio.h"

const RecordTable &Address::describe() {
    // Built once, on the first call; forgetOtherDevice() relies on one table for each kind, as it
    // compares their addresses. Where no surer sign pairs two addresses and one lacks an ID of the
    // service, the same addressType is enough.
    static const RecordTable table{
        .name = "Address",
        .fields =
            {
                {&Address::localAddressID, "localAddressID", nullptr, Xml::No},
                {&Address::localModifiedBy, "localModifiedBy", "AddressLocalLastModifiedBy", Xml::No},
                {&Address::localModifiedOn, "localModifiedOn", "AddressLocalLastModifiedOn", Xml::No},
                {&Address::localDeletedOn, "localDeletedOn", "AddressLocalDeletedOn", Xml::No},
                {&Address::lastSentSynch, "lastSentSynch", "AddressLastSentSynch", Xml::No},
                {&Address::lastReceivedSynch, "lastReceivedSynch", "AddressLastReceivedSynch", Xml::No},
                {&Address::syncedWithServer, "syncedWithServer", nullptr, Xml::No},
                {&Address::addressID, "addressID", "AddressID"},
                {&Address::addressType, "addressType", "AddressType"},
                {&Address::street, "street", "AddressStreet"},
                {&Address::city, "city", "AddressCity"},
                {&Address::state, "state", "AddressState"},
                {&Address::zipCode, "zipCode", "AddressZipCode"},
                {&Address::country, "country", "AddressCountry"},
                {&Address::primary, "primary", "AddressIsPrimary", Xml::InOut, {.onlySets = true}},
                {&Address::modifiedBy, "modifiedBy", "AddressLastModifiedBy", Xml::No},
                {&Address::modifiedOn, "modifiedOn", "AddressLastModifiedOn", Xml::No},
                {&Address::deletedOn, "deletedOn", "AddressDeletedOn", Xml::No},
                {&Address::errorCode, "errorCode", nullptr, Xml::No},
                {&Address::studio, "studio", nullptr, Xml::No},
            },
        .text = {"addressID", "addressType", "street", "city", "state", "zipCode", "country", "primary",
                 "modifiedBy", "modifiedOn", "errorCode"},
        .few = {"addressID", "addressType", "street", "city", "state", "zipCode", "country", "primary"},
        .id = &Address::addressID,
        .localID = &Address::localAddressID,
        .knownBy = {"addressType"},
        .isPart = true,
    };
    return table;
}

QString Address::cleanString(const QString &text) {
    QString clean = text;
    clean.remove(QLatin1String("null"));
    // The pair has to come first: "a\r\nb" becomes "a b", but would get two spaces if "\r" were
    // replaced before it.
    for (const char *lineBreak : {"\r\n", "\r", "\n"})
        clean.replace(QLatin1String(lineBreak), QLatin1String(" "));
    return clean;
}

QString Address::toOneLine() const {
    // arg() fills all four places at once, so a "%2" typed into the street stays as it is. Empty
    // fields leave their commas and spaces behind.
    return cleanString(QStringLiteral("%1, %2, %3 %4").arg(street, city, state, zipCode));
}

QString Address::toMultiLine() const {
    return QStringLiteral("%1\r\n%2, %3 %4").arg(street, city, state, zipCode);
}

QString Address::printable() const {
    return QStringList{street, city, state, zipCode}.join(u' ');
}

QString Address::toCSV() const {
    // Relies on the comma at the end of toCSVNew(), then adds the country as fifth column and ends
    // the row.
    return toCSVNew() + u'"' + country + QLatin1String("\"\r\n");
}

QString Address::toCSVNew() const {
    return QStringLiteral("\"%1\",\"%2\",\"%3\",\"%4\",").arg(street, city, state, zipCode);
}
