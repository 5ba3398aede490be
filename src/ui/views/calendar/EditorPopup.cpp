/*
 * Edits a copy of a session in a callout. Names, people, things and notes go into the copy at
 * once, while the times and the types are held in members of their own until save() checks the
 * times and writes them. The type wheels are indexes into m_primaryTypes and m_subTypes, and
 * turnTo() keeps the second list in step with the first. Picking a type or a client also makes a
 * new name. save() ends with commit(), which hands over the copy; the session that was passed in
 * isn't changed here.
 */
#include "ui/views/calendar/EditorPopup.h"

#include "app/KestrowMobilePOS.h"
#include "platform/device/Device.h"
#include "records/Named.h"
#include "records/addressbook/User.h"
#include "records/calendar/Equipment.h"
#include "records/calendar/Location.h"
#include "records/calendar/SessionType.h"
#include "ui/Shell.h"
#include "ui/callouts/ClientStepperCallout.h"
#include "ui/callouts/ListCallout.h"
#include "ui/callouts/NotesCallout.h"
#include "ui/views/calendar/DateTimeChoicePopup.h"

#include <algorithm>

namespace {

// The end of a session that was moved to another start and keeps its length: so many days, of which some
// have 23 or 25 hours, and the rest.
QDateTime endAfter(const QDateTime &start, const QDateTime &oldStart, const QDateTime &oldEnd) {
    // Counts whole days only. From March 1, 10:00 to March 3, 12:30 it is 2, with 2.5 hours left
    // over; a new start on March 5, 14:00 then gives March 7, 16:30. If the end has the earlier
    // time of day, the last day isn't full: March 1, 10:00 to March 2, 09:00 is 0 days and 23
    // hours.
    const qint64 days = oldStart.daysTo(oldEnd) - (oldEnd.time() < oldStart.time() ? 1 : 0);
    const auto after = [days](const QDateTime &time) {
        // Goes by the calendar date and keeps the time of day, where adding 24 hours for a day
        // would be an hour off across a clock change.
        return Clock::momentAt(time.date().addDays(days), time.time());
    };
    return after(start).addMSecs(after(oldStart).msecsTo(oldEnd));
}

// The names of the types, for a wheel.
QStringList textsOf(const QList<SessionTypePtr> &types) {
    QStringList texts;
    for (const SessionTypePtr &type : types)
        texts.append(type->name);
    return texts;
}

// -1 stands for a type that isn't in the list, which the wheels take as nothing chosen.
int indexOf(const QList<SessionTypePtr> &types, int id) {
    const auto found =
        std::ranges::find(types, id, [](const SessionTypePtr &type) { return type->sessionTypeID; });
    return found == types.end() ? -1 : static_cast<int>(found - types.begin());
}

} // namespace

EditorPopup::EditorPopup(Shell &shell, const SessionPtr &session, bool isCreation, const QString &trouble,
                         SelectCallback<SessionPtr> committed)
    : CalloutFor(std::move(committed))
    , isCreation(isCreation)
    , m_shell(shell)
    , m_session(session->copy())
    , m_trouble(trouble)
    , m_start(session->startDateTime.toLongLong())
    , m_end(session->endDateTime.toLongLong())
    , m_primaryTypes(shell.application.lists.primarySessionTypes) {
    // The times are kept as moments and made into text when they are read, so the texts have to be
    // asked for again.
    connect(&shell.clock, &Clock::daysChanged, this, &EditorPopup::changed);
    // The wheels show the types that are stored, and nothing where those are in no list any more.
    const int type = session->primarySessionType->sessionTypeID;
    // A new session without a type starts with the first one. Returning here leaves m_typesTouched
    // set by turnTo(), so save() stores that type even if nobody moves a wheel.
    if (isCreation && type == 0) {
        turnTo(m_primaryTypes.isEmpty() ? -1 : 0);
        return;
    }
    // Has to come before the sub-type is looked up, because it fills m_subTypes.
    turnTo(indexOf(m_primaryTypes, type));
    m_subType = session->sessionTypes.isEmpty()
                    ? -1
                    : indexOf(m_subTypes, session->sessionTypes.first()->sessionTypeID);
    // turnTo() has set this, but the user hasn't changed anything yet. Left true, save() would
    // overwrite stored types that the wheels can't show.
    m_typesTouched = false;
}

// The types

QStringList EditorPopup::primaryTypes() const {
    return textsOf(m_primaryTypes);
}

QStringList EditorPopup::subTypes() const {
    return textsOf(m_subTypes);
}

// Sets the primary type, collects its sub-types and chooses the first of them. With -1, or for a
// type without sub-types, the second wheel stays empty. It sends no signal, so callers that run
// after construction have to emit typeChanged().
void EditorPopup::turnTo(int primaryType) {
    m_typesTouched = true;
    m_primaryType = primaryType;
    m_subTypes.clear();
    if (primaryType >= 0)
        for (const SessionTypePtr &type : m_shell.application.lists.secondarySessionTypes)
            if (type->parentID == m_primaryTypes[primaryType]->sessionTypeID)
                m_subTypes.append(type);
    m_subType = m_subTypes.isEmpty() ? -1 : 0;
}

void EditorPopup::selectPrimaryType(int index) {
    // Choosing the same type again must not set the sub-type back to the first, nor replace a name
    // that was typed by hand.
    if (index == m_primaryType || index < 0 || index >= m_primaryTypes.size())
        return;
    turnTo(index);
    emit typeChanged();
    setName(getSessionName());
}

void EditorPopup::selectSubType(int index) {
    if (index == m_subType || index < 0 || index >= m_subTypes.size())
        return;
    m_typesTouched = true;
    m_subType = index;
    emit typeChanged();
    setName(getSessionName());
}

// The sub-type goes before the primary type, which is used only if there is no sub-type or it has
// no name. "Portrait" and a client Jane Doe give "Portrait - Doe Jane"; a client without a
// personal name appears under the business name. Only a client picked in this callout counts, not
// one that was stored before.
QString EditorPopup::getSessionName() const {
    QStringList parts;
    if (m_subType >= 0 && !m_subTypes[m_subType]->name.isEmpty())
        parts.append(m_subTypes[m_subType]->name);
    else if (m_primaryType >= 0 && !m_primaryTypes[m_primaryType]->name.isEmpty())
        parts.append(m_primaryTypes[m_primaryType]->name);
    if (selectedClient) {
        const QString name = QString(selectedClient->lastName + u' ' + selectedClient->firstName).trimmed();
        parts.append(name.isEmpty() ? selectedClient->businessName : name);
    }
    return parts.join(QStringLiteral(" - "));
}

void EditorPopup::setName(const QString &name) {
    if (name == m_session->name)
        return;
    m_session->name = name;
    emit nameChanged();
}

// Times, people and things

QString EditorPopup::timeText(qint64 time) const {
    return m_shell.application.settings.formatDateTime(QDateTime::fromMSecsSinceEpoch(time));
}

void EditorPopup::chooseTime(qint64 time, std::function<void(const QDateTime &)> take) {
    // Captures by value, as the callout calls this after chooseTime() has returned and its
    // arguments are gone.
    const auto chosen = [=, this](const QDateTime &moment) {
        take(moment);
        emit changed();
    };
    m_shell.callouts.push(std::make_unique<DateTimeChoicePopup>(SelectCallback<QDateTime>{this, chosen},
                                                                QDateTime::fromMSecsSinceEpoch(time)));
}

void EditorPopup::chooseStart() {
    chooseTime(m_start, [this](const QDateTime &start) {
        // The end is worked out first, because it needs the old start. If the times are already in
        // the wrong order there is no length to keep, so the end stays where it is and save()
        // checks it.
        if (m_start < m_end)
            m_end = endAfter(start, QDateTime::fromMSecsSinceEpoch(m_start),
                             QDateTime::fromMSecsSinceEpoch(m_end))
                        .toMSecsSinceEpoch();
        m_start = start.toMSecsSinceEpoch();
    });
}

void EditorPopup::chooseEnd() {
    chooseTime(m_end, [this](const QDateTime &end) { m_end = end.toMSecsSinceEpoch(); });
}

QString EditorPopup::client() const {
    const QList<UserPtr> known = named(m_session->customers);
    return known.isEmpty() ? QString() : known.first()->listName();
}

void EditorPopup::chooseClient() {
    m_shell.callouts.push(std::make_unique<ClientStepperCallout>(
        m_shell.application, SelectCallback<UserPtr>{this, [this](const UserPtr &client) {
                                                         // Without a client, the customers and the name stay
                                                         // as they are.
                                                         if (!client)
                                                             return;
                                                         selectedClient = client;
                                                         // Clients that aren't known here can't be replaced.
                                                         QList<UserPtr> &clients = m_session->customers;
                                                         // Takes out the same client, so that nobody is
                                                         // listed twice, and everyone with a name to show.
                                                         // Customers without one stay.
                                                         clients.removeIf([&](const UserPtr &before) {
                                                             return before->userID == client->userID ||
                                                                    !before->listName().isEmpty();
                                                         });
                                                         // In front, because client() shows the first of the
                                                         // named customers.
                                                         clients.prepend(client);
                                                         emit changed();
                                                         setName(getSessionName());
                                                     }}));
}

QString EditorPopup::employees() const {
    return namesOf(m_session->photographers);
}

QString EditorPopup::equipment() const {
    return namesOf(m_session->equipment);
}

QString EditorPopup::locations() const {
    return namesOf(m_session->locations);
}

// Serves employees, equipment and locations alike: `chosen` is a pointer to the member of Session
// that holds the list. What the callout returns replaces the whole list, so an empty result clears
// it.
template <class R>
void EditorPopup::choose(const QString &title, const QList<std::shared_ptr<R>> &from,
                         QList<std::shared_ptr<R>> Session::*chosen) {
    const auto take = [=, this](const QList<RecordPtr> &records) {
        // The member is looked up in the copy when the answer comes. A shared_ptr has no ->*
        // operator, hence get().
        QList<std::shared_ptr<R>> &list = m_session.get()->*chosen;
        list.clear();
        for (const RecordPtr &record : records)
            list.append(std::static_pointer_cast<R>(record));
        emit changed();
    };
    auto callout = std::make_unique<ListCallout>(title, SelectCallback<QList<RecordPtr>>{this, take});
    callout->show(from, m_session.get()->*chosen);
    m_shell.callouts.push(std::move(callout));
}

void EditorPopup::chooseEmployees() {
    choose(QStringLiteral("Employees"), m_shell.application.lists.employees, &Session::photographers);
}

void EditorPopup::chooseEquipment() {
    choose(QStringLiteral("Equipment"), m_shell.application.lists.equipmentA, &Session::equipment);
}

void EditorPopup::chooseLocations() {
    choose(QStringLiteral("Locations"), m_shell.application.lists.locationsA, &Session::locations);
}

void EditorPopup::writeNotes() {
    auto callout = std::make_unique<NotesCallout>(SelectCallback<QString>{this, [this](const QString &notes) {
                                                                              m_session->notes = notes;
                                                                              emit changed();
                                                                          }});
    callout->init(m_session->notes);
    m_shell.callouts.push(std::move(callout));
}

void EditorPopup::save() {
    // Equal times are refused too. Nothing has been written to the copy by then, and without a
    // commit the user can correct the times and save again.
    if (m_start >= m_end) {
        m_shell.popUps.open(std::make_unique<PopUpError>(
            QStringLiteral("Invalid Times"),
            QStringLiteral(
                "The start of the event must be before the end of the event.  Please fix this and click "
                "the Save button again.")));
        return;
    }
    Session &session = *m_session;
    session.startDateTime = QString::number(m_start);
    session.endDateTime = QString::number(m_end);
    session.studio = m_shell.application.studio;
    session.localModifiedOn = device().now();
    session.localModifiedBy = m_shell.application.user->username;
    // If no type was changed, all stay as they are stored.
    if (m_typesTouched) {
        session.primarySessionType = m_primaryType < 0 ? nullptr : m_primaryTypes[m_primaryType];
        session.sessionTypes.clear();
        // The color comes from the sub-type, so a session without one keeps the color it had.
        if (m_subType >= 0) {
            session.sessionTypes = {m_subTypes[m_subType]};
            session.eventColor = QString::number(m_subTypes[m_subType]->getColor());
        }
    }
    commit(m_session);
}
