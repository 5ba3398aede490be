/*
 * Keeps one sale and its totals in step while several panes edit it. Each method that changes the
 * lines, the payments or the client ends in calculateTotal(), which stores the new balance and
 * emits changed(), and the properties are then read again. Code that changes the invoice directly
 * has to call calculateTotal() itself.
 */
#include "ui/views/sales/OpenInvoice.h"

#include "app/KestrowMobilePOS.h"
#include "platform/device/Device.h"
#include "records/Named.h"
#include "records/addressbook/User.h"
#include "records/financial/Account.h"
#include "records/financial/LedgerEntryType.h"
#include "records/financial/TaxProfile.h"
#include "records/products/PackageProduct.h"
#include "records/products/Product.h"
#include "records/products/ProductListProduct.h"

#include <algorithm>

// The rekeyed handler looks up invoice when the signal arrives, so it also serves a sale that
// loadInvoice() put in place later.
OpenInvoice::OpenInvoice(KestrowMobilePOS &application)
    : application(application) {
    copyTaxes(application.settings.taxSettings, *invoice);
    // A sync may give the sale or what belongs to it their IDs while it is open.
    connect(application.dbConn.get(), &SqlConnection::rekeyed, this,
            [this](const QByteArray &kind, int localID, int id) { invoice->follow(kind, localID, id); });
}

void OpenInvoice::loadInvoice(const InvoicePtr &stored) {
    invoice = stored;
    calculateTotal();
}

void OpenInvoice::calculateTotal() {
    invoice->balance = invoice->calcBalance(shippingTaxed());
    emit changed();
}

// A package becomes one line with its price and one line for each part. All of them get the same
// invoiceProductParentID.
void OpenInvoice::addItemToInvoice(const ProductListProduct &item) {
    const int parentID = static_cast<int>(device().now()); // its low 32 bits
    const Product &product = *item.product;
    const auto &line = invoice->products.emplaceBack(std::make_shared<InvoiceProduct>());
    line->invoiceProductParentID = parentID;
    line->importProductListProduct(item);
    if (product.type == QLatin1String("Package"))
        for (const PackageProductPtr &member : named(product.packageChildren)) {
            const auto &part =
                invoice->products.emplaceBack(std::make_shared<InvoiceProduct>(*member->product));
            // These values are set after the constructor has copied the product. The price of 0
            // keeps the parts from being charged on top of the package.
            part->packageID = product.productID;
            part->packageName = product.name;
            part->price = 0;
            part->invoiceProductParentID = parentID;
        }
    calculateTotal();
}

// The pointer is taken by value, so the line outlives its removal from the list and can still be
// compared below.
void OpenInvoice::removeItem(InvoiceProductPtr line) {
    invoice->products.removeOne(line);
    // Where the same package was added twice, the parts of both go: that is meant.
    const int package = line->packageID != 0 ? line->packageID : line->productID;
    // Removing a part of package 7 takes all lines with packageID 7 and the line of product 7
    // itself. Removing a plain product 5 leaves other lines of product 5, since its own packageID
    // is 0. The test for 0 keeps a line without a product ID from matching every line that is in
    // no package.
    invoice->products.removeIf([&](const InvoiceProductPtr &other) {
        return package != 0 &&
               (other->packageID == package || (line->packageID != 0 && other->productID == package));
    });
    calculateTotal();
}

void OpenInvoice::addPayment() {
    const auto payment = std::make_shared<LedgerEntry>();
    payment->dateOccurred = QString::number(device().now());
    payment->forRevenue = true;
    // Calculated before the payment is appended, so the payment doesn't count against itself: with
    // 100 to pay and 40 paid, the amount is 60.
    payment->amount = invoice->calcBalance(shippingTaxed());
    // The invoice owns its payments, so a strong pointer back would keep both alive for good.
    payment->invoice = std::weak_ptr(invoice);
    if (const auto &methods = application.lists.paymentsA; !methods.isEmpty()) {
        payment->entryType = methods.first();
        payment->entryTypeName = methods.first()->name;
    }
    // The first account marked as paymentDefault is taken. If none is marked, the payment keeps
    // the account it was made with.
    const auto &accounts = application.lists.accountsA;
    if (const auto account = std::ranges::find(accounts, true, &Account::paymentDefault);
        account != accounts.end())
        payment->account = *account;
    invoice->payments.append(payment);
    calculateTotal();
}

void OpenInvoice::removePayment(LedgerEntryPtr payment) {
    invoice->payments.removeOne(payment);
    calculateTotal();
}

// The name is stored with the sale, and calculateTotal() is what tells the clientName property to
// refresh.
void OpenInvoice::setClient(const UserPtr &client) {
    invoice->customer = client;
    invoice->customerName = clientName(*client);
    calculateTotal();
}

QString OpenInvoice::total() const {
    return money(invoice->repTotal);
}

QString OpenInvoice::balance() const {
    return money(invoice->balance);
}

QString OpenInvoice::clientName() const {
    return clientName(*invoice->customer);
}

QString OpenInvoice::clientName(const User &client) {
    if (client.userID == 0)
        return {};
    const QString name = client.listName();
    return name.isEmpty() ? QStringLiteral("Unknown client") : name; // not on this device yet
}

QString OpenInvoice::money(double amount) const {
    return application.settings.currencyFormatter(amount);
}

bool OpenInvoice::shippingTaxed() const {
    return application.settings.loginSettings->includeSHWithSalesTax;
}
