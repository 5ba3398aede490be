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
    beginResetModel();
    m_listData.clear();
    m_listed.clear();
    m_lastHeader.clear();
    m_totalItems = count;
    endResetModel();
    setLoading(false);
    emit countChanged();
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
    if (!rows.empty()) {
        const int before = rowCount();
        beginInsertRows({}, before, before + static_cast<int>(rows.size()) - 1);
        std::ranges::move(rows, std::back_inserter(m_listData));
        endInsertRows();
        emit countChanged();
    }
    setLoading(false);
}

RecordPtr PagedAlphaGroupedList::record(int row) const {
    if (row < 0 || row >= rowCount())
        return nullptr;
    const auto *record = std::get_if<RecordPtr>(&m_listData[static_cast<size_t>(row)]);
    return record ? *record : nullptr;
}

void PagedAlphaGroupedList::lastRowShown() {
    if (m_listData.empty() || m_isLoadingData || m_listed.size() >= m_totalItems)
        return;
    setLoading(true);
    emit requestData(static_cast<int>(m_listed.size()), limit);
}

void PagedAlphaGroupedList::tap(int row) {
    if (const RecordPtr tapped = record(row))
        emit chosen(tapped);
}

QVariant PagedAlphaGroupedList::data(const QModelIndex &index, int role) const {
    const Row &row = m_listData[static_cast<size_t>(index.row())];
    const auto *header = std::get_if<SectionTitleLabel>(&row);
    switch (role) {
    case IsHeader:
        return header != nullptr;
    case RecordID:
        return header ? 0 : std::get<RecordPtr>(row)->getID();
    default:
        return header ? header->label : std::get<RecordPtr>(row)->listName();
    }
}

QHash<int, QByteArray> PagedAlphaGroupedList::roleNames() const {
    return {{Label, "label"}, {IsHeader, "isHeader"}, {RecordID, "recordID"}};
}

void PagedAlphaGroupedList::setLoading(bool loading) {
    if (m_isLoadingData == loading)
        return;
    m_isLoadingData = loading;
    emit isLoadingDataChanged();
}
