#include "dbCache/financial/LedgerEntryDbCache.h"

namespace {

constexpr std::pair<const char *, const char *> PaymentPlanColumns[] = {
    {"IsPaymentPlan", "INTEGER"}, {"PaymentPlanDeadline", "BIGINT"}, {"PaymentPlanNotifiedOn", "BIGINT"}};

} // namespace

void LedgerEntryDbCache::getDataInTimeframe(const StudioPtr &studio, qint64 from, qint64 to, int account,
                                            SelectCallback<Records> selectCallback) {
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

void LedgerEntryDbCache::addPaymentPlanFields(SelectCallback<bool> selectCallback) {
    const auto steps = [this]() -> Async<bool> {
        for (const auto &[name, type] : PaymentPlanColumns)
            try {
                dao().addColumn(name, type);
                co_await answer();
            } catch (const Fault &fault) {
                if (fault.answer.error.code != SqlError::ColumnExists)
                    throw;
            }
        co_return true;
    };
    read<bool>(steps, std::move(selectCallback));
}

Async<> LedgerEntryDbCache::writeReferredRows(const QueueItemPtr &item) {
    const auto sent =
        item->isFromServer ? std::static_pointer_cast<LedgerEntry>(item->prevObject.record()) : nullptr;
    return storePerson(recordIn(item), sent, nullptr, item->isFromServer);
}
