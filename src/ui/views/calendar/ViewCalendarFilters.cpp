/*
 * Fills the rows with the studio's calendar filters and commits the one that is tapped, which
 * hands it to the callback given by the opener.
 */
#include "ui/views/calendar/ViewCalendarFilters.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/calendar/CalendarFilterDbCache.h"
#include "ui/Shell.h"

ViewCalendarFilters::ViewCalendarFilters(Shell &shell, const CalendarFilterPtr &calendarFilter,
                                         SelectCallback<CalendarFilterPtr> committed)
    : CalloutFor(std::move(committed))
    , m_calendarFilter(calendarFilter) {
    // The rows deal in plain records. The cast back holds because only calendar filters are read
    // into them.
    connect(&m_rows, &RecordRows::chosen, this,
            [this](const RecordPtr &filter) { commit(std::static_pointer_cast<CalendarFilter>(filter)); });
    shell.application.calendarFilterDbCache->getData(
        shell.application.studio,
        m_rows.shownByName<CalendarFilter>(QStringLiteral("filters"),
                                           QStringLiteral("No filters yet. Create them under Setup.")));
}
