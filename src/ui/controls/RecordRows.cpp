#include "ui/controls/RecordRows.h"

#include <QJsonObject>

#include <algorithm>

void RecordRows::setRows(std::vector<Row> rows) {
    beginResetModel();
    m_rows = std::move(rows);
    endResetModel();
    emit countChanged();
}

void RecordRows::setRecords(const QList<RecordPtr> &records) {
    setRows({records.begin(), records.end()});
}

void RecordRows::append(std::vector<Row> rows) {
    if (rows.empty())
        return;
    beginInsertRows({}, rowCount(), rowCount() + static_cast<int>(rows.size()) - 1);
    std::ranges::move(rows, std::back_inserter(m_rows));
    endInsertRows();
    emit countChanged();
}

RecordPtr RecordRows::record(int row) const {
    if (row < 0 || row >= rowCount())
        return nullptr;
    const auto *record = std::get_if<RecordPtr>(&m_rows[static_cast<size_t>(row)]);
    return record ? *record : nullptr;
}

void RecordRows::follow(const QByteArray &kind, int localID, int id) {
    for (int row = 0; row < rowCount(); ++row)
        if (const RecordPtr known = record(row))
            known->follow(kind, localID, id);
    if (rowCount() > 0)
        emit dataChanged(index(0), index(rowCount() - 1), {RecordID});
}

void RecordRows::tap(int row) {
    if (const RecordPtr tapped = record(row))
        emit chosen(tapped);
}

void RecordRows::hold(int row) {
    if (const RecordPtr pressed = record(row))
        emit held(pressed, row);
}

void RecordRows::tick(int row) {
    if (const RecordPtr ticked = record(row)) {
        ticked->selected = !ticked->selected;
        emit dataChanged(index(row), index(row), {IsTicked});
    }
}

void RecordRows::setHeldRow(int row) {
    m_heldRow = row;
    emit heldRowChanged();
}

QString RecordRows::headerAbove(int row) const {
    for (row = std::min(row, rowCount() - 1); row >= 0; --row)
        if (const auto *header = std::get_if<SectionTitleLabel>(&m_rows[static_cast<size_t>(row)]))
            return header->label;
    return {};
}

QVariant RecordRows::data(const QModelIndex &index, int role) const {
    const Row &row = m_rows[static_cast<size_t>(index.row())];
    const auto *header = std::get_if<SectionTitleLabel>(&row);
    switch (role) {
    case IsHeader:
        return header != nullptr;
    case RecordID:
        return header ? 0 : std::get<RecordPtr>(row)->getID();
    case IsTicked:
        return !header && std::get<RecordPtr>(row)->selected;
    case Fields:
        return header ? QVariantMap() : std::get<RecordPtr>(row)->toSaved().toVariantMap();
    default:
        return header ? header->label : labelFunction(*std::get<RecordPtr>(row));
    }
}

QHash<int, QByteArray> RecordRows::roleNames() const {
    return {{Label, "label"},
            {IsHeader, "isHeader"},
            {RecordID, "recordID"},
            {IsTicked, "ticked"},
            {Fields, "fields"}};
}
