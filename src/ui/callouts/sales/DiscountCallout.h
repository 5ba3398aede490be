#pragma once

#include "ui/callouts/Callout.h"

class Shell;

// A discount as a callout shows it. A method or application of -1 is none.
struct Discount {
    enum Method { ByPercentage, ByValue };

    double amount = 0;
    int method = -1;
    int applied = -1; // how a line's discount meets the taxes; the whole sale's has no such choice
};

// Asks for the discount of a line or of the whole sale. Saving it untouched changes nothing.
class DiscountCallout : public CalloutFor<Discount> {
    Q_OBJECT
    Q_PROPERTY(QString amount READ amount CONSTANT)
    Q_PROPERTY(int method READ method CONSTANT)
    Q_PROPERTY(int applied READ applied CONSTANT)

public:
    DiscountCallout(Shell &shell, const QString &title, const Discount &discount,
                    SelectCallback<Discount> committed)
        : CalloutFor(std::move(committed))
        , m_shell(shell)
        , m_title(title)
        , m_discount(discount) {}

    QString qml() const override { return QStringLiteral("callouts/sales/DiscountCallout.qml"); }
    QString title() const override { return m_title; }
    QString amount() const;
    int method() const { return m_discount.method; }
    int applied() const { return m_discount.applied; }

    Q_INVOKABLE void save(const QString &amount, int method, int applied);

private:
    Shell &m_shell;
    const QString m_title;
    const Discount m_discount;
};

using GlobalDiscountCallout = DiscountCallout;    // of the whole sale
using LineItemDiscountsCallout = DiscountCallout; // of a line
