/*
 * Reads and writes DateType records by joining RecordCache to DateTypeDAO; a failed request's
 * report is kept in the record.
 */
#pragma once

#include "db/addressbook/DateTypeDAO.h"
#include "dbCache/RecordCache.h"
#include "records/addressbook/DateType.h"

class DateTypeDbCache : public RecordCache<DateType, DateTypeDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

protected:
    void keepFault(const QueueItemPtr &item, const SqlAnswer &answer) override {
        recordIn(item)->dbError = faultReport(item, answer, "dateType");
    }
};
