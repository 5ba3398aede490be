/*
 * Holds the open sale by shared pointer and shows its payments as rows that can be tapped or held
 * for a menu. The view's buttons pass a row number, which payment() turns into a record; taps and
 * menu items bring the record along and go to edit() or remove().
 */
#pragma once

#include "ui/Saving.h"
#include "ui/callouts/Callout.h"
#include "ui/controls/ContextableList.h"
#include "ui/views/sales/OpenInvoice.h"

// The payments of the open sale. They are stored with it, but a deletion is stored at once.
class PaymentStepperCallout : public Callout {
    Q_OBJECT
    Q_PROPERTY(RecordRows *payments READ payments CONSTANT)
    Q_PROPERTY(OpenInvoice *sale READ sale CONSTANT)
    Q_PROPERTY(Saving *saving READ savingObject CONSTANT)

public:
    PaymentStepperCallout(Shell &shell, OpenInvoicePtr sale);

    QString qml() const override { return QStringLiteral("callouts/sales/PaymentStepperCallout.qml"); }
    QString title() const override { return QStringLiteral("Payments"); }

    Q_INVOKABLE void addPayment() { m_sale->addPayment(); }
    // The buttons of a payment.
    Q_INVOKABLE void editAmount(int row);
    Q_INVOKABLE void editMethod(int row);
    Q_INVOKABLE void editDate(int row);

private:
    RecordRows *payments() { return &m_payments; }
    OpenInvoice *sale() const { return m_sale.get(); }
    Saving *savingObject() { return &m_saving; }
    // The edit methods use the result without a null check, so the row must be one that holds a
    // payment.
    LedgerEntryPtr payment(int row) const;
    void edit(const LedgerEntryPtr &payment);
    void remove(const LedgerEntryPtr &payment);

    Shell &m_shell;
    const OpenInvoicePtr m_sale;
    ContextableList m_payments;
    Saving m_saving;
};
