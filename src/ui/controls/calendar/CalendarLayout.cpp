#include "ui/controls/calendar/CalendarLayout.h"

#include <QDateTime>

#include <algorithm>
#include <span>

namespace {

constexpr int DayMinutes = 24 * 60;

// An item on the clocks and calendars of this device.
struct Placed {
    const CalendarItem *item;
    int firstDay; // from the first day of the grid
    int lastDay;
    int from; // minutes on the first day
    int to;   // minutes on the last day
};

// The clocks of the days of a grid, for many items at once.
class Clocks {
public:
    explicit Clocks(const CalendarGrid &grid) {
        for (int day = 0; day <= grid.days; ++day)
            m_starts.push_back(grid.first.addDays(day).startOfDay().toMSecsSinceEpoch());
    }
    qint64 start() const { return m_starts.front(); }
    qint64 end() const { return m_starts.back(); }
    // The index of the day in the grid; -1 for all days before it.
    int dayOf(qint64 time) const {
        return static_cast<int>(std::ranges::upper_bound(m_starts, time) - m_starts.begin()) - 1;
    }
    int minuteOf(qint64 time) const {
        const int day = dayOf(time);
        if (day < 0 || time >= end())
            return 0; // isn't seen
        const qint64 start = m_starts[static_cast<size_t>(day)];
        const bool changes = m_starts[static_cast<size_t>(day) + 1] - start != DayMinutes * 60'000;
        const qint64 passed =
            changes ? QDateTime::fromMSecsSinceEpoch(time).time().msecsSinceStartOfDay() : time - start;
        return static_cast<int>(passed / 60'000);
    }

private:
    std::vector<qint64> m_starts;
};

// The items that reach into the grid, in order of start; of two that start together, the longer one first.
QList<Placed> placed(const QList<CalendarItem> &items, const CalendarGrid &grid) {
    const Clocks clocks(grid);
    QList<Placed> result;
    for (const CalendarItem &item : items) {
        // An item that ends at midnight ends on the day before.
        const qint64 last = std::max(item.startTime, item.endTime - 1);
        if (item.column >= 0 && item.column < grid.columns && item.startTime < clocks.end() &&
            last >= clocks.start())
            result.append({&item, clocks.dayOf(item.startTime), clocks.dayOf(last),
                           clocks.minuteOf(item.startTime),
                           clocks.minuteOf(last) + (item.endTime > item.startTime ? 1 : 0)});
    }
    std::ranges::stable_sort(result, [](const Placed &a, const Placed &b) {
        return a.item->startTime != b.item->startTime ? a.item->startTime < b.item->startTime
                                                      : a.item->endTime > b.item->endTime;
    });
    return result;
}

int drawnEnd(const CalendarPiece &piece) {
    return std::max(piece.to, piece.from + calendarLayout::ShortestPiece);
}

// Shares the width among pieces of one column that touch each other in time, given in order of start.
void shareWidth(std::span<CalendarPiece> cluster, int lanes, QList<CalendarPiece> &result) {
    std::vector<int> free; // from which minute on, for each lane
    for (CalendarPiece &piece : cluster) {
        const auto lane = std::ranges::find_if(free, [&](int minute) { return minute <= piece.from; });
        piece.lane = static_cast<int>(lane - free.begin());
        if (lane == free.end())
            free.push_back(drawnEnd(piece));
        else
            *lane = drawnEnd(piece);
    }
    const int last = lanes - 1;
    const bool fits = static_cast<int>(free.size()) <= lanes;
    qsizetype sign = -1; // the piece of the last lane that gathers those without a lane
    for (CalendarPiece &piece : cluster) {
        piece.lanes = fits ? static_cast<int>(free.size()) : lanes;
        if (!fits && piece.lane >= last) {
            piece.lane = last;
            if (sign >= 0 && piece.from < drawnEnd(result[sign])) {
                result[sign].to = std::max(result[sign].to, piece.to);
                result[sign].items.append(piece.items);
                continue;
            }
            sign = result.size();
        }
        result.append(std::move(piece));
    }
}

// A run of columns in one row that an item covers.
struct Line {
    const CalendarItem *item;
    int column;
    int span;
    int line = 0;
    bool hidden = false;
};

} // namespace

bool calendarLayout::coversDays(const CalendarItem &item) {
    constexpr qint64 Hour = 3'600'000;
    const qint64 length = item.endTime - item.startTime;
    if (length < 20 * Hour || length > 28 * Hour)
        return length > 28 * Hour;
    // A day may have 23 or 25 hours.
    return QDateTime::fromMSecsSinceEpoch(item.startTime).addDays(1).toMSecsSinceEpoch() <= item.endTime;
}

QList<CalendarPiece> calendarLayout::inHours(const QList<CalendarItem> &items, const CalendarGrid &grid,
                                             int lanes) {
    std::vector<CalendarPiece> pieces;
    for (const Placed &place : placed(items, grid)) {
        if (coversDays(*place.item))
            continue;
        for (int day = std::max(place.firstDay, 0); day <= std::min(place.lastDay, grid.days - 1); ++day)
            pieces.push_back({.column = day * grid.columns + place.item->column,
                              .from = day == place.firstDay ? place.from : 0,
                              .to = day == place.lastDay ? place.to : DayMinutes,
                              .items = {*place.item}});
    }
    std::ranges::stable_sort(pieces, [](const CalendarPiece &a, const CalendarPiece &b) {
        return a.column != b.column ? a.column < b.column : a.from < b.from;
    });

    QList<CalendarPiece> result;
    for (auto first = pieces.begin(); first != pieces.end();) {
        int end = drawnEnd(*first);
        auto next = first + 1;
        for (; next != pieces.end() && next->column == first->column && next->from < end; ++next)
            end = std::max(end, drawnEnd(*next));
        shareWidth({first, next}, std::max(lanes, 1), result);
        first = next;
    }
    return result;
}

QList<CalendarPiece> calendarLayout::inLines(const QList<CalendarItem> &items, const CalendarGrid &grid,
                                             int lines) {
    std::vector<Line> all;
    for (const Placed &place : placed(items, grid)) {
        const int first = std::max(place.firstDay, 0);
        const int last = coversDays(*place.item) ? std::min(place.lastDay, grid.days - 1) : place.firstDay;
        for (int day = first; day <= last;) {
            // Days with several columns, and the rows of a month, break an item up.
            const int run = grid.columns > 1 ? 1 : std::min(last - day + 1, grid.perRow - day % grid.perRow);
            all.push_back({place.item, day * grid.columns + place.item->column, run});
            day += run;
        }
    }
    std::ranges::stable_partition(all, [](const Line &line) { return coversDays(*line.item); });

    const auto columns = static_cast<size_t>(grid.days * grid.columns);
    std::vector<std::vector<bool>> taken(columns);
    const auto each = [](const Line &line, std::vector<std::vector<bool>> &of) {
        return std::span(of).subspan(static_cast<size_t>(line.column), static_cast<size_t>(line.span));
    };
    for (Line &line : all) {
        const auto covered = each(line, taken);
        const auto isFree = [&](size_t at) {
            return std::ranges::none_of(covered,
                                        [&](const auto &column) { return at < column.size() && column[at]; });
        };
        size_t at = 0;
        while (!isFree(at))
            ++at;
        line.line = static_cast<int>(at);
        for (auto &column : covered) {
            column.resize(std::max(column.size(), at + 1));
            column[at] = true;
        }
    }

    // A column that lacks room gives its last line to the sign. An item over several days that finds none in
    // one of them is hidden in all, which may leave the next column with a sign, too.
    std::vector<bool> full(columns);
    for (size_t column = 0; column < columns; ++column)
        full[column] = static_cast<int>(taken[column].size()) > lines;
    for (bool changed = true; changed;) {
        changed = false;
        for (Line &line : all) {
            const auto first = full.begin() + line.column;
            if (line.hidden || line.line < lines - 1 ||
                std::find(first, first + line.span, true) == first + line.span)
                continue;
            line.hidden = changed = true;
            std::fill(first, first + line.span, true);
        }
    }

    QList<CalendarPiece> result;
    std::vector<CalendarPiece> signs(columns);
    for (const Line &line : all) {
        if (!line.hidden) {
            result.append(
                {.column = line.column, .span = line.span, .lane = line.line, .items = {*line.item}});
            continue;
        }
        for (int column = line.column; column < line.column + line.span; ++column)
            signs[static_cast<size_t>(column)].items.append(*line.item);
    }
    for (size_t column = 0; column < columns; ++column) {
        if (signs[column].items.isEmpty())
            continue;
        signs[column].column = static_cast<int>(column);
        signs[column].lane = lines - 1;
        result.append(std::move(signs[column]));
    }
    return result;
}
