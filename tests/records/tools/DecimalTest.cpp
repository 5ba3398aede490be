/*
 * Compares Decimal with independent arithmetic: random operands are built both as text and as
 * exact fractions, and the results must agree as text. Other tests compare the conversion of
 * doubles with the shortest text that Qt writes. The remaining ones fix single cases of parsing,
 * rounding, formatting and truncation. The default rounding context is shared by all Decimals, so
 * the test that changes it also has to set it again.
 */
#include "records/tools/Decimal.h"

#include <boost/multiprecision/cpp_int.hpp>
#include <gtest/gtest.h>

#include <QLocale>

#include <array>
#include <cmath>
#include <cstring>
#include <limits>
#include <random>
#include <stdexcept>

using boost::multiprecision::cpp_int;
using boost::multiprecision::cpp_rational;
using namespace Qt::StringLiterals;

namespace {

std::string text(const Decimal &value) {
    return value.toString().toStdString();
}

Decimal decimal(const char *text) {
    return Decimal(QString::fromLatin1(text));
}

// Exact fractions stand in for the decimals; each mode is written as a floor, not as a look at digits.

cpp_int floorOf(const cpp_rational &value) {
    // Integer division cuts toward zero, which is one too high for negative fractions. For -7/2 it
    // gives -3; since -3 * 2 = -6 is greater than -7, the result becomes -4.
    const cpp_int whole = numerator(value) / denominator(value);
    return whole * denominator(value) > numerator(value) ? cpp_int(whole - 1) : whole;
}

cpp_int ceilingOf(const cpp_rational &value) {
    return -floorOf(-value);
}

// Modes that go by the distance from zero need a mirrored form for negative values. Ceiling, floor
// and half-even treat both signs alike.
cpp_int wholeNumber(const cpp_rational &value, int mode) {
    const cpp_rational half(1, 2);
    const bool negative = value < 0;
    switch (mode) {
    case MathContext::ROUND_UP:
        return negative ? floorOf(value) : ceilingOf(value);
    case MathContext::ROUND_CEILING:
        return ceilingOf(value);
    case MathContext::ROUND_FLOOR:
        return floorOf(value);
    case MathContext::ROUND_HALF_UP:
        // Moving by a half away from zero and then cutting sends exact halves outward: 2.5 becomes
        // floor(3) = 3, and -2.5 becomes ceiling(-3) = -3.
        return negative ? ceilingOf(value - half) : floorOf(value + half);
    case MathContext::ROUND_HALF_DOWN:
        // Moving toward zero first keeps exact halves inside: 2.5 becomes ceiling(2) = 2, but 2.6
        // becomes ceiling(2.1) = 3.
        return negative ? floorOf(value + half) : ceilingOf(value - half);
    case MathContext::ROUND_HALF_EVEN:
        // The two terms differ by one just where the result is odd. For 2.5 they are floor(1.5) +
        // ceiling(1) = 2, for 3.5 floor(2) + ceiling(1.5) = 4, and for 2.6 floor(1.55) +
        // ceiling(1.05) = 3.
        return floorOf(value / 2 + half / 2) + ceilingOf(value / 2 - half / 2);
    default:
        // A mode without a case of its own cuts toward zero.
        return negative ? ceilingOf(value) : floorOf(value);
    }
}

cpp_rational tenTo(int exponent) {
    const cpp_int power = pow(cpp_int(10), std::abs(exponent));
    return exponent < 0 ? cpp_rational(1, power) : cpp_rational(power);
}

// The precision counts decimal places and may be negative. With 2, 1.2345 becomes 123.45, then
// 123, then 1.23 when cut; with -2, 250 becomes 2.5, then 3, then 300 when rounded half up.
cpp_rational roundedFraction(const cpp_rational &value, MathContext context) {
    return wholeNumber(value * tenTo(context.precision), context.roundingMode) * tenTo(-context.precision);
}

// Writes the fraction by long division: 9/4 gives 2, then 10/4 gives 2 and 20/4 gives 5, so
// "2.25". This ends only if the denominator has no prime factors but 2 and 5. Quotients must
// therefore be rounded before they come here.
std::string textOf(const cpp_rational &value) {
    const cpp_int divisor = denominator(value);
    cpp_int rest = abs(numerator(value));
    std::string digits = (value < 0 ? "-" : "") + cpp_int(rest / divisor).str();
    rest %= divisor;
    if (rest != 0)
        digits += '.';
    for (; rest != 0; rest %= divisor) {
        rest *= 10;
        digits += cpp_int(rest / divisor).str();
    }
    return digits;
}

struct Sample {
    QString text;
    cpp_rational fraction;
};

// Few distinct digits make exact halves, runs of nines and zeros common.
Sample randomSample(std::mt19937 &random) {
    const auto below = [&](int limit) { return int(random() % limit); };
    const char *alphabet = below(2) ? "0123456789" : "0000559999";
    const int size = 1 + below(below(4) ? 12 : 45);
    // There can be more places than digits. With digits "25" and 4 places, zeros are put in front
    // and the text becomes ".0025"; with 0 places it ends in a point, "25.". The parser has to
    // accept both.
    const int places = below(size + (below(4) ? 3 : 45));
    std::string digits;
    for (int i = 0; i < size; ++i)
        digits += alphabet[below(10)];
    cpp_int coefficient = 0;
    for (const char digit : digits)
        coefficient = coefficient * 10 + (digit - '0');
    if (places > size)
        digits.insert(0, places - size, '0');
    digits.insert(digits.size() - places, ".");
    const bool negative = below(2);
    // A zero may get a minus sign in its text but not in its fraction, so Decimal is expected to
    // drop it.
    return {QString::fromStdString((negative ? "-" : "") + digits),
            (negative ? -1 : 1) * coefficient * tenTo(-places)};
}

} // namespace

TEST(Decimal, AgreesWithExactFractions) {
    // The fixed seed makes a failure repeatable, and the traces below name the operands and the
    // context.
    std::mt19937 random(20240229);
    for (int i = 0; i < 15'000; ++i) {
        const Sample a = randomSample(random);
        const Sample b = randomSample(random);
        const Decimal left(a.text);
        const Decimal right(b.text);
        SCOPED_TRACE(a.text.toStdString() + " and " + b.text.toStdString());
        ASSERT_EQ(text(left), textOf(a.fraction));
        ASSERT_EQ(text(left.add(right)), textOf(a.fraction + b.fraction));
        ASSERT_EQ(text(left.subtract(right)), textOf(a.fraction - b.fraction));
        ASSERT_EQ(left.compareTo(right), a.fraction.compare(b.fraction));
        // Half of the contexts have 7 places, the others between -6 and 23. The braces fix the
        // order of the two random calls, which keeps the sequence the same everywhere.
        const MathContext context{random() % 2 ? 7 : int(random() % 30) - 6,
                                  MathContext::RoundingMode(random() % 8)};
        SCOPED_TRACE("precision " + std::to_string(context.precision) + ", mode " +
                     std::to_string(context.roundingMode));
        ASSERT_EQ(text(left.round(context)), textOf(roundedFraction(a.fraction, context)));
        ASSERT_EQ(text(left.multiply(right, context)),
                  textOf(roundedFraction(a.fraction * b.fraction, context)));
        if (b.fraction != 0) {
            ASSERT_EQ(text(left.divide(right, context)),
                      textOf(roundedFraction(a.fraction / b.fraction, context)));
        }
    }
}

TEST(Decimal, TakesTheShortestTextOfADouble) {
    std::mt19937_64 random(7);
    for (int i = 0; i < 40'000; ++i) {
        // Whole numbers up to a trillion in size, divided so that they have up to nine places.
        double value =
            double(qint64(random() % 2'000'000'000'000) - 1'000'000'000'000) / std::pow(10, i % 10);
        if (i % 4 == 0) { // any bit pattern, from the tiniest to the largest
            const quint64 bits = random();
            std::memcpy(&value, &bits, sizeof value);
            if (!std::isfinite(value))
                continue;
        } else if (i % 4 == 1) {
            // The neighbour of a short decimal usually needs many more digits, so the shortest
            // text is put to work.
            value = std::nextafter(value, 0);
        }
        const Decimal number(value);
        ASSERT_EQ(text(number), QString::number(value, 'f', QLocale::FloatingPointShortest).toStdString());
        // The text alone isn't enough: the way back must give the identical double.
        ASSERT_EQ(number.numberValue(), value);
    }
    EXPECT_EQ(text(Decimal(0.1 + 0.2)), "0.30000000000000004");
    EXPECT_EQ(text(Decimal(1e-7)), "0.0000001");
    EXPECT_EQ(text(Decimal(-5.551115123125783e-17)), "-0.00000000000000005551115123125783");
    EXPECT_EQ(text(Decimal(1e21)), "1000000000000000000000");
    for (const double value : {-0.0, std::nan(""), HUGE_VAL, -HUGE_VAL}) {
        EXPECT_EQ(text(Decimal(value)), "0");
        // Minus zero equals zero in a comparison, so the sign has to be looked at separately.
        EXPECT_FALSE(std::signbit(Decimal(value).numberValue()));
    }
}

TEST(Decimal, ReadsText) {
    // Digits may be missing on one side of the point or on both. Any other irregularity, exponents
    // included, makes the whole text 0 and not just the part behind it.
    const std::pair<const char *, const char *> cases[] = {
        {"", "0"},          {"-0", "0"},     {"+7", "7"},
        {"5.", "5"},        {"-.5", "-0.5"}, {".", "0"},
        {"007.500", "7.5"}, {"1.2.3", "0"},  {"12a", "0"},
        {"1e5", "0"},       {"--1", "0"},    {"12345678901234567890.10", "12345678901234567890.1"},
    };
    for (const auto &[input, expected] : cases)
        EXPECT_EQ(text(decimal(input)), expected) << input;
}

TEST(Decimal, RefusesToDivideByZero) {
    EXPECT_EQ(text(Decimal::ZERO.divide(Decimal(7))), "0");
    try {
        Decimal(7).divide(Decimal(0.0));
        FAIL();
    } catch (const std::invalid_argument &error) {
        EXPECT_STREQ(error.what(), "Division by zero!");
    }
}

TEST(Decimal, RoundsProductsAndQuotientsByTheDefaultContext) {
    // The exact product 0.000000125 is cut down to seven places.
    EXPECT_EQ(text(decimal("0.5").multiply(decimal("0.00000025"))), "0.0000001");
    const Decimal manyPlaces = decimal("0.00009000000000000000001");
    EXPECT_EQ(text(manyPlaces.multiply(manyPlaces)), "0");
    // 1/20000000 is exactly half a unit of the seventh place and goes to 0. The next divisor is a
    // trifle smaller, so its quotient lies just above the half and must go up. A quotient cut off
    // too early would look the same in both cases.
    EXPECT_EQ(text(Decimal(1).divide(decimal("20000000"))), "0");
    EXPECT_EQ(text(Decimal(1).divide(decimal("19999999.9999999"))), "0.0000001");

    Decimal::defaultMathContext = {2, MathContext::ROUND_UP};
    EXPECT_EQ(text(Decimal::ONE.divide(Decimal(3))), "0.34");
    // Without a default context, seven places still apply.
    Decimal::defaultMathContext.reset();
    EXPECT_EQ(text(Decimal::ONE.divide(Decimal(3))), "0.3333333");
    // The setting is static and would otherwise reach the tests that run later in this process.
    Decimal::defaultMathContext = Decimal::INTERNAL_MATH_CONTEXT;
}

TEST(Decimal, RoundsToCentsInTwoStepsAndKeepsTheFirst) {
    const std::array<const char *, 3> cases[] = {
        {"2.0049", "2.01", "2.005"},   {"2.344999", "2.35", "2.345"},  {"1.0044999", "1", "1.004"},
        {"-1.005", "-1.01", "-1.005"}, {"-0.0049", "-0.01", "-0.005"}, {"0.0004", "0", "0"},
        {"-0.0004", "0", "0"},
    };
    for (const auto &[input, cents, kept] : cases) {
        // Needs a fresh variable for each case, as round() changes the object: it keeps the value
        // at three places and returns that value at two. So 2.0049 is kept as 2.005 and returned
        // as 2.01, where a single step would give 2.
        Decimal value = decimal(input);
        EXPECT_EQ(text(value.round()), cents) << input;
        EXPECT_EQ(text(value), kept) << input;
    }
}

TEST(Decimal, TotalsALineWithItsTaxKeptAtThreePlaces) {
    const Decimal price(2.12);
    // The tax is 2.12 * 0.0825 = 0.1749. Its rounding returns 0.18 but leaves 0.175 in the
    // variable, so the total below is 2.295, rounded to 2.30.
    Decimal tax = price.multiply(Decimal(8.25).divide(Decimal::HUNDRED));
    EXPECT_EQ(tax.round().numberValue(), 0.18);
    EXPECT_EQ(price.add(tax).round().numberValue(), 2.30);
}

TEST(Decimal, TruncatesToInt) {
    // Cutting goes toward zero, and a number beyond the range of int stops at its limit instead of
    // wrapping round.
    const std::pair<const char *, int> cases[] = {
        {"-7.9", -7},
        {"-0.9", 0},
        {"2147483647.9", std::numeric_limits<int>::max()},
        {"-99999999999999999999", std::numeric_limits<int>::min()},
    };
    for (const auto &[input, expected] : cases)
        EXPECT_EQ(decimal(input).intValue(), expected) << input;
    EXPECT_EQ(Decimal(1e9).intValue(), 1'000'000'000);
}

TEST(Decimal, FormatsWithSeparatorsAndFixedPlaces) {
    const DecimalFormat plain;
    const DecimalFormat comma{u","_s, u"."_s};
    const DecimalFormat point{u"."_s, u","_s};
    const MathContext cents{2, MathContext::ROUND_HALF_UP};
    // The formats are held by reference and have to outlive the table. Separators also group the
    // places behind the point, from the point outward. An empty context gives seven places, and a
    // value that rounds to zero loses its minus sign. The smallest int as precision checks that
    // such an extreme still ends in 0.
    const struct {
        const char *value;
        const DecimalFormat &format;
        MathContext context;
        const char *expected;
    } cases[] = {
        {"1234567.891", comma, cents, "1.234.567,89"},
        {"-1234.5", point, cents, "-1,234.50"},
        {"123456", point, cents, "123,456.00"},
        {"0.1234567", point, {}, "0.123,456,7"},
        {"12.5", plain, {}, "12.5000000"},
        {"0", plain, {}, "0.0000000"},
        {"-0.0000001", plain, cents, "0.00"},
        {"0.995", plain, cents, "1.00"},
        {"250", plain, {-2, MathContext::ROUND_HALF_UP}, "300"},
        {"-40", plain, {-2, MathContext::ROUND_HALF_UP}, "0"},
        {"40", plain, {std::numeric_limits<int>::min(), MathContext::ROUND_HALF_UP}, "0"},
    };
    for (const auto &[value, format, context, expected] : cases)
        EXPECT_EQ(decimal(value).format(format, context).toStdString(), expected);
    EXPECT_EQ(decimal("12.5").format().toStdString(), "12.5000000");
}

TEST(Decimal, ParsesTextWithSeparators) {
    // The decimal separator comes first, then the one for groups. Group separators are dropped
    // wherever they stand, which is why "1.5" reads as 15 here.
    const DecimalFormat comma{u","_s, u"."_s};
    EXPECT_EQ(text(Decimal::parse(u"-1.234.567,89"_s, comma)), "-1234567.89");
    EXPECT_EQ(text(Decimal::parse(u"1.5"_s, comma)), "15");
    EXPECT_EQ(text(Decimal::parse(u"12,5"_s, DecimalFormat{u","_s})), "12.5");
    EXPECT_EQ(text(Decimal::parse(u"12"_s, DecimalFormat{u""_s})), "12");
    EXPECT_EQ(text(Decimal::parse(u"12.5"_s)), "12.5");
    EXPECT_EQ(text(Decimal::parse({})), "0");
}
