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
    KestrowMobilePOS &application = shell.application;
    application.calendarFilterDbCache->getData(
        application.studio, {this, [this](QList<CalendarFilterPtr> filters) {
                                 std::ranges::stable_sort(filters, [](const auto &a, const auto &b) {
                                     return names::compare(a->name, b->name) < 0;
                                 });
                                 m_rows.setRecords({filters.begin(), filters.end()});
                             }});
}
