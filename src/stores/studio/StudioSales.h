#pragma once

#include "records/financial/Invoice.h"
#include "records/global/Settings.h"
#include "stores/studio/StudioBooks.h"
#include "stores/studio/StudioCalendar.h"

// The studio's invoices. Their due dates also stand among the sessions, and their payments in the ledger.
struct StudioSales : StudioCalendar, StudioBooks {
    RecordCollection<Invoice> invoices{*this, "invoices"};
    std::function<SettingsPtr()> getLoginSettings; // says whether shipping is taxed; without it, it is

    // Payments follow to the new version of their invoice.
    void updateInvoiceColl(const QList<InvoicePtr> &records);
    void updateInvoice(const InvoicePtr &invoice);
    FirstIndex<Invoice> getInvoiceIndex{invoices};
    // None for an invoice that only the device knows, a new one for an ID that isn't there.
    InvoicePtr getInvoiceByID(int id) const { return id < 0 ? nullptr : invoices.lastByIDOrNew(id); }
    bool checkInvoiceID(const InvoicePtr &invoice) const { return invoices.firstIndex(invoice) >= 0; }
    void addInvoiceColl(const QList<InvoicePtr> &records);
    // Both ends are milliseconds since 1970 and belong to the range.
    QList<InvoicePtr> getInvoicesBetweenDates(double start, double end) const;

    // A page of invoices takes its due dates and payments along.
    void addLimitedInvoices(QList<InvoicePtr> records);
    void removeLimitedInvoices(QList<InvoicePtr> records);

    void updateInvoiceDueDateSession(const SessionPtr &session);
    void removeInvoiceDueDateSession(const SessionPtr &session);
    void updateInvoicesWithUser(const UserPtr &user);
    int getInvoiceCountForUser(const UserPtr &user) const;

    // Bring the payment's invoice, and what is still owed on it, in step with a payment that was changed.
    void deleteInvoiceWithLedgerEntry(const LedgerEntryPtr &entry);
    void updateInvoiceWithLedgerEntry(const LedgerEntryPtr &entry);
    // The entries refer to the cached invoices from then on.
    QList<LedgerEntryPtr> getLedgerEntriesBetweenDates(double start, double end, bool paymentsOnly = false);

private:
    QList<InvoicePtr> invoicesDueAt(const Session &session) const;
    QList<InvoicePtr> invoicesOf(const LedgerEntry &entry) const;
    void removePayments(const Invoice &invoice);
    void refreshBalance(Invoice &invoice) const;
    void linkToInvoices(const QList<LedgerEntryPtr> &entries) const;
    void passOnPayments(const QList<InvoicePtr> &before) const;
};
