#include "records/calendar/CalendarFilter.h"

#include "records/RecordTable.h"

const RecordTable &CalendarFilter::describe() {
    static const FieldRules list{.replaces = true};
    static const RecordTable table{
        .name = "CalendarFilter",
        .fields =
            {
                {&CalendarFilter::localID, "localID"},
                {&CalendarFilter::localModifiedBy, "localModifiedBy", "CalendarFilterLocalLastModifiedBy",
                 Xml::Out},
                {&CalendarFilter::localModifiedOn, "localModifiedOn", "CalendarFilterLocalLastModifiedOn",
                 Xml::Out},
                {&CalendarFilter::localDeletedOn, "localDeletedOn", "CalendarFilterLocalDeletedOn", Xml::Out},
                {&CalendarFilter::lastSentSynch, "lastSentSynch", "CalendarFilterLastSentSynch", Xml::Out},
                {&CalendarFilter::lastReceivedSynch, "lastReceivedSynch", "CalendarFilterLastReceivedSynch",
                 Xml::Out},
                {&CalendarFilter::syncedWithServer, "syncedWithServer", nullptr, Xml::Out},
                {&CalendarFilter::calendarFilterID, "calendarFilterID", "CalendarFilterID"},
                {&CalendarFilter::name, "name", "CalendarFilterName"},
                {&CalendarFilter::sessionTypes, "sessionTypes", "CalendarFilterSessionTypes", Xml::InOut,
                 list},
                {&CalendarFilter::photographers, "photographers", "CalendarFilterPhotographers", Xml::InOut,
                 list},
                {&CalendarFilter::assistants, "assistants", "CalendarFilterAssistants", Xml::InOut, list},
                {&CalendarFilter::equipment, "equipment", "CalendarFilterEquipment", Xml::InOut, list},
                {&CalendarFilter::locations, "locations", "CalendarFilterLocations", Xml::InOut, list},
                {&CalendarFilter::modifiedBy, "modifiedBy", "CalendarFilterLastModifiedBy"},
                {&CalendarFilter::modifiedOn, "modifiedOn", "CalendarFilterLastModifiedOn"},
                {&CalendarFilter::deletedOn, "deletedOn", "CalendarFilterDeletedOn"},
                {&CalendarFilter::errorCode, "errorCode", nullptr, Xml::In},
            },
        .id = &CalendarFilter::calendarFilterID,
        .localID = &CalendarFilter::localID,
        .idAttribute = false,
    };
    return table;
}
