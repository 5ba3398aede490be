/*
 * Turns an invoice into rows for reports and cells for CSV exports. The two methods that give an
 * InvoiceReport start from reportOf(), the two CSV ones from firstCells(), and each then adds its
 * money figures. calcBalance() refreshes the rep... fields, so toInvoiceReport() has to call it
 * before it reads them. toCSV() is const, whereas toCSVWithDiscount() stores a new total in the
 * invoice.
 */
#include "platform/text/Numbers.h"
#include "records/addressbook/Address.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/User.h"
#include "records/financial/ExportText.h"
#include "records/financial/Invoice.h"
#include "records/financial/InvoiceProduct.h"
#include "records/financial/Money.h"
#include "records/reports/InvoiceReport.h"
#include "records/reports/OwesMoney.h"

namespace {

// The cells that every exported invoice begins with.
QStringList firstCells(const Invoice &invoice) {
    const User &customer = *invoice.customer;
    return {QString::number(invoice.invoiceNumber), customer.listName(),
            exportText::localTime(invoice.orderDate).toString(QStringLiteral("MM/dd/yy")), invoice.note};
}

// The figures that all reports have in common.
InvoiceReport reportOf(const Invoice &invoice, const std::function<QString(qint64)> &dateText) {
    // Figures not named here keep their defaults until the caller fills them in. Designated
    // initializers have to follow the order of the struct's members.
    return {.invoiceID = invoice.invoiceID,
            .invoiceNumber = invoice.invoiceNumber,
            .customer = invoice.customer->nameForSorting(),
            .orderDate = dateText(numbers::toInt64(invoice.orderDate.toStdString()))};
}

double sum(const std::array<double, 3> &taxes) {
    return taxes[0] + taxes[1] + taxes[2];
}

} // namespace

InvoiceReport Invoice::toInvoiceReport(bool shippingTaxed,
                                       const std::function<QString(qint64)> &dateFormatter) {
    // An empty formatter tests false and localDate takes its place; calling an empty std::function
    // would throw.
    InvoiceReport row = reportOf(*this, dateFormatter ? dateFormatter : exportText::localDate);
    row.shipping = shipping;
    row.balance = calcBalance(shippingTaxed);
    row.total = repTotal;
    row.subtotal = repSubTotal;
    row.discount = repInvoiceDiscount + repLineItemDiscount;
    row.salesTax = repFirstTaxTotal + repSecondTaxTotal + repThirdTaxTotal;
    return row;
}

InvoiceReport Invoice::toSalesTaxReport(bool shippingTaxed) {
    InvoiceReport row = reportOf(*this, exportText::localDate);
    row.balance = calcBalance(shippingTaxed);
    row.subtotal = shippingTaxed ? calcSubtotal() : calcSubtotalNoShipping();
    row.salesTax = salesTax / 100;
    return row;
}

OwesMoney Invoice::toOwesMoney(bool shippingTaxed) {
    return {.customer = customer->nameForSorting(),
            .address = customer->homeAddress->street,
            .phone = customer->homePhone->regionalNumber,
            .balance = calcBalance(shippingTaxed)};
}

QStringList Invoice::toCSV(bool shippingTaxed) const {
    const double taxable = calcSubtotalStatusForIIF(false), exempt = calcSubtotalStatusForIIF(true);
    double base = shippingTaxed ? taxable + shipping : taxable;
    if (base > 0)
        base -= calcDiscountAmount(taxable + exempt);
    const double taxes = sum(calcTaxes(base));
    QStringList cells = firstCells(*this);
    // Taxed shipping is already in the base, so the last cell adds it only when it is untaxed.
    // With no discount, 100 taxable, 50 exempt, 10 shipping and 8 tax, the first cell is 160 or
    // 150, and the last is 168 either way.
    for (const double value : {money::toCents(base + exempt), shipping, money::toCents(taxes),
                               money::toCents(base + exempt + taxes + (shippingTaxed ? 0 : shipping))})
        cells.append(numbers::toText(value));
    return cells;
}

QStringList Invoice::toCSVWithDiscount(bool shippingTaxed) {
    // This is the member `total`: the sum of the lines before any discount.
    total = calcTaxedProductsSubtotal() + calcUntaxedProductsSubtotal();
    const double invoiceDiscount = calcDiscountAmount(total);
    const double discounts = invoiceDiscount + calcLineItemDiscount();
    double base = calcSubtotalStatus(true) - calcTaxedLineItemDiscount(InvoiceProduct::ReduceTax);
    if (shippingTaxed)
        base += shipping;
    if (base > 0)
        base -= invoiceDiscount;
    const double taxes = sum(calcTaxes(std::max(base, 0.0)));
    QStringList cells = firstCells(*this);
    // The last cell follows from the four before it: 200 - 20 + 10 + 9 = 199. Unlike in toCSV(),
    // no value passes through toCents() here.
    for (const double value : {total, discounts, shipping, taxes, total - discounts + shipping + taxes})
        cells.append(numbers::toText(value));
    return cells;
}

QString Invoice::toIIF(bool) const {
    return {};
}
