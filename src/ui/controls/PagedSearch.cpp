/*
 * Runs a search in two steps, a count and then the first page; later pages follow when the list
 * asks for them. One read runs at a time, with m_searching set until ended(). A start in between
 * only sets m_searchAgain and stops the cache's reads, and ended() then starts over with the
 * newest text.
 */
#include "ui/controls/PagedSearch.h"

PagedSearch::PagedSearch(Source source)
    : m_source(std::move(source)) {
    connect(this, &PagedSearch::textChanged, this, &PagedSearch::search);
    connect(&list, &PagedAlphaGroupedList::requestData, this, [this](int offset) {
        if (!m_searching) // else the list is about to begin anew
            readPage(offset);
    });
}

PagedSearch::Source PagedSearch::namesIn(std::shared_ptr<BaseDbCache> cache, const StudioPtr &studio,
                                         const QString &one, const QString &many,
                                         const SearchFilter &filter) {
    return {
        .one = one,
        .many = many,
        .prompt = QStringLiteral("Search %1").arg(many),
        .cache = cache,
        .count =
            [=](const QString &term, SelectCallback<int> counted) {
                cache->getCountFindByNamePaged(studio, term, counted, filter);
            },
        .page =
            [=](const QString &term, const PageStart &start, int limit, SelectCallback<RecordList> read) {
                cache->findByNamePaged(studio, term, start, limit, read, filter);
            },
    };
}

void PagedSearch::search() {
    emit began();
    m_refreshing = false;
    start();
}

void PagedSearch::refresh() {
    // True when nothing is being read, otherwise unchanged: a refresh that cuts into a search for
    // a new text leaves it a search.
    m_refreshing = !m_searching || m_refreshing;
    start();
}

void PagedSearch::start() {
    if (m_searching) {
        m_searchAgain = true;
        m_source.cache->stopReads();
        return;
    }
    m_searching = true;
    emit searchingChanged();
    // Only the part before the first space is searched, so “Anna B” looks for “Anna”. A text equal
    // to the prompt counts as empty.
    m_term = m_text == m_source.prompt ? QString() : m_text.section(QLatin1Char(' '), 0, 0);
    m_source.count(m_term, {this,
                            [this](int count) {
                                m_found = count;
                                if (m_searchAgain)
                                    ended({});
                                else
                                    readPage(0);
                            },
                            [this](const SqlError &error) { readFailed(0, error); }});
}

void PagedSearch::readPage(int offset) {
    m_searching = true;
    const bool refreshing = offset == 0 && m_refreshing;
    const auto read = [this, offset, refreshing](const RecordList &page) {
        if (refreshing)
            emit aboutToRefresh();
        // The old rows stay until there are new ones: an empty list in between would flicker.
        if (offset == 0)
            list.updateTotalItems(m_found);
        // The list has to be emptied before a first page arrives, or records that it already shows
        // would be skipped as duplicates.
        list.receiveResults(page);
        if (refreshing)
            emit refreshed();
        ended(m_term.isEmpty()
                  ? QStringLiteral("No %1 yet. Create the first one %2.").arg(m_source.many, wayToNew)
                  : QStringLiteral("No %1 with “%2” in the name.").arg(m_source.one, m_term));
    };
    const PageStart start(offset, offset > 0 ? list.last() : nullptr);
    // A refresh reads at least as much as is listed: with a limit of 25, it reads 60 records for
    // 60 listed and 25 for 10.
    m_source.page(m_term, start, refreshing ? std::max(list.limit, list.listed()) : list.limit,
                  {this, read, [this, offset](const SqlError &error) { readFailed(offset, error); }});
}

void PagedSearch::readFailed(int offset, const SqlError &error) {
    if (m_searchAgain) {
        // The error isn't shown, since a newer search is waiting to replace this one.
        ended({});
        return;
    }
    if (offset == 0)
        list.updateTotalItems(0);
    else
        list.pageFailed();
    ended(error.notRead(m_source.many));
}

void PagedSearch::ended(const QString &emptyText) {
    m_emptyText = emptyText;
    // This must be false before start(), which would otherwise only queue itself again. Clearing
    // m_searchAgain matters as well: the next count checks it and would start over without end.
    m_searching = false;
    emit searchingChanged();
    if (std::exchange(m_searchAgain, false))
        start();
}
