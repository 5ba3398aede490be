#pragma once

#include "records/Lazy.h"
#include "records/tools/Decimal.h"

struct Invoice;

// One payment of an invoice, split into the taxes that it contains and the income that is left.
struct PaymentSalesTaxReport {
    // The payment less the taxes on the part of it that paid for exempt lines.
    double getPaymentIncome(bool shippingTaxed = true) const;
    // The taxes in the part that paid for taxable lines, together and each by its share of the three rates.
    Decimal getTotalTax(bool shippingTaxed) const;
    double getFirstTax(bool shippingTaxed) const;
    double getSecondTax(bool shippingTaxed) const;
    double getThirdTax(bool shippingTaxed) const;
    // The factor that takes a tax of this rate out of an amount that includes it.
    Decimal getDetaxationMultiplier(double totalRate) const;

    QString toString() const;

    int invoiceID = 0;
    int invoiceNumber = 0;
    double orderDate = 0; // times are milliseconds since 1970
    double paymentDate = 0;
    double paymentAmount = 0; // below zero for a refund
    QString firstTaxName;
    double firstTaxValue = 0; // in percent, as are the other two
    QString secondTaxName;
    double secondTaxValue = 0;
    QString thirdTaxName;
    double thirdTaxValue = 0;
    QString customerName;
    double dateReceived = 0;
    bool forRevenue = false;
    Lazy<Invoice> invoice;

private:
    std::optional<Decimal> totalTax(bool isWanted = true) const;
    double taxShare(const char *name, double rate) const;
};
