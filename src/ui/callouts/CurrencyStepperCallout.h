#pragma once

#include "ui/callouts/Callout.h"

class Shell;

// Asks for an amount of money.
class CurrencyStepperCallout : public CalloutFor<double> {
    Q_OBJECT
    Q_PROPERTY(QString amount MEMBER amount CONSTANT)
    Q_PROPERTY(bool mayBeNegative MEMBER mayBeNegative CONSTANT)

public:
    CurrencyStepperCallout(Shell &shell, SelectCallback<double> committed)
        : CalloutFor(std::move(committed))
        , m_shell(shell) {}

    QString qml() const override { return QStringLiteral("callouts/CurrencyStepperCallout.qml"); }
    QString title() const override { return heading; }

    // A text that isn't a number changes nothing, and the user is told.
    Q_INVOKABLE void save(const QString &text);

    QString heading = QStringLiteral("Enter Amount");
    QString amount = QStringLiteral("0"); // what the field starts with
    bool mayBeNegative = false;

private:
    Shell &m_shell;
};
