/*
 * Describes how saved calendar filters are stored, with a name and five columns of selections, and
 * lists no tables that refer to a filter by its key.
 */
#include "db/calendar/CalendarFilterDAO.h"

#include "records/calendar/CalendarFilter.h"

TableDescription CalendarFilterDAO::describe() {
    return {
        .table = "tblcalendarfilters",
        .entity = "CalendarFilter",
        .one = "calendar filter",
        .many = "calendar filters",
        .record = CalendarFilter::describe(),
        .columns = {"CalendarFilterName", "CalendarFilterSessionTypes", "CalendarFilterPhotographers",
                    "CalendarFilterAssistants", "CalendarFilterEquipment", "CalendarFilterLocations"},
        .nameColumn = "CalendarFilterName",
    };
}
