#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

#include <QStringList>

#include <array>
#include <functional>

struct InternalError;
struct InvoiceProduct;
struct InvoiceReport;
struct LedgerEntry;
struct OwesMoney;
struct Session;
struct Studio;
struct User;

// A sale: an invoice, or an estimate of one, with its lines and payments and all that is computed from them.
struct Invoice : RecordOf<Invoice>, std::enable_shared_from_this<Invoice> {
    static const RecordTable &describe();

    // The lines that a sum is made of, by their tax status.
    enum LineSet { AllLines, ExemptLines, TaxableLines };

    Invoice();

    void readXMLData(XmlElement element) override;
    XmlElement addXML(XmlElement parent) const override;
    XmlDocument toXML(bool withCustomerNotes = true) const;

    QString toString() const override;
    QString getProductsString() const;
    QString getSessionsString() const;

    bool sharesPart(const Record &other) const override;

    // Sets the customer and customerName.
    void setCustomer(const std::shared_ptr<User> &client);

    // The total that the customer has to pay, and the part of it still open, in cents. Both refresh the
    // lines' computed amounts and the rep... fields below.
    double calcTotal(bool shippingTaxed = true);
    double calcBalance(bool shippingTaxed = true);

    // Sums of price times quantity; only the first one is rounded to cents.
    double calcSubtotalStatus(bool taxableOnly) const;
    double calcProductsSubtotal(LineSet set = AllLines) const;
    double calcTaxedProductsSubtotal() const { return calcProductsSubtotal(TaxableLines); }
    double calcUntaxedProductsSubtotal() const { return calcProductsSubtotal(ExemptLines); }

    // Sums of the lines' own discounts; `applied` picks one of InvoiceProduct::DiscountApplied, -1 all.
    double calcLineItemDiscount(LineSet set = AllLines, int applied = -1) const;
    double calcUntaxedLineItemDiscount() const { return calcLineItemDiscount(ExemptLines); }
    double calcTaxedLineItemDiscount(int applied = 0) const {
        return calcLineItemDiscount(TaxableLines, applied);
    }

    // The invoice's discount on an amount, and its taxes on a base; none is rounded to cents.
    double calcDiscountAmount(double amount) const;
    double calcFirstTaxAmount(double base) const;
    double calcSecondTaxAmount(double base) const;
    double calcThirdTaxAmount(double base) const;
    double calcSalesTaxAmount(double amount) const;

    double calcPayments() const;
    double calcFirstTaxTotal(bool shippingTaxed = true) const;
    double calcSecondTaxTotal(bool shippingTaxed = true) const;
    double calcThirdTaxTotal(bool shippingTaxed = true) const;
    double calcSubtotal() const;
    double calcSubtotalNoShipping() const;
    double calcSubTotalWithShipping(bool withoutShipping = true) const;
    double calcSubtotalStatusForIIF(bool exemptOnly) const;

    // Rows for reports and exports. A date formatter turns milliseconds since 1970 into text.
    InvoiceReport toInvoiceReport(bool shippingTaxed,
                                  const std::function<QString(qint64)> &dateFormatter = {});
    InvoiceReport toSalesTaxReport(bool shippingTaxed);
    OwesMoney toOwesMoney(bool shippingTaxed);
    QStringList toCSV(bool shippingTaxed) const;
    QStringList toCSVWithDiscount(bool shippingTaxed);
    QString toIIF(bool shippingTaxed) const;

    int localID = 0;
    int invoiceID = 0;
    int invoiceNumber = 0; // the number shown to people
    QString customerName;  // "Lee, Ann"
    QString orderDate;     // the decimal text of milliseconds since 1970, as is dueDate
    QString dueDate;
    double total = 0;
    double discount = 0;
    QString discountType = QStringLiteral("percentage"); // or "percentageLine" or "currency"
    double shipping = 0;
    double salesTax = 0; // kept with the invoice; the totals don't use it
    double balance = 0;
    QString note;
    QString internalNote;
    QString albumName;
    QString salesGallery;
    bool includeDueDate = true;
    QString dueDateText;
    int pointOfSaleSource = 0; // where the sale was made
    bool onLocation = false;
    bool outstandingPayments = false;
    QString firstTaxName = QStringLiteral("Tax");
    double firstTaxValue = 0; // in percent, as are the other two
    QString secondTaxName;
    double secondTaxValue = 0;
    QString thirdTaxName;
    double thirdTaxValue = 0;
    bool piggyFirstSecond = false; // the second tax is levied on the first one too
    bool piggySecondThird = false; // the third tax is levied on the other two
    bool completed = false;
    bool estimate = false;
    std::shared_ptr<InternalError> dbError; // of the last write that failed

    // Results of the last calcTotal().
    double repFirstTaxTotal = 0;
    double repSecondTaxTotal = 0;
    double repThirdTaxTotal = 0;
    double repTaxedTotal = 0;
    double repExemptTotal = 0;
    double repSubTotal = 0;
    double repTotal = 0;
    double repInvoiceDiscount = 0;
    double repLineItemDiscount = 0;

    Lazy<Studio> studio;
    Lazy<User> customer;
    QList<std::shared_ptr<Session>> sessions;
    QList<std::shared_ptr<InvoiceProduct>> products;
    QList<std::shared_ptr<LedgerEntry>> payments;
    Lazy<Session> dueDateSession; // its ID is Session::None or 0 when there is none
    QList<int> employees;         // the user IDs of those credited with the sale

private:
    std::array<double, 3> calcTaxes(double base) const;
    double calcTaxTotal(size_t tax, bool shippingTaxed) const;
};

using InvoicePtr = std::shared_ptr<Invoice>;
