#include "records/global/Settings.h"

#include "platform/text/Numbers.h"
#include "records/RecordTable.h"
#include "records/global/Studio.h"

const RecordTable &Settings::describe() {
    static const FieldRules anyNonZero{.anyNonZero = true}, leadingNumber{.leadingNumber = true};
    static const FieldRules document{.markup = true}, unread{.unread = true};
    static const RecordTable table{
        .name = "Settings",
        .fields =
            {
                {&Settings::localSettingsID, "localSettingsID", nullptr, Xml::No},
                {&Settings::settingsID, "settingsID", "SettingsID", Xml::No},
                {&Settings::studio, "studio", nullptr, Xml::No, {.around = "()"}},
                {&Settings::salesTax, "salesTax", "SalesTax"},
                {&Settings::includeSHWithSalesTax, "includeSHWithSalesTax", "IncludeSHInSalesTax", Xml::InOut,
                 anyNonZero},
                {&Settings::taxXML, "taxXML", "SalesTaxXML", Xml::InOut, document},
                {&Settings::defaultPickup, "defaultPickup", "DefaultPickup", Xml::InOut, leadingNumber},
                {&Settings::backgroundImage, "backgroundImage", "BackgroundImage"},
                {&Settings::apptReminder, "apptReminder", "AppointmentReminder", Xml::InOut, leadingNumber},
                {&Settings::reminderDays, "reminderDays", "AppointmentReminderDays", Xml::InOut,
                 leadingNumber},
                {&Settings::reminderMessage, "reminderMessage", "AppointmentReminderMessage"},
                {&Settings::reminderSummary, "reminderSummary", "AppointmentReminderSummary", Xml::InOut,
                 anyNonZero},
                {&Settings::icsAllowed, "icsAllowed", "ICSExportAllowed"},
                {&Settings::icsIdentifier, "icsIdentifier", "ICSIdentifier"},
                {&Settings::showTaxIDNumber, "showTaxIDNumber", "ShowTaxIDNumber"},
                {&Settings::taxIDNumber, "taxIDNumber", "TaxIDNumber"},
                {&Settings::processingXML, "processingXML", "ProcessingXML", Xml::InOut, document},
                {&Settings::generalXML, "generalXML", "GeneralXML", Xml::InOut, document},
                {&Settings::autogenerateWorkflow, "autogenerateWorkflow", "CreateWorkflow", Xml::InOut,
                 anyNonZero},
                {&Settings::enablePlatform, "enablePlatform", "EnablePlatform"},
                {&Settings::lastModifiedBy, "lastModifiedBy", "SettingsLastModifiedBy", Xml::No},
                {&Settings::lastModifiedOn, "lastModifiedOn", "SettingsLastModifiedOn", Xml::No},
                {&Settings::deletedOn, "deletedOn", "SettingsDeletedOn", Xml::No, unread},
                {&Settings::lastSentSynch, "lastSentSynch", "SettingsLastSentSynch", Xml::No, unread},
                {&Settings::lastReceivedSynch, "lastReceivedSynch", "SettingsLastReceivedSynch", Xml::No,
                 unread},
                {&Settings::localModifiedBy, "localModifiedBy", "SettingsLocalLastModifiedBy", Xml::No,
                 unread},
                {&Settings::localModifiedOn, "localModifiedOn", "SettingsLocalLastModifiedOn", Xml::No,
                 unread},
                {&Settings::localDeletedOn, "localDeletedOn", "SettingsLocalDeletedOn", Xml::No, unread},
            },
        .text = {"studio", "salesTax", "includeSHWithSalesTax", "taxXML", "defaultPickup", "backgroundImage",
                 "apptReminder", "reminderDays", "reminderMessage", "reminderSummary", "icsAllowed",
                 "icsIdentifier", "taxIDNumber"},
        .id = &Settings::settingsID,
        .localID = &Settings::localSettingsID,
        .idAttribute = false,
        .modifiedOn = &Settings::lastModifiedOn,
    };
    return table;
}

TaxSettings Settings::taxSettings() const {
    const XmlDocument document = XmlDocument::parse(taxXML);
    XmlElement taxes = document.root();
    if (std::string_view(taxes.name()) != "taxSettings")
        taxes = taxes.child("taxSettings");
    if (!taxes)
        return {.firstTaxName = QStringLiteral("Sales Tax"), .firstTaxValue = salesTax};

    const auto number = [&](const char *name) { return numbers::toDouble(taxes.child_value(name)); };
    TaxSettings settings{
        .firstTaxName = xml::text(taxes.child("firstTaxName")),
        .secondTaxName = xml::text(taxes.child("secondTaxName")),
        .thirdTaxName = xml::text(taxes.child("thirdTaxName")),
        .firstTaxValue = number("firstTaxValue"),
        .secondTaxValue = number("secondTaxValue"),
        .thirdTaxValue = number("thirdTaxValue"),
        .taxStatus = number("taxStatus"),
        .piggyBack = number("piggyBack"),
    };
    if (*taxes.child_value("autoTransfer"))
        settings.autoTransfer = number("autoTransfer");
    return settings;
}

std::optional<LocaleSettings> Settings::localeSettings() const {
    const XmlDocument document = XmlDocument::parse(generalXML);
    const XmlElement locale = document.root().child("locale");
    if (!locale)
        return {};
    LocaleSettings settings;
    if (const XmlElement sign = locale.child("currencyCharacter"))
        settings.currencyCharacter = xml::text(sign);
    if (const XmlElement unit = locale.child("temperature"))
        settings.temperature = xml::text(unit);
    const XmlElement format = locale.child("dateFormat");
    if (const QString text = xml::text(format); !text.isEmpty() && !format.next_sibling("dateFormat"))
        settings.dateFormat = text;
    return settings;
}
