/*
 * Checks that Clock::momentAt turns a local time which the clocks skip into the moment of the
 * change: 02:30:15 in Berlin becomes 01:00:00 UTC, while 03:30:15, which exists, keeps its minutes
 * and seconds.
 */
#include "ui/Clock.h"
#include "testing/TimeZone.h"

#include <gtest/gtest.h>

TEST(Clock, ATimeThatTheClocksOfADaySkipIsTheOneWhenTheyGoOn) {
    const std::tuple<const char *, const char *, const char *> cases[] = {
        {"Europe/Berlin", "2025-03-30T02:30:15", "2025-03-30T01:00:00Z"},
        {"Europe/Berlin", "2025-03-30T03:30:15", "2025-03-30T01:30:15Z"},
        {"Africa/Cairo", "2025-04-25T00:00:00", "2025-04-24T22:00:00Z"},
        {"America/Santiago", "2025-09-07T00:00:00", "2025-09-07T04:00:00Z"},
        {"Pacific/Apia", "2011-12-30T16:00:00", "2011-12-30T10:00:00Z"}, // a day that never was
    };
    for (const auto &[name, shown, moment] : cases) {
        const TimeZone zone(name);
        // Read as UTC, where no time is skipped, so date and time stay as written.
        const QDateTime wanted = QDateTime::fromString(shown + QStringLiteral("Z"), Qt::ISODate);
        EXPECT_EQ(Clock::momentAt(wanted.date(), wanted.time()).toMSecsSinceEpoch(),
                  QDateTime::fromString(moment, Qt::ISODate).toMSecsSinceEpoch())
            << name << ' ' << shown;
    }
}
