/*
 * Gives each employee a column and puts a session into the columns of its photographers. Until the
 * user chooses, the columns follow the whole list of employees; after that they keep the choice,
 * refreshed whenever the lists are loaded.
 */
#include "ui/views/calendar/ViewScheduler.h"

#include "app/KestrowMobilePOS.h"
#include "ui/Shell.h"
#include "ui/callouts/ListCallout.h"

#include <algorithm>

ViewScheduler::ViewScheduler(Shell &shell)
    : CalendarView(shell, {{"Day", "Day", CalendarControl::Day, true},
                           {"Week", "Week", CalendarControl::Week, true}}) {
    calendar.setView(CalendarControl::Week, true);
    connect(&shell.application.lists, &LookupLists::loaded, this, &ViewScheduler::followEmployees);
    followEmployees();
}

// Keeps the chosen columns after a sync, with new names, and without employees who have gone.
void ViewScheduler::followEmployees() {
    const QList<UserPtr> &employees = shell.application.lists.employees;
    if (!m_chosen) {
        setColumns(employees);
        return;
    }
    QList<UserPtr> chosen;
    // Matches by ID, since a sync may bring new objects for the same people. If 4, 7 and 9 were
    // chosen and 7 is gone, 4 and 9 remain in that order.
    for (const UserPtr &before : selectedEmployees()) {
        const auto now =
            std::ranges::find(employees, before->userID, [](const UserPtr &user) { return user->userID; });
        if (now != employees.end())
            chosen.append(*now);
    }
    setColumns(chosen);
}

void ViewScheduler::chooseEmployees() {
    const auto take = [this](const QList<RecordPtr> &records) {
        QList<UserPtr> chosen;
        for (const RecordPtr &record : records)
            chosen.append(std::static_pointer_cast<User>(record));
        // Orders by the ID as text, so 10 stands before 9.
        std::ranges::sort(chosen, {}, [](const UserPtr &user) { return QString::number(user->userID); });
        // Set even when nobody was picked, so that a later sync doesn't bring all columns back.
        m_chosen = true;
        setColumns(chosen);
        getEventData();
    };
    auto callout = std::make_unique<ListCallout>(QStringLiteral("Employees"),
                                                 SelectCallback<QList<RecordPtr>>{this, take});
    callout->show(shell.application.lists.employees, selectedEmployees());
    shell.callouts.push(std::move(callout));
}

void ViewScheduler::addSession(const SessionPtr &session, QList<CalendarItem> &items) const {
    CalendarItem item = itemOf(session);
    // A session that ends before it starts is left out; one of no length still passes. Without
    // photographers, nothing is added.
    if (item.endTime < item.startTime)
        return;
    for (const UserPtr &photographer : session->photographers) {
        item.column = selectColumnFunction(*photographer);
        items.append(item);
    }
}
