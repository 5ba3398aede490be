#include "records/calendar/Location.h"

#include "records/RecordTable.h"

const RecordTable &Location::describe() {
    static const RecordTable table{
        .name = "Location",
        .fields =
            {
                {&Location::locationID, "locationID", "LocationID"},
                {&Location::name, "name", "LocationName"},
                {&Location::address, "address", "LocationAddress"},
                {&Location::phone, "phone", "LocationPhone"},
                {&Location::type, "type", "LocationType"},
                {&Location::sortOrder, "sortOrder", "LocationSortOrder", Xml::In},
                {&Location::modifiedBy, "modifiedBy", "LocationLastModifiedBy"},
                {&Location::modifiedOn, "modifiedOn", "LocationLastModifiedOn"},
                {&Location::deletedOn, "deletedOn", "LocationDeletedOn"},
                {&Location::errorCode, "errorCode", nullptr, Xml::In},
                {&Location::localModifiedBy, "localModifiedBy", "LocationLocalLastModifiedBy", Xml::No},
                {&Location::localModifiedOn, "localModifiedOn", "LocationLocalLastModifiedOn", Xml::No},
                {&Location::localDeletedOn, "localDeletedOn", "LocationLocalDeletedOn", Xml::No},
                {&Location::lastSentSynch, "lastSentSynch", "LocationLastSentSynch", Xml::No},
                {&Location::lastReceivedSynch, "lastReceivedSynch", "LocationLastReceivedSynch", Xml::No},
            },
        .text = {"locationID", "name", "address", "phone", "type", "sortOrder", "modifiedBy", "modifiedOn",
                 "errorCode"},
        .few = {"locationID", "name", "address", "phone", "type", "sortOrder"},
        .id = &Location::locationID,
        .localID = &Location::localID,
        .tracksChanges = false,
    };
    return table;
}
