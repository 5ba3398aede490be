/*
 * Holds the calendar's lists and offers lookups and updates on them, partly as operation objects
 * bound to one collection and partly as methods. Session types form a tree through parentID, with
 * 0 at the top, and the lookups by name all go through the one list of types. Session lookups by
 * client build a list that the count then measures. The collections come before the operations in
 * the struct because members are built in that order.
 */
#pragma once

#include "records/addressbook/User.h"
#include "records/calendar/CalendarFilter.h"
#include "records/calendar/Equipment.h"
#include "records/calendar/Location.h"
#include "records/calendar/Session.h"
#include "records/calendar/SessionType.h"
#include "stores/lists/Operations.h"

#include <QStringList>

// The studio's sessions with their types, locations, equipment and filters.
struct StudioCalendar : virtual Notifier {
    RecordCollection<Session> sessions{*this, "sessions"};
    // A list of its own beside sessions, with its own operations; a change to one list doesn't add
    // to or remove from the other.
    RecordCollection<Session> archivedImagesBySessions{*this, "archivedImagesBySessions"};
    RecordCollection<SessionType> sessionTypes{*this, "sessionTypes"};
    RecordCollection<Location> locations{*this, "locations"};
    RecordCollection<Equipment> equipment{*this, "equipment"};
    RecordCollection<CalendarFilter> calendarFilters{*this, "calendarFilters"};
    RecordCollection<Record> onlocationData{*this, "onlocationData"};
    // Filled by colors() while this object is still being built, which works because that function
    // is static and reads no members.
    Observable<QStringList> appointmentColors{*this, "appointmentColors", colors()};

    ReplaceAll<Session> updateSessionColl{sessions};
    LastIndex<Session> getSessionIndex{sessions};
    // An unknown ID gives a new session instead of null. That one isn't in the list, so changes to
    // it don't reach the calendar.
    LastByIDOrNew<Session> getSessionByID{sessions};
    Update<Session> updateSession{sessions};
    MergePage<Session> addLimitedSessions{sessions};
    // Unlike addLimitedSessions, this also narrows the caller's list to what was new. With 1 and 2
    // here and a page of 2 and 3, the calendar ends with 1, 2, 3 and the caller's list with 3.
    MergePageAndTell<Session> addNewSessionCol1{sessions};
    RemovePage<Session> removeLimitedSessions{sessions};
    // Whether another session, other than a pick-up, overlaps this one. Sessions that only touch don't.
    bool checkConflictingSessions(const SessionPtr &session) const;

    // A session that lists the client twice counts twice.
    void updateSessionsWithUser(const UserPtr &user);
    // Takes the user out of the customers of each session; the sessions stay, even with no
    // customers left.
    void removeUserFromSession(const UserPtr &user);
    int getSessionCountForUser(const UserPtr &user) const {
        return static_cast<int>(getSessionsForUser(user).size());
    }
    // Follows the order of the session list, and is empty when the user has no sessions.
    QList<SessionPtr> getSessionsForUser(const UserPtr &user) const;

    ReplaceAll<Session> updateArchivedImagesSessionColl{archivedImagesBySessions};
    LastIndex<Session> getArchivedImagesSessionIndex{archivedImagesBySessions};
    LastByIDOrNew<Session> getArchivedImagesSessionByID{archivedImagesBySessions};

    ReplaceAll<SessionType> updateSessionTypeColl{sessionTypes};
    Share<SessionType> setSessionTypes{sessionTypes};
    Shared<SessionType> getSessionTypes{sessionTypes};
    LastIndex<SessionType> getSessionTypeIndex{sessionTypes};
    Update<SessionType> updateSessionType{sessionTypes};
    LastByNameOrNew<SessionType> getSessionTypeByName{sessionTypes};
    LastByNameOrNew<SessionType> getSessionType{sessionTypes};
    LastByNameOrNew<SessionType> getArchivedImagesSessionType{sessionTypes};
    // The lookup gives a new record for an unknown name, so this doesn't meet null; the result is
    // then the ID that a fresh SessionType has.
    int getSessionTypeID(const QString &name) const { return getSessionType(name)->sessionTypeID; }
    // Archived sessions have no types of their own, so this is the same lookup.
    int getArchivedImagesSessionTypeID(const QString &name) const { return getSessionTypeID(name); }
    // Gives "Default" when no type has the ID.
    QString getSessionTypeNameByID(int id) const;
    QStringList getPrimarySessionTypeNames() const;
    // A type without a parent has the parentID 0, which makes it primary.
    QList<SessionTypePtr> getPrimarySessionTypes() const { return getChildrenSessionTypes(0); }
    // Direct children only; their own children need another call with the child's ID.
    QList<SessionTypePtr> getChildrenSessionTypes(int parentID) const {
        return sessionTypes.where(sessionTypes.has(&SessionType::parentID, parentID));
    }
    // An unknown name isn't reported: the search then runs with the ID of a fresh SessionType.
    QList<SessionTypePtr> getChildrenSessionTypesByName(const QString &name) const {
        return getChildrenSessionTypes(getSessionTypeID(name));
    }

    ReplaceAll<Location> updateLocationColl{locations};
    // Searches from the front, while the lookup by ID below searches from the back; they can
    // differ only for repeated IDs.
    FirstIndex<Location> getLocationIndex{locations};
    LastIndexByID<Location> getLocationIndexByID{locations};
    LastByID<Location> getLocationByID{locations};
    Update<Location> updateLocation{locations};
    Remove<Location> removeLocationFromColl{locations};

    ReplaceAll<Equipment> updateEquipmentColl{equipment};
    LastIndex<Equipment> getEquipmentIndex{equipment};
    LastIndexByID<Equipment> getEquipmentIndexByID{equipment};
    LastByID<Equipment> getEquipmentByID{equipment};
    Update<Equipment> updateEquipment{equipment};
    Remove<Equipment> removeEquipmentFromColl{equipment};

    ReplaceAll<CalendarFilter> updateCFColl{calendarFilters};
    LastIndex<CalendarFilter> getCFIndex{calendarFilters};
    LastIndex<CalendarFilter> getCalendarFilterIndex{calendarFilters};
    LastIndexByID<CalendarFilter> getCFIndexByID{calendarFilters};
    LastByID<CalendarFilter> getCFByID{calendarFilters};
    Update<CalendarFilter> updateCalendarFilter{calendarFilters};
    Remove<CalendarFilter> removeCFFromColl{calendarFilters};

private:
    // The choices offered in appointmentColors, in their fixed order.
    static QStringList colors();
};
