/*
 * Turns a date, a view and a list of items into the days, columns and pieces that the calendar
 * draws, and turns taps on them back into items and times. The shown days are never stored but
 * derived from m_view and m_date, so changes to these two are followed by layOut() and by the
 * signals for the days. layOut() hands the items to calendarLayout and spreads the resulting
 * pieces over the lines and columns. Columns are numbered through all days, so dividing by
 * columnsPerDay() gives the day, and the remainder the column within it.
 */
#include "ui/controls/calendar/CalendarControl.h"

#include <QLocale>

#include <algorithm>

namespace {

constexpr int Slot = 30; // minutes
// Room for items that cover whole days in the day and week views; what doesn't fit is gathered in
// a sign on the last of these lines.
constexpr int LinesAboveHours = 3;
constexpr int MorningMinute = 9 * 60; // when a session begins for which only a day was chosen

// The minute must be from 0 to 1439, as QTime has no 24:00.
QDateTime momentAt(const QDate &day, int minute) {
    return Clock::momentAt(day, QTime(minute / 60, minute % 60));
}

QString text(const QDate &date, const char *format) {
    static const QLocale english(QLocale::English, QLocale::UnitedStates);
    return english.toString(date, QLatin1String(format));
}

} // namespace

void CalendarColumn::setHeader(const ColumnHeader &header) {
    m_header = header;
    emit headerChanged();
}

CalendarControl::CalendarControl() {
    listen(m_lines);
    listen(m_behindSign);
    connect(&m_clock, &Clock::minuteBegan, this, &CalendarControl::minuteChanged);
    connect(&m_clock, &Clock::daysChanged, this, &CalendarControl::followClock);
    layOut();
}

CalendarControl::~CalendarControl() = default;

void CalendarControl::listen(CalendarPieces &pieces) {
    connect(&pieces, &CalendarPieces::tapped, this, &CalendarControl::tapped);
    connect(&pieces, &CalendarPieces::held, this, [this](const CalendarPiece &piece) {
        // A sign that stands for several items doesn't react to being held.
        if (piece.items.size() == 1)
            emit itemHeld(piece.items.first());
    });
}

// Days, columns and items

QDate CalendarControl::firstDay() const {
    const QDate first = m_view == Month ? QDate(m_date.year(), m_date.month(), 1) : m_date;
    // Goes back to Monday: a Wednesday is day 3 of the week, so 1 - 3 moves it by -2 days. In a
    // month, this starts from the 1st and may reach into the month before.
    return m_view == Day ? first : first.addDays(Qt::Monday - first.dayOfWeek());
}

int CalendarControl::dayCount() const {
    if (m_view != Month)
        return m_view == Day ? 1 : 7;
    const QDate last(m_date.year(), m_date.month(), m_date.daysInMonth());
    // Rounds up to whole weeks. If a month of 31 days begins on a Wednesday, its last day is 32
    // days after the first Monday: 32 / 7 * 7 + 7 = 35 days.
    return static_cast<int>(firstDay().daysTo(last)) / 7 * 7 + 7;
}

CalendarGrid CalendarControl::grid() const {
    CalendarGrid grid{firstDay(), dayCount(), columnsPerDay()};
    if (m_view == Month)
        grid.perRow = 7;
    return grid;
}

qint64 CalendarControl::visibleStart() const {
    return firstDay().startOfDay().toMSecsSinceEpoch();
}

qint64 CalendarControl::visibleEnd() const {
    // Counted from the midnight after the last day and not in steps of 24 hours, as a day on which
    // the clocks change is shorter or longer.
    return firstDay().addDays(dayCount()).startOfDay().toMSecsSinceEpoch() - 1000;
}

// The range is taken before and after, so another date in the same week lays out anew but doesn't
// emit rangeChanged.
void CalendarControl::change(const std::function<void()> &make) {
    const auto range = [this] { return std::pair(firstDay(), dayCount()); };
    const auto before = range();
    make();
    layOut();
    emit daysChanged();
    if (range() != before)
        emit rangeChanged();
}

void CalendarControl::setView(View view, bool divided) {
    if (view == m_view && divided == m_divided)
        return;
    change([&] {
        m_view = view;
        m_divided = divided;
        emit viewChanged();
    });
}

void CalendarControl::setColumnCount(int count) {
    // At least 1, because column numbers are divided by it. The same count isn't skipped, as the
    // headers may have changed.
    m_columnCount = std::max(count, 1);
    layOut();
}

void CalendarControl::setCurrentDate(const QDate &date) {
    if (!date.isValid())
        return;
    change([&] { m_date = date; });
    emit dateChosen();
}

void CalendarControl::move(int steps) {
    // In a month view, addMonths() shortens the day where needed: January 31 moves to the last day
    // of February, and from there on to the same day number in March.
    change([&] { m_date = m_view == Month ? m_date.addMonths(steps) : m_date.addDays(steps * dayCount()); });
}

void CalendarControl::setItems(QList<CalendarItem> items) {
    m_items = std::move(items);
    layOut();
}

void CalendarControl::setLaneCount(int count) {
    if (count == m_laneCount)
        return;
    m_laneCount = count;
    layOut();
    emit roomChanged();
}

void CalendarControl::setLineCount(int count) {
    if (count == m_lineCount)
        return;
    m_lineCount = count;
    layOut();
    emit roomChanged();
}

// Has to run after each change of the view, date, items, columns or room. It works on a copy of
// the items, so that m_items keeps the columns that columnFunction may read the next time.
void CalendarControl::layOut() {
    const CalendarGrid grid = this->grid();
    QList<CalendarItem> items = m_items, wholeDays;
    for (CalendarItem &item : items)
        item.column = m_divided && m_view != Month ? columnFunction(item) : 0;
    if (m_view == Month) {
        m_lines.show(calendarLayout::inLines(items, grid, m_lineCount));
        return;
    }
    // inHours() skips the items that cover days by the same test, so none is shown both here and
    // among the hours.
    std::ranges::copy_if(items, std::back_inserter(wholeDays), calendarLayout::coversDays);
    m_lines.show(calendarLayout::inLines(wholeDays, grid, LinesAboveHours));

    const int count = grid.days * grid.columns;
    // Columns are only added, and listened to once, when they are made. A week of 3 columns a day
    // needs 21; a day after it shows the first 3 and keeps the others for later.
    while (static_cast<int>(m_columns.size()) < count)
        listen(*m_columns.emplace_back(std::make_unique<CalendarColumn>()));
    // One list for each column, even an empty one, so that a column without items loses its old
    // pieces.
    std::vector<QList<CalendarPiece>> pieces(static_cast<size_t>(count));
    for (CalendarPiece &piece : calendarLayout::inHours(items, grid, m_laneCount))
        pieces[static_cast<size_t>(piece.column)].append(std::move(piece));
    for (int i = 0; i < count; ++i) {
        CalendarColumn &column = *m_columns[static_cast<size_t>(i)];
        column.show(std::move(pieces[static_cast<size_t>(i)]));
        if (m_divided)
            column.setHeader(columnHeaderFunction(i % grid.columns));
    }
    if (count != m_shownColumns) {
        m_shownColumns = count;
        emit columnsChanged();
    }
}

// For the view

QString CalendarControl::title() const {
    if (m_view == Month)
        return text(m_date, "MMMM yyyy");
    if (m_view == Day)
        return text(m_date, "dddd, MMMM d, yyyy");
    // Leaves out what both ends share: "Mar 3 – 9, 2025", "Mar 31 – Apr 6, 2025", "Dec 29, 2025 –
    // Jan 4, 2026".
    const QDate first = firstDay(), last = first.addDays(6);
    const bool oneYear = first.year() == last.year(), oneMonth = first.month() == last.month();
    return text(first, oneYear ? "MMM d" : "MMM d, yyyy") + QStringLiteral(" – ") +
           text(last, oneMonth ? "d, yyyy" : "MMM d, yyyy");
}

QVariantList CalendarControl::days() const {
    QVariantList days;
    for (int i = 0; i < dayCount(); ++i) {
        const QDate day = firstDay().addDays(i);
        days.append(QVariantMap{{"name", text(day, "ddd")},
                                {"number", day.day()},
                                {"isToday", day == m_today},
                                {"inMonth", day.month() == m_date.month()}});
    }
    return days;
}

QList<QObject *> CalendarControl::columns() const {
    QList<QObject *> columns;
    for (int i = 0; i < m_shownColumns; ++i)
        columns.append(m_columns[static_cast<size_t>(i)].get());
    return columns;
}

int CalendarControl::minute() const {
    return Clock::now().time().msecsSinceStartOfDay() / 60000;
}

// Moves on to the new day if today was shown. In another time zone, the shown days begin at other moments.
void CalendarControl::followClock(const QDate &before, const QDate &today) {
    m_today = today;
    if (m_date == before && today != before) {
        m_date = today;
        emit dateChosen();
    }
    // Not done by change(): in another time zone the dates may be the same while their midnights
    // are other moments, so rangeChanged is emitted in any case.
    layOut();
    emit daysChanged();
    emit rangeChanged();
}

int CalendarControl::currentColumn() const {
    return static_cast<int>(firstDay().daysTo(m_date)) * columnsPerDay();
}

// Taps

void CalendarControl::tapped(const CalendarPiece &piece) {
    if (piece.items.size() == 1) {
        emit itemTapped(piece.items.first());
    } else if (m_view == Month) {
        // Worked out before the change, since firstDay() depends on the date and view that are set
        // there. A month has one column per day, so the column is the day.
        const QDate day = firstDay().addDays(piece.column);
        change([&] {
            m_date = day;
            m_view = Day;
            emit viewChanged();
        });
    } else {
        QList<CalendarPiece> behind;
        // Each item gets a lane and a piece of its own, so a tap on it ends in the first branch
        // above.
        for (const CalendarItem &item : piece.items)
            behind.append({.lane = static_cast<int>(behind.size()), .items = {item}});
        m_behindSign.show(behind);
        emit signOpened();
    }
}

void CalendarControl::tapTime(int column, int minute) {
    chooseTime(column, minute, minute);
}

void CalendarControl::chooseTime(int column, int from, int to) {
    const QDate day = firstDay().addDays(column / columnsPerDay());
    // Both ends are rounded down to a slot, and the last slot is included. Dragging from 10:50 up
    // to 9:10 gives 540 and 630, which is 9:00 to 11:00. The clamp keeps a drag past midnight in
    // the slot of 23:30.
    const int first = std::clamp(std::min(from, to), 0, 24 * 60 - 1) / Slot * Slot;
    const int last = std::clamp(std::max(from, to), 0, 24 * 60 - 1) / Slot * Slot;
    const QDateTime start = momentAt(day, first);
    // The maximum keeps the end at least one slot after the start, whatever moments the two clock
    // times have when the clocks change.
    emit timeChosen(start, std::max(momentAt(day, last), start).addSecs(Slot * 60), column % columnsPerDay());
}

void CalendarControl::tapDay(int day) {
    chooseTime(day, MorningMinute, MorningMinute);
}

// Works in both directions and ends at the midnight after the last day: from 5 to 3 covers days 3,
// 4 and 5. A single day gets the morning slot instead.
void CalendarControl::chooseDays(int from, int to) {
    const auto [first, last] = std::minmax(from, to);
    if (first == last)
        tapDay(first);
    else
        emit timeChosen(firstDay().addDays(first).startOfDay(), firstDay().addDays(last + 1).startOfDay(), 0);
}
