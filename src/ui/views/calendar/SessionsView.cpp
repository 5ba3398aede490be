/*
 * Reads the sessions of the visible time from the cache, drops the cancelled and filtered ones and
 * hands the rest to the derived view, which supplies the range and the display. Creating and
 * editing share one popup and one write, which queues the change with a callback for success and
 * another for failure; deleting queues a stamped copy. Each change that succeeds ends in
 * getEventData, so the display follows the cache and isn't patched by hand.
 */
#include "ui/views/calendar/SessionsView.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/calendar/SessionDbCache.h"
#include "platform/device/Device.h"
#include "platform/text/Numbers.h"
#include "records/Named.h"
#include "records/addressbook/User.h"
#include "records/calendar/Equipment.h"
#include "records/calendar/Location.h"
#include "records/calendar/SessionType.h"
#include "ui/Shell.h"
#include "ui/views/calendar/EditorPopup.h"
#include "ui/views/calendar/ViewCalendarFilters.h"

#include <algorithm>

// Passing m_shown on unchanged makes a view in sight read again, while a hidden one waits until it
// is shown.
SessionsView::SessionsView(Shell &shell)
    : shell(shell) {
    // A sync may have brought other sessions, employees and types.
    connect(&shell.application.lists, &LookupLists::loaded, this, [this] { setShown(m_shown); });
}

// Reading and showing sessions

void SessionsView::setShown(bool shown) {
    m_shown = shown;
    if (shown)
        getEventData();
}

void SessionsView::getEventData() {
    // A call during a read only leaves a note, so three calls in a row make two reads: the first,
    // and one more with the range that holds when it starts.
    if (std::exchange(m_reading, true)) {
        m_readAgain = true;
        return;
    }
    // Both outcomes must call this first, since it frees m_reading; without that, no later call
    // would read. False means that a repeat was asked for and has been started, so this answer is
    // stale and must be dropped.
    const auto ended = [this] {
        m_reading = false;
        if (!std::exchange(m_readAgain, false))
            return true;
        getEventData();
        return false;
    };
    const auto [from, to] = visibleRange();
    KestrowMobilePOS &application = shell.application;
    application.sessionCache->getDataBetweenDates(
        application.studio, from, to,
        {this,
         [this, ended](QList<SessionPtr> sessions) {
             if (!ended())
                 return;
             sessions.removeIf([this](const SessionPtr &session) { return !shows(*session); });
             populateData(sessions);
         },
         [this, ended](const SqlError &error) {
             if (ended())
                 readFailed(error);
         }});
}

void SessionsView::readFailed(const SqlError &error) {
    shell.showHint(error.notRead(QStringLiteral("sessions")));
}

// A filter whose ID is 0 or less lets everything through, as does having none. Cancelled sessions
// stay out in either case.
bool SessionsView::shows(const Session &session) const {
    return session.canceledOn == 0 &&
           (!calendarFilter || calendarFilter->calendarFilterID <= 0 || filterSessions(session));
}

// One match in any list is enough: a session with photographer 7 passes a filter that lists "7"
// there, even if its location isn't listed. A filter with an ID but with empty lists hides every
// session.
bool SessionsView::filterSessions(const Session &session) const {
    if (!calendarFilter || calendarFilter->calendarFilterID == 0)
        return true;
    // The filter keeps its IDs as decimal text, so the record's number is turned into text, too.
    const auto isListed = [](const QStringList &ids, const auto &record) {
        return ids.contains(QString::number(record->getID()));
    };
    const auto anyListed = [&](const QStringList &ids, const auto &records) {
        return std::ranges::any_of(records,
                                   [&](const auto &record) { return record && isListed(ids, record); });
    };
    const CalendarFilter &filter = *calendarFilter;
    return isListed(filter.sessionTypes, session.primarySessionType.get()) ||
           anyListed(filter.sessionTypes, session.sessionTypes) ||
           anyListed(filter.photographers, session.photographers) ||
           anyListed(filter.assistants, session.assistants) ||
           anyListed(filter.equipment, session.equipment) || anyListed(filter.locations, session.locations);
}

QString SessionsView::whyHidden(const SessionPtr &session) const {
    return shows(*session) ? QString() : QStringLiteral("the filter “%1” hides it").arg(filterName());
}

QString SessionsView::filterName() const {
    return calendarFilter ? calendarFilter->name : QStringLiteral("Filter");
}

void SessionsView::chooseFilter() {
    shell.callouts.push(std::make_unique<ViewCalendarFilters>(
        shell, calendarFilter,
        SelectCallback<CalendarFilterPtr>{this, [this](const CalendarFilterPtr &chosen) {
                                              // Set before the signal and the read, since both
                                              // depend on it. An empty pointer means no filter.
                                              calendarFilter = chosen;
                                              emit filterChanged();
                                              getEventData();
                                          }}));
}

namespace {

// The type whose name and colour a session bears.
const SessionType &shownType(const Session &session) {
    // The first type that named() returns wins; the primary type is the fallback.
    const QList<SessionTypePtr> subTypes = named(session.sessionTypes);
    return subTypes.isEmpty() ? *session.primarySessionType : *subTypes.first();
}

} // namespace

QString SessionsView::labelOf(const Session &session) {
    const QString name = session.name.isEmpty() ? shownType(session).name : session.name;
    return name.isEmpty() ? QStringLiteral("Session") : name; // only another tablet knows its type
}

CalendarItem SessionsView::itemOf(const SessionPtr &session) {
    const SessionType &type = shownType(*session);
    // Stays empty when the type's colour is text that is neither blank nor a number.
    std::optional<QRgb> color;
    if (type.color.trimmed().isEmpty() || numbers::isNumber(type.color.toStdString()))
        color = static_cast<QRgb>(type.getColor());
    return {numbers::toInt64(session->startDateTime.toStdString()),
            numbers::toInt64(session->endDateTime.toStdString()),
            labelOf(*session),
            color,
            0,
            session};
}

// Changing sessions

void SessionsView::createSession(const QDateTime &start, const QDateTime &end) {
    const auto session = std::make_shared<Session>();
    // Times are kept as text in milliseconds since 1970, which itemOf reads back: 10:00 UTC on 1
    // January 1970 is "36000000".
    session->startDateTime = QString::number(start.toMSecsSinceEpoch());
    session->endDateTime = QString::number(end.toMSecsSinceEpoch());
    edit(session, nullptr);
}

void SessionsView::editSession(const SessionPtr &session) {
    edit(session, session);
}

// Serves new sessions, changes and second tries. A null stored marks a session that hasn't been
// saved yet, and write picks create or update by it.
void SessionsView::edit(const SessionPtr &session, const SessionPtr &stored, const QString &trouble) {
    shell.callouts.push(std::make_unique<EditorPopup>(
        shell, session, !stored, trouble,
        SelectCallback<SessionPtr>{this,
                                   [this, stored](const SessionPtr &edited) { write(edited, stored); }}));
}

void SessionsView::write(const SessionPtr &session, const SessionPtr &stored) {
    // A second try after a failure keeps the ID from the first one.
    if (!stored && session->syncID.isEmpty())
        session->syncID = shell.application.getSyncID();
    const auto item = std::make_shared<QueueItem>(stored ? QueueItem::UpdateConst : QueueItem::CreateConst,
                                                  session, stored);
    // The queue may answer when the view is gone. The QPointer is null by then, where a captured
    // this would dangle.
    const QPointer<SessionsView> view(this);
    item->callback = [view, session](const QueueItemPtr &) {
        if (!view)
            return;
        view->getEventData();
        if (const QString why = view->whyHidden(session); !why.isEmpty())
            view->shell.showHint(QStringLiteral("The session is saved, but not shown here: %1.").arg(why));
    };
    // While the view lives, the editor opens again with the edited session. Otherwise an error
    // popup has to do, and the shell is captured by itself because it can't be reached through the
    // view any more.
    item->faultCallback = [view, &shell = shell, session, stored](const QueueItemPtr &failed) {
        const QString trouble = QStringLiteral("This couldn't be saved. %1").arg(failed->advice).trimmed();
        if (view)
            view->edit(session, stored, trouble + QStringLiteral(" What you typed is still here."));
        else
            shell.popUps.open(std::make_unique<PopUpError>(labelOf(*session), trouble));
    };
    SessionDbCache &cache = *shell.application.sessionCache;
    stored ? cache.updateItem(item) : cache.createItem(item);
}

void SessionsView::deleteSession(const SessionPtr &session) {
    // The stamps go on a copy, so that the session on display isn't marked as deleted if the queue
    // reports a failure.
    const SessionPtr deleted = session->copy();
    deleted->localModifiedOn = deleted->localDeletedOn = device().now();
    deleted->localModifiedBy = shell.application.user->username;
    const auto item = std::make_shared<QueueItem>(QueueItem::DeleteConst, deleted);
    const QPointer<SessionsView> view(this);
    item->callback = [view](const QueueItemPtr &) {
        if (view)
            view->getEventData();
    };
    item->faultCallback = [&shell = shell](const QueueItemPtr &failed) {
        shell.popUps.open(std::make_unique<PopUpError>(
            QStringLiteral("Not Deleted"),
            QStringLiteral("This session couldn't be deleted. %1").arg(failed->advice).trimmed()));
    };
    shell.application.sessionCache->deleteItem(item);
}
