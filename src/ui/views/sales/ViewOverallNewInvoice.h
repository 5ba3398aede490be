#pragma once

#include "ui/Saving.h"
#include "ui/views/SplitView.h"
#include "ui/views/sales/OpenInvoice.h"
#include "ui/views/sales/SaleKind.h"

class Shell;

// The editor of an invoice or estimate, with the items that can be sold beside the sale. Leaving it drops
// unsaved changes; it asks first if there is an unsaved payment.
class ViewOverallNewInvoice : public SplitView {
    Q_OBJECT
    Q_PROPERTY(Saving *saving READ savingObject CONSTANT)
    Q_PROPERTY(bool loading MEMBER m_loading NOTIFY loaded)
    Q_PROPERTY(QString trouble MEMBER m_trouble NOTIFY loaded) // why the sale couldn't be read

public:
    // Without an ID, a new sale begins.
    ViewOverallNewInvoice(Shell &shell, const SaleKind &kind, int invoiceID = 0);

    QString qml() const override { return QStringLiteral("views/sales/ViewOverallNewInvoice.qml"); }
    QString title() const override;
    bool isEdited() const override { return !m_read || !m_sale->invoice->isLike(*m_read); }
    bool hasDetails() const override { return true; }
    void back() override;

    Q_INVOKABLE void load();
    Q_INVOKABLE void save();
    Q_INVOKABLE void showOptions();
    Q_INVOKABLE void sync();

signals:
    void loaded();

private:
    Saving *savingObject() { return &m_saving; }
    void getCompletedInvoice(const QList<InvoicePtr> &records);
    void loadFailed(const QString &trouble);

    Shell &m_shell;
    const SaleKind &m_kind;
    const OpenInvoicePtr m_sale;
    InvoicePtr m_read; // as it was read; what differs from it is stored
    int m_invoiceID;
    bool m_loading = false;
    QString m_trouble;
    Saving m_saving;
};
