#pragma once

#include "records/financial/LedgerEntry.h"
#include "records/financial/LedgerEntryType.h"
#include "ui/callouts/Callout.h"
#include "ui/controls/DateChoice.h"

#include <QStringList>

class Shell;

// Edits a payment as a whole. The payment changes when that is confirmed, not before.
class NewPaymentCallout : public CalloutFor<bool> {
    Q_OBJECT
    Q_PROPERTY(QString amount READ amount CONSTANT)
    Q_PROPERTY(DateChoice *date READ date CONSTANT)
    Q_PROPERTY(QStringList methods READ methods CONSTANT)
    Q_PROPERTY(int method READ method CONSTANT)

public:
    NewPaymentCallout(Shell &shell, const LedgerEntryPtr &payment, SelectCallback<bool> committed);

    QString qml() const override { return QStringLiteral("callouts/sales/NewPaymentCallout.qml"); }
    QString title() const override { return QStringLiteral("New Payment"); }
    QString amount() const;
    QStringList methods() const;
    // The index of the payment's method in the list; -1 when it isn't there.
    int method() const;

    // Without a method, the payment keeps the one that it has.
    Q_INVOKABLE void save(const QString &amount, int method);

private:
    DateChoice *date() { return &m_date; }

    Shell &m_shell;
    const LedgerEntryPtr m_payment;
    const QList<LedgerEntryTypePtr> m_methods; // a sync may replace the studio's list meanwhile
    DateChoice m_date;
};
