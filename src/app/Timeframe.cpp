/*
 * Turns the name of a period into a pair of dates: all known periods are worked out from a single
 * reading of the device's clock, and the name, which has to match exactly, picks one.
 */
#include "app/Timeframe.h"

#include "platform/device/Device.h"

#include <QHash>

Timeframe Timeframe::named(const QString &name) {
    const QDate today = QDateTime::fromMSecsSinceEpoch(device().now()).date();
    const QDate month(today.year(), today.month(), 1);
    const QDate year(today.year(), 1, 1);
    // Counted from the first of the month, 29 February becomes 1 March where there is none.
    const QDate inAYear = month.addYears(1).addDays(today.day() - 1);
    // Each second date is the day after the last one covered, so "Last 30 Days" spans 31 dates,
    // today included. On 15 March 2024, "All Time" runs from 1 January 2004 to 15 March 2025.
    const QHash<QString, std::pair<QDate, QDate>> frames{
        {QStringLiteral("Today"), {today, today.addDays(1)}},
        {QStringLiteral("Yesterday"), {today.addDays(-1), today}},
        {QStringLiteral("Last 30 Days"), {today.addDays(-30), today.addDays(1)}},
        {QStringLiteral("This Month"), {month, month.addMonths(1)}},
        {QStringLiteral("Last Month"), {month.addMonths(-1), month}},
        {QStringLiteral("This Year"), {year, year.addYears(1)}},
        {QStringLiteral("Last Year"), {year.addYears(-1), year}},
        {QStringLiteral("All Time"), {year.addYears(-20), inAYear}},
    };
    const auto [start, end] = frames.value(name, {today, today});
    return {start.startOfDay(), end.startOfDay()};
}
