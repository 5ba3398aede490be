/*
 * Runs the ledger's queries and readies an entry for its write. Each read wraps one DAO call in a
 * lambda and hands it to readRecords, or to readAnswer where the caller gets the raw SqlAnswer. On
 * a write, writeReferredRows first looks for the row that already stands for an entry from the
 * service, then lets storePerson settle the payer.
 */
#include "dbCache/financial/LedgerEntryDbCache.h"

void LedgerEntryDbCache::getDataInTimeframe(const StudioPtr &studio, qint64 from, qint64 to, int account,
                                            SelectCallback<Records> selectCallback) {
    // The lambda copies the studio and the range, so it stays valid even when it runs after the
    // caller's references are gone.
    readRecords([=, this] { dao().getDataInTimeframe(*studio, from, to, account); }, typed(selectCallback));
}

void LedgerEntryDbCache::getDataInTimeframeForCategory(const StudioPtr &studio, qint64 from, qint64 to,
                                                       int category, SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getDataInTimeframeForCategory(*studio, from, to, category); },
                typed(selectCallback));
}

void LedgerEntryDbCache::getDataInTimeframeForAccounts(const StudioPtr &studio, qint64 from, qint64 to,
                                                       const QList<int> &accountIDs,
                                                       SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getDataInTimeframeForAccounts(*studio, from, to, accountIDs); },
                typed(selectCallback));
}

void LedgerEntryDbCache::getInvoicePaymentsInTimeframe(const StudioPtr &studio, qint64 from, qint64 to,
                                                       SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getInvoicePaymentsInTimeframe(*studio, from, to); }, typed(selectCallback));
}

void LedgerEntryDbCache::getInvoicePaymentsByClientInTimeframe(const StudioPtr &studio, qint64 from,
                                                               qint64 to, int clientID,
                                                               SelectCallback<Records> selectCallback) {
    // The same DAO method serves the read for all clients; here the client is passed as well.
    readRecords([=, this] { dao().getInvoicePaymentsInTimeframe(*studio, from, to, clientID); },
                typed(selectCallback));
}

void LedgerEntryDbCache::getInvoicePaymentsDueInTimeframe(const StudioPtr &studio, qint64 from, qint64 to,
                                                          SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getInvoicePaymentsDueInTimeframe(*studio, from, to); },
                typed(selectCallback));
}

void LedgerEntryDbCache::getInvoicePaymentsDueByClientInTimeframe(const StudioPtr &studio, qint64 from,
                                                                  qint64 to, int clientID,
                                                                  SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getInvoicePaymentsDueInTimeframe(*studio, from, to, clientID); },
                typed(selectCallback));
}

void LedgerEntryDbCache::getTransferCounterpart(const StudioPtr &studio, const QString &fromAccount,
                                                const QString &toAccount, const QString &identifier,
                                                double amount, SelectCallback<Records> selectCallback) {
    readRecords(
        [=, this] { dao().getTransferCounterpart(*studio, fromAccount, toAccount, identifier, amount); },
        typed(selectCallback));
}

void LedgerEntryDbCache::getTotalPaidByClientInTimeframe(const StudioPtr &studio, qint64 from, qint64 to,
                                                         SelectCallback<SqlAnswer> selectCallback) {
    readAnswer([=, this] { dao().getTotalPaidByClientInTimeframe(*studio, from, to); },
               std::move(selectCallback));
}

// Entries that are already stored read 0 in all three columns, since SQL fills a new column with
// its default.
void LedgerEntryDbCache::addPaymentPlanFields(SelectCallback<bool> selectCallback) {
    addColumns({{"IsPaymentPlan", "INTEGER DEFAULT 0"},
                {"PaymentPlanDeadline", "BIGINT DEFAULT 0"},
                {"PaymentPlanNotifiedOn", "BIGINT DEFAULT 0"}},
               std::move(selectCallback));
}

// An entry saved on this device skips the search, so `sent` and `known` stay null. The answer to
// an upload needs none either, because the version that was sent is the known one.
Async<> LedgerEntryDbCache::writeReferredRows(const QueueItemPtr &item) {
    const LedgerEntryPtr entry = recordIn(item);
    const bool isFromServer = item->isFromServer;
    const auto sent =
        isFromServer ? std::static_pointer_cast<LedgerEntry>(item->prevObject.record()) : nullptr;
    LedgerEntryPtr known = sent;
    // The entry came by itself, so its row is looked for by ID and then among the payments that
    // have no ID from the service.
    if (isFromServer && !sent) {
        dao().getItemByID(entry->entryID, *defaultStudio);
        // answer() takes no argument and goes by the order of the calls, so this one is kept
        // before the next query is issued.
        const RequestLine::Answer same = answer();
        // A dateOccurred that isn't a number makes the search use 0, which toLongLong returns on
        // failure.
        dao().getUnnumberedPayments(*defaultStudio, entry->lastSentSynch, entry->dateOccurred.toLongLong());
        const SqlAnswer unnumbered = co_await answer(), found = co_await same;
        if (found.rows)
            known = recordsOf<LedgerEntry>(found.rows.get()).first();
        // A payment that came within its sale may not have told its ID.
        const auto payments = recordsOf<LedgerEntry>(unnumbered.rows.get());
        // One entry goes in, so first() is its match, or null when no payment fits. Entries
        // without forInvoice are never matched this way.
        const RecordPtr payment =
            entry->forInvoice ? Record::knownAgain({entry}, {payments.begin(), payments.end()}).first()
                              : nullptr;
        // A row found by ID gives way to the payment only if wasMadeWith confirms the match;
        // without such a row the match is enough.
        if (payment && (!known || entry->wasMadeWith(*payment))) {
            known = std::static_pointer_cast<LedgerEntry>(payment);
            // Ties the entry to the row that stands here: if entry 812 matches a payment stored as
            // -5, localID becomes -5.
            entry->localID = known->entryID;
        }
    }
    // `known` lets storePerson keep the stored person when the service sends only the same name.
    // There is no client to fall back on, so a new person without a chosen user gets no row.
    co_await storePerson(entry, sent, known, nullptr, isFromServer);
}
