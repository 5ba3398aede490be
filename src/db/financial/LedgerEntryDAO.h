#pragma once

#include "db/TableDAO.h"

// The studio's books: payments and instalments of invoices, incomes and expenses. Entries come with their
// account, category, payment method, person and invoice. Times are milliseconds since 1970; both ends of a
// time frame belong to it.
struct LedgerEntryDAO : TableDAOOf<LedgerEntryDAO> {
    static TableDescription describe();

    // A time of 0 leaves that end open. Of the accounts or categories, -1 means any, and 0 those entries
    // whose account or category is missing or was deleted at the service.
    void getDataInTimeframe(const Studio &studio, qint64 from, qint64 to, int account = -1);
    void getDataInTimeframeForCategory(const Studio &studio, qint64 from, qint64 to, int category = -1);
    // No account at all means any.
    void getDataInTimeframeForAccounts(const Studio &studio, qint64 from, qint64 to,
                                       const QList<int> &accountIDs);
    // Money that came or went, by its date, and instalments that are due, by their deadline; of one client,
    // or with -1 of any.
    void getInvoicePaymentsInTimeframe(const Studio &studio, qint64 from, qint64 to, int clientID = -1);
    void getInvoicePaymentsDueInTimeframe(const Studio &studio, qint64 from, qint64 to, int clientID = -1);
    // A row for every contact: UserID, UserFirst, UserLast, and what came less what went as Total.
    void getTotalPaidByClientInTimeframe(const Studio &studio, qint64 from, qint64 to);
    // Both halves of a transfer between accounts, which the note describes.
    void getTransferCounterpart(const Studio &studio, const QString &fromAccount, const QString &toAccount,
                                const QString &identifier, double amount);
    // The payments and instalments of these invoices, in the order in which they were entered.
    void getLedgerEntriesForInvoices(const Studio &studio, const QList<int> &invoiceIDs);
    // Removes them; none where the ID is 0, which stands in all entries without an invoice.
    void deleteAllLedgerEntriesForInvoice(int invoiceID, const Studio &studio);
    // All that was ever paid on a sale, also what was deleted, under any of its IDs.
    void getLedgerEntriesOfInvoice(const Studio &studio, const QList<int> &invoiceIDs);
    // The payments with this time of sending or this date that went up or came within their sales and have no
    // ID of the service yet.
    void getUnnumberedPayments(const Studio &studio, qint64 sentOn, qint64 date);
    // For balances, a value that adds up what was booked under one account or category, which the column
    // holds: incomes less expenses, without the payments of invoices. It takes the studio's name, the ID and
    // a time frame, whose end doesn't belong to it.
    static QString bookedText(const char *idColumn);

private:
    void getOfKind(const char *operation, const Studio &studio, qint64 from, qint64 to, const char *idColumn,
                   const char *deletedOn, int id);
    void getPayments(const char *operation, const Studio &studio, const char *time, qint64 from, qint64 to,
                     bool instalments, int clientID);
};
