#pragma once

#include "db/TableDAO.h"

// The addresses of people. Each belongs to one person.
struct AddressDAO : TableDAOOf<AddressDAO> {
    static TableDescription describe();

    // The types with which a studio starts.
    static inline const QStringList types{"Home Address", "Work Address"};
    void createDefaultTypes(const Studio &studio);

    // The address with that ID, if it is somebody's.
    void getItemByIDForUser(int addressID, const Studio &studio);
    void getItemByIDForUserForUpdate(int addressID, const Studio &studio) {
        getItemByIDForUser(addressID, studio);
    }

    // Writes only who deleted the row on the device, and when.
    void deleteItem(const RecordPtr &record, const Studio &studio) override;

    // The link between a person and one of the addresses. All of them are written with the person.
    void createUserAddress(int userID, int addressID, bool primary);
    void updateUserAddress(int userID, int previousUserID, int addressID, bool primary,
                           int previousAddressID);
    void deleteUserAddress(int userID, int addressID);
};
