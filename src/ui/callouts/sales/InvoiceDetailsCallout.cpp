/*
 * Shows the computed amounts of the open sale and opens a further callout for shipping, discount
 * or taxes. Each answer is written straight into the sale's invoice, followed by calculateTotal().
 * When the sale emits changed(), the amounts are computed anew and the screen is told to read
 * details() again. Nothing waits for this callout to be closed.
 */
#include "ui/callouts/sales/InvoiceDetailsCallout.h"

#include "platform/text/Numbers.h"
#include "ui/Shell.h"
#include "ui/callouts/CurrencyStepperCallout.h"
#include "ui/callouts/sales/DiscountCallout.h"
#include "ui/callouts/sales/TaxStepperCallout.h"

InvoiceDetailsCallout::InvoiceDetailsCallout(Shell &shell, OpenInvoicePtr sale)
    : m_shell(shell)
    , m_sale(std::move(sale)) {
    const auto compute = [this] {
        m_details = InvoiceDetails::of(*m_sale->invoice, m_sale->shippingTaxed());
        emit changed();
    };
    connect(m_sale.get(), &OpenInvoice::changed, this, compute);
    // The signal only reports later changes, so the first amounts have to be computed here.
    compute();
}

QVariantMap InvoiceDetailsCallout::details() const {
    return {{"subtotal", m_sale->money(m_details.subtotal)},
            {"lineDiscount", m_sale->money(m_details.lineDiscount)},
            {"discount", m_sale->money(m_details.discount)},
            {"shipping", m_sale->money(m_details.shipping)},
            {"taxes", m_sale->money(m_details.taxes)},
            {"total", m_sale->money(m_details.total)},
            {"balance", m_sale->money(m_details.balance)}};
}

void InvoiceDetailsCallout::editShipping() {
    // Runs only if the amount was accepted; a refused text leaves shipping and total as they were.
    const auto chosen = [this](double amount) {
        m_sale->invoice->shipping = amount;
        m_sale->calculateTotal();
    };
    auto callout = std::make_unique<CurrencyStepperCallout>(m_shell, SelectCallback<double>{this, chosen});
    callout->heading = QStringLiteral("Enter Shipping & Handling");
    callout->amount = numbers::toText(m_sale->invoice->shipping);
    m_shell.callouts.push(std::move(callout));
}

void InvoiceDetailsCallout::editDiscount() {
    const QString percentage = QStringLiteral("percentageLine"), value = QStringLiteral("currency");
    const Invoice &invoice = *m_sale->invoice;
    // Any type other than the two percentage ones is shown as a value. `applied` stays -1, since
    // the whole sale has no such choice.
    Discount discount{invoice.discount, Discount::ByValue};
    if (invoice.discountType == percentage)
        discount.method = Discount::ByPercentage;
    else if (invoice.discountType == QLatin1String("percentage"))
        discount.method = -1; // of the whole subtotal, which can't be chosen here
    // The strings are captured by copy because this runs after editDiscount() has returned. Only
    // the two line-wise types are written back: 10 with ByPercentage is stored as 10 and
    // "percentageLine", 10 with ByValue as 10 and "currency".
    const auto chosen = [=, this](const Discount &edited) {
        m_sale->invoice->discount = edited.amount;
        m_sale->invoice->discountType = edited.method == Discount::ByPercentage ? percentage : value;
        m_sale->calculateTotal();
    };
    m_shell.callouts.push(std::make_unique<GlobalDiscountCallout>(
        m_shell, QStringLiteral("Enter Global Discount"), discount, SelectCallback<Discount>{this, chosen}));
}

void InvoiceDetailsCallout::editTaxes() {
    const auto chosen = [this](const TaxProfilePtr &taxes) {
        copyTaxes(*taxes, *m_sale->invoice);
        m_sale->calculateTotal();
    };
    // The callout gets the invoice itself to start from, and its answer goes to the same invoice
    // through copyTaxes().
    m_shell.callouts.push(std::make_unique<TaxStepperCallout>(m_sale->application, *m_sale->invoice,
                                                              SelectCallback<TaxProfilePtr>{this, chosen}));
}
