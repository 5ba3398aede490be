/*
 * Breaks a sale's total into the figures shown to people: it asks the invoice for its sums, then
 * taxes a base worked out here. calcBalance() comes last, as it refreshes the invoice's own
 * computed fields.
 */
#include "records/financial/InvoiceDetails.h"

#include "records/financial/Invoice.h"
#include "records/financial/InvoiceProduct.h"
#include "records/financial/Money.h"

InvoiceDetails InvoiceDetails::of(Invoice &invoice, bool shippingTaxed) {
    InvoiceDetails details;
    const double reducing = invoice.calcTaxedLineItemDiscount(InvoiceProduct::ReduceTax);
    details.lineDiscount = invoice.calcLineItemDiscount();
    details.subtotal = invoice.total = invoice.calcProductsSubtotal();
    details.discount = invoice.calcDiscountAmount(details.subtotal);
    details.shipping = invoice.shipping;

    double base = invoice.calcSubtotalStatus(true) - reducing;
    if (shippingTaxed)
        base += invoice.shipping;
    if (base > 0)
        base -= details.discount;
    // The whole invoice discount comes off the taxable base, which stops at zero: 50 taxable less
    // 80 gives 0, not -30.
    if (base < 0)
        base = 0;
    const std::array rates{invoice.firstTaxValue, invoice.secondTaxValue, invoice.thirdTaxValue};
    const auto [tax1, tax2, tax3] = money::threeTaxes(
        base, {invoice.piggyFirstSecond, invoice.piggySecondThird},
        [&](size_t i, double taxed) { return rates[i] > 0 ? money::percentOf(taxed, rates[i]) : 0; });
    Decimal taxes(tax1 + tax2 + tax3);
    details.taxes = taxes.round().numberValue(); // and keeps three places, which the total adds up

    // `reducing` cancels out over the two parts; it only moves those discounts inside the rounding
    // to cents.
    details.total = money::toCents(invoice.calcSubtotalStatus(false) - (details.discount + reducing) +
                                   invoice.shipping + taxes.numberValue()) -
                    (details.lineDiscount - reducing);
    details.balance = invoice.balance = invoice.calcBalance(shippingTaxed);
    return details;
}
