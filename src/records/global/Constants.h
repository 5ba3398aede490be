#pragma once

#include <QDateTime>
#include <QString>

// Short texts for dates and times, in the device's local time.
struct Constants {
    static inline const QString SearchAll = QStringLiteral("all");
    static inline const QString SearchForSingle = QStringLiteral("single");
    static inline const QString SearchByName = QStringLiteral("byName");
    static inline const QString SearchByType = QStringLiteral("byType");
    static inline const QString ReturnTypes = QStringLiteral("getAllTypes");
    static inline const QString EmployeeType = QStringLiteral("Employee");
    static inline const QString CustomerType = QStringLiteral("Customer");
    static inline const QString Approved = QStringLiteral("approved");

    // The text with the padding added once for each character that it lacks.
    static QString padString(const QString &text, const QString &padding, int length, bool behind = false);

    // The month is written as its number ("M", "MM"), its short name ("MMM") or its name ("MMMM"), the year
    // with two digits or four ("YYYY").
    static QString formatDateString(const QDateTime &date, const QString &monthForm = QStringLiteral("M"),
                                    bool padDay = true, const QString &yearForm = QStringLiteral("YY"));
    // Milliseconds are shown only behind seconds.
    static QString formatTimeString(const QDateTime &date, bool twentyFourHours = false, bool padHour = false,
                                    bool seconds = false, bool milliseconds = false);
    static QString formatDefaultDateTime(const QDateTime &date, bool withDate = true, bool withTime = true);

    // An address as part of a map's web address.
    static QString formatAddressForMap(const QString &street, const QString &city, const QString &state,
                                       const QString &postal);

    // Whether the text is an amount of money: digits, and at most two behind the point.
    static bool validateCurrency(const QString &text);
    static void showInvalidCurrencyMessage(const QString &) {}
};
