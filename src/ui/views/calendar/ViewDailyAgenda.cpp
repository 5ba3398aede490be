/*
 * Shows the sessions of one day, grouped by the time of day, with a click to edit and a long click
 * to delete. The day itself lives in the application's agendaVisibleDate, from which date, the
 * heading and the range to read are derived. Every change of day goes through show, which stores
 * the day, empties the list and reads again.
 */
#include "ui/views/calendar/ViewDailyAgenda.h"

#include "app/KestrowMobilePOS.h"
#include "ui/Shell.h"
#include "ui/callouts/SelectDate.h"

#include <QLocale>

ViewDailyAgenda::ViewDailyAgenda(Shell &shell)
    : SessionsView(shell)
    , list(shell) {
    list.labelFunction = [&shell](const Record &record) {
        const auto &session = static_cast<const Session &>(record);
        const QDateTime start = QDateTime::fromMSecsSinceEpoch(session.startDateTime.toLongLong());
        return QStringLiteral("%1 - %2").arg(shell.application.settings.timeFormatter(start),
                                             labelOf(session));
    };
    // Goes by the hour alone: 11:59 is Morning, 12:00 and 16:59 are Afternoon, and 17:00 is
    // Evening.
    list.headerText = [](const QDateTime &slot) {
        const int hour = slot.time().hour();
        return hour < 12   ? QStringLiteral("Morning")
               : hour < 17 ? QStringLiteral("Afternoon")
                           : QStringLiteral("Evening");
    };
    list.regularClick = [this](const SessionPtr &session) { editSession(session); };
    list.longClick = [this](const SessionPtr &session) { deleteSession(session); };
    // A day that was chosen yesterday is of no use any more.
    if (const QDate today = Clock::now().date(); shell.application.agendaDateChosenOn < today)
        shell.application.agendaVisibleDate = today.startOfDay();
    // At midnight a view that stood on the old today moves on to the new one; a day picked on
    // purpose stays and is only read again.
    connect(&shell.clock, &Clock::daysChanged, this, [this](const QDate &before, const QDate &today) {
        if (date() == before)
            show(today);
        else
            getEventData();
    });
}

QDate ViewDailyAgenda::date() const {
    return shell.application.agendaVisibleDate.date();
}

QString ViewDailyAgenda::day() const {
    return QLocale::c().toString(date(), QStringLiteral("ddd MMM d yyyy"));
}

// The day up to its last millisecond, since a session that begins at midnight belongs to the next day.
std::pair<qint64, qint64> ViewDailyAgenda::visibleRange() const {
    // Counts to the start of the next day and not 24 hours on, since a day on which the clocks
    // change is shorter or longer.
    return {date().startOfDay().toMSecsSinceEpoch(), date().addDays(1).startOfDay().toMSecsSinceEpoch() - 1};
}

void ViewDailyAgenda::populateData(const QList<SessionPtr> &sessions) {
    list.refresh(sessions,
                 calendarFilter
                     ? QStringLiteral("No sessions under the filter “%1” on this day.").arg(filterName())
                     : QStringLiteral("No sessions on this day. Create one with New session."));
}

void ViewDailyAgenda::show(const QDate &date) {
    // Must come before getEventData, which takes its range from this date. If a read of the former
    // day is still under way, its answer is dropped and the new day is read afterwards.
    shell.application.agendaVisibleDate = date.startOfDay();
    shell.application.agendaDateChosenOn = Clock::now().date();
    list.setRows({}); // those of another day
    emit dayChanged();
    getEventData();
}

void ViewDailyAgenda::chooseDate() {
    const auto take = [this](const QDateTime &chosen) { show(chosen.date()); };
    shell.callouts.push(
        std::make_unique<SelectDate>(SelectCallback<QDateTime>{this, take}, date().startOfDay()));
}

void ViewDailyAgenda::create() {
    const QTime now = Clock::now().time();
    // Drops the milliseconds: at 14:05:09.730 the session runs from 14:05:09 to 15:05:09.
    const QDateTime start = Clock::momentAt(date(), QTime(now.hour(), now.minute(), now.second()));
    createSession(start, start.addSecs(3600));
}
