/*
 * Keeps invoices, their payments in the ledger and their due date sessions consistent. An invoice
 * holds its payments, and a payment points back to it. When invoices are replaced or removed, the
 * old list is therefore copied first, and passOnPayments afterwards points the payments to the
 * current versions. Changes that begin at a ledger entry, a session or a customer go the other way
 * and are written into the invoices concerned.
 */
#include "stores/studio/StudioSales.h"

#include "stores/studio/Moment.h"

#include <QHash>

namespace {

// Session::None counts as no due date; removeInvoiceDueDateSession relies on that. The session
// pointer itself must not be null.
bool hasDueDate(const Invoice &invoice) {
    return invoice.dueDateSession->sessionID > Session::None;
}

bool isWithin(const QString &date, double start, double end) {
    const double moment = momentOf(date);
    // Both ends belong to the range.
    return start <= moment && moment <= end;
}

// The place of the ledger entry among the invoice's payments, where it may still have the device's ID.
int placeOfPayment(const Invoice &invoice, const LedgerEntry &entry) {
    const auto found = std::ranges::find_if(invoice.payments, [&](const LedgerEntryPtr &payment) {
        // An entry saved as 812 with localID -4 still finds its payment listed as -4. A localID of
        // 0 must not match, or it would find a payment whose entryID is 0.
        return payment->entryID == entry.entryID || (entry.localID != 0 && payment->entryID == entry.localID);
    });
    return found == invoice.payments.end() ? -1 : static_cast<int>(found - invoice.payments.begin());
}

} // namespace

void StudioSales::updateInvoiceColl(const QList<InvoicePtr> &records) {
    // Copied before the replacement: this keeps the old invoices alive until the payments have
    // been linked anew.
    const QList<InvoicePtr> before = *invoices;
    invoices.replaceAll(records);
    passOnPayments(before);
}

void StudioSales::updateInvoice(const InvoicePtr &invoice) {
    const QList<InvoicePtr> before = *invoices;
    invoices.update(invoice);
    passOnPayments(before);
}

void StudioSales::addInvoiceColl(const QList<InvoicePtr> &records) {
    for (const InvoicePtr &invoice : records)
        invoices.appendNew(invoice);
}

QList<InvoicePtr> StudioSales::getInvoicesBetweenDates(double start, double end) const {
    return invoices.where(
        [=](const InvoicePtr &invoice) { return isWithin(invoice->orderDate, start, end); });
}

void StudioSales::addLimitedInvoices(QList<InvoicePtr> records) {
    const QList<InvoicePtr> before = *invoices;
    for (const InvoicePtr &invoice : std::as_const(records)) {
        const int place = invoices.firstIndex(invoice);
        // Has to be read before putAt puts the new version there. An unknown invoice has no valid
        // place, and value then gives null.
        const InvoicePtr previous = invoices->value(place);
        invoices.putAt(place, invoice);

        // The place of the old due date, so that the new session can take it over; -1 when there
        // was none.
        const int dueDate =
            previous && hasDueDate(*previous) ? sessions.lastIndex(previous->dueDateSession) : -1;
        if (hasDueDate(*invoice))
            sessions.putAt(dueDate, invoice->dueDateSession);
        else
            sessions.removeAt(dueDate);

        // The old payments go first. With 7 and 8 before and 8 and 9 now, the ledger ends up with
        // 8 only once.
        if (previous)
            removePayments(*previous);
        ledgerEntries.appendAll(invoice->payments);
    }
    passOnPayments(before);
}

void StudioSales::removeLimitedInvoices(QList<InvoicePtr> records) {
    const QList<InvoicePtr> before = *invoices;
    for (const InvoicePtr &invoice : std::as_const(records)) {
        const int place = invoices.firstIndex(invoice);
        // The listed version is used from here on, since the session and payments to remove are
        // the ones it holds; the invoice passed in may differ.
        const InvoicePtr known = invoices->value(place);
        if (!known)
            continue;
        invoices.removeAt(place);
        if (hasDueDate(*known))
            sessions.removeAt(sessions.lastIndex(known->dueDateSession));
        removePayments(*known);
    }
    passOnPayments(before);
}

void StudioSales::removePayments(const Invoice &invoice) {
    for (const LedgerEntryPtr &payment : invoice.payments)
        ledgerEntries.removeAt(ledgerEntries.lastIndex(payment));
}

QList<InvoicePtr> StudioSales::invoicesDueAt(const Session &session) const {
    return invoices.where([id = session.sessionID](const InvoicePtr &invoice) {
        return invoice->dueDateSession->sessionID == id;
    });
}

void StudioSales::updateInvoiceDueDateSession(const SessionPtr &session) {
    for (const InvoicePtr &invoice : invoicesDueAt(*session))
        invoice->dueDateSession = session;
}

void StudioSales::removeInvoiceDueDateSession(const SessionPtr &session) {
    for (const InvoicePtr &invoice : invoicesDueAt(*session)) {
        // Each invoice gets a session of its own instead of a null, because hasDueDate and
        // invoicesDueAt read the ID without a check.
        invoice->dueDateSession = std::make_shared<Session>();
        invoice->dueDateSession->sessionID = Session::None;
        invoice->includeDueDate = false;
    }
}

void StudioSales::updateInvoicesWithUser(const UserPtr &user) {
    for (const InvoicePtr &invoice : *invoices)
        if (invoice->customer->userID == user->userID)
            invoice->setCustomer(user);
}

int StudioSales::getInvoiceCountForUser(const UserPtr &user) const {
    return static_cast<int>(std::ranges::count_if(
        *invoices, [&](const InvoicePtr &invoice) { return invoice->customer->userID == user->userID; }));
}

// Income and expenses have an invoice with the ID 0: that is none.
QList<InvoicePtr> StudioSales::invoicesOf(const LedgerEntry &entry) const {
    const int id = entry.invoice->invoiceID;
    return id == 0 ? QList<InvoicePtr>() : invoices.where(invoices.hasKey(id));
}

void StudioSales::refreshBalance(Invoice &invoice) const {
    // Without a source for the login settings, the defaults of a new Settings object apply.
    const SettingsPtr settings = getLoginSettings ? getLoginSettings() : std::make_shared<Settings>();
    invoice.balance = invoice.calcBalance(settings->includeSHWithSalesTax);
}

void StudioSales::deleteInvoiceWithLedgerEntry(const LedgerEntryPtr &entry) {
    for (const InvoicePtr &invoice : invoicesOf(*entry))
        if (const int place = placeOfPayment(*invoice, *entry); place >= 0) {
            invoice->payments.removeAt(place);
            // Comes after the change to the payments, so that the balance is calculated from the
            // new state. The ledger isn't touched here.
            refreshBalance(*invoice);
        }
}

void StudioSales::updateInvoiceWithLedgerEntry(const LedgerEntryPtr &entry) {
    for (const InvoicePtr &invoice : invoicesOf(*entry)) {
        const int place = placeOfPayment(*invoice, *entry);
        entry->invoice = invoice;
        if (place < 0)
            invoice->payments.append(entry);
        else
            invoice->payments.replace(place, entry);
        refreshBalance(*invoice);
    }
}

QList<LedgerEntryPtr> StudioSales::getLedgerEntriesBetweenDates(double start, double end, bool paymentsOnly) {
    // Links the whole ledger before filtering, so that the entries returned lead to the current
    // invoices.
    linkToInvoices(*ledgerEntries);
    return ledgerEntries.where([=](const LedgerEntryPtr &entry) {
        return isWithin(entry->dateOccurred, start, end) && (entry->forInvoice || !paymentsOnly);
    });
}

// A payment only points to its invoice. While the versions that were replaced are still there, it can tell
// which one that was.
void StudioSales::passOnPayments(const QList<InvoicePtr> &before) const {
    // The invoices' payments are added because they may be other objects than the ledger's
    // entries. One that comes up twice finds the same invoice again.
    QList<LedgerEntryPtr> entries = *ledgerEntries;
    for (const QList<InvoicePtr> &versions : {before, *invoices})
        for (const InvoicePtr &invoice : versions)
            entries += invoice->payments;
    linkToInvoices(entries);
}

void StudioSales::linkToInvoices(const QList<LedgerEntryPtr> &entries) const {
    QHash<int, InvoicePtr> known;
    for (const InvoicePtr &invoice : *invoices) {
        known.insert(invoice->localID, invoice); // as which a payment may still know it
        known.insert(invoice->invoiceID, invoice);
    }
    for (const LedgerEntryPtr &entry : entries) {
        const int id = entry->invoice->invoiceID;
        // A payment that still points to -5 finds the invoice now saved as 90, if its localID is
        // -5. The ID 0 isn't looked up, so invoices with localID 0 may overwrite each other under
        // that key.
        InvoicePtr invoice = id != 0 ? known.value(id) : nullptr;
        if (!invoice) {
            if (id == 0 || !entry->invoice.points())
                continue;
            // One that isn't cached any more may go, and then the payment would belong to nothing when it is
            // saved. Without its payments, the invoice doesn't hold in turn who holds it.
            invoice = std::make_shared<Invoice>(*entry->invoice.get());
            invoice->payments.clear();
            // Further payments of the same invoice then share this one copy.
            known.insert(id, invoice);
        }
        // An invoice that holds this very object is only pointed to, as owning it in return would
        // keep both alive for good. Otherwise the payment owns the invoice; that includes the copy
        // made above, whose payments are empty.
        if (invoice->payments.contains(entry))
            entry->invoice = invoice;
        else
            entry->invoice.own(invoice);
    }
}
