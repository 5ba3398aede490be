/*
 * Converts between numbers and text with the locale-free std::to_chars and std::from_chars. Most
 * readers rest on read(), which demands that the whole text is used up, and fall back to 0. The
 * integer readers hand on to each other: text to qint64, if need be by way of a double, then to
 * int.
 */
#include "platform/text/Numbers.h"

#include <QRegularExpression>

#include <charconv>
#include <cmath>
#include <limits>

namespace numbers {
namespace {

std::string_view withoutBlanks(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    const auto first = text.find_first_not_of(blanks);
    if (first == std::string_view::npos)
        return {};
    text = text.substr(first, text.find_last_not_of(blanks) - first + 1);
    // std::from_chars accepts no plus sign. "+-5" keeps its plus and so isn't a number.
    if (text.size() > 1 && text.front() == '+' && text[1] != '-')
        text.remove_prefix(1);
    return text;
}

template <class Value>
bool read(std::string_view text, Value &value) {
    const char *end = text.data() + text.size();
    const auto [last, error] = std::from_chars(text.data(), end, value);
    return error == std::errc() && last == end && !text.empty();
}

} // namespace

QString toText(qint64 value) {
    return QString::number(value);
}

QString toText(double value) {
    if (!std::isfinite(value) || value == 0)
        return QStringLiteral("0");
    // The smallest doubles need the most room, about 324 places behind the point.
    char digits[std::numeric_limits<double>::max_exponent10 + 32];
    const auto end = std::to_chars(std::begin(digits), std::end(digits), value, std::chars_format::fixed);
    return QString::fromLatin1(digits, end.ptr - digits);
}

double toDouble(std::string_view text) {
    double value = 0;
    return read(withoutBlanks(text), value) && std::isfinite(value) ? value : 0;
}

qint64 toInt64(std::string_view text) {
    qint64 whole = 0;
    // "12.7" fails as a whole number, is read as a double and becomes 12.
    return read(text, whole) ? whole : toInt64(toDouble(text));
}

int toInt(std::string_view text) {
    return toInt(toInt64(text));
}

int toInt(qint64 value) {
    return value == static_cast<int>(value) ? static_cast<int>(value) : 0;
}

qint64 toInt64(double value) {
    // 2^63, the first double too large for a qint64. NaN fails the comparison too and gives 0.
    constexpr double limit = 9223372036854775808.0;
    return std::abs(value) < limit ? static_cast<qint64>(value) : 0;
}

int leadingInt(std::string_view text) {
    text = withoutBlanks(text);
    int value = 0;
    // The value stays 0 when no digits come first or the number doesn't fit.
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

bool isNumber(std::string_view text) {
    double value = 0;
    return read(withoutBlanks(text), value) && std::isfinite(value);
}

std::optional<double> typed(QString text) {
    // The point is required: 1,250.50 loses its comma, but 1,250 fits neither pattern and is
    // refused below.
    static const QRegularExpression thousands(QStringLiteral("^-?\\d{1,3}(,\\d{3})+\\.\\d*$"));
    static const QRegularExpression cents(QStringLiteral(",(?=\\d{0,2}$)"));
    text = text.trimmed();
    thousands.match(text).hasMatch() ? text.remove(u',') : text.replace(cents, QStringLiteral("."));
    const std::string number = text.toStdString();
    return isNumber(number) ? std::optional(toDouble(number)) : std::nullopt;
}

} // namespace numbers
