/*
 * Supplies PagedSearch with functions that count and page through users, and reads a tapped client
 * by its ID. The search and read() use separate cache objects: when a search starts over,
 * PagedSearch calls stopReads() on its own cache, not on m_cache.
 */
#include "ui/controls/ClientSearch.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/addressbook/UserDbCache.h"

namespace {

std::shared_ptr<UserDbCache> makeCache(const KestrowMobilePOS &application) {
    return std::make_shared<UserDbCache>(application.dbConn, application.studio, nullptr, nullptr,
                                         application.isDebug);
}

PagedSearch::Source clients(const std::shared_ptr<UserDbCache> &cache, const StudioPtr &studio,
                            bool prospective) {
    // The two flags are opposites, so one search asks for one kind of client only.
    const auto filter = [=](const QString &term) {
        return ClientFilter{.text = term, .prospective = prospective, .clients = !prospective};
    };
    return {
        .one = prospective ? QStringLiteral("prospective client") : QStringLiteral("client"),
        .many = prospective ? QStringLiteral("prospective clients") : QStringLiteral("clients"),
        .prompt =
            prospective ? QStringLiteral("Search Prospective Clients") : QStringLiteral("Search Clients"),
        .cache = cache,
        .count =
            [=](const QString &term, const SelectCallback<int> &counted) {
                // The lambda holds copies of the shared pointers, so the cache and the studio live
                // as long as the Source does.
                cache->getCountFindByNamePaged(studio, filter(term), counted);
            },
        .page =
            [=](const QString &term, const PageStart &start, int limit,
                const SelectCallback<RecordList> &read) {
                const auto records = [](const QList<UserPtr> &users) {
                    return RecordList(users.begin(), users.end());
                };
                // PagedSearch knows only records, so the callback is wrapped to turn the users
                // into a RecordList first.
                cache->findByNamePaged(studio, filter(term), start, limit,
                                       read.from<QList<UserPtr>>(records));
            },
    };
}

} // namespace

ClientSearch::ClientSearch(const KestrowMobilePOS &application, bool prospective)
    : PagedSearch(clients(makeCache(application), application.studio, prospective))
    , m_cache(makeCache(application))
    , m_studio(application.studio) {
    // The list keeps a set of record IDs, which follow() brings up to date when an ID changes.
    connect(application.dbConn.get(), &SqlConnection::rekeyed, &list, &PagedAlphaGroupedList::follow);
}

void ClientSearch::read(const RecordPtr &tapped, SelectCallback<UserPtr> done) {
    // value(0) of an empty list is a null pointer, so a client that isn't found gets the same
    // answer as a failed read.
    const auto found = [done](const QList<UserPtr> &users) { done.answer(users.value(0)); };
    const auto failed = [done](const SqlError &) { done.answer(nullptr); };
    m_cache->getItemByID(m_studio, tapped->getID(), {this, found, failed});
}
