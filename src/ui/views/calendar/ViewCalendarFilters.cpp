#include "ui/views/calendar/ViewCalendarFilters.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/calendar/CalendarFilterDbCache.h"
#include "platform/text/Names.h"
#include "ui/Shell.h"

ViewCalendarFilters::ViewCalendarFilters(Shell &shell, const CalendarFilterPtr &calendarFilter,
                                         SelectCallback<CalendarFilterPtr> committed)
    : CalloutFor(std::move(committed))
    , m_calendarFilter(calendarFilter) {
    connect(&m_rows, &RecordRows::chosen, this,
            [this](const RecordPtr &filter) { commit(std::static_pointer_cast<CalendarFilter>(filter)); });
    const auto sorted = [](CalendarFilterDbCache::Records filters) {
        std::ranges::stable_sort(filters, names::before, &CalendarFilter::name);
        return filters;
    };
    shell.application.calendarFilterDbCache->getData(
        shell.application.studio,
        m_rows
            .shown<CalendarFilter>(QStringLiteral("filters"),
                                   QStringLiteral("No filters yet. Create them under Setup."))
            .from<CalendarFilterDbCache::Records>(sorted));
}
