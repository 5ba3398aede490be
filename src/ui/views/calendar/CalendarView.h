#pragma once

#include "ui/controls/calendar/CalendarControl.h"
#include "ui/views/calendar/SessionsView.h"

// A screen that shows the sessions in the calendar control, some of its views with a column for each
// employee.
class CalendarView : public SessionsView {
    Q_OBJECT
    Q_PROPERTY(CalendarControl *calendar READ calendarObject CONSTANT)
    Q_PROPERTY(QStringList segments READ segments CONSTANT)
    Q_PROPERTY(QStringList shortSegments READ shortSegments CONSTANT)
    Q_PROPERTY(int segment READ segment NOTIFY segmentChanged)

public:
    // One of the views that the user can switch between, such as the week.
    struct Segment {
        QString name;
        QString shortName;
        CalendarControl::View view;
        bool divided;
    };

    CalendarView(Shell &shell, std::vector<Segment> segments);

    QStringList segments() const;
    QStringList shortSegments() const;
    // The index of the chosen view.
    int segment() const;
    Q_INVOKABLE void selectSegment(int segment);

    // Asks for the day to show.
    Q_INVOKABLE void chooseDate();

    // The header of a column: the employee's name.
    ColumnHeader columnHeaderFunction(int column) const;

    CalendarControl calendar;

signals:
    void segmentChanged();

protected:
    std::pair<qint64, qint64> visibleRange() const override {
        return {calendar.visibleStart(), calendar.visibleEnd()};
    }
    virtual void showDate(const QDate &date) { calendar.setCurrentDate(date); }
    void populateData(const QList<SessionPtr> &sessions) override;
    QString whyHidden(const SessionPtr &session) const override;
    // Adds what the calendar shows of a session.
    virtual void addSession(const SessionPtr &session, QList<CalendarItem> &items) const = 0;

    void setColumns(const QList<std::shared_ptr<User>> &employees);
    const QList<std::shared_ptr<User>> &columns() const { return m_columns; }
    // The index of an employee's column, or -1.
    int selectColumnFunction(const User &employee) const;

private:
    CalendarControl *calendarObject() { return &calendar; }
    void openMenu(const SessionPtr &session);

    const std::vector<Segment> m_segments;
    QList<std::shared_ptr<User>> m_columns;
    QList<SessionPtr> m_sessions; // that are shown
};
