/*
 * Checks the arithmetic of an invoice, from the price of a line to the exported cells. The cases
 * are written as small sales, which are copied into a fresh Invoice; payments are added where a
 * balance is wanted. calcTotal returns the amount rounded to cents and leaves its unrounded steps
 * in the rep fields, which the report tests then compare with. Whether shipping is taxed is an
 * argument of the calculation and not a property of the invoice, so one invoice can be asked both
 * ways.
 */
#include "records/addressbook/Address.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/User.h"
#include "records/financial/Invoice.h"
#include "records/financial/InvoiceDetails.h"
#include "records/financial/InvoiceProduct.h"
#include "records/financial/LedgerEntry.h"
#include "records/reports/InvoiceReport.h"
#include "records/reports/OwesMoney.h"

#include <gtest/gtest.h>

namespace {

// The defaults describe a taxed line without a discount. A taxStatus of 0 means taxed and 1 means
// exempt.
struct Line {
    double quantity, price;
    int taxStatus = 0;
    double discount = 0;
    int discountType = InvoiceProduct::Percentage;
    // ReduceTax lets the line's discount lower the taxed amount as well. With IgnoreTax the taxes
    // still count the full price: 100 less 10 percent costs 90 but enters the taxes as 100.
    int applied = InvoiceProduct::ReduceTax;
};

struct Sale {
    const char *name;
    std::vector<Line> lines;
    const char *discountType = "percentage";
    double discount = 0;
    double shipping = 0;
    bool shippingTaxed = true;
    double total = 0;
    // Percentages for the first, second and third tax. A case that gives empty braces here gets
    // three zeros, not these defaults.
    double rates[3] = {8.25, 1.5, 0};
};

void fill(Invoice &invoice, const Sale &sale) {
    for (const Line &line : sale.lines) {
        const auto product = std::make_shared<InvoiceProduct>();
        product->quantity = line.quantity;
        product->price = line.price;
        product->taxStatus = line.taxStatus;
        product->discountAmount = line.discount;
        product->discountType = line.discountType;
        product->discountApplied = line.applied;
        invoice.products.append(product);
    }
    invoice.discountType = sale.discountType;
    invoice.discount = sale.discount;
    invoice.shipping = sale.shipping;
    invoice.firstTaxValue = sale.rates[0];
    invoice.secondTaxValue = sale.rates[1];
    invoice.thirdTaxValue = sale.rates[2];
    // The second tax is charged on the first one too. At 8.25 and 1.5 percent, 100 gives 8.25 and
    // then 1.5 percent of 108.25.
    invoice.piggyFirstSecond = true;
}

// The callback runs after the defaults are set, so it can override them, as the refund does with
// forRevenue. It is a plain function pointer, so a lambda passed here can't capture anything.
void pay(Invoice &invoice, double amount, void (*change)(LedgerEntry &) = nullptr) {
    const auto payment = std::make_shared<LedgerEntry>();
    payment->amount = amount;
    payment->forRevenue = true;
    if (change)
        change(*payment);
    invoice.payments.append(payment);
}

// Three prints at a discount, and an album that isn't taxed.
const std::vector<Line> Wedding{{3, 49.99, 0, 10},
                                {1, 120, 1, 15, InvoiceProduct::Amount, InvoiceProduct::IgnoreTax}};

} // namespace

// The rows close to half a cent fix the rounding: 10.0046 becomes 10.01, as if it went through
// 10.005, while 10.00449 stays at 10.00. A refund rounds away from zero in the same way. A
// negative taxed amount earns no negative tax, so 50 less 80 is exactly -30.
TEST(InvoiceTotalsTest, AreRightToTheCent) {
    // First row: the prints cost 149.97 less 14.997, which leaves 134.973, and the album 120 less
    // 15, which leaves 105. Five percent of 239.973 is 11.99865. That discount comes off the taxed
    // part and shipping is added to it: 134.973 - 11.99865 + 12.5 = 135.47435. Taxes of 11.1766339
    // and 2.1997648 bring the sum with the album to 253.85. With "percentage" the five percent is
    // taken of 269.97, the subtotal before line discounts.
    const Sale sales[] = {
        {"discount on what the lines leave", Wedding, "percentageLine", 5, 12.5, true, 253.85},
        {"shipping outside the taxes", Wedding, "percentageLine", 5, 12.5, false, 252.62},
        {"discount on the subtotal", Wedding, "percentage", 5, 12.5, true, 252.20},
        {"no kind of discount said", Wedding, "", 5, 12.5, true, 252.20},
        {"discount in money", Wedding, "currency", 10, 12.5, true, 256.05},
        {"discount above the price", {{1, 50}}, "currency", 80, 0, true, -30},
        {"exempt lines only", {{1, 50, 1}}, "percentage", 0, 10, false, 60},
        {"exempt lines, shipping taxed", {{1, 50, 1}}, "currency", 4, 10, true, 56.59},
        {"discount on the taxes too",
         {{1, 100, 0, 10, 0, InvoiceProduct::IncreaseTax}},
         "",
         0,
         0,
         true,
         98.89},
        {"up from 0.0046", {{1, 10.0046}}, "", 0, 0, true, 10.01, {}},
        {"down from 0.00449", {{1, 10.00449}}, "", 0, 0, true, 10, {}},
        {"up in a refund", {{-1, 10.0046}}, "", 0, 0, true, -10.01, {}},
        {"no lines", {}, "currency", 2, 5, false, 3},
    };
    for (const Sale &sale : sales) {
        SCOPED_TRACE(sale.name);
        Invoice invoice;
        fill(invoice, sale);
        EXPECT_EQ(invoice.calcTotal(sale.shippingTaxed), sale.total);
        // A second call must give the same total. It would not if the rep fields were added to
        // without being reset first.
        EXPECT_EQ(invoice.calcTotal(sale.shippingTaxed), sale.total);
        EXPECT_EQ(invoice.repTotal, sale.total);
    }
}

TEST(InvoiceTotalsTest, LeaveTheStepsForReports) {
    Invoice invoice;
    fill(invoice, {"", Wedding, "percentageLine", 5, 12.5});
    // Untaxed shipping joins the exempt amount, 105 + 12.5 = 117.5, and the taxes fall on
    // 122.97435 only. The call with true further down has to overwrite these values.
    invoice.calcTotal(false);
    EXPECT_DOUBLE_EQ(invoice.repFirstTaxTotal, 10.1453839);
    EXPECT_DOUBLE_EQ(invoice.repSecondTaxTotal, 1.996796);
    EXPECT_DOUBLE_EQ(invoice.repExemptTotal, 117.5);
    invoice.calcTotal(true);
    EXPECT_DOUBLE_EQ(invoice.repSubTotal, 269.97);
    EXPECT_DOUBLE_EQ(invoice.repLineItemDiscount, 29.997);
    EXPECT_DOUBLE_EQ(invoice.repInvoiceDiscount, 11.99865);
    EXPECT_DOUBLE_EQ(invoice.repTaxedTotal, 135.47435);
    EXPECT_DOUBLE_EQ(invoice.repExemptTotal, 105);
    EXPECT_DOUBLE_EQ(invoice.repFirstTaxTotal, 11.1766339);
    EXPECT_DOUBLE_EQ(invoice.repSecondTaxTotal, 2.1997648);
    EXPECT_EQ(invoice.repThirdTaxTotal, 0);
}

TEST(InvoiceTotalsTest, AreBrokenDownForPeople) {
    struct Case {
        Sale sale; // with the total that people see
        double subtotal, lineDiscount, discount, taxes;
    };
    // First case: 200 less 20, less 5, plus 10 for shipping makes 185 taxed, and 8.25 percent of
    // that is 15.2625, shown as 15.26. In the last case the line's discount leaves the taxes alone
    // but the invoice's doesn't: 100 - 9 = 91 is taxed, giving 7.51.
    const Case cases[] = {
        {{"a discounted line, one without taxes, a discount, shipping",
          {{2, 100, 0, 10}, {1, 50, 1}},
          "currency",
          5,
          10,
          true,
          250.26,
          {8.25, 0, 0}},
         250,
         20,
         5,
         15.26},
        {{"half a cent of taxes", {{1, 1}}, "percentage", 0, 0, true, 1.01, {0.49, 0, 0}}, 1, 0, 0, 0.01},
        {{"nothing but a discount", {}, "currency", 5, 0, true, -5}, 0, 0, 5, 0},
        {{"a discount that leaves the taxes alone",
          {{1, 100, 0, 10, InvoiceProduct::Percentage, InvoiceProduct::IgnoreTax}},
          "percentageLine",
          10,
          0,
          true,
          90 - 9 + 7.51,
          {8.25, 0, 0}},
         100,
         10,
         9,
         7.51},
    };
    for (const Case &expected : cases) {
        SCOPED_TRACE(expected.sale.name);
        Invoice invoice;
        fill(invoice, expected.sale);
        const InvoiceDetails details = InvoiceDetails::of(invoice, expected.sale.shippingTaxed);
        EXPECT_EQ(details.subtotal, expected.subtotal);
        EXPECT_EQ(details.lineDiscount, expected.lineDiscount);
        EXPECT_EQ(details.discount, expected.discount);
        EXPECT_EQ(details.taxes, expected.taxes);
        EXPECT_DOUBLE_EQ(details.total, expected.sale.total);
        // InvoiceDetails::of also writes to the invoice: its total becomes the subtotal before
        // discounts, taxes and shipping.
        EXPECT_EQ(invoice.total, expected.subtotal);
    }
}

TEST(InvoiceTotalsTest, OnlyMoneyReceivedLowersTheBalance) {
    Invoice invoice;
    fill(invoice, {"", Wedding, "percentageLine", 5, 12.5});
    pay(invoice, 100);
    // An instalment that is still part of a payment plan, and entries with either deletion mark,
    // don't lower the balance. Only the 100 counts: 253.85 - 100 = 153.85.
    pay(invoice, 50, [](LedgerEntry &instalment) { instalment.paymentPlan = true; });
    pay(invoice, 20, [](LedgerEntry &payment) { payment.localDeletedOn = 1; });
    pay(invoice, 30, [](LedgerEntry &payment) { payment.deletedOn = 1; });
    EXPECT_EQ(invoice.calcBalance(true), 153.85);
    EXPECT_EQ(invoice.calcBalance(false), 152.62);
    pay(invoice, 20, [](LedgerEntry &refund) { refund.forRevenue = false; });
    EXPECT_EQ(invoice.calcBalance(true), 173.85);
    // The sum of payments isn't filtered like the balance, which counts 100 - 20 = 80 here. 180
    // equals 100 + 50 + 20 + 30 - 20.
    EXPECT_EQ(invoice.calcPayments(), 180);
}

TEST(InvoiceTotalsTest, ReportRowsShowWhatTheClientOwes) {
    Invoice invoice;
    fill(invoice, {"", Wedding, "percentageLine", 5, 12.5});
    pay(invoice, 100);
    // Deliberately different from the computed amounts, to show which reports read the stored
    // total. The invoice row ignores it and gives 253.85, while the sales tax report starts from
    // it.
    invoice.total = 240;
    invoice.salesTax = 8.25;
    invoice.orderDate = "1372930205000";
    invoice.customer->lastName = "Lee";
    invoice.customer->firstName = "Ann";
    invoice.customer->homeAddress->street = "Elm Street 5";
    invoice.customer->homePhone->regionalNumber = "555-0100";

    const InvoiceReport row =
        invoice.toInvoiceReport(true, [](qint64 date) { return QString::number(date); });
    EXPECT_EQ(row.customer, "Lee, Ann");
    EXPECT_EQ(row.orderDate, invoice.orderDate);
    EXPECT_DOUBLE_EQ(row.discount, 41.99565);
    EXPECT_DOUBLE_EQ(row.salesTax, 13.3763987);
    EXPECT_EQ(row.total, 253.85);
    EXPECT_EQ(row.balance, 153.85);

    invoice.discountType = "percentage";
    // 240 less five percent is 228, and taxed shipping adds 12.5 to make 240.5. The rate is turned
    // from a percentage into a fraction.
    EXPECT_EQ(invoice.toSalesTaxReport(true).subtotal, 240.5);
    EXPECT_EQ(invoice.toSalesTaxReport(false).subtotal, 228);
    EXPECT_EQ(invoice.toSalesTaxReport(true).salesTax, 0.0825);

    const OwesMoney debt = invoice.toOwesMoney(true);
    EXPECT_EQ(debt.address, "Elm Street 5");
    EXPECT_EQ(debt.phone, "555-0100");
    EXPECT_EQ(debt.balance, 152.20);
}

TEST(InvoiceTotalsTest, ExportsAddUp) {
    // The expected cells are split at spaces, so none of them may contain one. The first four
    // cells of a row are skipped by mid(4), and the amounts follow.
    const auto cells = [](const char *list) { return QString::fromLatin1(list).split(u' '); };
    Invoice invoice;
    fill(invoice, {"", {{1, 100}}, "percentage", 0, 10, true, 0, {10, 0, 0}});
    EXPECT_EQ(invoice.toCSV(true).mid(4), cells("110 10 11 121"));
    EXPECT_EQ(invoice.toCSV(false).mid(4), cells("100 10 10 120"));

    invoice.discount = 5;
    // Five percent off 100 leaves 95, shipping makes it 105, the tax is 10.5 and the total 115.5.
    // The export leaves the undiscounted 100 in invoice.total, whereas calcSubtotal includes both
    // discount and shipping.
    EXPECT_EQ(invoice.toCSVWithDiscount(true).mid(4), cells("100 5 10 10.5 115.5"));
    EXPECT_EQ(invoice.total, 100);
    EXPECT_EQ(invoice.calcSubtotal(), 105);
    EXPECT_EQ(invoice.calcFirstTaxTotal(), 10.5);
}
