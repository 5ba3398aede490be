/*
 * Describes the table of places with address, phone, type and sort order, and names
 * jtblsessionlocation as the table that refers to them.
 */
#include "db/calendar/LocationDAO.h"

#include "records/calendar/Location.h"

TableDescription LocationDAO::describe() {
    return {
        .table = "tbllocations",
        .entity = "Location",
        .one = "location",
        .many = "locations",
        .record = Location::describe(),
        .columns = {"LocationName", "LocationAddress", "LocationPhone", "LocationType", "LocationSortOrder"},
        .referrers = {{"jtblsessionlocation", "LocationID"}},
    };
}
