#pragma once

#include "ui/callouts/Callout.h"
#include "ui/controls/DateChoice.h"

// Asks for a date. The time of day stays that of the date it starts with.
class SelectDate : public CalloutFor<QDateTime> {
    Q_OBJECT
    Q_PROPERTY(DateChoice *choice READ choiceObject CONSTANT)

public:
    // Without a date to start with, it starts with the current one.
    explicit SelectDate(SelectCallback<QDateTime> committed, const QDateTime &currentDate = {})
        : CalloutFor(std::move(committed)) {
        if (currentDate.isValid())
            m_choice.setValue(currentDate);
        else
            m_choice.setNow();
    }

    QString qml() const override { return QStringLiteral("callouts/SelectDate.qml"); }
    QString title() const override { return QStringLiteral("Select Date"); }

    Q_INVOKABLE void ok() { commit(m_choice.value()); }

private:
    DateChoice *choiceObject() { return &m_choice; }

    DateChoice m_choice;
};
