/*
 * Describes how a session is stored: its own row, the link rows that belong to it, and the other
 * tables that refer to it. Helpers build the descriptions of links that share a shape. The primary
 * type and the sub-types come from one link table, so a change to the condition or order of one
 * has to be matched in the other. The query for a time frame is built once from the description's
 * texts and then run with the studio and the two times.
 */
#include "db/calendar/SessionDAO.h"

#include "db/addressbook/UserDAO.h"
#include "db/calendar/EquipmentDAO.h"
#include "db/calendar/LocationDAO.h"
#include "db/calendar/SessionTypeDAO.h"
#include "records/calendar/Session.h"

namespace {

// Someone or something that a session books for its time.
OwnedRows booked(const char *field, const char *name, const char *table, const char *key, const char *start,
                 const char *end, const TableTexts &(*linked)()) {
    // start and end name columns of the link table, whereas startDateTime and endDateTime are
    // fields of the session that owns the row.
    return {.field = field,
            .name = name,
            .table = table,
            .owner = "SessionID",
            .columns = {"StudioID", key, ofOwner(start, "startDateTime"), ofOwner(end, "endDateTime")},
            .linked = linked,
            .liveOnly = true};
}

// The primary type and its sub-types stand in one table; only the types themselves tell them apart. Of
// several that may be the primary one, it is the first whose type is here, or else the first.
constexpr const char *MayBePrimary = "IFNULL(tblsessiontypes.ParentID, 0) = 0";
// IS NULL gives 0 for a type that the join found and 1 for a missing one, so ascending order puts
// the found ones first.
constexpr const char *KnownFirst = "tblsessiontypes.SessionTypeID IS NULL";
// A link is a sub-type if its type has a parent, or if another possible primary link of the
// session sorts before it, by missing type and then by rowid. Take rowid 10 with a missing type,
// 11 with a type of ParentID 0 and 12 with one of ParentID 4: the pair (0, 11) is below (1, 10),
// so 11 is the primary type, while 10 and 12 are sub-types.
constexpr const char *IsSubType =
    "(tblsessiontypes.ParentID != 0 OR EXISTS (SELECT 1 FROM main.jtblsessionsessiontype AS link"
    " LEFT JOIN main.tblsessiontypes AS type ON type.SessionTypeID = link.SessionTypeID"
    " WHERE link.SessionID = jtblsessionsessiontype.SessionID AND IFNULL(type.ParentID, 0) = 0"
    " AND (type.SessionTypeID IS NULL, link.rowid)"
    " < (tblsessiontypes.SessionTypeID IS NULL, jtblsessionsessiontype.rowid)))";

// The primary type passes an order because more than one link can meet its condition and the first
// one counts. The sub-types need none.
OwnedRows types(const char *field, const char *name, const char *where, const char *order = nullptr) {
    return {.field = field,
            .name = name,
            .table = "jtblsessionsessiontype",
            .owner = "SessionID",
            .columns = {"SessionTypeID"},
            .linked = SessionTypeDAO::table,
            .where = where,
            .order = order};
}

} // namespace

// A customer's link also has a UserTypeID, which a subquery looks up as the studio's type named
// 'Customer'. It yields NULL where the studio has no type of that name.
TableDescription SessionDAO::describe() {
    return {
        .table = "tblsessions",
        .entity = "Session",
        .one = "session",
        .many = "sessions",
        .record = Session::describe(),
        .columns = {"SessionNumber", "SessionName", "SessionStartDateTime", "SessionEndDateTime",
                    "SessionNote", "SessionColor", "SessionReminder", "MarketingCampaignID", "SessionXML",
                    "SessionRecurring", "SessionRRules", "SessionExRules", "SessionRDates", "SessionExDates"},
        .lastColumns = {"IsCorrupted", "CanceledBy", "CanceledOn", "CanceledReason", "SyncUniqueID",
                        "Confirmed", "OverrideConflict"},
        .uploadOrder = "tblsessions.SessionID",
        .isSent = true,
        .referrers = {{"jtblsessionsessiontype", "SessionID"},
                      {"jtblsessionuser", "SessionID"},
                      {"jtblsessionphotographer", "SessionID"},
                      {"jtblsessionassistant", "SessionID"},
                      {"jtblsessionequipment", "SessionID"},
                      {"jtblsessionlocation", "SessionID"},
                      {"jtblinvoicesession", "SessionID"},
                      {"jtbltasksession", "SessionID"},
                      {"tblinvoices", "InvoiceDueDateSessionID"},
                      {"tbltasks", "SessionID"},
                      {"tbltimecards", "SessionID"}},
        .owned =
            {
                types("primarySessionType", "PrimarySessionType", MayBePrimary, KnownFirst),
                types("sessionTypes", "SessionSessionTypes", IsSubType),
                {.field = "customers",
                 .name = "SessionCustomers",
                 .table = "jtblsessionuser",
                 .owner = "SessionID",
                 .columns = {"UserID",
                             {"UserTypeID", nullptr,
                              "(SELECT UserTypeID FROM main.tblusertypes WHERE StudioID = ? AND "
                              "UserTypeName = 'Customer')"}},
                 .linked = UserDAO::table,
                 .liveOnly = true},
                booked("photographers", "SessionPhotographers", "jtblsessionphotographer", "UserID",
                       "SessionPhotographerStart", "SessionPhotographerEnd", UserDAO::table),
                booked("assistants", "SessionAssistants", "jtblsessionassistant", "UserID",
                       "SessionAssistantStart", "SessionAssistantEnd", UserDAO::table),
                booked("equipment", "SessionEquipment", "jtblsessionequipment", "EquipmentID",
                       "SessionEquipmentStart", "SessionEquipmentEnd", EquipmentDAO::table),
                booked("locations", "SessionLocations", "jtblsessionlocation", "LocationID",
                       "SessionLocationStart", "SessionLocationEnd", LocationDAO::table),
            },
    };
}

// The cast stands in the condition and in the order, because as texts "9" would sort after "10".
const QString &SessionDAO::getDataBetweenDatesText() {
    // A database from the service may hold the times as texts.
    static const QString text =
        table().select + QLatin1String("WHERE ") + table().live +
        QLatin1String(" AND CAST(tblsessions.SessionStartDateTime AS INTEGER) BETWEEN ? AND ? "
                      "ORDER BY CAST(tblsessions.SessionStartDateTime AS INTEGER);");
    return text;
}

void SessionDAO::getDataBetweenDates(const Studio &studio, qint64 from, qint64 to) {
    // The studio's values come first because the live condition stands before BETWEEN in the text.
    // With from later than to, BETWEEN matches nothing.
    query("getDataBetweenDates", getDataBetweenDatesText(),
          texts().scope(studio) + QList<SqlValue>{from, to});
}
