#pragma once

#include "records/financial/Invoice.h"
#include "records/financial/InvoiceProduct.h"
#include "records/financial/LedgerEntry.h"

#include <QObject>

class KestrowMobilePOS;
struct ProductListProduct;

// The sale in the editor, an invoice or an estimate. The editor's panes and callouts share it; whoever
// changes its record has the totals calculated again.
class OpenInvoice : public QObject {
    Q_OBJECT
    Q_PROPERTY(QString total READ total NOTIFY changed)
    Q_PROPERTY(QString balance READ balance NOTIFY changed)
    Q_PROPERTY(QString clientName READ clientName NOTIFY changed)

public:
    // Begins a new sale, with the studio's taxes.
    explicit OpenInvoice(KestrowMobilePOS &application);

    void loadInvoice(const InvoicePtr &stored);
    void calculateTotal();

    // Adds an item of a price list, a package with its parts.
    void addItemToInvoice(const ProductListProduct &item);
    // Removes a line; for a package or one of its parts, the whole package.
    void removeItem(InvoiceProductPtr line);

    // A payment of what is still due, by the studio's first payment method, into the account for payments.
    void addPayment();
    void removePayment(LedgerEntryPtr payment);

    void setClient(const std::shared_ptr<User> &client);

    QString total() const;
    QString balance() const;
    QString clientName() const; // "" when none was chosen
    // The same for any client; one who isn't on this device yet is an "Unknown client".
    static QString clientName(const User &client);
    // An amount as the studio writes it.
    QString money(double amount) const;
    bool shippingTaxed() const;

    KestrowMobilePOS &application;
    InvoicePtr invoice = std::make_shared<Invoice>();

signals:
    void changed();
};

using OpenInvoicePtr = std::shared_ptr<OpenInvoice>;
