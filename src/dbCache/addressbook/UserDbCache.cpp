#include "dbCache/addressbook/UserDbCache.h"

Async<> UserDbCache::readOwnedRows(const RecordList &records) {
    const RecordList people = records;
    co_await RecordCache::readOwnedRows(people);
    for (const RecordPtr &record : people) {
        const auto user = std::static_pointer_cast<User>(record);
        user->setPhones(user->phones);
        user->setAddresses(user->addresses);
    }
}
