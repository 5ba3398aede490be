/*
 * Builds the texts for dates, times and map addresses, and checks typed amounts. Dates and times
 * are converted to local time first, and an invalid one gives an empty text. The numbers that need
 * a fixed width go through padString.
 */
#include "records/global/Constants.h"

#include <QRegularExpression>
#include <QStringList>
#include <QUrl>

#include <algorithm>
#include <iterator>

namespace {

// The position of a form here is the column in the table of months below, so both have to keep the
// same order.
constexpr const char *MonthForms[] = {"M", "MM", "MMM", "MMMM"};
constexpr const char *Months[][std::size(MonthForms)] = {
    {"1", "01", "Jan", "January"},  {"2", "02", "Feb", "February"},  {"3", "03", "Mar", "March"},
    {"4", "04", "Apr", "April"},    {"5", "05", "May", "May"},       {"6", "06", "Jun", "June"},
    {"7", "07", "Jul", "July"},     {"8", "08", "Aug", "August"},    {"9", "09", "Sept", "September"},
    {"10", "10", "Oct", "October"}, {"11", "11", "Nov", "November"}, {"12", "12", "Dec", "December"},
};

QString twoDigits(int number) {
    return Constants::padString(QString::number(number), QStringLiteral("0"), 2);
}

} // namespace

QString Constants::padString(const QString &text, const QString &padding, int length, bool behind) {
    // A text that is already long enough stays whole, as repeating zero or fewer times gives
    // nothing. The padding is repeated once per missing character, so it should be a single one:
    // "7" padded with "ab" to 3 would become "abab7".
    const QString missing = padding.repeated(length - text.size());
    return behind ? text + missing : missing + text;
}

QString Constants::formatDateString(const QDateTime &date, const QString &monthForm, bool padDay,
                                    const QString &yearForm) {
    // The local day can differ from the day in the date's own time zone, so the conversion comes
    // before the day is taken.
    const QDate day = date.toLocalTime().date();
    if (!day.isValid())
        return {};
    const auto form = std::ranges::find(MonthForms, monthForm);
    const char *const *month = Months[day.month() - 1];
    const QString year = QString::number(day.year());
    // The order is month, day, year. An unknown month form falls back to the first column, the
    // bare number, and any year form but "YYYY" gives two digits: 2024 becomes 24.
    return QStringList{
        QLatin1String(month[form == std::end(MonthForms) ? 0 : form - MonthForms]),
        padDay ? twoDigits(day.day()) : QString::number(day.day()),
        yearForm == QLatin1String("YYYY") ? year : year.mid(2, 2),
    }
        .join(QLatin1Char('/'));
}

QString Constants::formatTimeString(const QDateTime &date, bool twentyFourHours, bool padHour, bool seconds,
                                    bool milliseconds) {
    const QTime time = date.toLocalTime().time();
    if (!time.isValid())
        return {};
    // Adding 11 before the remainder and 1 after it keeps 12 from turning into 0. Hour 0 gives 11
    // % 12 + 1 = 12, hour 12 gives 23 % 12 + 1 = 12, and hour 13 gives 24 % 12 + 1 = 1.
    const int hour = twentyFourHours ? time.hour() : (time.hour() + 11) % 12 + 1;
    QString text = padHour ? twoDigits(hour) : QString::number(hour);
    text += QLatin1Char(':') + twoDigits(time.minute());
    if (seconds)
        text += QLatin1Char(':') + QString::number(time.second());
    // Milliseconds are a fraction of the seconds, so they are left out when the seconds are.
    if (seconds && milliseconds)
        text += QLatin1Char('.') + QString::number(time.msec());
    if (!twentyFourHours)
        text += QLatin1String(time.hour() < 12 ? " AM" : " PM");
    return text;
}

QString Constants::formatDefaultDateTime(const QDateTime &date, bool withDate, bool withTime) {
    QStringList parts;
    if (withDate)
        parts.append(formatDateString(date));
    if (withTime)
        parts.append(formatTimeString(date));
    return parts.join(QLatin1Char(' '));
}

QString Constants::formatAddressForMap(const QString &street, const QString &city, const QString &state,
                                       const QString &postal) {
    QStringList parts;
    // Each part is encoded by itself and the encoded space is added afterwards, since encoding the
    // joined text would turn its "%" into "%25". The listed punctuation stays as it is.
    for (const QString &part : {street, city, state, postal})
        parts.append(QString::fromLatin1(QUrl::toPercentEncoding(part, "!*'()")));
    return parts.join(QLatin1String("%20"));
}

bool Constants::validateCurrency(const QString &text) {
    // The anchors make the whole text count. "12", "-3.50" and ".5" pass, while "1.234" and
    // "1,000" do not. Every piece is optional, so an empty text or a lone "-" passes too, and a
    // match does not prove that there is a number to read.
    static const QRegularExpression amount(QStringLiteral(R"(\A-?\d*(\.\d{0,2})?\z)"));
    return amount.match(text).hasMatch();
}
