#pragma once

#include "ui/controls/ContextableList.h"
#include "ui/navigation/View.h"
#include "ui/views/sales/OpenInvoice.h"
#include "ui/views/sales/SaleKind.h"

// The lines of the open sale, its client and its totals, and the way to everything else that can be changed.
class ViewNewInvoice : public View {
    Q_OBJECT
    Q_PROPERTY(OpenInvoice *sale READ sale CONSTANT)
    Q_PROPERTY(RecordRows *lines READ lines CONSTANT)
    Q_PROPERTY(QString emptyText READ emptyText CONSTANT)
    Q_PROPERTY(bool takesPayments READ takesPayments CONSTANT)
    Q_PROPERTY(bool showsDetails MEMBER m_showsDetails NOTIFY changed)

public:
    ViewNewInvoice(Shell &shell, const SaleKind &kind, OpenInvoicePtr sale);

    QString qml() const override { return QStringLiteral("views/sales/ViewNewInvoice.qml"); }
    QString emptyText() const;
    bool takesPayments() const { return !m_kind.isEstimate; }

    // The buttons of a line.
    Q_INVOKABLE void editQuantity(int row);
    Q_INVOKABLE void editPrice(int row);
    Q_INVOKABLE void editDiscount(int row);

    Q_INVOKABLE void selectClient();
    Q_INVOKABLE void showDetails();
    Q_INVOKABLE void showPayments();

signals:
    void changed();
    void addItems(); // shows what can be sold, where that doesn't stand beside the sale

private:
    OpenInvoice *sale() const { return m_sale.get(); }
    RecordRows *lines() { return &m_lines; }
    InvoiceProductPtr line(int row) const;
    QVariantMap fieldsOf(const InvoiceProduct &line) const;
    void showLines();

    Shell &m_shell;
    const SaleKind &m_kind;
    const OpenInvoicePtr m_sale;
    ContextableList m_lines;
    bool m_showsDetails = false;
};
