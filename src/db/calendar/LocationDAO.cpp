#include "db/calendar/LocationDAO.h"

#include "records/calendar/Location.h"

const TableTexts &LocationDAO::table() {
    return described([] {
        return TableDescription{
            .table = "tbllocations",
            .entity = "Location",
            .record = Location::describe(),
            .columns = {"LocationName", "LocationAddress", "LocationPhone", "LocationType",
                        "LocationSortOrder"},
            .referrers = {{"jtblsessionlocation", "LocationID"}},
        };
    });
}
