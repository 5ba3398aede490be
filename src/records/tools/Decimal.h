#pragma once

#include "records/tools/DecimalFormat.h"
#include "records/tools/MathContext.h"

#include <QString>

#include <memory>
#include <optional>

// An exact decimal number of any length, for money arithmetic without the error of binary fractions.
class Decimal {
public:
    static const Decimal ZERO, HALF, ONE, TWO, FIVE, TEN, HUNDRED, THOUSAND;
    static constexpr MathContext INTERNAL_MATH_CONTEXT{};

    // Used by operations that are given no context or format; the built-in ones step in when cleared.
    static std::optional<MathContext> defaultMathContext;
    static std::optional<DecimalFormat> defaultDecimalFormat;

    constexpr Decimal() = default;
    constexpr explicit Decimal(int value)
        : m_coefficient(value) {}
    // Takes the shortest decimal text that reads back as the same double; zero when it is not finite.
    explicit Decimal(double value);
    // Reads an optional sign and digits with at most one "."; any other text gives zero.
    explicit Decimal(const QString &text);
    static Decimal parse(const QString &text, const DecimalFormat &format = currentFormat());

    Decimal clone() const { return *this; }
    int compareTo(const Decimal &other) const { return subtract(other).signum(); }
    bool equals(const Decimal &other) const { return compareTo(other) == 0; }
    int signum() const;
    Decimal negate() const;
    Decimal abs() const { return signum() < 0 ? negate() : *this; }

    Decimal add(const Decimal &other) const;
    Decimal subtract(const Decimal &other) const { return add(other.negate()); }
    Decimal multiply(const Decimal &other, MathContext context = currentContext()) const;
    // Throws std::invalid_argument when the divisor is zero.
    Decimal divide(const Decimal &divisor, MathContext context = currentContext()) const;

    // Rounds to cents in two steps, halves away from zero: this object itself becomes its value at three
    // places, and that value at two places is returned.
    Decimal round();
    Decimal round(MathContext context) const;

    // Truncates toward zero; a value beyond the range of int gives the nearest int.
    int intValue() const;
    double numberValue() const;
    QString toString() const;
    // Always shows the context's number of places.
    QString format(const DecimalFormat &format = currentFormat(),
                   MathContext context = currentContext()) const;

private:
    struct Large;

    constexpr Decimal(qint64 coefficient, qint64 places)
        : m_coefficient(coefficient)
        , m_places(places) {}
    template <class Integer>
    static Decimal scaled(const Integer &coefficient, qint64 places);
    template <class Integer>
    static Decimal rounded(const Integer &coefficient, qint64 places, MathContext context);

    static MathContext currentContext() { return defaultMathContext.value_or(INTERNAL_MATH_CONTEXT); }
    static DecimalFormat currentFormat() { return defaultDecimalFormat.value_or(DecimalFormat()); }
    Large large() const;

    // The value is coefficient / 10^places. A coefficient beyond 64 bits lives in m_large instead.
    qint64 m_coefficient = 0;
    qint64 m_places = 0;
    std::shared_ptr<const Large> m_large;
};
