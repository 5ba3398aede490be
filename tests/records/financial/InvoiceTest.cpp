/*
 * Follows one sale from markup into an Invoice and back, and checks who owns whom among the
 * invoice, its payments and their copies. invoiceFrom() wraps elements in an Invoice and reads
 * them over a prefilled record; Sale is the shared input, and the expected numbers in the tests
 * come from it. The last two tests start from database rows, where the links to invoice, customer
 * and session are only IDs.
 */
#include "records/financial/Invoice.h"

#include "records/addressbook/User.h"
#include "records/calendar/Session.h"
#include "records/financial/InvoiceProduct.h"
#include "records/financial/LedgerEntry.h"
#include "records/financial/LedgerEntryType.h"
#include "records/global/Studio.h"
#include "testing/Database.h"

#include <QJsonObject>

#include <gtest/gtest.h>

namespace {

// The employee 99 and the blank product are there to be replaced: if reading appended to the
// lists, the counts in the tests would be one too high.
InvoicePtr invoiceFrom(const char *elements) {
    const auto invoice = std::make_shared<Invoice>();
    invoice->employees = {99};
    invoice->products.append(std::make_shared<InvoiceProduct>());
    const XmlDocument document = XmlDocument::parse("<Invoice>" + QByteArray(elements) + "</Invoice>");
    EXPECT_TRUE(document.root()) << document.error().toStdString();
    invoice->readXMLData(document.root());
    return invoice;
}

// Both dueDateSession and pickupDateSession are given, with different IDs, to show which one
// counts. NaN, "True" and "twelve" are values the reader has to turn into something usable, and
// the second Session is blank.
constexpr const char *Sale =
    "<invoiceID>7</invoiceID><estimate>True</estimate><includeDueDate>1</includeDueDate>"
    "<firstTaxValue>NaN</firstTaxValue><shipping>10</shipping><Studio><studioName>north</studioName></Studio>"
    "<User id='4'><userID>4</userID><firstName>Ann</firstName><lastName>Lee</lastName>"
    "<notes>pays late</notes></User>"
    "<dueDateSession><sessionID>5</sessionID></dueDateSession>"
    "<pickupDateSession><Session><sessionID>6</sessionID></Session></pickupDateSession>"
    "<InvoiceProducts><InvoiceProduct><price>50</price><quantity>2</quantity></InvoiceProduct></"
    "InvoiceProducts>"
    "<LedgerEntries><LedgerEntry><entryID>12</entryID><amount>30</amount><forRevenue>true</forRevenue>"
    "</LedgerEntry></LedgerEntries>"
    "<Sessions><Session><sessionID>8</sessionID><Customers><User/></Customers></Session><Session/></Sessions>"
    "<Employees><employeeID>7</employeeID><employeeID>twelve</employeeID></Employees>";

} // namespace

TEST(InvoiceTest, ReadsTheWholeSale) {
    const InvoicePtr invoice = invoiceFrom(Sale);
    // "True" with a capital isn't true here, while includeDueDate does accept 1, though not the
    // "yes" further down.
    EXPECT_FALSE(invoice->estimate);
    EXPECT_TRUE(invoice->includeDueDate);
    EXPECT_EQ(invoice->firstTaxValue, 0);
    EXPECT_EQ(invoice->discountType, "");
    EXPECT_EQ(invoice->customerName, "Lee, Ann");
    // The pickup session wins over the due date's 5 when both are present.
    EXPECT_EQ(invoice->dueDateSession->sessionID, 6);
    // An ID that isn't a number becomes 0 and keeps its place in the list.
    EXPECT_EQ(invoice->employees, (QList<int>{7, 0}));
    // Two products at 50 plus 10 shipping, less the payment of 30.
    EXPECT_EQ(invoice->balance, 80);
    ASSERT_EQ(invoice->products.size(), 1);
    ASSERT_EQ(invoice->payments.size(), 1);
    ASSERT_EQ(invoice->sessions.size(), 2);
    // Pointers are compared, not names: the invoice's one Studio object is shared down to a
    // payment's entry type and a session's customers.
    for (const auto &studio :
         {invoice->products[0]->studio, invoice->payments[0]->studio, invoice->payments[0]->entryType->studio,
          invoice->sessions[0]->customers[0]->studio, invoice->sessions[1]->studio,
          invoice->dueDateSession->studio})
        EXPECT_EQ(studio.get(), invoice->studio.get());

    const InvoicePtr empty = invoiceFrom("<includeDueDate>yes</includeDueDate>");
    EXPECT_FALSE(empty->includeDueDate);
    EXPECT_EQ(empty->customerName, "");
    // Reading without a due date leaves session 0, whereas a new Invoice starts with
    // Session::None.
    EXPECT_EQ(empty->dueDateSession->sessionID, 0);
    EXPECT_TRUE(empty->products.isEmpty());
    EXPECT_TRUE(empty->employees.isEmpty());
}

TEST(InvoiceTest, WritesTheWholeSale) {
    const InvoicePtr invoice = invoiceFrom(Sale);
    const XmlDocument sent = invoice->toXML();
    const XmlElement root = sent.root();
    EXPECT_EQ(xml::text(root.child("includeDueDate")), "1");
    EXPECT_STREQ(root.child("User").next_sibling().name(), "dueDateSession");
    // The pickup session read above goes out under the due date's element name.
    EXPECT_EQ(xml::text(root.child("dueDateSession").child("sessionID")), "6");
    EXPECT_TRUE(root.child("LedgerEntries").child("LedgerEntry").child("CreditCard"));
    EXPECT_EQ(xml::markup(root.child("Employees")),
              "<Employees><employeeID>7</employeeID><employeeID>0</employeeID></Employees>");
    const XmlElement session = root.child("Sessions").first_child();
    EXPECT_EQ(xml::text(session.child("sessionID")), "8");
    EXPECT_FALSE(session.next_sibling()) << "a session that was never stored isn't sent";

    EXPECT_EQ(xml::text(root.child("User").child("notes")), "pays late");
    // Passing false blanks the notes in the markup only; the customer object must keep them, as
    // the next line checks.
    EXPECT_EQ(xml::text(invoice->toXML(false).root().child("User").child("notes")), "");
    EXPECT_EQ(invoice->customer->notes, "pays late");
}

TEST(InvoiceTest, PaymentsKnowTheirInvoiceAndNeverKeepItAlive) {
    std::weak_ptr<Invoice> watched;
    LedgerEntryPtr payment, copied;
    InvoicePtr copy;
    {
        const InvoicePtr invoice = invoiceFrom(Sale);
        watched = invoice;
        payment = invoice->payments[0];
        EXPECT_EQ(payment->invoice.get(), invoice);
        // Both go from the invoice to its payments, and a payment links back to the invoice.
        // Following that link in turn would never end.
        EXPECT_TRUE(invoice->toString().contains("LedgerEntry(entryID=12"));
        EXPECT_TRUE(invoice->toSaved().contains("payments"));

        // Copying an invoice gives it payments of its own that point to the copy, while a payment
        // copied by itself still points to the original invoice.
        copy = invoice->copy();
        copied = payment->copy();
        EXPECT_EQ(copied->invoice.get(), invoice);
    }
    // The payment, its copy and the copied invoice are all still alive here, so a strong link from
    // one of them would keep the original from being freed.
    EXPECT_TRUE(watched.expired());
    // Once the invoice is gone, the link yields a blank one with ID 0 and not a null pointer.
    EXPECT_EQ(payment->invoice->invoiceID, 0);
    EXPECT_NE(copy->payments[0], payment);
    EXPECT_EQ(copy->payments[0]->invoice.get(), copy);
    watched = copy;
    // The payments of a copy mustn't form a cycle with it either.
    copy = nullptr;
    EXPECT_TRUE(watched.expired());
}

TEST(InvoiceTest, APaymentReadAloneOwnsItsInvoice) {
    Database database;
    const SqlAnswer answer =
        database.run("SELECT 12 AS LedgerEntryID, 7 AS InvoiceID, 1007 AS InvoiceNumber");
    const auto payment = std::make_shared<LedgerEntry>();
    // No invoice exists to point back to, so the payment makes one from the row and has to keep it
    // alive itself. Its copy gets a separate invoice with the same number.
    payment->fromDB((*answer.rows)[0], std::make_shared<Studio>());
    const LedgerEntryPtr copy = payment->copy();
    EXPECT_EQ(payment->invoice->invoiceNumber, 1007);
    EXPECT_EQ(copy->invoice->invoiceNumber, 1007);
    EXPECT_NE(copy->invoice.get(), payment->invoice.get());
}

TEST(InvoiceTest, ARowKnowsItsCustomerAndSessionByID) {
    Database database;
    database.run("INSERT INTO tblinvoices (InvoiceID, CustomerID, InvoiceDueDateSessionID, "
                 "InvoiceLocalLastModifiedOn, InvoiceLastModifiedOn) VALUES (7, 4, 6, 5, 3)");
    const SqlAnswer answer = database.run("SELECT * FROM tblinvoices");
    const QList<InvoicePtr> invoices = recordsOf<Invoice>(answer.rows.get());
    ASSERT_EQ(invoices.size(), 1);
    EXPECT_EQ(invoices[0]->customer->userID, 4);
    EXPECT_EQ(invoices[0]->dueDateSession->sessionID, 6);
    // The local change at 5 is later than the service's 3, so the row still has to be sent.
    EXPECT_EQ(invoices[0]->syncedWithServer, 0);
    EXPECT_EQ(Invoice().dueDateSession->sessionID, Session::None);
}
