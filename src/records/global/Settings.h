#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

#include <optional>

struct Studio;

// The studio's up to three sales taxes, which new invoices and estimates copy.
struct TaxSettings {
    QString firstTaxName;
    QString secondTaxName;
    QString thirdTaxName;
    double firstTaxValue = 0; // percent, as are the next two
    double secondTaxValue = 0;
    double thirdTaxValue = 0;
    double taxStatus = 0;
    double piggyBack = 0;
    double autoTransfer = 1;
};

// How the studio writes money, temperatures and dates.
struct LocaleSettings {
    QString currencyCharacter = QStringLiteral("$");
    QString temperature = QStringLiteral("F");
    QString dateFormat = QStringLiteral("MMM/DD/YYYY");
};

// The studio's settings. They come with its data and are never changed on the device.
struct Settings : RecordOf<Settings> {
    static const RecordTable &describe();

    // The taxes of `taxXML`; without them, the single tax of `salesTax`.
    TaxSettings taxSettings() const;
    // The locale of `generalXML`, none when it doesn't hold any.
    std::optional<LocaleSettings> localeSettings() const;

    int localSettingsID = 0;
    int settingsID = 0;
    double salesTax = 0; // percent
    bool includeSHWithSalesTax = true;
    QString taxXML;
    int defaultPickup = 7;
    QString backgroundImage;
    int apptReminder = 0;
    int reminderDays = 2;
    QString reminderMessage;
    bool reminderSummary = false;
    bool icsAllowed = false;
    QString icsIdentifier;
    bool showTaxIDNumber = false;
    QString taxIDNumber;
    QString processingXML;
    QString generalXML;
    bool autogenerateWorkflow = true;
    bool enablePlatform = false;
    QString lastModifiedBy;
    qint64 lastModifiedOn = 0;
    Lazy<Studio> studio;
};

using SettingsPtr = std::shared_ptr<Settings>;
