/*
 * Adds reads by timeframe and the search for a transfer's other side to what RecordCache offers,
 * and hooks into its writes. Results arrive through the callback that is passed in, not as return
 * values. LedgerCache is the base beneath RecordCache, which gives writeReferredRows access to the
 * protected storePerson.
 */
#pragma once

#include "db/financial/LedgerEntryDAO.h"
#include "dbCache/RecordCache.h"
#include "dbCache/financial/LedgerCache.h"
#include "records/financial/LedgerEntry.h"

// The studio's books. LedgerEntryDAO tells what each read finds.
class LedgerEntryDbCache : public RecordCache<LedgerEntry, LedgerEntryDAO, LedgerCache> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

    void getDataInTimeframe(const StudioPtr &studio, qint64 from, qint64 to, int account,
                            SelectCallback<Records> selectCallback);
    void getDataInTimeframeForCategory(const StudioPtr &studio, qint64 from, qint64 to, int category,
                                       SelectCallback<Records> selectCallback);
    void getDataInTimeframeForAccounts(const StudioPtr &studio, qint64 from, qint64 to,
                                       const QList<int> &accountIDs, SelectCallback<Records> selectCallback);
    void getInvoicePaymentsInTimeframe(const StudioPtr &studio, qint64 from, qint64 to,
                                       SelectCallback<Records> selectCallback);
    void getInvoicePaymentsByClientInTimeframe(const StudioPtr &studio, qint64 from, qint64 to, int clientID,
                                               SelectCallback<Records> selectCallback);
    void getInvoicePaymentsDueInTimeframe(const StudioPtr &studio, qint64 from, qint64 to,
                                          SelectCallback<Records> selectCallback);
    void getInvoicePaymentsDueByClientInTimeframe(const StudioPtr &studio, qint64 from, qint64 to,
                                                  int clientID, SelectCallback<Records> selectCallback);
    // Hands over the raw SqlAnswer instead of typed records, so the caller has to read the columns
    // itself.
    void getTotalPaidByClientInTimeframe(const StudioPtr &studio, qint64 from, qint64 to,
                                         SelectCallback<SqlAnswer> selectCallback);
    // Takes both accounts as strings, whereas the timeframe reads take integers.
    void getTransferCounterpart(const StudioPtr &studio, const QString &fromAccount, const QString &toAccount,
                                const QString &identifier, double amount,
                                SelectCallback<Records> selectCallback);
    // Adds the columns for payment plans to an older database. Answers when all are there.
    void addPaymentPlanFields(SelectCallback<bool> selectCallback);

protected:
    // Stores the payer, which has to happen before the entry itself is written, and sets localID
    // when the entry turns out to be a payment that is already here.
    Async<> writeReferredRows(const QueueItemPtr &item) override;
};
