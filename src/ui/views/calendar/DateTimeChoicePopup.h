#pragma once

#include "ui/callouts/SelectDate.h"

// Asks for a date and a time of day.
struct DateTimeChoicePopup : SelectDate {
    DateTimeChoicePopup(SelectCallback<QDateTime> committed, const QDateTime &currentDate)
        : SelectDate(std::move(committed), currentDate) {
        m_choice.hasTime = true;
    }

    QString qml() const override { return QStringLiteral("views/calendar/DateTimeChoicePopup.qml"); }
    QString title() const override { return QStringLiteral("Date and Time"); }
};
