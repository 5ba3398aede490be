#pragma once

#include "platform/text/Numbers.h"

#include <limits>

// A record's date, the decimal text of milliseconds since 1970, for comparing. No date is 0, and a text that
// is no number lies neither before nor after anything.
inline double momentOf(const QString &date) {
    const std::string text = date.toStdString();
    return text.empty() || numbers::isNumber(text) ? numbers::toDouble(text)
                                                   : std::numeric_limits<double>::quiet_NaN();
}
