#include "db/addressbook/PhoneDAO.h"

#include "platform/device/Device.h"
#include "records/addressbook/Phone.h"
#include "records/global/Studio.h"

namespace {

constexpr const char *OfSomebody = " AND tblphones.PhoneID IN (SELECT PhoneID FROM main.jtbluserphone)";

} // namespace

TableDescription PhoneDAO::describe() {
    return {
        .table = "tblphones",
        .entity = "Phone",
        .record = Phone::describe(),
        .columns = {{"PhoneTypeID", "type",
                     "(SELECT PhoneTypeID FROM main.tblphonetypes WHERE StudioID = ? AND PhoneTypeName = ?)"},
                    "PhoneCountryCode",
                    "PhoneAreaCode",
                    "PhoneRegionalNumber",
                    "PhoneIsPrimary"},
        .lastColumns = {"PhoneType"},
        .dueSinceReceived = OfSomebody,
    };
}

void PhoneDAO::getItemByIDForUser(int phoneID, const Studio &studio) {
    static const QString text = QString(table().getItemByIDText).replace(u';', QLatin1String(OfSomebody));
    query("getItemByIDForUser", text, {studio.studioName, phoneID});
}

void PhoneDAO::createDefaultTypes(const Studio &studio) {
    QList<Cells> rows;
    for (const QString &type : types)
        rows.append({{"StudioID", studio.studioName}, {"PhoneTypeName", type}});
    insertRows("createDefaultTypes", "tblphonetypes", rows);
}

void PhoneDAO::deleteItem(const RecordPtr &record, const Studio &studio) {
    record->localModifiedOn = record->localDeletedOn = device().now();
    updateRows("deleteItem", "tblphones",
               {{"PhoneLocalLastModifiedBy", record->localModifiedBy},
                {"PhoneLocalLastModifiedOn", record->localModifiedOn},
                {"PhoneLocalDeletedOn", record->localDeletedOn}},
               {{"StudioID", studio.studioName}, {"PhoneID", record->getID()}});
}

void PhoneDAO::createUserPhone(int userID, int phoneID) {
    insertRow("createUserPhone", "jtbluserphone", {{"UserID", userID}, {"PhoneID", phoneID}});
}

void PhoneDAO::updateUserPhone(int userID, int previousUserID, int phoneID, int previousPhoneID) {
    updateRows("updateUserPhone", "jtbluserphone", {{"UserID", userID}, {"PhoneID", phoneID}},
               {{"UserID", previousUserID}, {"PhoneID", previousPhoneID}});
}

void PhoneDAO::deleteUserPhone(int userID, int phoneID) {
    deleteRows("deleteUserPhone", "jtbluserphone", {{"UserID", userID}, {"PhoneID", phoneID}});
}
