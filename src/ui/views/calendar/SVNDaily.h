#pragma once

#include "ui/views/calendar/CalendarView.h"

// The calendar: the studio's sessions by day, week or month, or side by side for each employee.
class SVNDaily : public CalendarView {
    Q_OBJECT

public:
    explicit SVNDaily(Shell &shell);

    QString qml() const override { return QStringLiteral("views/calendar/SVNDaily.qml"); }

    // The column of a session's first photographer; -1 where it has none.
    int columnFunction(const CalendarItem &item) const;

protected:
    // Reads the sessions again, even if the date was shown already.
    void showDate(const QDate &date) override;
    void addSession(const SessionPtr &session, QList<CalendarItem> &items) const override;
};
