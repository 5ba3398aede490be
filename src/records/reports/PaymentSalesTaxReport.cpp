/*
 * Works out how much of a payment is tax by applying the invoice's taxable and exempt proportions
 * to the amount paid. The three single taxes go through taxShare(), which splits the result of
 * totalTax() by rate. Intermediate figures pass through traced(), which can log them without
 * changing them.
 */
#include "records/reports/PaymentSalesTaxReport.h"

#include "platform/text/Numbers.h"
#include "records/financial/Invoice.h"
#include "records/financial/Money.h"

#include <QLoggingCategory>

using Report = PaymentSalesTaxReport;

namespace {

Q_LOGGING_CATEGORY(taxTrace, "kestrow.tax", QtWarningMsg)

Decimal traced(const char *figure, Decimal value) {
    // The text is built only when debug output is on for this category, which by default starts at
    // warnings.
    qCDebug(taxTrace).noquote() << QLatin1String(figure) + QLatin1String(".numberValue() ") +
                                       numbers::toText(value.numberValue());
    return value;
}

} // namespace

double Report::getPaymentIncome(bool) const {
    const Decimal subtotal(invoice->calcSubtotalStatus(false)), taxable(invoice->calcSubtotalStatus(true));
    const Decimal nontaxable = subtotal.subtract(taxable);
    if (nontaxable.signum() <= 0)
        return 0;
    // The exempt part of the payment: with 50 exempt of 200, a payment of 110 gives 27.5.
    const Decimal share = nontaxable.divide(nontaxable.add(taxable)).multiply(Decimal(paymentAmount));
    const std::array rates{firstTaxValue, secondTaxValue, thirdTaxValue};
    double income = paymentAmount;
    for (const Decimal &tax : money::threeTaxes(
             share, {invoice->piggyFirstSecond, invoice->piggySecondThird},
             [&](size_t i, const Decimal &base) { return base.multiply(Decimal(rates[i] / 100)); }))
        income -= tax.numberValue();
    return income;
}

// Nothing when the payment has no taxable share, or none is wanted.
std::optional<Decimal> Report::totalTax(bool isWanted) const {
    const Decimal subtotal = traced("subtotal", Decimal(invoice->calcSubtotalStatus(false)));
    Decimal taxable = traced("taxableTotal", Decimal(invoice->calcSubtotalStatus(true)));
    const Decimal nontaxable = traced("nontaxableTotal", subtotal.subtract(taxable));
    if (taxable.signum() > 0) {
        // The discount is worked out on the whole subtotal but taken from the taxable side alone;
        // nontaxable was fixed before this.
        const Decimal discount(invoice->calcDiscountAmount(subtotal.numberValue()));
        taxable = traced("taxableTotal", taxable.subtract(discount));
    }
    if (taxable.signum() <= 0 || !isWanted)
        return {};
    // With 150 taxable, 50 exempt and no discount, the ratio is 0.75, so 82.5 of a payment of 110
    // is taxable. At 10 percent in all, about 7.5 of that is tax.
    const Decimal ratio = traced("taxableRatio", taxable.divide(taxable.add(nontaxable)));
    const Decimal amount = traced("taxableAmount", ratio.multiply(Decimal(paymentAmount)));
    const Decimal multiplier = getDetaxationMultiplier(firstTaxValue + secondTaxValue + thirdTaxValue);
    return traced("totalTaxAmount", amount.subtract(amount.multiply(multiplier)));
}

Decimal Report::getTotalTax(bool) const {
    return totalTax().value_or(Decimal::ZERO);
}

double Report::taxShare(const char *name, double rate) const {
    // A rate of zero ends here with 0, before the division by the sum of the rates.
    const std::optional<Decimal> total = totalTax(rate > 0);
    if (!total)
        return 0;
    const Decimal rates = traced("totalTaxValue", Decimal(firstTaxValue + secondTaxValue + thirdTaxValue));
    return traced(name, total->multiply(Decimal(rate).divide(rates))).numberValue();
}

double Report::getFirstTax(bool shippingTaxed) const {
    // The invoice total serves the trace only, so it isn't calculated when tracing is off.
    if (taxTrace().isDebugEnabled())
        traced("invoiceTotal", Decimal(invoice->calcTotal(shippingTaxed)));
    return taxShare("firstTax", firstTaxValue);
}

double Report::getSecondTax(bool) const {
    return taxShare("secondTax", secondTaxValue);
}

double Report::getThirdTax(bool) const {
    return taxShare("thirdTax", thirdTaxValue);
}

Decimal Report::getDetaxationMultiplier(double totalRate) const {
    // For 10 percent this is 100 / 110, about 0.909.
    return Decimal(100 / (100 + 100 * (totalRate / 100)));
}

QString Report::toString() const {
    const auto text = [](double value) { return numbers::toText(value); };
    // One arg call fills in all the values, so a "%1" inside a name stays as it is.
    return QStringLiteral(
               "PaymentSalesTaxReport(invoiceID=%1, invoiceNumber=%2, orderDate=%3, paymentDate=%4, "
               "paymentAmount=%5, firstTaxName=%6, firstTaxValue=%7, secondTaxName=%8, "
               "secondTaxValue=%9, thirdTaxName=%10, thirdTaxValue=%11, customerName=%12)")
        .arg(text(invoiceID), text(invoiceNumber), text(orderDate), text(paymentDate), text(paymentAmount),
             firstTaxName, text(firstTaxValue), secondTaxName, text(secondTaxValue), thirdTaxName,
             text(thirdTaxValue), customerName);
}
