#pragma once

#include "db/TableDAO.h"

// The phone numbers of people. Each belongs to one person.
struct PhoneDAO : TableDAOOf<PhoneDAO> {
    static TableDescription describe();

    // The types with which a studio starts.
    static inline const QStringList types{"Home Phone", "Home Fax", "Work Phone", "Work Fax", "Cell Phone"};
    void createDefaultTypes(const Studio &studio);

    // The number with that ID, if it is somebody's.
    void getItemByIDForUser(int phoneID, const Studio &studio);
    void getItemByIDForUserForUpdate(int phoneID, const Studio &studio) {
        getItemByIDForUser(phoneID, studio);
    }

    // Writes only who deleted the row on the device, with the current time.
    void deleteItem(const RecordPtr &record, const Studio &studio) override;

    // The link between a person and one of the phones. All of them are written with the person.
    void createUserPhone(int userID, int phoneID);
    void updateUserPhone(int userID, int previousUserID, int phoneID, int previousPhoneID);
    void deleteUserPhone(int userID, int phoneID);
};
