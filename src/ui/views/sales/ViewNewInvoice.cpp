/*
 * Shows the lines of one open sale and opens the callouts that change them. The constructor ties
 * the row list to the sale, whose changed signal runs showLines(), which puts the sale's products
 * into the rows. The edit methods go the other way: they take the product behind a row, let a
 * callout choose a value, write it straight into that product and then call calculateTotal(). A
 * change therefore has to be made in the sale, not in the rows.
 */
#include "ui/views/sales/ViewNewInvoice.h"

#include "platform/text/Numbers.h"
#include "ui/Shell.h"
#include "ui/callouts/CurrencyStepperCallout.h"
#include "ui/callouts/NumberStepperCallout.h"
#include "ui/callouts/sales/DiscountCallout.h"
#include "ui/callouts/sales/InvoiceDetailsCallout.h"
#include "ui/callouts/sales/InvoiceOptionsCallout.h"
#include "ui/callouts/sales/PaymentStepperCallout.h"

ViewNewInvoice::ViewNewInvoice(Shell &shell, const SaleKind &kind, OpenInvoicePtr sale)
    : m_shell(shell)
    , m_kind(kind)
    , m_sale(std::move(sale))
    , m_lines(shell) {
    m_lines.labelFunction = &Record::listName;
    // The casts to InvoiceProduct here and below are unchecked. They hold because showLines()
    // fills the list, and it puts nothing else in.
    m_lines.fieldsFunction = [this](const Record &record) {
        return fieldsOf(static_cast<const InvoiceProduct &>(record));
    };
    m_lines.contextMenuItems = {QStringLiteral("Remove Item")};
    // A tap beside the buttons opens the menu, too.
    connect(&m_lines, &RecordRows::chosen, this, [this](const RecordPtr &tapped) {
        const auto line = std::static_pointer_cast<InvoiceProduct>(tapped);
        // indexOf compares the shared pointers, not the contents, so two lines with the same
        // product are told apart. The index serves as the row, since showLines() keeps the rows in
        // the order of the products.
        m_lines.hold(static_cast<int>(m_sale->invoice->products.indexOf(line)));
    });
    connect(&m_lines, &ContextableList::contextMenuItemClick, this,
            [this](const QString &, const RecordPtr &record) {
                m_sale->removeItem(std::static_pointer_cast<InvoiceProduct>(record));
            });
    connect(m_sale.get(), &OpenInvoice::changed, this, &ViewNewInvoice::showLines);
    // Comes after the connection above, so that a change signalled by this first calculation
    // already reaches showLines().
    m_sale->calculateTotal();
}

void ViewNewInvoice::showLines() {
    const auto &products = m_sale->invoice->products;
    const int shown = m_lines.rowCount();
    // With 3 rows and 5 products, and row 2 still being products[2], only products 3 and 4 are
    // added. An empty list, a removal or an unchanged count takes the other branch, which hands
    // over all the products and so covers an edited quantity or price.
    if (shown > 0 && shown < products.size() && m_lines.record(shown - 1) == products[shown - 1])
        m_lines.append({products.begin() + shown, products.end()}); // the others are as they were
    else
        m_lines.updateRecords({products.begin(), products.end()});
}

InvoiceProductPtr ViewNewInvoice::line(int row) const {
    return std::static_pointer_cast<InvoiceProduct>(m_lines.record(row));
}

QVariantMap ViewNewInvoice::fieldsOf(const InvoiceProduct &line) const {
    QStringList notes;
    if (line.discountAmount != 0)
        notes.append((line.discountType == InvoiceProduct::Amount
                          ? m_sale->money(line.discountAmount)
                          : numbers::toText(line.discountAmount) + QLatin1Char('%')) +
                     QStringLiteral(" discount"));
    if (line.taxStatus != 0)
        notes.append(QStringLiteral("Tax exempt"));
    // The total is price times quantity before the discount: 3 at 20 gives 60 even with a 10%
    // discount, which shows in the notes only.
    return {{"name", line.name},
            {"quantity", numbers::toText(line.quantity)},
            {"price", m_sale->money(line.price)},
            {"total", m_sale->money(line.price * line.quantity)},
            {"notes", notes.join(QLatin1String(", "))},
            {"isPart", line.packageID != 0}};
}

QString ViewNewInvoice::emptyText() const {
    return QStringLiteral("Nothing on this %1 yet.").arg(m_kind.one);
}

void ViewNewInvoice::editQuantity(int row) {
    const InvoiceProductPtr edited = line(row);
    // Holds the product itself instead of the row number, so the quantity reaches the right line
    // even if the rows have shifted before the answer comes.
    const auto chosen = [this, edited](double quantity) {
        edited->quantity = quantity;
        m_sale->calculateTotal();
    };
    auto callout = std::make_unique<NumberStepperCallout>(m_shell, SelectCallback<double>{this, chosen});
    callout->heading = QStringLiteral("Select Quantity");
    callout->amount = numbers::toText(edited->quantity);
    callout->explain = [this, edited](double quantity) {
        return QStringLiteral("%1 × %2 = %3")
            .arg(numbers::toText(quantity), m_sale->money(edited->price),
                 m_sale->money(edited->price * quantity));
    };
    m_shell.callouts.push(std::move(callout));
}

void ViewNewInvoice::editPrice(int row) {
    const InvoiceProductPtr edited = line(row);
    const auto chosen = [this, edited](double price) {
        edited->price = price;
        m_sale->calculateTotal();
    };
    auto callout = std::make_unique<CurrencyStepperCallout>(m_shell, SelectCallback<double>{this, chosen});
    callout->heading = QStringLiteral("Enter Price");
    callout->amount = numbers::toText(edited->price);
    callout->mayBeNegative = true; // a credit
    m_shell.callouts.push(std::move(callout));
}

void ViewNewInvoice::editDiscount(int row) {
    const InvoiceProductPtr edited = line(row);
    const auto chosen = [this, edited](const Discount &discount) {
        edited->discountAmount = discount.amount;
        edited->discountType = discount.method;
        edited->discountApplied = discount.applied;
        m_sale->calculateTotal();
    };
    m_shell.callouts.push(std::make_unique<LineItemDiscountsCallout>(
        m_shell, QStringLiteral("Enter Line Item Discount"),
        Discount{edited->discountAmount, edited->discountType, edited->discountApplied},
        SelectCallback<Discount>{this, chosen}));
}

void ViewNewInvoice::selectClient() {
    InvoiceOptionsCallout::selectClient(m_shell, m_sale);
}

void ViewNewInvoice::showDetails() {
    auto callout = std::make_unique<InvoiceDetailsCallout>(m_shell, m_sale);
    const auto shows = [this](bool shown) {
        m_showsDetails = shown;
        emit changed();
    };
    // Connected before push() takes the pointer away. The destroyed signal resets the flag however
    // the callout goes, and with `this` as the context nothing is called once the view is gone.
    connect(callout.get(), &QObject::destroyed, this, [shows] { shows(false); });
    m_shell.callouts.push(std::move(callout));
    shows(true);
}

void ViewNewInvoice::showPayments() {
    m_shell.callouts.push(std::make_unique<PaymentStepperCallout>(m_shell, m_sale));
}
