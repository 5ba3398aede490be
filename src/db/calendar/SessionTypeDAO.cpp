/*
 * Describes the table of session types, which refers to itself through ParentID, and adds queries
 * for types and for their links to sessions. Types are read with the shared select text, while
 * links are changed directly in jtblsessionsessiontype, found by the pair of session and type.
 */
#include "db/calendar/SessionTypeDAO.h"

#include "records/calendar/SessionType.h"

TableDescription SessionTypeDAO::describe() {
    return {
        .table = "tblsessiontypes",
        .entity = "SessionType",
        .one = "calendar type",
        .many = "calendar types",
        .record = SessionType::describe(),
        .columns = {"ParentID", "SessionTypeName", "SessionTypeDescription", "SessionTypeColor"},
        .lastColumns = {"DefaultLength", "SyncUniqueID"},
        .nameColumn = "SessionTypeName",
        .referrers = {{"jtblsessionsessiontype", "SessionTypeID"}, {"tblsessiontypes", "ParentID"}},
    };
}

// The conditions begin with AND because they extend a condition that is already there. The default
// case adds nothing to it.
SearchFilter SessionTypeDAO::ofLevel(int level) {
    switch (level) {
    case 0:
        return {QStringLiteral(" AND tblsessiontypes.ParentID = 0")};
    case 1:
        return {QStringLiteral(" AND tblsessiontypes.ParentID != 0")};
    default:
        return {};
    }
}

void SessionTypeDAO::getItemByName(const Studio &studio, const QString &name) {
    query("getItemByName",
          texts().select +
              QLatin1String("WHERE tblsessiontypes.StudioID = ? AND tblsessiontypes.SessionTypeName = ?;"),
          texts().scope(studio) + QList<SqlValue>{name});
}

void SessionTypeDAO::getSessionSessionTypeByID(const Studio &studio, int sessionID, int typeID) {
    // EXISTS gives the type once even if the session links it twice. The values follow the
    // placeholders, type before session, which is the reverse of the parameters.
    query("getSessionSessionTypeByID",
          texts().select +
              QLatin1String("WHERE tblsessiontypes.StudioID = ? AND tblsessiontypes.SessionTypeID = ? AND "
                            "tblsessiontypes.ParentID != 0 AND EXISTS (SELECT 1 FROM "
                            "main.jtblsessionsessiontype AS link WHERE link.SessionID = ? AND "
                            "link.SessionTypeID = tblsessiontypes.SessionTypeID);"),
          texts().scope(studio) + QList<SqlValue>{typeID, sessionID});
}

void SessionTypeDAO::updateSessionSessionType(int newTypeID, int oldTypeID, int newSessionID,
                                              int oldSessionID) {
    // The old pair finds the link and the new pair is written over it, so a link can move to
    // another session key and another type at once.
    updateRows("updateSessionSessionType", "jtblsessionsessiontype",
               {{"SessionID", newSessionID}, {"SessionTypeID", newTypeID}},
               {{"SessionID", oldSessionID}, {"SessionTypeID", oldTypeID}});
}

void SessionTypeDAO::deleteSessionSessionType(int sessionID, int typeID) {
    deleteRows("deleteSessionSessionType", "jtblsessionsessiontype",
               {{"SessionID", sessionID}, {"SessionTypeID", typeID}});
}
