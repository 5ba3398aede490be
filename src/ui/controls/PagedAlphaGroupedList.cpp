/*
 * Appends pages of records under letter headers and emits requestData when the last row is shown.
 * updateTotalItems() begins a new list; after that, each request must be answered by
 * receiveResults() or pageFailed(), because no other is made while m_isLoadingData is set.
 */
#include "ui/controls/PagedAlphaGroupedList.h"

#include "platform/text/Names.h"

#include <algorithm>

void PagedAlphaGroupedList::updateTotalItems(int count) {
    m_listed.clear();
    m_lastHeader.clear();
    m_totalItems = count;
    m_mayGoOn = false;
    setRows({});
    setLoading(false);
}

void PagedAlphaGroupedList::receiveResults(QList<RecordPtr> page) {
    std::ranges::stable_sort(page, names::before, &Record::sortName);
    // Counted before duplicates are dropped: with a limit of 25, a page of 25 is full even if one
    // record was already listed.
    m_mayGoOn = page.size() >= limit;
    std::vector<Row> rows;
    for (const RecordPtr &record : page) {
        // A record added meanwhile moves the last one of a page to the next page.
        if (m_listed.contains(record->getID()))
            continue;
        m_listed.insert(record->getID());
        // The first group of a page may go on from the page before.
        if (!names::standsUnder(m_lastHeader, record->sortName())) {
            m_lastHeader = names::initial(record->sortName());
            if (!m_lastHeader.isEmpty())
                rows.emplace_back(SectionTitleLabel{m_lastHeader});
        }
        rows.emplace_back(record);
    }
    append(std::move(rows));
    setLoading(false);
}

void PagedAlphaGroupedList::follow(const QByteArray &kind, int localID, int id) {
    RecordRows::follow(kind, localID, id);
    // The set is rebuilt from the rows, or a record with a changed ID would no longer be
    // recognised as listed.
    m_listed.clear();
    for (int row = 0; row < rowCount(); ++row)
        if (const RecordPtr listed = record(row))
            m_listed.insert(listed->getID());
}

void PagedAlphaGroupedList::lastRowShown() {
    if (m_listed.isEmpty() || m_isLoadingData || (m_listed.size() >= m_totalItems && !m_mayGoOn))
        return;
    setLoading(true);
    // The offset counts records, not rows, so headers don't shift it.
    emit requestData(static_cast<int>(m_listed.size()), limit);
}

void PagedAlphaGroupedList::setLoading(bool loading, bool hasFailed) {
    m_isLoadingData = loading;
    m_hasFailed = hasFailed;
    emit isLoadingDataChanged();
}
