/*
 * Checks how sessions become the pieces that a calendar draws, once by the hour and once as lines
 * over days. Short texts are turned into items in local time, laid out on a grid of days, and the
 * resulting pieces are written back as one compact text. Comparing that text checks the order of
 * the pieces along with their places.
 */
#include "ui/controls/calendar/CalendarLayout.h"
#include "testing/TimeZone.h"

#include <QDateTime>

#include <gtest/gtest.h>

namespace {

// Items as "a 12T09:00 12T10:30", on days of May 2025.
QList<CalendarItem> items(const QStringList &texts) {
    // "12T09:00" becomes "2025-05-12T09:00". Without an offset Qt reads this as local time, so
    // nine o'clock is minute 540 of its day in whatever zone the tests run.
    const auto time = [](const QString &text) {
        return QDateTime::fromString("2025-05-" + text, Qt::ISODate).toMSecsSinceEpoch();
    };
    QList<CalendarItem> items;
    for (const QString &text : texts) {
        const QStringList words = text.split(' ');
        // The fourth word is the column within a divided day. value(3) yields an empty text where
        // it is missing, and so column 0, while words[3] would run past the end.
        items.append({time(words[1]), time(words[2]), words[0], {}, words.value(3).toInt()});
    }
    return items;
}

QString names(const CalendarPiece &piece) {
    QString names;
    for (const CalendarItem &item : piece.items)
        names += item.label;
    return names;
}

// The pieces are written in the format of the test that uses them, in the order in which the
// layout returns them.
struct Case {
    QStringList items;
    const char *pieces;
};

// Starts on a Monday, so column 0 is the 12th and column 6 the 18th.
const CalendarGrid Week{QDate(2025, 5, 12), 7};

} // namespace

TEST(CalendarLayoutTest, SessionsAtTheSameTimeShareTheWidth) {
    // "b0:1/2@570-660" is b in column 0, in lane 1 of 2, from minute 570 to 660. In that case c
    // starts at 600, when a ends, and takes over lane 0. A session that ends at midnight stops at
    // 1440 and leaves no piece on the next day.
    const Case cases[] = {
        {{"a 12T09:00 12T10:00", "b 12T10:00 12T11:00"}, "a0:0/1@540-600 b0:0/1@600-660"},
        {{"b 12T09:30 12T11:00", "a 12T09:00 12T10:00", "c 12T10:00 12T10:30"},
         "a0:0/2@540-600 b0:1/2@570-660 c0:0/2@600-630"},
        // Two of five minutes can both be read.
        {{"a 12T09:00 12T09:05", "b 12T09:05 12T09:10"}, "a0:0/2@540-545 b0:1/2@545-550"},
        // Without room for all, the last lane tells how many more there are, and shows one that is alone.
        {{"a 12T09:00 12T10:00", "b 12T09:00 12T09:50", "c 12T09:00 12T09:40", "d 12T09:00 12T09:30"},
         "a0:0/3@540-600 b0:1/3@540-590 cd0:2/3@540-580"},
        {{"a 12T09:00 12T12:00", "b 12T09:00 12T12:00", "c 12T09:00 12T10:00", "d 12T09:30 12T10:00",
          "e 12T11:00 12T12:00"},
         "a0:0/3@540-720 b0:1/3@540-720 cd0:2/3@540-600 e0:2/3@660-720"},
        // Over midnight, and up to it.
        {{"a 12T22:00 13T02:00", "b 14T23:00 15T00:00"}, "a0:0/1@1320-1440 a1:0/1@0-120 b2:0/1@1380-1440"},
        {{"a 11T22:00 12T01:00", "b 18T23:00 19T03:00", "c 19T00:00 19T01:00"},
         "a0:0/1@0-60 b6:0/1@1380-1440"},
        {{"a 12T09:00 12T09:00", "long 12T09:00 13T09:00"}, "a0:0/1@540-540"},
    };
    for (const Case &given : cases) {
        QStringList pieces;
        // 3 is the largest number of lanes: with four sessions at once, c and d share the last
        // one, and their piece lasts until the later end.
        for (const CalendarPiece &piece : calendarLayout::inHours(items(given.items), Week, 3))
            pieces += QString("%1%2:%3/%4@%5-%6")
                          .arg(names(piece))
                          .arg(piece.column)
                          .arg(piece.lane)
                          .arg(piece.lanes)
                          .arg(piece.from)
                          .arg(piece.to);
        EXPECT_EQ(pieces.join(' '), given.pieces);
    }
}

TEST(CalendarLayoutTest, DaysShowLinesAndHowManyMoreThereAre) {
    const Case cases[] = {
        {{"a 12T22:00 13T02:00", "b 12T09:00 12T10:00"}, "b0+1:0 a0+1:1"},
        // What covers days stands first, in one line over all of them, and goes on in the next week.
        {{"a 13T09:00 13T10:00", "long 13T12:00 15T12:00"}, "long1+3:0 a1+1:1"},
        {{"long 17T00:00 20T00:00"}, "long5+2:0 long7+1:0"},
        {{"a 12T09:00 12T10:00", "b 12T10:00 12T11:00", "c 12T11:00 12T12:00"}, "a0+1:0 b0+1:1 c0+1:2"},
        {{"a 12T09:00 12T10:00", "b 12T10:00 12T11:00", "c 12T11:00 12T12:00", "d 12T12:00 12T13:00"},
         "a0+1:0 b0+1:1 cd0+1:2"},
        // One that has no room on Monday is behind the signs of both days.
        {{"v 12T00:00 13T00:00", "w 12T00:00 13T00:00", "x 12T00:00 14T00:00", "y 12T00:00 13T00:00"},
         "x0+2:0 v0+1:1 wy0+1:2"},
        {{"u 12T00:00 13T00:00", "v 12T00:01 13T00:01", "w 12T00:02 14T00:02", "x 12T00:03 13T00:03"},
         "u0+1:0 v0+2:1 wx0+1:2 wx1+1:2 w2+1:2"},
    };
    for (const Case &given : cases) {
        // Columns count on through both weeks, so a line over the 17th to the 19th breaks after
        // column 6 and goes on in column 7.
        CalendarGrid month{QDate(2025, 5, 12), 14};
        month.perRow = 7;
        QStringList pieces;
        for (const CalendarPiece &piece : calendarLayout::inLines(items(given.items), month, 3))
            pieces +=
                QString("%1%2+%3:%4").arg(names(piece)).arg(piece.column).arg(piece.span).arg(piece.lane);
        EXPECT_EQ(pieces.join(' '), given.pieces);
    }
}

TEST(CalendarLayoutTest, DividedDaysShowWhatHasAColumn) {
    // Two days of three columns each: the column is the day times three plus the item's own
    // number, so b on the second day with 0 stands in column 3. Numbers outside 0 to 2, as those
    // of c and d, give no piece.
    const CalendarGrid team{QDate(2025, 5, 12), 2, 3};
    const QList<CalendarItem> sessions =
        items({"a 12T09:00 12T10:00 2", "b 13T09:00 13T10:00 0", "c 13T09:00 13T10:00 -1",
               "d 12T09:00 12T10:00 3", "long 12T00:00 14T00:00 1"});
    QStringList columns;
    // mid(4) leaves just the long one for the lines. By the hour it yields nothing, or it would be
    // listed twice.
    for (const CalendarPiece &piece :
         calendarLayout::inHours(sessions, team, 3) + calendarLayout::inLines(sessions.mid(4), team, 3))
        columns += names(piece) + QString::number(piece.column);
    EXPECT_EQ(columns.join(' '), "a2 b3 long1 long4");
}

TEST(CalendarLayoutTest, ADayOfTwentyThreeHoursIsADay) {
    // Has to come before the texts are read, as they are taken as local times.
    const TimeZone newYork("America/New_York");
    const auto lasts = [](const char *start, const char *end) {
        const auto time = [](const char *text) {
            return QDateTime::fromString(QLatin1String(text), Qt::ISODate).toMSecsSinceEpoch();
        };
        return calendarLayout::coversDays({time(start), time(end)});
    };
    // Midnight to midnight is 23 hours here, yet counts as a day: the calendar decides, not the
    // length.
    EXPECT_TRUE(lasts("2024-03-10T00:00:00", "2024-03-11T00:00:00"));
    EXPECT_FALSE(lasts("2024-11-03T00:00:00", "2024-11-03T23:30:00")); // after 24 hours and a half
    EXPECT_FALSE(lasts("2024-05-01T00:00:00", "2024-05-01T23:59:00"));
}
