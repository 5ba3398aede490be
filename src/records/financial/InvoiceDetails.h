#pragma once

struct Invoice;

// A sale's total, broken down for people. The taxes are rounded before the total here, so that it may differ
// from Invoice::calcTotal() by a cent.
struct InvoiceDetails {
    // Also gives the invoice its `total`, the plain sum of its lines, and its `balance`.
    static InvoiceDetails of(Invoice &invoice, bool shippingTaxed);

    double subtotal = 0;
    double lineDiscount = 0;
    double discount = 0;
    double shipping = 0;
    double taxes = 0;
    double total = 0;
    double balance = 0;
};
