/*
 * Applies RecordCache's reading and writing to calendar filters by way of CalendarFilterDAO, and
 * notes a failed request in the filter's dbError.
 */
#pragma once

#include "db/calendar/CalendarFilterDAO.h"
#include "dbCache/RecordCache.h"
#include "records/calendar/CalendarFilter.h"

class CalendarFilterDbCache : public RecordCache<CalendarFilter, CalendarFilterDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

protected:
    void keepFault(const QueueItemPtr &item, const SqlAnswer &answer) override {
        recordIn(item)->dbError = faultReport(item, answer, "calendarFilter");
    }
};
