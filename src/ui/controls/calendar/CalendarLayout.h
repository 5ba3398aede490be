#pragma once

#include "ui/controls/calendar/CalendarItem.h"

#include <QDate>

// The days that a calendar shows, each divided into the same number of columns.
struct CalendarGrid {
    QDate first;
    int days = 1;
    int columns = 1;
    int perRow = days * columns; // columns side by side; a month has a row for each week
};

// The place of a part of an item, or of the sign "+3" for the items that found no room.
struct CalendarPiece {
    int column = 0; // counted over all days
    int span = 1;   // columns covered
    int lane = 0;   // from the left among the hours of a day, from the top in lines
    int lanes = 1;  // that share the column's width
    int from = 0;   // minutes on the day's clock
    int to = 0;
    QList<CalendarItem> items; // more than one behind a sign
};

namespace calendarLayout {

// A shorter piece is laid out as if it lasted so many minutes.
constexpr int ShortestPiece = 20;

// Whether an item lasts whole days, so that it stands above the hours.
bool coversDays(const CalendarItem &item);

// Items among the hours of their days. Those at the same time share the width in up to `lanes` lanes.
QList<CalendarPiece> inHours(const QList<CalendarItem> &items, const CalendarGrid &grid, int lanes);

// Items one below another, each on the day of its start or over all days that it covers. What doesn't fit
// into `lines` lines stands behind a sign in the last one.
QList<CalendarPiece> inLines(const QList<CalendarItem> &items, const CalendarGrid &grid, int lines);

} // namespace calendarLayout
