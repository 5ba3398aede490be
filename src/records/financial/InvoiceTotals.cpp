/*
 * Works out an invoice's money: subtotals, discounts, taxes, the total and what is still owed.
 * Sums over the products are picked by tax status, rounded to cents and passed on to the discount
 * and tax steps. calcTotal runs the whole chain and leaves its results in the rep fields, and
 * calcBalance goes through it, so both change the invoice. The line discounts have an order to
 * keep: calcLineItemDiscount refreshes the amounts held by the lines, and only then may
 * discountsOf add them up.
 */
#include "records/financial/Invoice.h"
#include "records/financial/InvoiceProduct.h"
#include "records/financial/LedgerEntry.h"
#include "records/financial/Money.h"

namespace {

// A taxStatus of 0 counts as taxable and any other value as exempt. The two comparisons must
// agree, so a line with status 2 fits ExemptLines (false == false) but not TaxableLines. An
// applied of -1 lets every kind of discount through.
bool belongs(const InvoiceProduct &line, Invoice::LineSet set, int applied = -1) {
    return (set == Invoice::AllLines || (line.taxStatus == 0) == (set == Invoice::TaxableLines)) &&
           (applied == -1 || applied == line.discountApplied);
}

// Of lines whose amounts are up to date.
double discountsOf(const Invoice &invoice, Invoice::LineSet set, int applied) {
    double sum = 0;
    for (const auto &line : invoice.products)
        if (belongs(*line, set, applied))
            sum += line->calcDiscount;
    return sum;
}

} // namespace

double Invoice::calcProductsSubtotal(LineSet set) const {
    double sum = 0;
    for (const auto &line : products)
        if (belongs(*line, set))
            sum += line->price * line->quantity;
    return sum;
}

double Invoice::calcSubtotalStatus(bool taxableOnly) const {
    return money::toCents(calcProductsSubtotal(taxableOnly ? TaxableLines : AllLines));
}

// Although const, this writes to the lines, which are held by pointer.
double Invoice::calcLineItemDiscount(LineSet set, int applied) const {
    for (const auto &line : products)
        if (belongs(*line, set, applied))
            line->calcIPAmounts(firstTaxValue, secondTaxValue, thirdTaxValue, piggyFirstSecond,
                                piggySecondThird);
    return discountsOf(*this, set, applied);
}

// With a discount of 10, an amount of 200 and line discounts of 20, "currency" gives 10,
// "percentageLine" takes 10 percent of 180, and any other type takes 10 percent of 200.
double Invoice::calcDiscountAmount(double amount) const {
    if (discountType == QLatin1String("currency"))
        return discount;
    if (discountType == QLatin1String("percentageLine"))
        amount -= calcLineItemDiscount();
    return money::percentOf(amount, discount);
}

double Invoice::calcFirstTaxAmount(double base) const {
    return money::percentOf(base, firstTaxValue);
}

double Invoice::calcSecondTaxAmount(double base) const {
    return money::percentOf(base, secondTaxValue);
}

double Invoice::calcThirdTaxAmount(double base) const {
    return money::percentOf(base, thirdTaxValue);
}

// The rates are simply added, so the piggy flags play no part here as they do in calcTaxes.
double Invoice::calcSalesTaxAmount(double amount) const {
    return money::percentOf(amount, firstTaxValue + secondTaxValue + thirdTaxValue);
}

std::array<double, 3> Invoice::calcTaxes(double base) const {
    const std::array rates{firstTaxValue, secondTaxValue, thirdTaxValue};
    // The callback must use the amount it is handed, not base, as a tax may be laid on more than
    // the base.
    return money::threeTaxes(base, {piggyFirstSecond, piggySecondThird},
                             [&](size_t i, double taxed) { return money::percentOf(taxed, rates[i]); });
}

// The order of the additions decides cents.
double Invoice::calcTotal(bool shippingTaxed) {
    const double subtotal = calcSubtotalStatus(false);
    const double taxable = calcSubtotalStatus(true);
    // Has to come before the three discountsOf calls, which read what it stores in the lines.
    const double lineDiscounts = calcLineItemDiscount();
    const double reduce = discountsOf(*this, TaxableLines, InvoiceProduct::ReduceTax);
    const double ignore = discountsOf(*this, TaxableLines, InvoiceProduct::IgnoreTax);
    const double increase = discountsOf(*this, TaxableLines, InvoiceProduct::IncreaseTax);
    const double invoiceDiscount = calcDiscountAmount(subtotal);

    // The whole discount of the invoice comes off the taxable part, whatever else is on the invoice.
    double base = shippingTaxed ? taxable + shipping : taxable;
    // With nothing taxable there is nothing to take the discounts from.
    if (base > 0)
        base -= invoiceDiscount + reduce;
    if (base < 0)
        base = 0;
    const auto [tax1, tax2, tax3] = calcTaxes(base);

    repSubTotal = subtotal;
    repLineItemDiscount = lineDiscounts;
    repInvoiceDiscount = invoiceDiscount;
    repTaxedTotal = base - ignore - increase;
    repExemptTotal = subtotal - taxable - calcUntaxedLineItemDiscount();
    if (!shippingTaxed)
        repExemptTotal += shipping;
    repFirstTaxTotal = tax1;
    repSecondTaxTotal = tax2;
    repThirdTaxTotal = tax3;
    // Subtotal 150 with 100 taxable, invoice discount 20, a ReduceTax line discount of 5 and taxed
    // shipping of 10 give a base of 85; a single tax of 8 percent is 6.80, and the total 141.80.
    repTotal = money::toCents(subtotal - invoiceDiscount - lineDiscounts + shipping + tax1 + tax2 + tax3);
    return repTotal;
}

double Invoice::calcBalance(bool shippingTaxed) {
    const double total = calcTotal(shippingTaxed);
    double paid = 0;
    // Deleted payments and instalments merely due do not count. A refund has a negative signed
    // amount and so raises the balance.
    for (const auto &payment : payments)
        if (payment->localDeletedOn == 0 && payment->deletedOn == 0 && !payment->paymentPlan)
            paid += payment->signedAmount();
    return money::toCents(Decimal(total).subtract(Decimal(paid)));
}

double Invoice::calcPayments() const {
    double sum = 0;
    for (const auto &payment : payments)
        sum += payment->signedAmount();
    return money::toCents(sum);
}

double Invoice::calcTaxTotal(size_t tax, bool shippingTaxed) const {
    double base = calcSubtotalStatus(true);
    if (shippingTaxed)
        base += shipping;
    if (base > 0)
        base -= calcDiscountAmount(calcSubtotalStatus(false));
    // tax must be 0, 1 or 2, as the array does not check its index.
    return calcTaxes(base)[tax];
}

double Invoice::calcFirstTaxTotal(bool shippingTaxed) const {
    return calcTaxTotal(0, shippingTaxed);
}

double Invoice::calcSecondTaxTotal(bool shippingTaxed) const {
    return calcTaxTotal(1, shippingTaxed);
}

double Invoice::calcThirdTaxTotal(bool shippingTaxed) const {
    return calcTaxTotal(2, shippingTaxed);
}

double Invoice::calcSubtotal() const {
    return calcSubtotalNoShipping() + shipping;
}

// Starts from the total field, not from the products as calcSubTotalWithShipping does.
double Invoice::calcSubtotalNoShipping() const {
    return total - calcDiscountAmount(total);
}

double Invoice::calcSubTotalWithShipping(bool withoutShipping) const {
    const double subtotal = calcSubtotalStatus(false);
    const double discounted = subtotal - calcDiscountAmount(subtotal);
    return money::toCents(withoutShipping ? discounted : discounted + shipping);
}

// Here false means the taxable lines alone, while in calcSubtotalStatus it means all lines.
double Invoice::calcSubtotalStatusForIIF(bool exemptOnly) const {
    return money::toCents(calcProductsSubtotal(exemptOnly ? ExemptLines : TaxableLines));
}
