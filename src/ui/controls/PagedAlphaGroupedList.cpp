#include "ui/controls/PagedAlphaGroupedList.h"

#include <algorithm>

namespace {

// The letter that a name stands under. An emoji is two QChars long.
QString initialOf(const QString &name) {
    const bool isPair = !name.isEmpty() && name.front().isHighSurrogate();
    return name.left(isPair ? 2 : 1).toUpper();
}

} // namespace

void PagedAlphaGroupedList::updateTotalItems(int count) {
    m_listed.clear();
    m_lastHeader.clear();
    m_totalItems = count;
    setRows({});
    setLoading(false);
}

void PagedAlphaGroupedList::receiveResults(QList<RecordPtr> page) {
    std::ranges::stable_sort(page, [](const RecordPtr &a, const RecordPtr &b) {
        return a->listName().compare(b->listName(), Qt::CaseInsensitive) < 0;
    });
    std::vector<Row> rows;
    QString initial;
    for (const RecordPtr &record : page) {
        // A record added meanwhile moves the last one of a page to the next page.
        if (m_listed.contains(record->getID()))
            continue;
        m_listed.insert(record->getID());
        const QString first = initialOf(record->listName());
        if (first != initial) {
            initial = first;
            // The first group of a page may go on from the page before.
            if (initial != m_lastHeader)
                rows.emplace_back(SectionTitleLabel{initial});
            m_lastHeader = initial;
        }
        rows.emplace_back(record);
    }
    append(std::move(rows));
    setLoading(false);
}

void PagedAlphaGroupedList::lastRowShown() {
    if (m_listed.isEmpty() || m_isLoadingData || m_listed.size() >= m_totalItems)
        return;
    setLoading(true);
    emit requestData(static_cast<int>(m_listed.size()), limit);
}

void PagedAlphaGroupedList::setLoading(bool loading) {
    if (m_isLoadingData == loading)
        return;
    m_isLoadingData = loading;
    emit isLoadingDataChanged();
}
