/*
 * Sets the test device's clock and checks the start and end that a timeframe gets from its name.
 * The end is the midnight after the last day covered, so Today runs from 05-10 to 05-11. Custom
 * and the lower-case today give an empty frame, with both ends on the same midnight.
 */
#include "app/Timeframe.h"
#include "testing/TestDevice.h"

#include <gtest/gtest.h>

namespace {

struct Case {
    const char *today, *name, *start, *end;
};

} // namespace

TEST(TimeframeTest, NamesStandForWholeDaysOfTheCalendar) {
    // All Time starts on 1 January twenty years back and ends a year ahead; from 29 February that
    // is 1 March.
    const Case cases[] = {
        {"2023-05-10", "Today", "2023-05-10", "2023-05-11"},
        {"2023-05-10", "Yesterday", "2023-05-09", "2023-05-10"},
        {"2023-03-15", "Last 30 Days", "2023-02-13", "2023-03-16"},
        {"2024-03-15", "Last 30 Days", "2024-02-14", "2024-03-16"},
        {"2023-12-31", "This Month", "2023-12-01", "2024-01-01"},
        {"2024-01-31", "Last Month", "2023-12-01", "2024-01-01"},
        {"2023-05-10", "This Year", "2023-01-01", "2024-01-01"},
        {"2023-05-10", "Last Year", "2022-01-01", "2023-01-01"},
        {"2023-05-10", "All Time", "2003-01-01", "2024-05-10"},
        {"2024-02-29", "All Time", "2004-01-01", "2025-03-01"},
        {"2023-05-10", "Custom", "2023-05-10", "2023-05-10"},
        {"2023-05-10", "today", "2023-05-10", "2023-05-10"},
    };
    const auto midnight = [](const char *day) {
        return QDate::fromString(QLatin1String(day), Qt::ISODate).startOfDay();
    };
    TestDevice device;
    for (const Case &given : cases) {
        // At 23:59:59 a frame counted from the moment instead of the day would show.
        device.time = midnight(given.today).addSecs(23 * 3600 + 3599).toMSecsSinceEpoch();
        const Timeframe frame = Timeframe::named(QLatin1String(given.name));
        EXPECT_EQ(frame.startDate, midnight(given.start)) << given.name << " on " << given.today;
        EXPECT_EQ(frame.endDate, midnight(given.end)) << given.name << " on " << given.today;
    }
}
