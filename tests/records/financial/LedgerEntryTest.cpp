/*
 * Checks how a ledger entry leaves the program as OFX, QIF, CSV, IIF, XML and report rows, and how
 * it comes back from the database and from XML. Most export tests start from one refund and change
 * a single field before exporting again. Data from XML is incomplete, so keepUncarried fills a
 * received entry from the stored one. The last test separates the XML that is sent, which holds
 * the card, from the texts meant for reports, which don't.
 */
#include "records/financial/LedgerEntry.h"

#include "records/addressbook/User.h"
#include "records/financial/Account.h"
#include "records/financial/CreditCard.h"
#include "records/financial/Invoice.h"
#include "records/financial/LedgerCategory.h"
#include "records/financial/LedgerEntryType.h"
#include "records/financial/LedgerPerson.h"
#include "records/reports/DepositReport.h"
#include "records/reports/PaymentSalesTaxReport.h"
#include "testing/Database.h"

#include <QDateTime>

#include <gtest/gtest.h>

namespace {

// forRevenue is left at its default, which makes this money paid out: the amount is positive here
// and appears as -125.5 in the exports. The date is built in local time, so the expected texts
// don't depend on the time zone of the machine.
LedgerEntry refund() {
    LedgerEntry entry;
    entry.entryID = 12;
    entry.amount = 125.5;
    entry.dateOccurred = QString::number(QDateTime({2013, 7, 4}, {9, 30, 5}).toMSecsSinceEpoch());
    entry.account->accountID = 3;
    entry.account->name = "Till";
    entry.account->type = "Cash";
    entry.person->ledgerPersonID = 5;
    entry.person->name = "Lee, Ann";
    entry.checkNumber = "1042";
    return entry;
}

} // namespace

TEST(LedgerEntryTest, ExportsItself) {
    LedgerEntry entry = refund();
    // FITID repeats the time of the entry, not its entryID of 12.
    EXPECT_EQ(entry.toOFX(), "<STMTTRN>\r\n<TRNTYPE>POS\r\n<DTPOSTED>20130704093005\r\n<TRNAMT>-125.5\r\n"
                             "<FITID>20130704093005\r\n<NAME>Lee, Ann\r\n</STMTTRN>\r\n");
    EXPECT_EQ(entry.toQIF(), "D7/4/2013\r\nT-125.5\r\nN1042\r\nPLee, Ann\r\nMUnspecified\r\n^\r\n");
    EXPECT_EQ(entry.toCSV(), "7/4/2013,Unspecified,-125.5,Lee, Ann\r\n");
    entry.note = "two\r\nlines";
    // A line break in the note would end the IIF record early, so it becomes one space. The SPL
    // line carries the opposite amount, and the two add up to zero.
    EXPECT_EQ(entry.toIIF(), "TRNS\t12\tCHK\t7/4/2013\tTill\tLee, Ann\t-125.5\t1042\ttwo lines\r\n"
                             "SPL\t1\tCHK\t7/4/2013\tUnspecified\t\t125.5\t\t\t\r\nENDTRNS\r\n");
}

// A note may be plain text or XML. Its text is taken out only if there is exactly one notes
// element; with two, with none, or when the note doesn't parse as XML, it is exported as it
// stands.
TEST(LedgerEntryTest, ExportsWhatThereIsOfNotesAndNames) {
    const struct {
        const char *note, *memo;
    } notes[] = {
        {"<n><notes>Deposit\nfor June</notes></n>", "Deposit for June"},
        {"<n><notes>a</notes><notes>b</notes></n>", "<n><notes>a</notes><notes>b</notes></n>"},
        {"<n><other>a</other></n>", "<n><other>a</other></n>"},
        {"1 < 2", "1 < 2"},
    };
    LedgerEntry entry = refund();
    for (const auto &[note, memo] : notes) {
        entry.note = note;
        // The memo is the last tab-separated field of the first line, the TRNS one.
        EXPECT_EQ(entry.toIIF().section("\r\n", 0, 0).section('\t', -1), memo);
    }
    // Without a person's number the export turns to personOther. The words "null" are dropped from
    // it but the space between them stays, hence the P followed by a space.
    entry.person->ledgerPersonID = 0;
    EXPECT_TRUE(entry.toQIF().contains("\r\nP\r\n"));
    entry.personOther = "null null";
    EXPECT_TRUE(entry.toQIF().contains("\r\nP \r\n"));
    // Without an account number the type becomes GENERAL JOURNAL and the account's name a single
    // space, even though name and type are still set.
    entry.account->accountID = 0;
    EXPECT_TRUE(entry.toIIF().startsWith("TRNS\t12\tGENERAL JOURNAL\t7/4/2013\t \t"));
}

TEST(LedgerEntryTest, KeepsWhatTheServicesXMLCannotCarry) {
    Database database;
    database.run("INSERT INTO tblinvoices (InvoiceID, InvoiceNumber, CustomerID) VALUES (7, 1007, 4)");
    database.run(
        "INSERT INTO tblledgerpersons (LedgerPersonID, LedgerPersonName, UserID) VALUES (5, 'Lee, Ann', 4)");
    database.run("INSERT INTO tblledgerentries (LedgerEntryID, InvoiceID, PersonID, IsPaymentPlan, "
                 "LedgerEntryUncollectable, LedgerEntryIsSplit) VALUES (12, 7, 5, 1, 1, 2)");
    // Both the entries and the invoices have an InvoiceID column, so the join has to name the
    // table. The joined columns also fill the person and invoice inside the entry.
    const SqlAnswer answer =
        database.run("SELECT * FROM tblledgerentries e LEFT JOIN tblledgerpersons ON "
                     "LedgerPersonID = PersonID LEFT JOIN tblinvoices i ON i.InvoiceID = "
                     "e.InvoiceID");
    LedgerEntry stored;
    stored.fromDB((*answer.rows)[0]);
    // The column holds 2, so any number but zero has to count as true here.
    EXPECT_TRUE(stored.entryIsSplit);
    EXPECT_EQ(stored.person->user->userID, 4);
    EXPECT_EQ(stored.invoice->invoiceNumber, 1007);
    EXPECT_EQ(stored.invoice->customer->userID, 4);

    LedgerEntry received;
    received.readXMLData(
        XmlDocument::parse(QByteArray("<LedgerEntry><entryID>12</entryID><uncollectable>true"
                                      "</uncollectable><deletedOn>5</deletedOn></LedgerEntry>"))
            .root());
    EXPECT_EQ(received.quantity, 0);
    EXPECT_EQ(received.deletedOn, 5);
    EXPECT_TRUE(received.uncollectable) << "money that was written off would count as collectable again";
    EXPECT_TRUE(received.toString().contains("invoice=[Invoice[invoiceID=0,")); // only looked at

    // The XML had neither the payment plan nor the invoice, so both come from the stored entry.
    // This has to follow readXMLData, since it completes what was read.
    received.keepUncarried(stored);
    EXPECT_TRUE(received.paymentPlan) << "an instalment would count as paid";
    EXPECT_EQ(received.invoice->invoiceID, 7);
}

TEST(LedgerEntryTest, ReportsItself) {
    LedgerEntry entry = refund();
    const auto invoice = std::make_shared<Invoice>();
    invoice->customer->lastName = "Lee";
    invoice->customer->firstName = "Ann";
    invoice->customerName = "Ann's invoice";
    entry.invoice = invoice;
    entry.entryType->name = "Check";
    EXPECT_EQ(entry.toDepositReport().paymentDetail, "1042");
    EXPECT_EQ(entry.toPaymentSalesTaxReport().paymentAmount, -125.5);
    EXPECT_EQ(entry.toPaymentSalesTaxReport().invoice.get(), invoice);

    // A name made only of the separator counts as no name, just like an empty one. The invoice's
    // customerName then stands in.
    for (const char *nobody : {", ", ""}) {
        entry.person->name = nobody;
        EXPECT_EQ(entry.toPaymentSalesTaxReport().customerName, "Ann's invoice");
    }
    // The check number is shown only for a type spelled exactly "Check". The person's name is
    // still empty from the loop, so the deposit report builds "Lee, Ann" from the invoice's
    // customer.
    entry.entryType->name = "check";
    EXPECT_EQ(entry.toDepositReport().customer, "Lee, Ann");
    EXPECT_EQ(entry.toDepositReport().paymentDetail, "");
}

TEST(LedgerEntryTest, FaultReportsHoldNoCard) {
    const auto invoice = std::make_shared<Invoice>();
    const auto payment = std::make_shared<LedgerEntry>();
    CreditCard &card = *payment->creditCardObj;
    card.number = "4111";
    card.iv = "9c2f";
    card.xmlDetails = "a&b";
    card.user->password = "sesame";
    card.user->userID = 4;
    invoice->payments.append(payment);

    // The details are markup held as text, so their ampersand is escaped twice: a&b becomes
    // a&amp;b inside the details and a&amp;amp;b in the document.
    const QString sent = xml::markup(invoice->toXML().root());
    for (const char *part :
         {"<number>4111</number>", "<iv>9c2f</iv>", "<xmlDetails>a&amp;amp;b</xmlDetails>"})
        EXPECT_TRUE(sent.contains(part)) << part;
    const QString report = reportXML(*invoice);
    // The opening tags are searched for as well, so the elements have to be gone and not merely
    // emptied.
    for (const char *part : {"4111", "9c2f", "<number", "<iv", "sesame", "<password"})
        EXPECT_FALSE(report.contains(part)) << part;
    EXPECT_FALSE(payment->toString().contains("4111"));
    EXPECT_TRUE(card.readableToString("1007").startsWith("Invoice Number: 1007\n\nClient Home Address"));
    EXPECT_TRUE(card.readableToString().contains("\nNumber: 4111\nExpires: \\\nZip Code:"));
}
