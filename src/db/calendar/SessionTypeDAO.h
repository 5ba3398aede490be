#pragma once

#include "db/TableDAO.h"

// The kinds of appointment: primary types and their sub-types.
struct SessionTypeDAO : TableDAOOf<SessionTypeDAO> {
    static TableDescription describe();

    // For searches: 0 finds the primary types, 1 the sub-types, anything else both.
    static SearchFilter ofLevel(int level);
    // Deleted types are found, too.
    void getItemByName(const Studio &studio, const QString &name);

    // One sub-type of a session, where the session has it. A session is read and written with its types.
    void getSessionSessionTypeByID(const Studio &studio, int sessionID, int typeID);
    void updateSessionSessionType(int newTypeID, int oldTypeID, int newSessionID, int oldSessionID);
    void deleteSessionSessionType(int sessionID, int typeID);
};
