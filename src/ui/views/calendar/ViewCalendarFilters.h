/*
 * Offers a list of calendar filters, marks the one in force and hands the choice to the callback.
 * The filter in force is fixed when the callout is made, so the properties drawn from it can be
 * constant.
 */
#pragma once

#include "records/calendar/CalendarFilter.h"
#include "ui/callouts/Callout.h"
#include "ui/controls/RecordRows.h"

class Shell;

// Asks which of the studio's calendar filters holds; none shows everything.
class ViewCalendarFilters : public CalloutFor<CalendarFilterPtr> {
    Q_OBJECT
    Q_PROPERTY(RecordRows *rows READ rowsObject CONSTANT)
    Q_PROPERTY(int chosenID READ chosenID CONSTANT)
    Q_PROPERTY(bool canClear READ canClear CONSTANT)

public:
    ViewCalendarFilters(Shell &shell, const CalendarFilterPtr &calendarFilter,
                        SelectCallback<CalendarFilterPtr> committed);

    QString qml() const override { return QStringLiteral("views/calendar/ViewCalendarFilters.qml"); }
    QString title() const override { return QStringLiteral("Calendar Filters"); }
    // 0 stands for no filter, which SessionsView also takes as letting everything through.
    int chosenID() const { return m_calendarFilter ? m_calendarFilter->calendarFilterID : 0; }
    bool canClear() const { return m_calendarFilter != nullptr; }

    // Commits an empty pointer, which the opener takes as no filter.
    Q_INVOKABLE void clear() { commit({}); }

private:
    RecordRows *rowsObject() { return &m_rows; }

    const CalendarFilterPtr m_calendarFilter; // the one in force
    RecordRows m_rows;
};
