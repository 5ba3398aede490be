#pragma once

#include <QString>

// Holds the separators of formatted decimal text; without a thousands separator digits are not grouped.
struct DecimalFormat {
    const QString decimalSeparator = QStringLiteral(".");
    const QString thousandsSeparator = {};
};
