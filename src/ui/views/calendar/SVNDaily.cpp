/*
 * A calendar with five segments, two of which have a column for each employee. The columns follow
 * the employee list, and a session stands in the column of its first named photographer.
 */
#include "ui/views/calendar/SVNDaily.h"

#include "app/KestrowMobilePOS.h"
#include "records/Named.h"
#include "ui/Shell.h"

SVNDaily::SVNDaily(Shell &shell)
    : CalendarView(shell, {{"Day", "D", CalendarControl::Day, false},
                           {"Week", "W", CalendarControl::Week, false},
                           {"Month", "M", CalendarControl::Month, false},
                           {"Team day", "TD", CalendarControl::Day, true},
                           {"Team week", "TW", CalendarControl::Week, true}}) {
    const LookupLists &lists = shell.application.lists;
    calendar.columnFunction = [this](const CalendarItem &item) { return columnFunction(item); };
    connect(&lists, &LookupLists::loaded, this, [this, &lists] { setColumns(lists.employees); });
    // The signal tells only of later loads, so the employees that are there already are taken now.
    setColumns(lists.employees);
}

int SVNDaily::columnFunction(const CalendarItem &item) const {
    const auto photographers = named(static_cast<const Session &>(*item.data).photographers);
    // -1 means no column, also when that photographer isn't among the employees shown.
    return photographers.isEmpty() ? -1 : selectColumnFunction(*photographers.first());
}

void SVNDaily::showDate(const QDate &date) {
    const auto before = visibleRange();
    CalendarView::showDate(date);
    // Another day of the same week leaves the range as it was, so no change of range would fetch
    // the sessions.
    if (visibleRange() == before)
        getEventData();
}

void SVNDaily::addSession(const SessionPtr &session, QList<CalendarItem> &items) const {
    // A session that doesn't end after its start gets no item.
    if (const CalendarItem item = itemOf(session); item.startTime < item.endTime)
        items.append(item);
}
