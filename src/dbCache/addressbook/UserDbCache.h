#pragma once

#include "db/addressbook/UserDAO.h"
#include "dbCache/RecordCache.h"
#include "records/addressbook/User.h"

// The people of a studio, with their phones, addresses, tags, organizations, dates and role.
class UserDbCache : public RecordCache<User, UserDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

protected:
    Async<> readOwnedRows(const RecordList &records) override;
    void keepFault(const QueueItemPtr &item, const SqlAnswer &answer) override {
        recordIn(item)->dbError = faultReport(item, answer, "user");
    }
};
