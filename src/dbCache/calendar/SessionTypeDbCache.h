#pragma once

#include "db/calendar/SessionTypeDAO.h"
#include "dbCache/RecordCache.h"
#include "records/calendar/SessionType.h"

class SessionTypeDbCache : public RecordCache<SessionType, SessionTypeDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

    // For searches: 0 finds the primary types, 1 the sub-types, anything else both.
    static SearchFilter ofLevel(int level) { return SessionTypeDAO::ofLevel(level); }

    // The types of exactly that name, deleted ones included.
    void getItemByName(const StudioPtr &studio, const QString &name, SelectCallback<Records> selectCallback) {
        readRecords([=, this] { dao().getItemByName(*studio, name); }, typed(selectCallback));
    }
};
