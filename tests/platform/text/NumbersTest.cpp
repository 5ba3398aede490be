/*
 * Checks both directions between numbers and text. Reading comes in two kinds: the strict readers
 * turn whatever they can't use into 0, while the one for typed input returns an empty optional, so
 * a caller can tell "nothing usable" from a real zero.
 */
#include "platform/text/Numbers.h"

#include <gtest/gtest.h>

#include <limits>

TEST(Numbers, AreWrittenShortestAndNeverWithAnExponent) {
    const std::pair<double, const char *> cases[] = {
        {1372930205000, "1372930205000"},
        {0.1, "0.1"},
        {-2.5, "-2.5"},
        {1e21, "1000000000000000000000"},
        {0.0000001, "0.0000001"},
        {100, "100"},
        {-0.0, "0"},
        {std::numeric_limits<double>::quiet_NaN(), "0"},
    };
    for (const auto &[value, text] : cases)
        EXPECT_EQ(numbers::toText(value).toStdString(), text);
}

TEST(Numbers, ReadWhatIsANumberAndGiveZeroForTheRest) {
    struct Case {
        const char *text;
        int whole;
        double real;
    };
    // Whole numbers are cut towards zero, so 2.9 gives 2 and -2.9 gives -2. 3000000000 is above
    // the int limit of 2147483647 and gives 0 there, though the double keeps it.
    const Case cases[] = {
        {"42", 42, 42},
        {" -7 ", -7, -7},
        {"+3", 3, 3},
        {"2.9", 2, 2.9},
        {"-2.9", -2, -2.9},
        {"", 0, 0},
        {"12abc", 0, 0},
        {"null", 0, 0},
        {"NaN", 0, 0},
        {"inf", 0, 0},
        {"1e3", 1000, 1000},
        {"3000000000", 0, 3000000000.0},
        {"-3000000000", 0, -3000000000.0},
        {"--1", 0, 0},
        {"1,5", 0, 0},
    };
    for (const Case &given : cases) {
        EXPECT_EQ(numbers::toInt(given.text), given.whole) << given.text;
        EXPECT_EQ(numbers::toDouble(given.text), given.real) << given.text;
    }
    EXPECT_EQ(numbers::toInt64("1372930205000.0"), 1372930205000);
    EXPECT_EQ(numbers::toInt64("1e300"), 0);
}

TEST(Numbers, AreReadAsPeopleTypeThem) {
    // A lone comma counts as the decimal sign in "12,50", but "1,250" could mean either value and
    // is refused.
    const std::pair<const char *, std::optional<double>> cases[] = {
        {"12.50", 12.5}, {" 7 ", 7},       {"12,50", 12.5},  {"-3,5", -3.5},  {"8,", 8}, {"1,250.50", 1250.5},
        {"1,250", {}},   {"1,234,50", {}}, {"1.250,50", {}}, {"12,50.5", {}}, {"", {}},  {",", {}},
        {"$12", {}},     {"nan", {}},
    };
    for (const auto &[text, number] : cases)
        EXPECT_EQ(numbers::typed(text), number) << text;
}
