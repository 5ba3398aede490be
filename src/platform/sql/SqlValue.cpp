/*
 * Decides which type a double is stored as, and gives the stored value a text.
 */
#include "platform/sql/SqlValue.h"

#include "platform/text/Numbers.h"

#include <cmath>

SqlValue::SqlValue(double number) {
    // 2^53: up to here a double holds whole numbers exactly. So 3.0 becomes the integer 3, while
    // 0.5 stays a double.
    constexpr double exactlyWhole = 9007199254740992.0;
    if (!std::isfinite(number))
        m_value = qint64(0);
    else if (number == std::trunc(number) && std::abs(number) <= exactlyWhole)
        m_value = static_cast<qint64>(number);
    else
        m_value = number;
}

QString SqlValue::toText() const {
    if (const auto *text = std::get_if<QString>(&m_value))
        return *text;
    if (const auto *whole = std::get_if<qint64>(&m_value))
        return numbers::toText(*whole);
    if (const auto *real = std::get_if<double>(&m_value))
        return numbers::toText(*real);
    return QStringLiteral("null");
}
