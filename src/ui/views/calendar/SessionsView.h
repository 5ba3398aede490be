#pragma once

#include "platform/sql/SqlAnswer.h"
#include "records/calendar/CalendarFilter.h"
#include "records/calendar/Session.h"
#include "ui/controls/calendar/CalendarItem.h"
#include "ui/navigation/View.h"

#include <QDateTime>

class Shell;

// Base of the calendar, the scheduler and the agenda: each reads the sessions of the time that it shows,
// filters them, and creates, edits and deletes them.
class SessionsView : public View {
    Q_OBJECT
    Q_PROPERTY(QString filterName READ filterName NOTIFY filterChanged)
    Q_PROPERTY(bool filtered READ isFiltered NOTIFY filterChanged)
    Q_PROPERTY(bool shown MEMBER m_shown WRITE setShown)

public:
    explicit SessionsView(Shell &shell);

    // Whether it can be seen. Each time that it comes into sight, it reads anew, and while it does, after
    // each sync.
    void setShown(bool shown);

    // Reads what is visible. Asked while it reads, it reads once more afterwards, and shows only that.
    void getEventData();
    // Whether the filter lets a session through: it has any one of the people, things, places and types
    // listed.
    bool filterSessions(const Session &session) const;

    Q_INVOKABLE void chooseFilter();
    QString filterName() const;
    bool isFiltered() const { return calendarFilter != nullptr; }
    CalendarFilterPtr calendarFilter;

    // The name of a session, or else of its type, or just "Session".
    static QString labelOf(const Session &session);
    static CalendarItem itemOf(const SessionPtr &session);

signals:
    void filterChanged();

protected:
    // The first and the last moment that is shown.
    virtual std::pair<qint64, qint64> visibleRange() const = 0;
    // Shows what has been read, without cancelled sessions and those that the filter hides.
    virtual void populateData(const QList<SessionPtr> &sessions) = 0;
    virtual void readFailed(const SqlError &error);
    // Why a session of the time that is shown can't be seen; "" when it can.
    virtual QString whyHidden(const SessionPtr &session) const;

    void createSession(const QDateTime &start, const QDateTime &end);
    void editSession(const SessionPtr &session);
    void deleteSession(const SessionPtr &session);

    Shell &shell;

private:
    void edit(const SessionPtr &session, const SessionPtr &stored, const QString &trouble = {});
    void write(const SessionPtr &session, const SessionPtr &stored);
    bool shows(const Session &session) const;

    bool m_shown = false;
    bool m_reading = false;
    bool m_readAgain = false;
};
