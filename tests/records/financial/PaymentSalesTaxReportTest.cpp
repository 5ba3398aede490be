/*
 * Checks how a payment is divided into the taxes it contains and the income left over. The helper
 * builds a report row whose invoice has a taxed and an exempt line, and the tests vary prices,
 * discount and rates. The getters work from the row's own rates and amount together with the lines
 * of its invoice, so both sides have to be filled first.
 */
#include "records/reports/PaymentSalesTaxReport.h"

#include "records/financial/Invoice.h"
#include "records/financial/InvoiceProduct.h"

#include <gtest/gtest.h>

namespace {

// 100.00 that is taxed and 50.00 that isn't, paid with taxes.
PaymentSalesTaxReport payment(double taxable = 100, double exempt = 50) {
    PaymentSalesTaxReport row;
    for (const double price : {taxable, exempt}) {
        const auto line = std::make_shared<InvoiceProduct>();
        line->price = price;
        // The first line added is taxed and the second exempt, so the order of the two prices
        // matters.
        line->taxStatus = row.invoice->products.isEmpty() ? 0 : 1;
        row.invoice->products.append(line);
    }
    row.firstTaxValue = 8;
    row.secondTaxValue = 2;
    row.paymentAmount = 160;
    return row;
}

} // namespace

TEST(PaymentSalesTaxReportTest, SplitsAPaymentIntoTaxesAndIncome) {
    const PaymentSalesTaxReport row = payment();
    // Two thirds of the goods are taxed, so about 106.67 of the 160 belongs to them. Taken out at
    // 10 percent, 106.67 × 10 / 110 is about 9.697, which the rates of 8 and 2 share four to one.
    // The last digits come from rounding in between.
    EXPECT_EQ(row.getTotalTax(true).toString(), "9.6969702");
    EXPECT_EQ(row.getFirstTax(true), 7.7575762);
    EXPECT_EQ(row.getSecondTax(true), 1.939394);
    EXPECT_EQ(row.getThirdTax(true), 0);
    EXPECT_EQ(row.getPaymentIncome(), 154.6666672);
    // The row is const, but the invoice behind its pointer can still be changed.
    row.invoice->piggyFirstSecond = true;
    EXPECT_EQ(row.getPaymentIncome(), 154.5813339);
}

TEST(PaymentSalesTaxReportTest, FindsNoTaxWhereNothingTaxedWasPaid) {
    EXPECT_EQ(payment(100, 0).getPaymentIncome(), 0);
    EXPECT_EQ(payment(0, 50).getFirstTax(true), 0);
    const PaymentSalesTaxReport discounted = payment();
    discounted.invoice->discountType = "currency";
    // The discount uses up the whole taxed line of 100, so no tax is left to find.
    discounted.invoice->discount = 100;
    EXPECT_TRUE(discounted.getTotalTax(true).equals(Decimal::ZERO));
    // The two prices cancel out to 0, and no share of a zero sum can be taken.
    EXPECT_THROW(static_cast<void>(payment(50, -50).getTotalTax(true)), std::invalid_argument);
}

TEST(PaymentSalesTaxReportTest, ShowsItself) {
    PaymentSalesTaxReport row;
    // The %2 in the name has to survive. With chained QString::arg calls a later value would be
    // put in its place.
    row.firstTaxName = "State %2";
    row.thirdTaxValue = 1.5;
    EXPECT_EQ(
        row.toString(),
        "PaymentSalesTaxReport(invoiceID=0, invoiceNumber=0, orderDate=0, paymentDate=0, paymentAmount=0, "
        "firstTaxName=State %2, firstTaxValue=0, secondTaxName=, secondTaxValue=0, thirdTaxName=, "
        "thirdTaxValue=1.5, customerName=)");
}
