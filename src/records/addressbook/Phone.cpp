#include "records/addressbook/Phone.h"

#include "records/RecordTable.h"
#include "records/global/Studio.h"

const RecordTable &Phone::describe() {
    static const RecordTable table{
        .name = "Phone",
        .fields =
            {
                {&Phone::localPhoneID, "localPhoneID", nullptr, Xml::No},
                {&Phone::localModifiedBy, "localModifiedBy", "PhoneLocalLastModifiedBy", Xml::No},
                {&Phone::localModifiedOn, "localModifiedOn", "PhoneLocalLastModifiedOn", Xml::No},
                {&Phone::localDeletedOn, "localDeletedOn", "PhoneLocalDeletedOn", Xml::No},
                {&Phone::lastSentSynch, "lastSentSynch", "PhoneLastSentSynch", Xml::No},
                {&Phone::lastReceivedSynch, "lastReceivedSynch", "PhoneLastReceivedSynch", Xml::No},
                {&Phone::phoneID, "phoneID", "PhoneID"},
                {&Phone::type, "type", "PhoneType", Xml::InOut, {.element = "Type"}},
                {&Phone::countryCode, "countryCode", "PhoneCountryCode"},
                {&Phone::areaCode, "areaCode", "PhoneAreaCode"},
                {&Phone::regionalNumber, "regionalNumber", "PhoneRegionalNumber"},
                {&Phone::primary, "primary", "PhoneIsPrimary", Xml::InOut, {.onlySets = true}},
                {&Phone::modifiedBy, "modifiedBy", "PhoneLastModifiedBy", Xml::No},
                {&Phone::modifiedOn, "modifiedOn", "PhoneLastModifiedOn", Xml::No},
                {&Phone::deletedOn, "deletedOn", "PhoneDeletedOn", Xml::No},
                {&Phone::errorCode, "errorCode", nullptr, Xml::No},
                {&Phone::studio, "studio", nullptr, Xml::No},
            },
        .text = {"phoneID", "type", "countryCode", "areaCode", "regionalNumber", "primary", "modifiedBy",
                 "modifiedOn", "errorCode"},
        .few = {"phoneID", "type", "countryCode", "areaCode", "regionalNumber", "primary"},
        .id = &Phone::phoneID,
        .localID = &Phone::localPhoneID,
        .knownBy = {"type"},
        .isPart = true,
        .tracksChanges = false,
    };
    return table;
}

QString Phone::getFormattedNumber() const {
    if (regionalNumber.isEmpty())
        return {};
    return u'(' + areaCode + u')' + regionalNumber.left(3) + u'-' + regionalNumber.mid(3, 4);
}
