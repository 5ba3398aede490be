#pragma once

#include "records/financial/InvoiceDetails.h"
#include "ui/callouts/Callout.h"
#include "ui/views/sales/OpenInvoice.h"

#include <QVariantMap>

class Shell;

// Shows how the open sale comes to its total, and changes what concerns the whole sale. Every change holds at
// once.
class InvoiceDetailsCallout : public Callout {
    Q_OBJECT
    Q_PROPERTY(QVariantMap details READ details NOTIFY changed)

public:
    InvoiceDetailsCallout(Shell &shell, OpenInvoicePtr sale);

    QString qml() const override { return QStringLiteral("callouts/sales/InvoiceDetailsCallout.qml"); }
    QString title() const override { return QStringLiteral("Invoice Details"); }
    // The amounts as texts.
    QVariantMap details() const;

    Q_INVOKABLE void editShipping();
    Q_INVOKABLE void editDiscount();
    Q_INVOKABLE void editTaxes();

signals:
    void changed();

private:
    Shell &m_shell;
    const OpenInvoicePtr m_sale;
    InvoiceDetails m_details;
};
