#pragma once

#include "ui/controls/PagedSearch.h"

class KestrowMobilePOS;
class UserDbCache;
struct User;

// A search among the clients that lists show, or among the prospective ones. It reads through caches
// of its own.
class ClientSearch : public PagedSearch {
    Q_OBJECT

public:
    explicit ClientSearch(const KestrowMobilePOS &application, bool prospective = false);

    // The client whose row was tapped, as it is stored now, with all that belongs to it; none when it can't
    // be read.
    void read(const RecordPtr &tapped, SelectCallback<std::shared_ptr<User>> done);

private:
    const std::shared_ptr<UserDbCache> m_cache;
    const StudioPtr m_studio;
};
