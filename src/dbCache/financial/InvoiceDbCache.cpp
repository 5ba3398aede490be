#include "dbCache/financial/InvoiceDbCache.h"

#include "records/addressbook/User.h"
#include "records/calendar/Session.h"
#include "records/financial/LedgerEntry.h"
#include "records/financial/LedgerPerson.h"

// Reads

void InvoiceDbCache::getDataNotSynched(const StudioPtr &studio, int afterID,
                                       SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getDataNotSynched(*studio, afterID); }, typed(selectCallback));
}

void InvoiceDbCache::getNextInvoiceNumber(const StudioPtr &studio, SelectCallback<int> selectCallback) {
    readCount([=, this] { dao().getNextInvoiceNumber(*studio); }, std::move(selectCallback));
}

void InvoiceDbCache::getInvoiceByNumber(const StudioPtr &studio, int number,
                                        SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getInvoiceByNumber(number, *studio); }, typed(selectCallback));
}

void InvoiceDbCache::getPageInTimeframe(const StudioPtr &studio, qint64 from, qint64 to, int offset,
                                        int limit, bool invoices, bool estimates,
                                        SelectCallback<Records> selectCallback) {
    readRecords(
        [=, this] { dao().getPageInTimeframe(*studio, from, to, offset, limit, invoices, estimates); },
        typed(selectCallback));
}

void InvoiceDbCache::getDataInTimeframe(const StudioPtr &studio, qint64 from, qint64 to, int limit,
                                        int offset, bool invoices, bool estimates,
                                        SelectCallback<SqlAnswer> selectCallback) {
    readAnswer([=, this] { dao().getDataInTimeframe(*studio, from, to, limit, offset, invoices, estimates); },
               std::move(selectCallback));
}

void InvoiceDbCache::getDataInTimeframeCount(const StudioPtr &studio, qint64 from, qint64 to, bool invoices,
                                             bool estimates, SelectCallback<int> selectCallback) {
    readCount([=, this] { dao().getDataInTimeframeCount(*studio, from, to, invoices, estimates); },
              std::move(selectCallback));
}

void InvoiceDbCache::getCompleteDataInTimeframe(const StudioPtr &studio, qint64 from, qint64 to,
                                                SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getCompleteDataInTimeframe(*studio, from, to); }, typed(selectCallback));
}

void InvoiceDbCache::getDataByClient(const StudioPtr &studio, int customerID,
                                     SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getDataByClient(*studio, customerID); }, typed(selectCallback));
}

void InvoiceDbCache::getDataByClientInTimeframe(const StudioPtr &studio, int customerID, qint64 from,
                                                qint64 to, SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getDataByClientInTimeframe(*studio, customerID, from, to); },
                typed(selectCallback));
}

void InvoiceDbCache::getDataByClientIDListInTimeframe(const StudioPtr &studio, const QList<int> &customerIDs,
                                                      qint64 from, qint64 to,
                                                      SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getDataByClientIDListInTimeframe(*studio, customerIDs, from, to); },
                typed(selectCallback));
}

void InvoiceDbCache::getDataByEmployeeInTimeframe(const StudioPtr &studio, int userID, qint64 from, qint64 to,
                                                  SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getDataByEmployeeInTimeframe(*studio, userID, from, to); },
                typed(selectCallback));
}

void InvoiceDbCache::getInvoicesBySessionIDList(const StudioPtr &studio, const QList<int> &sessionIDs,
                                                SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getInvoicesBySessionIDList(*studio, sessionIDs); }, typed(selectCallback));
}

void InvoiceDbCache::getInvoicesByIDList(const StudioPtr &studio, const QList<int> &invoiceIDs,
                                         SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getInvoicesByIDList(*studio, invoiceIDs); }, typed(selectCallback));
}

// What belongs to an invoice

Async<> InvoiceDbCache::readOwnedRows(const RecordList &records) {
    const RecordList invoices = records;
    co_await RecordCache::readOwnedRows(invoices);
    co_await readPayments(invoices);
    co_await readCustomers(invoices);
    co_await readDueDateSessions(invoices);
}

Async<> InvoiceDbCache::readPayments(RecordList invoices) {
    QHash<int, InvoicePtr> byID;
    for (const RecordPtr &record : invoices) {
        const auto invoice = std::static_pointer_cast<Invoice>(record);
        invoice->payments.clear();
        byID.insert(invoice->invoiceID, invoice);
    }
    connected(m_ledgerEntryDAO).getLedgerEntriesForInvoices(*defaultStudio, byID.keys());
    const SqlAnswer found = co_await answer();
    for (const LedgerEntryPtr &payment : recordsOf<LedgerEntry>(found.rows.get())) {
        const InvoicePtr invoice = byID.value(payment->invoice->invoiceID);
        payment->invoice = std::weak_ptr(invoice);
        invoice->payments.append(payment);
    }
    // Some reads find a sale several times.
    for (const RecordPtr &record : invoices) {
        const auto invoice = std::static_pointer_cast<Invoice>(record);
        invoice->payments = byID.value(invoice->invoiceID)->payments;
    }
}

Async<> InvoiceDbCache::readCustomers(RecordList invoices) {
    QList<int> ids;
    for (const RecordPtr &invoice : invoices)
        ids.append(std::static_pointer_cast<Invoice>(invoice)->customer->userID);
    const auto anyone = std::make_shared<User>();
    const auto customers = co_await recordsWithIDs(connected(m_userDAO), anyone, ids);
    for (const RecordPtr &record : invoices) {
        const auto invoice = std::static_pointer_cast<Invoice>(record);
        const RecordPtr known = customers.value(invoice->customer->userID);
        invoice->setCustomer(known ? std::static_pointer_cast<User>(known) : invoice->customer.get());
    }
}

Async<> InvoiceDbCache::readDueDateSessions(RecordList invoices) {
    QList<int> ids;
    for (const RecordPtr &invoice : invoices)
        if (const int id = std::static_pointer_cast<Invoice>(invoice)->dueDateSession->sessionID; id != 0)
            ids.append(id);
    if (ids.isEmpty())
        co_return;
    const auto any = std::make_shared<Session>();
    const auto sessions = co_await recordsWithIDs(connected(m_sessionDAO), any, ids);
    for (const RecordPtr &record : invoices) {
        const auto invoice = std::static_pointer_cast<Invoice>(record);
        if (const RecordPtr known = sessions.value(invoice->dueDateSession->sessionID))
            invoice->dueDateSession = std::static_pointer_cast<Session>(known);
    }
}

Async<> InvoiceDbCache::writeReferredRows(const QueueItemPtr &item) {
    if (!item->isFromServer)
        return {};
    const InvoicePtr invoice = recordIn(item);
    const auto sent = std::static_pointer_cast<Invoice>(item->prevObject.record());
    if (sent && sent != invoice)
        invoice->recognise(*sent);
    // As they came: the invoice itself may yet take over the stored ones.
    return storePayments(invoice, sent, true);
}

Async<> InvoiceDbCache::writeOwnedRows(const QueueItemPtr &item) {
    const QueueItemPtr written = item;
    if (written->action == QueueItem::DeleteConst) {
        co_await deleteOwnedRows(written);
        co_return;
    }
    const InvoicePtr invoice = recordIn(written);
    co_await writeDescribedRows(dao(), invoice, written->isFromServer);
    const auto read = std::static_pointer_cast<Invoice>(written->prevObject.record());
    if (!written->isFromServer)
        co_await storePayments(invoice, read, false);
}

Async<> InvoiceDbCache::storePayments(InvoicePtr invoice, InvoicePtr previous, bool isFromServer) {
    LedgerEntryDAO &entries = connected(m_ledgerEntryDAO);
    const QList<LedgerEntryPtr> payments = invoice->payments;
    QList<RecordPtr> known;
    if (previous)
        known = {previous->payments.begin(), previous->payments.end()};
    for (const LedgerEntryPtr &payment : payments) {
        payment->forInvoice = true;
        payment->invoice = std::weak_ptr(invoice);
        const auto before = std::static_pointer_cast<LedgerEntry>(payment->versionIn(known));
        const LedgerEntryPtr sent = isFromServer ? before : nullptr;
        co_await storePerson(payment, sent, invoice->customer, isFromServer);
        co_await store(entries, payment, before, isFromServer);
    }
}

Async<> InvoiceDbCache::deleteOwnedRows(const QueueItemPtr &item) {
    const InvoicePtr invoice = recordIn(item);
    const bool isFromServer = item->isFromServer;
    co_await deleteDescribedRows(dao(), invoice->invoiceID, false);
    const QList<LedgerEntryPtr> payments = invoice->payments;
    for (const LedgerEntryPtr &payment : payments) {
        if (payment->localDeletedOn == 0)
            payment->localDeletedOn = invoice->localDeletedOn;
        co_await storeDeletion(connected(m_ledgerEntryDAO), payment, isFromServer);
    }
}
