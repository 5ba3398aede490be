/*
 * Checks how the settings are read from a database row and from XML, and how taxes and locale are
 * taken out of the documents stored inside them. Those documents are kept as text and parsed when
 * asked for. The two kinds of lookup fail differently: taxSettings falls back to the single sales
 * tax rate, while localeSettings returns nothing.
 */
#include "records/global/Settings.h"

#include "records/RoundTrip.h"
#include "testing/Database.h"

ROUND_TRIPS(Settings, {"Settings", makeRecord<Settings>, "tblsettings"});

TEST(SettingsTest, SomeFlagsCountWithAnyNumberAndOthersOnlyWithOne) {
    Database database;
    database.run("INSERT INTO tblsettings (SettingsID, IncludeSHInSalesTax, ICSExportAllowed, "
                 "SettingsLocalLastModifiedOn) VALUES (1, 2, 2, 9)");
    const SqlAnswer answer = database.run("SELECT * FROM tblsettings");
    const SettingsPtr settings = recordsOf<Settings>(answer.rows.get())[0];
    // Both columns hold 2. Shipping in the sales tax is on for it, but the calendar export is
    // allowed only by exactly 1.
    EXPECT_TRUE(settings->includeSHWithSalesTax);
    EXPECT_FALSE(settings->icsAllowed);
    EXPECT_EQ(settings->syncedWithServer, 1);
}

TEST(SettingsTest, XMLHoldsDocumentsAsMarkupAndNumbersWithWords) {
    Settings settings;
    // The taxes arrive as nested elements and have to be kept as markup, while the general
    // settings arrive as escaped text that is unescaped once. Numbers are read from the leading
    // digits: "14 days" gives 14 and "soon" gives 0.
    settings.readXMLData(
        XmlDocument::parse(
            QByteArray(
                "<Settings><taxXML><taxSettings><firstTaxName>VAT</firstTaxName></taxSettings></taxXML>"
                "<defaultPickup>14 days</defaultPickup><reminderDays>soon</reminderDays>"
                "<generalXML>&lt;general/&gt;</generalXML></Settings>"))
            .root());
    EXPECT_EQ(settings.taxSettings().firstTaxName, "VAT");
    EXPECT_EQ(settings.defaultPickup, 14);
    EXPECT_EQ(settings.reminderDays, 0);
    EXPECT_EQ(settings.generalXML, "<general/>");
}

TEST(SettingsTest, TheTaxesComeFromTheirDocumentOrElseFromTheSingleRate) {
    // The %1 is the slot for the autoTransfer element that some of the cases add.
    const QString taxes = "<taxSettings><firstTaxName>State &amp; city</firstTaxName><firstTaxValue>8.875"
                          "</firstTaxValue><thirdTaxValue>1.5</thirdTaxValue>%1</taxSettings>";
    // A missing or blank autoTransfer means 1, so only a stated 0 turns it off. The taxes may also
    // sit inside a taxXML element. Where no complete taxSettings can be read, the first tax
    // becomes "Sales Tax" at the single rate of 8.25 and the third is 0.
    const struct {
        QString taxXML;
        const char *firstName;
        double first, third, autoTransfer;
    } cases[] = {
        {taxes.arg(""), "State & city", 8.875, 1.5, 1},
        {taxes.arg("<autoTransfer/>"), "State & city", 8.875, 1.5, 1},
        {taxes.arg("<autoTransfer>0</autoTransfer>"), "State & city", 8.875, 1.5, 0},
        {"<taxXML>" + taxes.arg("") + "</taxXML>", "State & city", 8.875, 1.5, 1},
        {"", "Sales Tax", 8.25, 0, 1},
        {"<taxXML/>", "Sales Tax", 8.25, 0, 1},
        {"<taxSettings><firstTaxName>cut off", "Sales Tax", 8.25, 0, 1},
    };
    for (const auto &expected : cases) {
        SCOPED_TRACE(expected.taxXML.toStdString());
        Settings settings;
        settings.salesTax = 8.25;
        settings.taxXML = expected.taxXML;
        const TaxSettings read = settings.taxSettings();
        EXPECT_EQ(read.firstTaxName, expected.firstName);
        EXPECT_EQ(read.firstTaxValue, expected.first);
        EXPECT_EQ(read.thirdTaxValue, expected.third);
        EXPECT_EQ(read.autoTransfer, expected.autoTransfer);
    }
}

TEST(SettingsTest, TheLocaleStandsInTheGeneralSettings) {
    Settings settings;
    // A general document without a locale, or one that breaks off inside it, gives no locale at
    // all instead of one made of defaults.
    for (const char *without : {"", "<general><other/></general>", "<general><locale>"}) {
        settings.generalXML = without;
        EXPECT_FALSE(settings.localeSettings()) << without;
    }
    // The name of the root doesn't matter. A blank dateFormat gets its default, but a blank
    // temperature stays blank.
    settings.generalXML = "<any><locale><currencyCharacter>€</currencyCharacter><temperature/><dateFormat/>"
                          "</locale></any>";
    const std::optional<LocaleSettings> locale = settings.localeSettings();
    // ASSERT stops the test here, as reading an empty optional below would be undefined.
    ASSERT_TRUE(locale);
    EXPECT_EQ(locale->currencyCharacter, "€");
    EXPECT_EQ(locale->temperature, "");
    EXPECT_EQ(locale->dateFormat, "MMM/DD/YYYY");
}
