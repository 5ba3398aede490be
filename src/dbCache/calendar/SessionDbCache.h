#pragma once

#include "db/calendar/SessionDAO.h"
#include "dbCache/RecordCache.h"
#include "records/calendar/Session.h"

// The calendar's sessions, with their types, people, equipment and locations.
class SessionDbCache : public RecordCache<Session, SessionDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

    // The sessions that start at one of the two times or between them, in order.
    void getDataBetweenDates(const StudioPtr &studio, qint64 from, qint64 to,
                             SelectCallback<Records> selectCallback) {
        readRecords([=, this] { dao().getDataBetweenDates(*studio, from, to); }, typed(selectCallback));
    }

protected:
    void keepFault(const QueueItemPtr &item, const SqlAnswer &answer) override {
        recordIn(item)->dbError = faultReport(item, answer, "session");
    }
};
