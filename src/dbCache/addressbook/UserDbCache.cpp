#include "dbCache/addressbook/UserDbCache.h"

void UserDbCache::getCountFindByNamePaged(const StudioPtr &studio, const ClientFilter &filter,
                                          SelectCallback<int> selectCallback) {
    readCount([=, this] { dao().getCountFindByNamePaged(*studio, filter); }, std::move(selectCallback));
}

void UserDbCache::findByNamePaged(const StudioPtr &studio, const ClientFilter &filter, int offset, int limit,
                                  SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().findByNamePaged(*studio, filter, offset, limit); }, typed(selectCallback));
}

void UserDbCache::getUsers(const StudioPtr &studio, SelectCallback<Records> selectCallback, int limit,
                           int offset) {
    readRecords([=, this] { dao().getUsers(*studio, limit, offset); }, typed(selectCallback));
}

void UserDbCache::getItemByUsername(const StudioPtr &studio, const QString &username,
                                    SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getItemByUsername(*studio, username); }, typed(selectCallback));
}

void UserDbCache::authenticateUser(const StudioPtr &studio, const QString &username, const QString &password,
                                   SelectCallback<int> selectCallback) {
    readCount([=, this] { dao().authenticateUser(*studio, username, password); }, std::move(selectCallback));
}

Async<> UserDbCache::readOwnedRows(const RecordList &records) {
    const RecordList people = records;
    co_await RecordCache::readOwnedRows(people);
    for (const RecordPtr &record : people) {
        const auto user = std::static_pointer_cast<User>(record);
        user->setPhones(user->phones);
        user->setAddresses(user->addresses);
    }
}
