/*
 * Wraps a DateChoice in a callout: the constructor gives it a starting day, the screen works on it
 * through `choice`, and ok() answers with its value at that moment.
 */
#pragma once

#include "ui/callouts/Callout.h"
#include "ui/controls/DateChoice.h"

// Asks for a day.
class SelectDate : public CalloutFor<QDateTime> {
    Q_OBJECT
    Q_PROPERTY(DateChoice *choice READ choiceObject CONSTANT)

public:
    // Without a date to start with, it starts with today.
    explicit SelectDate(SelectCallback<QDateTime> committed, const QDateTime &currentDate = {})
        : CalloutFor(std::move(committed)) {
        // A default QDateTime is invalid, so leaving out the argument leads to today.
        if (currentDate.isValid())
            m_choice.setValue(currentDate);
        else
            m_choice.setToday();
    }

    QString qml() const override { return QStringLiteral("callouts/SelectDate.qml"); }
    QString title() const override { return QStringLiteral("Select Date"); }

    Q_INVOKABLE void ok() { commit(m_choice.value()); }

protected:
    DateChoice m_choice;

private:
    DateChoice *choiceObject() { return &m_choice; }
};
