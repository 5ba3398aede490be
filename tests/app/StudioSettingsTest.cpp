/*
 * Checks how amounts and times are written, first by a settings object that has loaded nothing and
 * then after a row's generalXML has set another currency sign and date order.
 */
#include "app/StudioSettings.h"

#include <gtest/gtest.h>

TEST(StudioSettingsTest, MoneyAndDatesAreWrittenAsTheStudioWritesThem) {
    StudioSettings settings;
    EXPECT_EQ(settings.currencyFormatter(1234567.891), "$1,234,567.89");
    EXPECT_EQ(settings.currencyFormatter(-0.5), "-$0.50");
    EXPECT_EQ(settings.currencyFormatter(-0.001), "$0.00");
    // The product is 119.985, half a cent, and has to round up.
    EXPECT_EQ(settings.currencyFormatter(1.5 * 79.99), "$119.99"); // as it is charged

    const auto row = std::make_shared<Settings>();
    row->generalXML =
        "<general><locale><currencyCharacter>€</currencyCharacter><dateFormat>DD.MM.YYYY</dateFormat>"
        "</locale></general>";
    settings.use(row);
    const QDateTime time(QDate(2027, 3, 5), QTime(13, 7));
    EXPECT_EQ(settings.currencyFormatter(5), "€5.00");
    EXPECT_EQ(settings.formatDateTime(time), "05.03.2027 1:07 PM");
}
