#include "db/addressbook/AddressDAO.h"

#include "records/addressbook/Address.h"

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
    };
}
