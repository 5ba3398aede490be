/*
 * Describes the address table and handles what its general statements don't: the table of address
 * types and the links between users and addresses. An address counts for reads by user and for
 * uploads only while a link leads to it, so links and addresses have to be changed together.
 */
#include "db/addressbook/AddressDAO.h"

#include "records/addressbook/Address.h"
#include "records/global/Studio.h"

namespace {

// Begins with AND because it is added to the end of a condition, both in the upload query and in
// getItemByIDForUser().
constexpr const char *OfSomebody =
    " AND tbladdresses.AddressID IN (SELECT AddressID FROM main.jtbluseraddress)";

} // namespace

// The type is stored twice: as a key found by its name, which is NULL if the studio has no such
// type, and as the name itself in AddressType.
TableDescription AddressDAO::describe() {
    return {
        .table = "tbladdresses",
        .entity = "Address",
        .record = Address::describe(),
        .columns = {{"AddressTypeID", "addressType",
                     "(SELECT AddressTypeID FROM main.tbladdresstypes WHERE StudioID = ? AND "
                     "AddressTypeName = ?)"},
                    "AddressStreet",
                    "AddressCity",
                    "AddressState",
                    "AddressZipCode",
                    "AddressCountry",
                    "AddressIsPrimary"},
        .lastColumns = {"AddressType"},
        .dueSinceReceived = OfSomebody,
    };
}

void AddressDAO::getItemByIDForUser(int addressID, const Studio &studio) {
    // The semicolon at the end makes way for the further condition. The values keep their order,
    // as it has no question mark.
    static const QString text = QString(table().getItemByIDText).replace(u';', QLatin1String(OfSomebody));
    query("getItemByIDForUser", text, {studio.studioName, addressID});
}

// The lookup of AddressTypeID finds nothing for a studio until these rows exist.
void AddressDAO::createDefaultTypes(const Studio &studio) {
    QList<Cells> rows;
    for (const QString &type : types)
        rows.append({{"StudioID", studio.studioName}, {"AddressTypeName", type}});
    insertRows("createDefaultTypes", "tbladdresstypes", rows);
}

// Marks the row instead of removing it, so that the deletion can still be sent. That takes a link
// that is still there and a localModifiedOn later than the last receipt.
void AddressDAO::deleteItem(const RecordPtr &record, const Studio &studio) {
    updateRows("deleteItem", "tbladdresses",
               {{"AddressLocalLastModifiedBy", record->localModifiedBy},
                {"AddressLocalLastModifiedOn", record->localModifiedOn},
                {"AddressLocalDeletedOn", record->localDeletedOn}},
               {{"StudioID", studio.studioName}, {"AddressID", record->getID()}});
}

void AddressDAO::createUserAddress(int userID, int addressID, bool primary) {
    insertRow("createUserAddress", "jtbluseraddress",
              {{"UserID", userID}, {"AddressID", addressID}, {"UserAddressIsPrimary", primary}});
}

// Finds the link by its previous keys, so either end can change: when address -4 becomes 31,
// previousAddressID is -4 and both user IDs are the same.
void AddressDAO::updateUserAddress(int userID, int previousUserID, int addressID, bool primary,
                                   int previousAddressID) {
    updateRows("updateUserAddress", "jtbluseraddress",
               {{"UserID", userID}, {"AddressID", addressID}, {"UserAddressIsPrimary", primary}},
               {{"UserID", previousUserID}, {"AddressID", previousAddressID}});
}

// Removes the link alone; the address row stays.
void AddressDAO::deleteUserAddress(int userID, int addressID) {
    deleteRows("deleteUserAddress", "jtbluseraddress", {{"UserID", userID}, {"AddressID", addressID}});
}
