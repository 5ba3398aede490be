/*
 * Answers questions about the studio's sessions and keeps their customers up to date. Times are
 * compared as numbers made by momentOf, and customers by user ID, so a different object for the
 * same user still matches. Customers are changed inside the session records, which the list shares
 * with whoever else holds them.
 */
#include "stores/studio/StudioCalendar.h"

#include "stores/studio/Moment.h"

namespace {

// Copies the ID, so the test doesn't depend on the user object while a list is being changed. The
// user must not be null.
auto isUser(const UserPtr &user) {
    return [id = user->userID](const UserPtr &other) { return other->userID == id; };
}

} // namespace

// Splitting needs one space between colours, so each line of the literal but the last ends with
// one; without it two colours would run together.
QStringList StudioCalendar::colors() {
    return QStringLiteral(
               "0x000000 0xFF0000 0xFF8800 0xFFFF00 0x88FF00 0x00FF00 0x00FF88 0x00FFFF 0x0088FF 0x0000FF "
               "0x8800FF 0xFF00FF 0xFFFFFF 0x318779 0xC8DFCC 0x2E373F 0x81810B 0xC89D11 0xBB523D 0x6C9A7F "
               "0x2C4A47 0x3D9CA8 0xAFD7DB 0xBCD693 0xEFD8A1 0xAF7575 0xF6CDB7 0xDD4301 0xD46C01 0x5DA60F "
               "0x1E5601 0xEDAD1B 0xC13225 0x850A22 0x69DBF0 0x3B569A 0x3F9A82 0xA1CD73 0xECDB60")
        .split(u' ');
}

bool StudioCalendar::checkConflictingSessions(const SessionPtr &session) const {
    struct Span {
        explicit Span(const Session &session)
            : start(momentOf(session.startDateTime))
            , end(momentOf(session.endDateTime)) {}
        // Both bounds are exclusive: a session from 100 to 200 doesn't hold 200, where the next
        // one starts. A date that is no number makes the comparisons false.
        bool holds(double moment) const { return start < moment && moment < end; }
        bool holdsAnEndOf(const Span &other) const { return holds(other.start) || holds(other.end); }
        double start, end;
    };
    const Span span(*session);
    return std::ranges::any_of(*sessions, [&](const SessionPtr &other) {
        const Span taken(*other);
        // Asked both ways, since a long session may enclose a short one: 200 to 300 holds neither
        // end of 100 to 400, but the latter holds 200. The session type is read only after an
        // overlap is found.
        return (span.holdsAnEndOf(taken) || taken.holdsAnEndOf(span)) &&
               other->primarySessionType->name != QLatin1String("Pickup") &&
               other->sessionID != session->sessionID;
    });
}

void StudioCalendar::updateSessionsWithUser(const UserPtr &user) {
    for (const SessionPtr &session : *sessions)
        std::ranges::replace_if(session->customers, isUser(user), user);
}

void StudioCalendar::removeUserFromSession(const UserPtr &user) {
    for (const SessionPtr &session : *sessions)
        session->customers.removeIf(isUser(user));
}

QList<SessionPtr> StudioCalendar::getSessionsForUser(const UserPtr &user) const {
    QList<SessionPtr> found;
    // The session is added once for each time the user is among its customers: a count of 0 adds
    // nothing, and 2 adds it twice.
    for (const SessionPtr &session : *sessions)
        found += QList<SessionPtr>(std::ranges::count_if(session->customers, isUser(user)), session);
    return found;
}

QString StudioCalendar::getSessionTypeNameByID(int id) const {
    const SessionTypePtr type = sessionTypes.firstByID(id);
    return type ? type->name : QStringLiteral("Default");
}

QStringList StudioCalendar::getPrimarySessionTypeNames() const {
    QStringList names;
    for (const SessionTypePtr &type : getPrimarySessionTypes())
        names.append(type->name);
    return names;
}
