/*
 * Feeds laid-out pieces to a QML view as the rows of a list model. show() swaps in a new list and
 * matches old and new pieces by row number alone, so it removes or inserts rows only at the end
 * and reports the rest as changed. The view then asks data() for each role by the names in
 * roleNames(), and hands taps back as row numbers, which go out as signals with the piece itself.
 */
#include "ui/controls/calendar/CalendarPieces.h"

#include "records/global/Constants.h"

#include <QColor>

namespace {

// On the clock of the app; "" for what lasts whole days.
QString clockText(const CalendarItem &item, qint64 time) {
    if (calendarLayout::coversDays(item))
        return {};
    return Constants::formatTimeString(QDateTime::fromMSecsSinceEpoch(time));
}

} // namespace

// Going from 5 pieces to 3 removes rows 3 and 4 and reports 0 to 2 as changed; going from 3 to 5
// reports 0 to 2 and inserts 3 and 4.
void CalendarPieces::show(QList<CalendarPiece> pieces) {
    const int after = static_cast<int>(pieces.size());
    if (after < rowCount()) {
        beginRemoveRows({}, after, rowCount() - 1);
        m_pieces.resize(after);
        endRemoveRows();
    }
    const int kept = rowCount();
    if (after > kept)
        beginInsertRows({}, kept, after - 1);
    m_pieces = std::move(pieces);
    if (after > kept)
        endInsertRows();
    if (kept > 0)
        emit dataChanged(index(0), index(kept - 1));
    emit shown();
}

// Lanes count from 0, so a highest lane of 2 gives a depth of 3, and no pieces give 0.
int CalendarPieces::depth() const {
    int depth = 0;
    for (const CalendarPiece &piece : m_pieces)
        depth = std::max(depth, piece.lane + 1);
    return depth;
}

void CalendarPieces::tap(int row) {
    // The signal carries a copy, because a handler that calls show() replaces the list that
    // m_pieces[row] lies in.
    if (row >= 0 && row < rowCount())
        emit tapped(CalendarPiece(m_pieces[row]));
}

void CalendarPieces::hold(int row) {
    if (row >= 0 && row < rowCount())
        emit held(CalendarPiece(m_pieces[row]));
}

QVariant CalendarPieces::data(const QModelIndex &index, int role) const {
    const CalendarPiece &piece = m_pieces[index.row()];
    // Every piece must hold at least one item. Behind a sign, the label, times and colour are
    // those of the first one.
    const CalendarItem &item = piece.items.first();
    switch (role) {
    case Column:
        return piece.column;
    case Span:
        return piece.span;
    case Lane:
        return piece.lane;
    case Lanes:
        return piece.lanes;
    case From:
        return piece.from;
    case To:
        return piece.to;
    case Label:
        return item.label;
    case Start:
        return clockText(item, item.startTime);
    case End:
        return clockText(item, item.endTime);
    case Color:
        return item.color ? QColor(*item.color) : QColor(Qt::transparent);
    default:
        return piece.items.size();
    }
}

QHash<int, QByteArray> CalendarPieces::roleNames() const {
    return {{Column, "column"}, {Span, "span"},   {Lane, "lane"},   {Lanes, "lanes"},
            {From, "from"},     {To, "to"},       {Label, "label"}, {Start, "start"},
            {End, "end"},       {Color, "color"}, {Items, "items"}};
}
