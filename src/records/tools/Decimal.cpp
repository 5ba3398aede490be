/*
 * Does exact decimal arithmetic on an integer coefficient over a power of ten, so 1.25 is 125 with
 * 2 places. Operands with 64-bit coefficients are worked out in 128 bits where the shift allows
 * it, and the others in integers of arbitrary length. Sums, products and quotients end in scaled,
 * which picks the small or the large form anew, so later steps can return to the fast path. The
 * default context and format are shared by the whole process and read without a lock, so they
 * should be set before other threads calculate.
 */
#include "records/tools/Decimal.h"

#include <boost/multiprecision/cpp_int.hpp>

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <stdexcept>

namespace {

__extension__ typedef __int128 Wide;
using BigInteger =
    boost::multiprecision::number<boost::multiprecision::cpp_int_backend<>, boost::multiprecision::et_off>;

constexpr qint64 MaxSmall = std::numeric_limits<qint64>::max();
// All bits but the sign, which makes 2^127 - 1, about 1.7 * 10^38.
constexpr Wide MaxWide = ~(Wide(1) << 127);

template <class Number, int count>
constexpr auto powersOfTen() {
    std::array<Number, count> powers{1};
    for (int i = 1; i < count; ++i)
        powers[i] = powers[i - 1] * 10;
    return powers;
}
// The 39 entries end at 10^38, the highest power of ten below MaxWide; one more would overflow.
constexpr auto WidePowers = powersOfTen<Wide, 39>();
constexpr auto DoublePowers = powersOfTen<double, 23>(); // the powers that a double holds exactly

// A small coefficient times a power up to this one still fits in a Wide, with room for one more addend.
constexpr qint64 MaxSmallShift = 19;

// Leaves out the lowest qint64, which has no positive counterpart, so a small coefficient can be
// negated or given to std::abs without overflow.
template <class Integer>
bool isSmall(const Integer &value) {
    return value <= MaxSmall && value >= -MaxSmall;
}

// The exponent must not be negative, since the cast would turn it into a huge power.
BigInteger bigPower(qint64 exponent) {
    return pow(BigInteger(10), static_cast<unsigned>(exponent));
}

// The divisor that drops so many digits of the coefficient. Once it exceeds twice the coefficient every
// larger one rounds alike, so it stops growing there.
Wide droppingDivisor(Wide, qint64 digits) {
    // A product of two small coefficients is at most (2^63 - 1)^2, and twice that is still below
    // MaxWide. Past 10^38 the quotient is therefore 0 with a remainder under one half.
    return digits < qint64(WidePowers.size()) ? WidePowers[digits] : MaxWide;
}
BigInteger droppingDivisor(const BigInteger &coefficient, qint64 digits) {
    // The coefficient is below 2^(msb + 1), so ten to the power msb + 2 is more than twice as
    // large. Adding 1 first keeps msb away from zero, for which it throws.
    return bigPower(std::min<qint64>(digits, msb(abs(coefficient) + 1) + 2));
}

// Needs a positive divisor. Integer division truncates toward zero, and the distances to the
// truncated quotient and to its neighbour farther from zero decide whether to step on. For -7 / 2
// the quotient is -3 and both distances are 1, so ROUND_HALF_EVEN leaves the odd -3 and gives -4.
template <class Integer>
Integer roundedQuotient(const Integer &dividend, const Integer &divisor, MathContext::RoundingMode mode) {
    Integer quotient = dividend / divisor;
    const Integer remainder = dividend - quotient * divisor;
    if (remainder == 0)
        return quotient;
    // The sign comes from the dividend because the quotient may be 0, as in -1 / 3.
    const bool negative = dividend < 0;
    const Integer below = negative ? Integer(-remainder) : remainder;
    // Comparing below with above avoids doubling the remainder, which could overflow.
    const Integer above = divisor - below;
    bool awayFromZero = false;
    switch (mode) {
    case MathContext::ROUND_UP:
        awayFromZero = true;
        break;
    case MathContext::ROUND_DOWN:
    case MathContext::ROUND_UNNECESSARY:
        break;
    case MathContext::ROUND_CEILING:
        awayFromZero = !negative;
        break;
    case MathContext::ROUND_FLOOR:
        awayFromZero = negative;
        break;
    case MathContext::ROUND_HALF_UP:
        awayFromZero = below >= above;
        break;
    case MathContext::ROUND_HALF_DOWN:
        awayFromZero = below > above;
        break;
    case MathContext::ROUND_HALF_EVEN:
        // The remainder of an odd negative quotient is -1, hence the test against 0 and not for 1.
        awayFromZero = below > above || (below == above && quotient % 2 != 0);
        break;
    }
    return awayFromZero ? Integer(quotient + (negative ? -1 : 1)) : quotient;
}

// Money nearly always fits in 64 bits, where division is several times faster.
Wide roundedQuotient(Wide dividend, Wide divisor, MathContext::RoundingMode mode) {
    if (isSmall(dividend) && isSmall(divisor))
        return roundedQuotient<qint64>(static_cast<qint64>(dividend), static_cast<qint64>(divisor), mode);
    // The explicit template argument selects the template; a plain call would choose this overload
    // again and never end.
    return roundedQuotient<Wide>(dividend, divisor, mode);
}

QString grouped(const QString &digits, qsizetype firstGroup, const QString &separator) {
    QString text = digits.left(firstGroup);
    for (qsizetype i = firstGroup; i < digits.size(); i += 3)
        text += separator + digits.mid(i, 3);
    return text;
}

} // namespace

// The header only declares this type, which keeps Boost out of the files that include it.
struct Decimal::Large {
    BigInteger coefficient;
};

constinit const Decimal Decimal::ZERO(0);
constinit const Decimal Decimal::HALF(5, 1);
constinit const Decimal Decimal::ONE(1);
constinit const Decimal Decimal::TWO(2);
constinit const Decimal Decimal::FIVE(5);
constinit const Decimal Decimal::TEN(10);
constinit const Decimal Decimal::HUNDRED(100);
constinit const Decimal Decimal::THOUSAND(1000);

constinit std::optional<MathContext> Decimal::defaultMathContext = INTERNAL_MATH_CONTEXT;
// The const members of DecimalFormat rule out assignment, so another format has to go in with
// emplace().
std::optional<DecimalFormat> Decimal::defaultDecimalFormat = DecimalFormat();

Decimal::Decimal(double value) {
    // A decimal of at most 15 digits that reads back as the value is its shortest text, since no two such
    // decimals share a double. This settles nearly all amounts without making the text.
    constexpr int places = 7;
    const double units = std::nearbyint(value * DoublePowers[places]);
    // NaN and infinity fail this test, as does a value with more than seven places: 0.12345678
    // comes back as 0.1234568.
    if (std::abs(units) < 1e15 && units / DoublePowers[places] == value) {
        m_coefficient = static_cast<qint64>(units);
        m_places = places;
        return;
    }
    if (!std::isfinite(value))
        return;
    // Zero-filled because to_chars writes no terminator, and atoi below needs one.
    char text[32] = {};
    std::to_chars(std::begin(text), std::end(text), std::abs(value), std::chars_format::scientific);
    const char *next = text;
    for (bool fraction = false; *next != 'e'; ++next) {
        if (*next == '.') {
            fraction = true;
            continue;
        }
        m_coefficient = m_coefficient * 10 + (*next - '0');
        m_places += fraction;
    }
    // The exponent moves the point: 1.5e-9 gives the digits 15 with 1 place, then 1 + 9 = 10
    // places. A large value such as 1e22 ends with -22 places.
    m_places -= std::atoi(next + 1);
    if (value < 0)
        m_coefficient = -m_coefficient;
}

Decimal::Decimal(const QString &text) {
    const bool negative = text.startsWith(u'-');
    BigInteger coefficient = 0;
    qint64 places = 0;
    bool fraction = false;
    for (const QChar character : QStringView(text).mid(negative || text.startsWith(u'+'))) {
        if (character == u'.' && !fraction) {
            fraction = true;
        } else if (character >= u'0' && character <= u'9') {
            coefficient = coefficient * 10 + (character.unicode() - u'0');
            places += fraction;
        } else {
            // The members still have their initial values here, so "1.2.3" or "1e5" becomes zero
            // and not a partly read number.
            return;
        }
    }
    *this = scaled(negative ? BigInteger(-coefficient) : coefficient, places);
}

Decimal Decimal::parse(const QString &text, const DecimalFormat &format) {
    QString plain = text;
    // Thousands separators must go before the decimal separator becomes a point. With "." for
    // thousands and "," for decimals, "1.234,5" turns into "1234,5" and then "1234.5"; the other
    // way round the new point would be removed too.
    if (!format.thousandsSeparator.isEmpty())
        plain.remove(format.thousandsSeparator);
    const qsizetype point = plain.indexOf(format.decimalSeparator);
    if (point >= 0 && !format.decimalSeparator.isEmpty())
        plain.replace(point, format.decimalSeparator.size(), u'.');
    return Decimal(plain);
}

// Keeps the rule that m_large is set only for a coefficient that is not small; while it is set,
// m_coefficient means nothing. A zero loses its places, so it does not widen later sums.
template <class Integer>
Decimal Decimal::scaled(const Integer &coefficient, qint64 places) {
    if (coefficient == 0)
        return {};
    if (isSmall(coefficient))
        return Decimal(static_cast<qint64>(coefficient), places);
    Decimal result(0, places);
    result.m_large = std::make_shared<const Large>(Large{BigInteger(coefficient)});
    return result;
}

// Drops surplus places but never pads missing ones. 12345 with 4 places at precision 2 is divided
// by 100 and gives 123, that is 1.23. A negative precision works alike: 1250 at -2 gives 12 with
// -2 places under ROUND_HALF_EVEN, or 1200.
template <class Integer>
Decimal Decimal::rounded(const Integer &coefficient, qint64 places, MathContext context) {
    const qint64 dropped = places - context.precision;
    if (dropped <= 0)
        return scaled(coefficient, places);
    const Integer divisor = droppingDivisor(coefficient, dropped);
    return scaled(roundedQuotient(coefficient, divisor, context.roundingMode), context.precision);
}

Decimal::Large Decimal::large() const {
    return m_large ? *m_large : Large{m_coefficient};
}

int Decimal::signum() const {
    return m_large ? m_large->coefficient.sign() : (m_coefficient > 0) - (m_coefficient < 0);
}

Decimal Decimal::negate() const {
    return m_large ? scaled(BigInteger(-m_large->coefficient), m_places) : Decimal(-m_coefficient, m_places);
}

Decimal Decimal::add(const Decimal &other) const {
    const qint64 places = std::max(m_places, other.m_places);
    const qint64 shift = places - m_places;
    const qint64 otherShift = places - other.m_places;
    // One of the two shifts is always 0, because places is the larger of both counts. For 1.5 +
    // 0.25 the shifts are 1 and 0, so 150 + 25 gives 175 with 2 places.
    if (!m_large && !other.m_large && shift + otherShift <= MaxSmallShift) {
        return scaled(m_coefficient * WidePowers[shift] + other.m_coefficient * WidePowers[otherShift],
                      places);
    }
    return scaled(
        BigInteger(large().coefficient * bigPower(shift) + other.large().coefficient * bigPower(otherShift)),
        places);
}

Decimal Decimal::multiply(const Decimal &other, MathContext context) const {
    const qint64 places = m_places + other.m_places;
    // Widening one factor first makes the product exact, and it is then rounded just once.
    if (!m_large && !other.m_large)
        return rounded(Wide(m_coefficient) * other.m_coefficient, places, context);
    return rounded(BigInteger(large().coefficient * other.large().coefficient), places, context);
}

Decimal Decimal::divide(const Decimal &divisor, MathContext context) const {
    if (divisor.signum() == 0)
        throw std::invalid_argument("Division by zero!");
    // Flipping both signs keeps the quotient, and with it the direction of rounding, while giving
    // roundedQuotient the positive divisor it needs.
    if (divisor.signum() < 0)
        return negate().divide(divisor.negate(), context);
    // Scales the integer quotient to the wanted precision: 1 / 3 at 7 places has a shift of 7, and
    // 10000000 / 3 gives 3333333, or 0.3333333. A negative shift enlarges the divisor instead.
    const qint64 shift = context.precision + divisor.m_places - m_places;
    if (!m_large && !divisor.m_large && std::abs(shift) <= MaxSmallShift) {
        const Wide quotient = roundedQuotient(m_coefficient * WidePowers[std::max<qint64>(shift, 0)],
                                              divisor.m_coefficient * WidePowers[std::max<qint64>(-shift, 0)],
                                              context.roundingMode);
        return scaled(quotient, context.precision);
    }
    BigInteger dividend = large().coefficient;
    BigInteger bigDivisor = divisor.large().coefficient;
    if (shift >= 0)
        dividend *= bigPower(shift);
    else
        bigDivisor *= droppingDivisor(dividend, -shift);
    return scaled(roundedQuotient(dividend, bigDivisor, context.roundingMode), context.precision);
}

// The two steps can differ from a single one: 2.4445 first becomes 2.445 and then 2.45, while
// rounding straight to two places gives 2.44.
Decimal Decimal::round() {
    *this = round({3, MathContext::ROUND_HALF_UP});
    return round({2, MathContext::ROUND_HALF_UP});
}

Decimal Decimal::round(MathContext context) const {
    return m_large ? rounded(m_large->coefficient, m_places, context)
                   : rounded(Wide(m_coefficient), m_places, context);
}

int Decimal::intValue() const {
    using Range = std::numeric_limits<int>;
    // Truncating before the conversion matters, as the nearest double to 0.99999999999999999999 is
    // 1.
    const double whole = round({0, MathContext::ROUND_DOWN}).numberValue();
    return static_cast<int>(std::clamp<double>(whole, Range::min(), Range::max()));
}

double Decimal::numberValue() const {
    // Both numbers are exact as doubles, so the one rounding of the division gives the nearest double.
    constexpr qint64 maxExact = qint64(1) << 53;
    if (!m_large && std::abs(m_coefficient) <= maxExact && m_places >= 0 &&
        m_places < qint64(DoublePowers.size()))
        return static_cast<double>(m_coefficient) / DoublePowers[m_places];
    const std::string text = large().coefficient.str() + "e" + std::to_string(-m_places);
    return std::strtod(text.c_str(), nullptr); // without a decimal point the locale does not matter
}

QString Decimal::toString() const {
    QString text = QString::fromStdString(BigInteger(boost::multiprecision::abs(large().coefficient)).str());
    if (m_places > 0) {
        // Pads so that a digit is left before the point: 5 with 2 places becomes "005" and then
        // "0.05".
        text = text.rightJustified(m_places + 1, u'0');
        text.insert(text.size() - m_places, u'.');
        // Runs only after a point was inserted, so the zeros of a whole number such as 100 stay.
        while (text.endsWith(u'0'))
            text.chop(1);
        if (text.endsWith(u'.'))
            text.chop(1);
    } else {
        text += QString(-m_places, u'0');
    }
    return signum() < 0 ? u'-' + text : text;
}

QString Decimal::format(const DecimalFormat &format, MathContext context) const {
    // The sign is taken after rounding, so -0.001 at two places shows as "0.00" without a minus.
    const Decimal value = round(context);
    const QString digits = value.abs().toString();
    const qsizetype wholeSize = digits.indexOf(u'.') < 0 ? digits.size() : digits.indexOf(u'.');
    QString text = value.signum() < 0 ? QStringLiteral("-") : QString();
    // The first group gets one to three digits: seven digits give (7 - 1) % 3 + 1 = 1, so 1234567
    // splits into 1, 234 and 567.
    text += grouped(digits.left(wholeSize), (wholeSize - 1) % 3 + 1, format.thousandsSeparator);
    if (context.precision > 0) {
        const QString fraction = digits.mid(wholeSize + 1).leftJustified(context.precision, u'0');
        text += format.decimalSeparator + grouped(fraction, 3, format.thousandsSeparator);
    }
    return text;
}
