#pragma once

#include "records/global/Settings.h"

#include <QDateTime>

// The current studio's settings, and how it writes money, dates and times.
class StudioSettings {
public:
    // Puts a settings row in force, with its taxes and its locale.
    void use(const SettingsPtr &settings);

    QString currencyFormatter(double amount) const;
    QString intFormatter(qint64 milliseconds) const; // the date
    QString timeFormatter(const QDateTime &time) const;
    QString percentFormatter(double percent) const;
    QString formatDateTime(const QDateTime &time) const;

    SettingsPtr loginSettings = std::make_shared<Settings>();
    TaxSettings taxSettings; // new invoices and estimates copy them
    LocaleSettings locale;
};
