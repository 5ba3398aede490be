/*
 * Checks how sales keep invoices, payments, sessions and accounts consistent with each other. An
 * invoice brings its due date into the sessions and its payments into the ledger entries, and
 * takes them away again when it goes. A ledger entry in turn refers to its invoice, and that
 * reference has to follow when a new version replaces the cached invoice. The remaining cases
 * cover balances, searches by date, overlapping sessions and the lists of accounts and debts.
 */
#include "stores/studio/StudioSales.h"

#include "records/financial/InvoiceProduct.h"
#include "stores/Records.h"

namespace {

// Counts as revenue and as an invoice's payment; a case that needs another kind clears a flag.
LedgerEntryPtr payment(int id, double amount = 0) {
    const auto entry = make<LedgerEntry>(id);
    entry->amount = amount;
    entry->forRevenue = entry->forInvoice = true;
    return entry;
}

// Without a dueDate the invoice still has a dueDateSession, one whose ID is Session::None.
InvoicePtr invoice(int id, int dueDate = Session::None, const QList<LedgerEntryPtr> &payments = {}) {
    const auto sale = make<Invoice>(id);
    sale->dueDateSession->sessionID = dueDate;
    sale->payments = payments;
    return sale;
}

struct StudioSalesTest : testing::Test {
    StudioSales sales;
};

} // namespace

TEST_F(StudioSalesTest, TakesDueDatesAndPaymentsAlongWithItsInvoices) {
    const LedgerEntryPtr expense = payment(50);
    sales.updateSessionColl({make<Session>(20)});
    sales.updateLedgerEntryColl({expense});
    // A due date with ID 0 is taken into the sessions like any other, while Session::None adds
    // nothing.
    sales.addLimitedInvoices({invoice(1, 30, {payment(51)}), invoice(2, 0, {payment(52)}), invoice(3)});
    EXPECT_EQ(idsOf(*sales.sessions), (QList{20, 30, 0}));
    EXPECT_EQ(idsOf(*sales.ledgerEntries), (QList{50, 51, 52}));

    // New versions replace what the old ones had brought along: session 30 gives way to 31, and
    // session 0 and payment 52 go because invoice 2 no longer has them. Session 20 and entry 50
    // came from no invoice and stay.
    sales.addLimitedInvoices({invoice(1, 31, {payment(51), payment(53)}), invoice(2), invoice(3, 32)});
    EXPECT_EQ(idsOf(*sales.invoices), (QList{1, 2, 3}));
    EXPECT_EQ(idsOf(*sales.sessions), (QList{20, 31, 32}));
    EXPECT_EQ(idsOf(*sales.ledgerEntries), (QList{50, 51, 53}));

    // The page's invoices 1 and 3 are bare, so what goes with them is read from the cached ones:
    // sessions 31 and 32, payments 51 and 53. Invoice 9 isn't cached, so session 20 and entry 50
    // stay although it names them.
    sales.removeLimitedInvoices({invoice(1), invoice(3), invoice(9, 20, {payment(50)})});
    EXPECT_EQ(idsOf(*sales.invoices), QList{2});
    EXPECT_EQ(idsOf(*sales.sessions), QList{20});
    EXPECT_EQ(*sales.ledgerEntries, QList{expense});
}

TEST_F(StudioSalesTest, PaymentsFollowToTheNewVersionOfTheirInvoice) {
    // Only booked is listed among the invoice's payments. The other one knows its invoice just by
    // its own reference, and must follow all the same.
    const LedgerEntryPtr booked = payment(50), other = payment(51);
    InvoicePtr before = invoice(-3, Session::None, {booked});
    booked->invoice = other->invoice = before;
    sales.updateInvoiceColl({before, invoice(5)});
    sales.updateLedgerEntryColl({booked, other});
    // Lets go of the test's own pointer, which would otherwise keep the old invoice alive.
    before = nullptr;

    const InvoicePtr confirmed = invoice(40, Session::None, {booked});
    // Links the stored invoice 40 to the cached one with ID -3.
    confirmed->localID = -3;
    sales.updateInvoice(confirmed);
    EXPECT_EQ(booked->invoice.find(), confirmed);
    EXPECT_EQ(other->invoice.find(), confirmed);
    for (const auto &refresh :
         std::initializer_list<std::function<void()>>{[&] { sales.updateInvoiceColl({invoice(40)}); },
                                                      [&] { sales.addLimitedInvoices({invoice(40)}); }}) {
        refresh();
        // Each refresh brings another object for invoice 40, without payments. The reference must
        // lead to the one that is cached now.
        EXPECT_EQ(other->invoice.find(), sales.getInvoiceByID(40));
    }
}

TEST_F(StudioSalesTest, APaymentKeepsItsInvoiceWhenAListComesWithoutIt) {
    const LedgerEntryPtr booked = payment(50);
    for (const auto &leave :
         std::initializer_list<std::function<void()>>{[&] { sales.updateInvoiceColl({invoice(5)}); },
                                                      [&] { sales.removeLimitedInvoices({invoice(40)}); }}) {
        // Made anew for each way of leaving, because the pointer is given away below.
        InvoicePtr sale = invoice(40, Session::None, {booked});
        booked->invoice = sale;
        sales.updateLedgerEntryColl({booked});
        // Hands over the test's only pointer, so sale is null from here on and can't be what keeps
        // the invoice alive.
        sales.updateInvoiceColl({std::exchange(sale, nullptr)});
        leave();
        // The invoice has left the list, but its payment must still be able to show it.
        EXPECT_EQ(booked->invoice->invoiceID, 40);
    }
}

TEST_F(StudioSalesTest, OwesWhatIsLeftAfterAPaymentChanged) {
    const InvoicePtr sale = invoice(4, Session::None, {payment(-7, 30)});
    const auto print = std::make_shared<InvoiceProduct>();
    print->price = 100;
    sale->products = {print};
    sale->shipping = 10;
    sale->firstTaxValue = 10;
    sales.updateInvoiceColl({sale});

    const LedgerEntryPtr confirmed = payment(8, 40), second = payment(9, 5), expense = payment(10, 99);
    confirmed->localID = -7;
    // A separate object with the same ID, as an entry may bring along; the update has to turn the
    // reference to the cached sale.
    confirmed->invoice.own(invoice(4));
    second->invoice.own(invoice(4));
    // The localID -7 makes this payment replace the one of 30 instead of joining it.
    sales.updateInvoiceWithLedgerEntry(confirmed);
    EXPECT_EQ(sale->payments, QList{confirmed});
    EXPECT_EQ(confirmed->invoice.get(), sale);
    // The tax of 10 percent applies to goods and shipping here: 100 + 10 + 11 - 40 = 81.
    EXPECT_EQ(sale->balance, 81);

    const auto settings = std::make_shared<Settings>();
    // Shipping is no longer taxed, so the tax falls from 11 to 10.
    settings->includeSHWithSalesTax = false;
    sales.getLoginSettings = [=] { return settings; };
    sales.updateInvoiceWithLedgerEntry(second);
    // Now 100 + 10 + 10 - 45 = 75; once the payment of 40 is deleted, 115 is owed.
    EXPECT_EQ(sale->balance, 75);
    sales.deleteInvoiceWithLedgerEntry(confirmed);
    EXPECT_EQ(sale->payments, QList{second});
    EXPECT_EQ(sale->balance, 115);

    sale->setID(0); // not stored yet; an expense has no invoice either
    // An entry without an invoice must not be attached to a sale just because that has ID 0.
    sales.updateInvoiceWithLedgerEntry(expense);
    EXPECT_EQ(sale->payments, QList{second});
}

TEST_F(StudioSalesTest, FindsLedgerEntriesByDateWithoutLosingTheirInvoices) {
    const LedgerEntryPtr early = payment(1), late = payment(2), expense = payment(3), never = payment(4);
    early->dateOccurred = "100";
    late->dateOccurred = expense->dateOccurred = "200";
    // Not a number, so neither search below finds this entry.
    never->dateOccurred = "soon";
    expense->forInvoice = false;
    early->invoice.own(invoice(5));
    late->invoice.own(invoice(6));
    const InvoicePtr cached = invoice(5);
    sales.updateInvoiceColl({cached});
    sales.updateLedgerEntryColl({early, late, expense, never});

    // Both ends belong to the range: 200 is found, and 100 is found only when the range starts
    // there. With true, entries that aren't for an invoice are left out.
    EXPECT_EQ(sales.getLedgerEntriesBetweenDates(101, 200), (QList{late, expense}));
    EXPECT_EQ(sales.getLedgerEntriesBetweenDates(100, 200, true), (QList{early, late}));
    // The reference now leads to the cached invoice 5. Invoice 6 isn't cached, so the late payment
    // must keep the one it came with.
    EXPECT_EQ(early->invoice.get(), cached);
    EXPECT_EQ(late->invoice->invoiceID, 6);
}

TEST_F(StudioSalesTest, FindsInvoices) {
    const InvoicePtr stored = invoice(1), onDevice = invoice(-3);
    stored->orderDate = "100";
    // The second invoice with ID 1 is dropped, and the stored one stays.
    sales.addInvoiceColl({stored, invoice(1), onDevice});
    EXPECT_EQ(*sales.invoices, (QList{stored, onDevice}));
    EXPECT_EQ(sales.getInvoiceByID(1), stored);
    // A negative ID gives null even though such an invoice is listed, whereas an unknown positive
    // one gives a blank invoice.
    EXPECT_EQ(sales.getInvoiceByID(-3), nullptr);
    EXPECT_EQ(sales.getInvoiceByID(2)->invoiceID, 0);
    EXPECT_EQ(sales.getInvoicesBetweenDates(100, 100), QList{stored});
    // This invoice has no order date set, and a range that starts at 0 includes it.
    EXPECT_EQ(sales.getInvoicesBetweenDates(0, 99), QList{onDevice});
}

TEST_F(StudioSalesTest, TakesADueDateFromItsInvoicesOnly) {
    const InvoicePtr first = invoice(1, 20), second = invoice(2, 20), other = invoice(3, 21);
    sales.updateInvoiceColl({first, second, other});
    sales.removeInvoiceDueDateSession(make<Session>(20));
    EXPECT_EQ(first->dueDateSession->sessionID, Session::None);
    EXPECT_FALSE(second->includeDueDate);
    // Each invoice gets an empty session of its own; with a shared one, a later change to one due
    // date would show in the other.
    EXPECT_NE(first->dueDateSession.get(), second->dueDateSession.get());
    EXPECT_EQ(other->dueDateSession->sessionID, 21);
    EXPECT_TRUE(other->includeDueDate);
}

TEST_F(StudioSalesTest, SeesSessionsThatOverlap) {
    const auto session = [](int id, const char *start, const char *end) {
        const auto session = make<Session>(id);
        session->startDateTime = start;
        session->endDateTime = end;
        return session;
    };
    const SessionPtr booked = session(1, "1000", "1100");
    sales.updateSessionColl({booked});
    // Each case is held against the booked session from 1000 to 1100. Times are compared as
    // numbers, since as text 930 would come after 1000. One that starts at 1100 only touches the
    // end and doesn't conflict, a session doesn't conflict with itself (ID 1), and times that
    // aren't numbers never do.
    const struct {
        SessionPtr session;
        bool conflicts;
    } cases[] = {
        {session(2, "1030", "1130"), true},  {session(2, "930", "1030"), true},
        {session(2, "900", "1200"), true},   {session(2, "1010", "1020"), true},
        {session(2, "1100", "1200"), false}, {session(2, "1000", "1100"), false},
        {session(1, "1030", "1130"), false}, {session(2, "soon", "later"), false},
    };
    for (const auto &[session, conflicts] : cases)
        EXPECT_EQ(sales.checkConflictingSessions(session), conflicts) << session->startDateTime.toStdString();
    // A booked session of this type blocks nothing: the very case that conflicted above no longer
    // does.
    booked->primarySessionType->name = "Pickup";
    EXPECT_FALSE(sales.checkConflictingSessions(cases[0].session));
}

TEST_F(StudioSalesTest, CountsAClientWhoIsListedTwiceTwice) {
    const auto client = make<User>(1), version = make<User>(1);
    const auto session = make<Session>(5);
    session->customers = {client, make<User>(2), client};
    sales.updateSessionColl({make<Session>(4), session});
    // One result for each listing, so the same session comes back twice.
    EXPECT_EQ(sales.getSessionsForUser(client), (QList{session, session}));
    sales.updateSessionsWithUser(version);
    EXPECT_EQ(session->customers[2], version);
    // By now version is listed, yet the removal matches by ID and takes out both listings.
    sales.removeUserFromSession(client);
    EXPECT_EQ(idsOf(session->customers), QList{2});
}

TEST_F(StudioSalesTest, KnowsSessionTypesByName) {
    const auto portrait = make<SessionType>(3), baby = make<SessionType>(4);
    portrait->name = "Portrait";
    baby->parentID = 3;
    sales.updateSessionTypeColl({portrait, baby});
    EXPECT_EQ(sales.getChildrenSessionTypesByName("Portrait"), QList{baby});
    // An unknown name gives the types that have no parent.
    EXPECT_EQ(sales.getChildrenSessionTypesByName("Wedding"), QList{portrait});
    EXPECT_EQ(sales.getSessionTypeNameByID(9), "Default");
}

TEST_F(StudioSalesTest, AddsAmountsToTheCent) {
    const auto row = [](const char *name, double amount) {
        return std::make_shared<CustomerFinancial>(CustomerFinancial{.name = name, .amount = amount});
    };
    sales.updatePeopleWhoOweColl({row("Lee", 0.10), row("lee", 1), row("Lee", 120)});
    // Every row of exactly this name changes, so the third becomes 120.20 and lee stays at 1. In
    // binary 0.10 + 0.20 isn't exactly 0.30, so the first row passes only because the sum is
    // rounded to cents.
    sales.updateIndividualPeopleWhoOwe(row("Lee", 0.20));
    // Nobody of this name is listed, and no row is added.
    sales.updateIndividualPeopleWhoOwe(row("Kim", 5));
    EXPECT_EQ(sales.peopleWhoOwe->at(0)->amount, 0.30);
    EXPECT_EQ(sales.peopleWhoOwe->at(1)->amount, 1);
    // With true the amount is subtracted: 120.20 - 50.20 = 70.
    sales.updateIndividualPeopleWhoOwe(row("Lee", 50.20), true);
    EXPECT_EQ(sales.peopleWhoOwe->at(2)->amount, 70);
    EXPECT_EQ(sales.peopleWhoOwe->size(), 3);
}

TEST_F(StudioSalesTest, LeavesTheDefaultAccountAlone) {
    const auto old = make<Account>(3), chosen = make<Account>(4);
    old->paymentDefault = chosen->paymentDefault = true;
    sales.updateLedgerAccountColl({old, chosen});
    // This only takes the flag from the other accounts and sets none. Account 4 keeps its own;
    // naming 3 afterwards clears 4, and as 3 has already lost its flag, no default is left.
    sales.updateAccountPaymentDefault(4);
    EXPECT_EQ(sales.getPaymentDefaultAccount(), chosen);
    sales.updateAccountPaymentDefault(3);
    EXPECT_EQ(sales.getPaymentDefaultAccount(), nullptr);
}

TEST_F(StudioSalesTest, MatchesLedgerEntriesByTheirLocalIDWhenItIsPositive) {
    const auto known = make<LedgerEntry>(1, &LedgerEntry::localID, 6);
    const auto version = make<LedgerEntry>(2, &LedgerEntry::localID, 6);
    const auto other = make<LedgerEntry>(3, &LedgerEntry::localID, -6);
    sales.updateLedgerEntryColl({known});
    // The same positive localID makes version replace known although their IDs differ; other has
    // -6 and is appended.
    sales.addLedgerEntry({version, other});
    EXPECT_EQ(*sales.ledgerEntries, (QList{version, other}));
    sales.updateLedgerEntry(nullptr);
    sales.updateLedgerEntry(known);
    EXPECT_EQ(sales.ledgerEntries->size(), 3);
}
