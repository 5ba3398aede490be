#pragma once

#include <QString>

#include <optional>
#include <string_view>

// The one place that turns numbers into text and back: the shortest decimal text that reads back to the
// same value, never an exponent, no locale.
namespace numbers {

QString toText(qint64 value);
QString toText(double value);

// Reading takes UTF-8, as documents and databases hold it. Blanks around the number are ignored; a text
// that isn't a number gives 0, and so does a whole number that doesn't fit. A fraction is cut off.
int toInt(std::string_view text);
qint64 toInt64(std::string_view text);
double toDouble(std::string_view text);

// A number as one of a smaller type, by the same rules.
int toInt(qint64 value);
qint64 toInt64(double value);

// The whole number that a text begins with, whatever follows it.
int leadingInt(std::string_view text);

// Whether the whole text is one decimal number.
bool isNumber(std::string_view text);

// The number that a person has typed: 12.50, 12,50 or 1,250.50. None for any other text, also for 1,250,
// which means one thing to some people and another to others.
std::optional<double> typed(QString text);

} // namespace numbers
