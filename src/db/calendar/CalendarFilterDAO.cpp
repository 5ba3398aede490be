#include "db/calendar/CalendarFilterDAO.h"

#include "records/calendar/CalendarFilter.h"

const TableTexts &CalendarFilterDAO::table() {
    return described([] {
        return TableDescription{
            .table = "tblcalendarfilters",
            .entity = "CalendarFilter",
            .record = CalendarFilter::describe(),
            .columns = {"CalendarFilterName", "CalendarFilterSessionTypes", "CalendarFilterPhotographers",
                        "CalendarFilterAssistants", "CalendarFilterEquipment", "CalendarFilterLocations"},
            .nameColumn = "CalendarFilterName",
        };
    });
}
