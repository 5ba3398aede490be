#pragma once

#include "ui/views/calendar/CalendarView.h"

// The bookings of the chosen employees side by side. A session stands with each of its photographers.
class ViewScheduler : public CalendarView {
    Q_OBJECT

public:
    explicit ViewScheduler(Shell &shell);

    QString qml() const override { return QStringLiteral("views/calendar/ViewScheduler.qml"); }

    Q_INVOKABLE void chooseEmployees();
    const QList<std::shared_ptr<User>> &selectedEmployees() const { return columns(); }

protected:
    void addSession(const SessionPtr &session, QList<CalendarItem> &items) const override;

private:
    void followEmployees();

    bool m_chosen = false; // whether the user has chosen employees; else all are shown
};
