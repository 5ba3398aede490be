/*
 * Keeps the rows of a list model, with rows added or removed only between Qt's begin and end
 * calls, so that the view's row numbers keep matching m_rows. A whole list comes in as a reset or
 * as the difference from the old rows; a list read in parts grows, is overwritten in place or is
 * cut. The note and the reading flag are announced by countChanged too, so they have to be set
 * before it is emitted. What the user does to a row goes through record(), so headers and rows out
 * of range are passed over.
 */
#include "ui/controls/RecordRows.h"

#include <QJsonObject>

#include <algorithm>

void RecordRows::setRows(std::vector<Row> rows, const QString &none) {
    beginResetModel();
    m_rows = std::move(rows);
    endResetModel();
    ended(none, {});
    emit countChanged();
}

void RecordRows::setRecords(const QList<RecordPtr> &records, const QString &none) {
    setRows({records.begin(), records.end()}, none);
}

void RecordRows::readFailed(const QString &many, const SqlError &error) {
    // The rows and the text for an empty list stay as they were; note() prefers the trouble to
    // that text.
    ended(m_none, error.notRead(many));
    emit countChanged();
}

void RecordRows::ended(const QString &none, const QString &trouble) {
    m_none = none;
    m_trouble = trouble;
    m_reading = false;
}

namespace {

// Whether a row is the same one as before. Read again, a record is another copy of it.
bool stays(const RecordRows::Row &before, const RecordRows::Row &after) {
    if (before.index() != after.index())
        return false;
    if (const auto *header = std::get_if<SectionTitleLabel>(&before))
        return header->label == std::get<SectionTitleLabel>(after).label;
    const RecordPtr &known = std::get<RecordPtr>(before), &now = std::get<RecordPtr>(after);
    // Records with ID 0 can't be told apart by it, so they are the same only if they are the same
    // object.
    return known == now || (known->getID() != 0 && known->getID() == now->getID());
}

} // namespace

// Looks for the rows that stay at the front and at the back, and replaces only what lies between.
// From A B C D to A X D, front and back are both 1: rows 1 and 2 are removed, then X is inserted
// as row 1. A row that moved within the list counts as removed and inserted.
void RecordRows::updateRows(std::vector<Row> rows) {
    const int count = static_cast<int>(rows.size()), most = std::min(rowCount(), count);
    int front = 0, back = 0;
    while (front < most && stays(m_rows[front], rows[front]))
        ++front;
    // Less front, so that no row is counted twice: from A A to A, front is 1 and back must stay 0.
    while (back < most - front && stays(*(m_rows.end() - 1 - back), *(rows.end() - 1 - back)))
        ++back;
    if (const int last = rowCount() - back; last > front) {
        beginRemoveRows({}, front, last - 1);
        m_rows.erase(m_rows.begin() + front, m_rows.begin() + last);
        endRemoveRows();
    }
    if (const int last = count - back; last > front) {
        beginInsertRows({}, front, last - 1);
        m_rows.insert(m_rows.begin() + front, rows.begin() + front, rows.begin() + last);
        endInsertRows();
    }
    // The rows that stayed still hold the old copies of their records. The new ones have the same
    // number and order by now, so dataChanged is enough for them.
    m_rows = std::move(rows);
    if (count > 0)
        emit dataChanged(index(0), index(count - 1));
    emit countChanged();
}

void RecordRows::append(std::vector<Row> rows) {
    if (rows.empty())
        return;
    beginInsertRows({}, rowCount(), rowCount() + static_cast<int>(rows.size()) - 1);
    std::ranges::move(rows, std::back_inserter(m_rows));
    endInsertRows();
    emit countChanged();
}

void RecordRows::overwrite(int first, std::vector<Row> rows) {
    // With 10 rows, 5 new ones from row 8 on replace 2 and append 3. If first is the row count,
    // all are appended.
    const auto known = std::min(static_cast<std::ptrdiff_t>(rows.size()), std::ssize(m_rows) - first);
    if (known > 0) {
        std::move(rows.begin(), rows.begin() + known, m_rows.begin() + first);
        rows.erase(rows.begin(), rows.begin() + known);
        emit dataChanged(index(first), index(first + static_cast<int>(known) - 1));
    }
    append(std::move(rows));
}

void RecordRows::cut(int count) {
    if (count >= rowCount())
        return;
    beginRemoveRows({}, count, rowCount() - 1);
    m_rows.resize(static_cast<size_t>(count));
    endRemoveRows();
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
    // It isn't checked which records took the new ID, so the role is announced for all rows.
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
        // The tick is kept in the record and not in the row; a row that gets another copy of the
        // record shows that copy's tick.
        ticked->selected = !ticked->selected;
        emit dataChanged(index(row), index(row), {IsTicked});
    }
}

void RecordRows::setHeldRow(int row) {
    m_heldRow = row;
    emit heldRowChanged();
}

QString RecordRows::headerAbove(int row) const {
    // A header counts as its own, and a row past the end is treated as the last one. Without a
    // header above, or with a negative row, the text is empty.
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
        if (header)
            return {};
        return fieldsFunction ? fieldsFunction(*std::get<RecordPtr>(row))
                              : std::get<RecordPtr>(row)->toSaved().toVariantMap();
    default:
        // Answers any other role too, not just Label.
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
