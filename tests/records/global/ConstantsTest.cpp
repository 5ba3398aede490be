/*
 * Checks the shared helpers that turn dates, times and addresses into text and decide whether a
 * text is an amount of money. The date and time cases are tables that pair the options with the
 * expected text, all built on moments in 2013.
 */
#include "records/global/Constants.h"

#include <gtest/gtest.h>

namespace {

QDateTime at(int month, int day, int hour = 0, int minute = 0, int second = 0) {
    // The 7 milliseconds are there for the one case that shows them.
    return {QDate(2013, month, day), QTime(hour, minute, second, 7)};
}

} // namespace

TEST(ConstantsTest, DatesFollowTheForms) {
    // MMM gives "Sept" with four letters, not the usual three. A form that isn't known falls back
    // to a plain month number and a two-digit year, as in 12/05/13.
    const struct {
        int month;
        const char *monthForm;
        bool padDay;
        const char *yearForm;
        const char *text;
    } cases[] = {
        {3, "M", true, "YY", "3/05/13"},          {3, "MM", false, "YYYY", "03/5/2013"},
        {9, "MMM", true, "YY", "Sept/05/13"},     {9, "MMMM", true, "YYYY", "September/05/2013"},
        {12, "other", true, "other", "12/05/13"},
    };
    for (const auto &form : cases)
        EXPECT_EQ(Constants::formatDateString(at(form.month, 5), form.monthForm, form.padDay, form.yearForm),
                  form.text);
    EXPECT_EQ(Constants::formatDateString({}), "");
}

TEST(ConstantsTest, TimesFollowTheClock) {
    // Midnight and noon both read 12 on the twelve-hour clock, with AM and PM. Minutes are padded,
    // but seconds and milliseconds aren't, so 4 seconds and 7 milliseconds read "4.7".
    // Milliseconds appear only together with seconds: the last case asks for them alone and gets
    // 13:07.
    const struct {
        int hour, minute, second;
        bool twentyFourHours, padHour, seconds, milliseconds;
        const char *text;
    } cases[] = {
        {0, 5, 0, false, false, false, false, "12:05 AM"},
        {12, 0, 0, false, false, false, false, "12:00 PM"},
        {13, 7, 0, false, false, false, false, "1:07 PM"},
        {9, 5, 0, false, true, false, false, "09:05 AM"},
        {13, 7, 4, false, false, true, false, "1:07:4 PM"},
        {0, 7, 4, true, true, true, true, "00:07:4.7"},
        {13, 7, 4, true, false, false, true, "13:07"},
    };
    for (const auto &time : cases)
        EXPECT_EQ(Constants::formatTimeString(at(1, 1, time.hour, time.minute, time.second),
                                              time.twentyFourHours, time.padHour, time.seconds,
                                              time.milliseconds),
                  time.text);
    EXPECT_EQ(Constants::formatDefaultDateTime(at(3, 5, 13, 7)), "3/05/13 1:07 PM");
    EXPECT_EQ(Constants::formatDefaultDateTime(at(3, 5, 13, 7), false), "1:07 PM");
}

TEST(ConstantsTest, AnAmountHasAtMostTwoDecimals) {
    // An empty text passes, as do a missing whole part and a point with nothing behind it.
    for (const char *amount : {"", "12.5", "-.25", "7."})
        EXPECT_TRUE(Constants::validateCurrency(amount)) << amount;
    // The line break is worth its own case, because a pattern that ends in $ would also match just
    // before a final one.
    for (const char *text : {"12.345", "1,200", "5 ", "5\n", "--5"})
        EXPECT_FALSE(Constants::validateCurrency(text)) << text;
}

TEST(ConstantsTest, AnAddressIsEncodedForTheMap) {
    // A bare ampersand would start a new parameter in a web address, so it becomes %26. The parts
    // are joined by spaces, which become %20, and parentheses stay.
    EXPECT_EQ(Constants::formatAddressForMap("5 Main St. (rear)", "Troy", "NY", "12180&x"),
              "5%20Main%20St.%20(rear)%20Troy%20NY%2012180%26x");
}
