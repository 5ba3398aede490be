#pragma once

#include <QString>

#include <concepts>
#include <variant>

// A value on its way into a statement. A missing value and a missing text are stored as "", flags as 1
// or 0, and whole numbers as integers even when they come as a double: a double in a text column would
// read back as "1372930205000.0".
class SqlValue {
public:
    SqlValue() = default;
    SqlValue(const QString &text)
        : m_value(text) {}
    SqlValue(const char *text)
        : m_value(QString::fromUtf8(text)) {}
    SqlValue(std::integral auto number)
        : m_value(static_cast<qint64>(number)) {}
    SqlValue(double number);

    // How traces show the value.
    QString toText() const;

    const std::variant<std::monostate, qint64, double, QString> &value() const { return m_value; }

private:
    std::variant<std::monostate, qint64, double, QString> m_value;
};
