#include "db/addressbook/PhoneDAO.h"

#include "records/addressbook/Phone.h"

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
    };
}
