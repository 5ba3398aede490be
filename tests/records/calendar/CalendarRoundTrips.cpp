/*
 * Hands the five calendar records to the shared round-trip checks, each with its element name, its
 * factory and its table; a new calendar record needs a row here too.
 */
#include "records/RoundTrip.h"
#include "records/calendar/CalendarFilter.h"
#include "records/calendar/Equipment.h"
#include "records/calendar/Location.h"
#include "records/calendar/Session.h"
#include "records/calendar/SessionType.h"

ROUND_TRIPS(Calendar, {"Session", makeRecord<Session>, "tblsessions"},
            {"SessionType", makeRecord<SessionType>, "tblsessiontypes"},
            {"Equipment", makeRecord<Equipment>, "tblequipment"},
            {"Location", makeRecord<Location>, "tbllocations"},
            {"CalendarFilter", makeRecord<CalendarFilter>, "tblcalendarfilters"});
