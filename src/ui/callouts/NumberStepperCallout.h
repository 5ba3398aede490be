#pragma once

#include "ui/callouts/Callout.h"
#include "ui/callouts/TypedAmount.h"

#include <algorithm>
#include <functional>

// Asks for a number, such as a quantity or a priority.
class NumberStepperCallout : public CalloutFor<double> {
    Q_OBJECT
    Q_PROPERTY(QString amount MEMBER amount CONSTANT)
    Q_PROPERTY(int max MEMBER m_max CONSTANT)

public:
    NumberStepperCallout(Shell &shell, SelectCallback<double> committed)
        : CalloutFor(std::move(committed))
        , m_shell(shell) {}

    QString qml() const override { return QStringLiteral("callouts/NumberStepperCallout.qml"); }
    QString title() const override { return heading; }
    void setMax(int max) { m_max = max; }

    // A text that isn't a number changes nothing, and the user is told.
    Q_INVOKABLE void save(const QString &text) {
        if (const auto typed = typedAmount(m_shell, text))
            commit(std::clamp<double>(*typed, 0, m_max));
        else
            back();
    }

    // The text under the number that explains it, such as a total.
    std::function<QString(double)> explain;
    Q_INVOKABLE QString explained(double value) const { return explain ? explain(value) : QString(); }

    QString heading = QStringLiteral("Enter Amount");
    QString amount = QStringLiteral("0"); // what the stepper starts with

private:
    Shell &m_shell;
    int m_max = 99999;
};
