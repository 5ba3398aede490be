#pragma once

#include "db/addressbook/DateTypeDAO.h"
#include "dbCache/RecordCache.h"
#include "records/addressbook/DateType.h"

class DateTypeDbCache : public RecordCache<DateType, DateTypeDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

protected:
    Async<> repointReferences(int localID, int id) override {
        dao().updateAllUserDates(*defaultStudio, localID, id);
        co_await answer();
    }
    void keepFault(const QueueItemPtr &item, const SqlAnswer &answer) override {
        std::static_pointer_cast<DateType>(item->object.record())->dbError =
            faultReport(item, answer, "dateType");
    }
};
