/*
 * Keeps the settings in force and turns numbers and times into text with them. Money and dates
 * follow the locale that use() has set; percentages don't depend on it.
 */
#include "app/StudioSettings.h"

#include "records/financial/Money.h"
#include "records/global/Constants.h"

#include <QLocale>

void StudioSettings::use(const SettingsPtr &settings) {
    loginSettings = settings;
    taxSettings = settings->taxSettings();
    // Settings without a locale keep the one in force.
    locale = settings->localeSettings().value_or(locale);
}

QString StudioSettings::currencyFormatter(double amount) const {
    // The sign comes from the converted amount and goes before the currency character, as in "-$".
    const Decimal cents(money::toCents(amount));
    const QString digits =
        cents.abs().format({QStringLiteral("."), QStringLiteral(",")}, {2, MathContext::ROUND_HALF_UP});
    return (cents.signum() < 0 ? QStringLiteral("-") : QString()) + locale.currencyCharacter + digits;
}

QString StudioSettings::intFormatter(qint64 milliseconds) const {
    // The studio writes "DD" and "YYYY" where Qt reads "dd" and "yyyy".
    QString form = locale.dateFormat;
    // "MM/DD/YYYY" becomes "MM/dd/yyyy"; M stays, as Qt reads a small m as minutes.
    form.replace(u'D', u'd').replace(u'Y', u'y');
    return QLocale::c().toString(QDateTime::fromMSecsSinceEpoch(milliseconds).date(), form);
}

QString StudioSettings::timeFormatter(const QDateTime &time) const {
    return Constants::formatTimeString(time);
}

QString StudioSettings::percentFormatter(double percent) const {
    // Rounds to whole percents: 7.4 gives "7%", 7.5 gives "8%".
    return QStringLiteral("%1%").arg(qRound(percent));
}

QString StudioSettings::formatDateTime(const QDateTime &time) const {
    return intFormatter(time.toMSecsSinceEpoch()) + u' ' + timeFormatter(time);
}
