/*
 * Connects the calendar control with the session handling of SessionsView. A new range in the
 * control fetches sessions, which arrive in populateData() and become items through the subclass's
 * addSession(). Taps and holds on an item lead back to its session. The sessions are kept, so that
 * a change of the employee columns can lay them out again without another fetch.
 */
#include "ui/views/calendar/CalendarView.h"

#include "app/KestrowMobilePOS.h"
#include "ui/Shell.h"
#include "ui/callouts/SelectDate.h"
#include "ui/views/calendar/LongPressPopup.h"

#include <algorithm>

namespace {

// The cast isn't checked, so addSession() must put nothing but sessions into an item's data.
SessionPtr sessionOf(const CalendarItem &item) {
    return std::static_pointer_cast<Session>(item.data);
}

} // namespace

CalendarView::CalendarView(Shell &shell, std::vector<Segment> segments)
    : SessionsView(shell)
    , m_segments(std::move(segments)) {
    calendar.columnHeaderFunction = [this](int column) { return columnHeaderFunction(column); };
    connect(&calendar, &CalendarControl::viewChanged, this, &CalendarView::segmentChanged);
    connect(&calendar, &CalendarControl::rangeChanged, this, &CalendarView::getEventData);
    connect(&calendar, &CalendarControl::timeChosen, this, &CalendarView::createSession);
    connect(&calendar, &CalendarControl::itemTapped, this,
            [this](const CalendarItem &item) { editSession(sessionOf(item)); });
    connect(&calendar, &CalendarControl::itemHeld, this,
            [this](const CalendarItem &item) { openMenu(sessionOf(item)); });
}

// Views and days

QStringList CalendarView::segments() const {
    QStringList names;
    for (const Segment &segment : m_segments)
        names.append(segment.name);
    return names;
}

QStringList CalendarView::shortSegments() const {
    QStringList names;
    for (const Segment &segment : m_segments)
        names.append(segment.shortName);
    return names;
}

// The view alone doesn't identify a segment, since a day can be shown with or without columns. If
// none matches, the result is the number of segments, one past the last index.
int CalendarView::segment() const {
    const auto found = std::ranges::find_if(m_segments, [this](const Segment &segment) {
        return segment.view == calendar.view() && segment.divided == calendar.isDivided();
    });
    return static_cast<int>(found - m_segments.begin());
}

void CalendarView::selectSegment(int segment) {
    // at() throws for an index outside the list; a negative one becomes a huge size_t and throws
    // too.
    const Segment &chosen = m_segments.at(static_cast<size_t>(segment));
    calendar.setView(chosen.view, chosen.divided);
}

void CalendarView::chooseDate() {
    // showDate() is virtual, so a subclass can do more than move the calendar.
    const auto show = [this](const QDateTime &date) { showDate(date.date()); };
    shell.callouts.push(std::make_unique<SelectDate>(SelectCallback<QDateTime>{this, show},
                                                     calendar.currentDate().startOfDay()));
}

// Sessions

void CalendarView::populateData(const QList<SessionPtr> &sessions) {
    m_sessions = sessions;
    QList<CalendarItem> items;
    for (const SessionPtr &session : sessions)
        addSession(session, items);
    calendar.setItems(std::move(items));
}

// The reasons of the base class come first. With columns, a session can also be hidden because
// none of its items falls into one, so the items are built as for display and each is asked for
// its column.
QString CalendarView::whyHidden(const SessionPtr &session) const {
    const QString why = SessionsView::whyHidden(session);
    if (!why.isEmpty() || !calendar.isDivided())
        return why;
    QList<CalendarItem> items;
    addSession(session, items);
    if (std::ranges::any_of(items, [this](const auto &item) { return calendar.columnFunction(item) >= 0; }))
        return {};
    return session->photographers.isEmpty() ? QStringLiteral("it has no employee")
                                            : QStringLiteral("its employees have no column");
}

void CalendarView::openMenu(const SessionPtr &session) {
    const auto act = [this, session](const QString &action) {
        // The menu has just two entries, so whatever isn't the first deletes. A third entry would
        // need its own branch here.
        if (action == LongPressPopup::EditEvent)
            editSession(session);
        else
            deleteSession(session);
    };
    shell.callouts.push(
        std::make_unique<LongPressPopup>(labelOf(*session), SelectCallback<QString>{this, act}));
}

// Columns

void CalendarView::setColumns(const QList<std::shared_ptr<User>> &employees) {
    m_columns = employees;
    calendar.setColumnCount(static_cast<int>(employees.size()));
    // The items are set again because their columns may have changed. populateData() assigns its
    // argument to m_sessions, so it gets a copy rather than a reference to that same member.
    populateData(QList(m_sessions));
}

// Compares IDs, not pointers, so another object for the same employee is found too. With columns
// for the IDs 4, 9 and 7, employee 9 gives 1 and employee 5 gives -1.
int CalendarView::selectColumnFunction(const User &employee) const {
    const auto found =
        std::ranges::find(m_columns, employee.userID, [](const UserPtr &user) { return user->userID; });
    return found == m_columns.end() ? -1 : static_cast<int>(found - m_columns.begin());
}

ColumnHeader CalendarView::columnHeaderFunction(int column) const {
    // With three columns the valid indexes are 0 to 2; from 3 on there is no employee to name.
    if (column >= m_columns.size())
        return {QStringLiteral("Unknown"), 0xFF0000};
    return {m_columns[column]->fullName(), 0x0FF000};
}
