/*
 * Reads and writes invoices and estimates together with their payments, customers and due-date
 * sessions. Reads go through the DAO, and readOwnedRows() then fills in what belongs to each sale.
 * For a sale from the service, writeReferredRows() merges the payments before the sale is stored,
 * and writeOwnedRows() afterwards uses m_owesPayments, which that merge has set, to decide whether
 * the sale must go up again. Sales saved on the device store their payments in writeOwnedRows()
 * instead. Deleting a sale stamps its payments with the same time, by which takeDeletionBack()
 * later recognizes them.
 */
#include "dbCache/financial/InvoiceDbCache.h"

#include "records/addressbook/User.h"
#include "records/calendar/Session.h"
#include "records/financial/LedgerEntry.h"
#include "records/financial/LedgerPerson.h"

// Reads

void InvoiceDbCache::getDataNotSynched(const StudioPtr &studio, int afterID,
                                       SelectCallback<Records> selectCallback) {
    // The lambda owns copies of its arguments, so it stays usable after the caller's references
    // have ended. This holds for all the reads below.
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
    // The callback gets the raw answer instead of Invoice records, so it isn't wrapped by typed().
    // Mind the arguments: limit comes before offset here, but after it in getPageInTimeframe().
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

namespace {

QString nameOf(const Invoice &sale) {
    return QStringLiteral("%1 %2")
        .arg(sale.estimate ? QStringLiteral("Estimate") : QStringLiteral("Invoice"))
        .arg(sale.invoiceNumber);
}

} // namespace

QString InvoiceDbCache::sumWarning(const Record &record, bool keepsMine) const {
    // The record must be an Invoice, as the cast isn't checked. For an estimate with number 12 the
    // text starts with "Estimate 12 was changed on another device".
    return QStringLiteral(
               "%1 was changed on another device, too: please check its lines and total, which are "
               "now those of %2 device.")
        .arg(nameOf(static_cast<const Invoice &>(record)),
             keepsMine ? QStringLiteral("this") : QStringLiteral("the other"));
}

// Rows that belong to an invoice

Async<> InvoiceDbCache::readOwnedRows(const RecordList &records) {
    // The copy keeps the list alive across the waits below, which a reference parameter wouldn't
    // do.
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
        // Payments are appended further down, so without clearing them a second read of the same
        // object would double them.
        invoice->payments.clear();
        byID.insert(invoice->invoiceID, invoice);
    }
    connected(m_ledgerEntryDAO).getLedgerEntriesForInvoices(*defaultStudio, byID.keys());
    const SqlAnswer found = co_await answer();
    for (const LedgerEntryPtr &payment : recordsOf<LedgerEntry>(found.rows.get())) {
        const InvoicePtr invoice = byID.value(payment->invoice->invoiceID);
        // The invoice owns its payments, so the way back is weak; two owning pointers would keep
        // both alive for good.
        payment->invoice = std::weak_ptr(invoice);
        invoice->payments.append(payment);
    }
    // Some reads give a sale several times.
    for (const RecordPtr &record : invoices) {
        const auto invoice = std::static_pointer_cast<Invoice>(record);
        // If sale 8 occurs twice in the list, byID holds only the last object and only that one
        // got payments. The others take over its list here.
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
        // A customer who isn't found stays the object that the invoice already had, with at least
        // its ID. Invoices with the same customer share one User object.
        invoice->setCustomer(known ? std::static_pointer_cast<User>(known) : invoice->customer.get());
    }
}

Async<> InvoiceDbCache::readDueDateSessions(RecordList invoices) {
    QList<int> ids;
    for (const RecordPtr &invoice : invoices)
        if (const int id = std::static_pointer_cast<Invoice>(invoice)->dueDateSession->sessionID; id != 0)
            ids.append(id);
    // Session ID 0 means that the sale has no due-date session. If that is true of all of them,
    // there is nothing to ask for.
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

Async<> InvoiceDbCache::noteWhole(RecordPtr record, Note note) {
    // Copied before the first wait, so that the loop doesn't depend on the record's list staying
    // unchanged meanwhile.
    const QList<LedgerEntryPtr> payments = static_cast<const Invoice &>(*record).payments;
    co_await (this->*note)(dao(), record);
    for (const LedgerEntryPtr &payment : payments)
        co_await (this->*note)(connected(m_ledgerEntryDAO), payment);
}

Async<> InvoiceDbCache::writeReferredRows(const QueueItemPtr &item) {
    if (!item->isFromServer)
        return {};
    // Before the invoice itself is stored, for that may replace its payments by the stored ones.
    return storeServicesPayments(recordIn(item),
                                 std::static_pointer_cast<Invoice>(item->prevObject.record()));
}

Async<> InvoiceDbCache::storeServicesPayments(InvoicePtr invoice, InvoicePtr answered) {
    m_owesPayments = false;
    LedgerEntryDAO &entries = connected(m_ledgerEntryDAO);
    // Payments may still be stored under the ID that the sale had before its upload. With
    // invoiceID 812 and localID -5, both 812 and -5 are searched.
    QList<int> ids{invoice->invoiceID, invoice->localID};
    ids.removeAll(0); // entries that belong to no sale have that one
    entries.getLedgerEntriesOfInvoice(*defaultStudio, ids);
    const SqlAnswer found = co_await answer();
    QList<RecordPtr> rows;
    for (const LedgerEntryPtr &row : recordsOf<LedgerEntry>(found.rows.get()))
        rows.append(row);
    // The sale counts as deleted if the service says so, or if the version that was sent had been
    // deleted here. Its stored payments are then deleted, and those that came with the copy aren't
    // stored.
    const qint64 deletedOn =
        std::max(invoice->deletedOn, answered && answered != invoice ? answered->localDeletedOn : 0);
    if (deletedOn != 0) {
        co_await deletePayments(rows, deletedOn);
        co_return;
    }

    // Payments are known again as they were sent, else as they are stored. Instalments never go up.
    QList<RecordPtr> ours;
    QList<RecordPtr> living; // those of them that aren't deleted by now
    for (const RecordPtr &row : std::as_const(rows)) {
        if (static_cast<const LedgerEntry &>(*row).paymentPlan)
            continue;
        // With an answer to an upload, the sent version is looked up among the payments of the
        // sale that went up; otherwise sentVersion() is asked. If neither knows the payment, the
        // stored row stands in for it.
        RecordPtr sent;
        if (!answered)
            sent = co_await sentVersion(*row);
        else if (const auto payment = std::ranges::find(answered->payments, row->getID(), &Record::getID);
                 payment != answered->payments.end())
            sent = *payment;
        ours.append(sent ? sent : row);
        if (!row->isDeleted())
            living.append(ours.last());
    }
    const QList<LedgerEntryPtr> payments = invoice->payments;
    // versions runs parallel to payments: versions[i] is our version of payments[i], or null if
    // the payment is new to this device.
    const QList<RecordPtr> versions = Record::knownAgain({payments.begin(), payments.end()}, ours);
    // What a backup has brought goes up with its sale, also where the service's later version of that counts.
    m_owesPayments = std::ranges::any_of(living, [&](const RecordPtr &payment) {
        return payment->getID() < 0 && payment->lastSentSynch == Record::SentSometime &&
               !versions.contains(payment) && waitsToBeSent(entries, *payment);
    });
    // A null means that somebody else has entered a payment, which outweighs a deletion of the
    // sale that was made here.
    if (versions.contains(nullptr))
        co_await takeDeletionBack(invoice, rows);
    for (qsizetype i = 0; i < payments.size(); ++i) {
        const LedgerEntryPtr &payment = payments[i];
        const auto known = std::static_pointer_cast<LedgerEntry>(versions[i]);
        const int key = known ? known->entryID : 0;
        payment->forInvoice = true;
        payment->invoice = std::weak_ptr(invoice);
        // If payment 40 is recognized as our -3, localID becomes -3 and links the service's ID
        // with the one given here. In all other cases it is 0.
        payment->localID = payment->entryID > 0 && key < 0 ? key : 0;
        if (payment->entryID <= 0) {
            // A payment that came without an ID of the service takes the key of our version, or 0
            // if there is none.
            payment->entryID = key;
            if (!known) // it will come again
                payment->lastSentSynch = std::max(payment->lastSentSynch, Record::SentSometime);
        }
        // A new payment that comes back was received as it was sent.
        const bool isAnswered = known && !rows.contains(known) && (answered || key < 0) &&
                                known->lastSentSynch != Record::SentSometime;
        const auto before = isAnswered ? known : nullptr;
        co_await storePerson(payment, before, known, invoice->customer, true);
        co_await store(entries, payment, before, true);
    }
}

Async<> InvoiceDbCache::deletePayments(RecordList payments, qint64 deletedOn) {
    for (const RecordPtr &payment : payments) {
        const bool isInstalment = static_cast<const LedgerEntry &>(*payment).paymentPlan;
        // A negative ID and no sending time mark a payment that exists only on this device. It
        // survives the sale's deletion, but an instalment doesn't.
        if (payment->getID() < 0 && payment->lastSentSynch == 0 && !isInstalment)
            continue; // money of which the sale's deleter can't know
        // The later time wins: a payment already deleted at 700 stays at 700 if the sale was
        // deleted at 500.
        payment->deletedOn = std::max(payment->deletedOn, deletedOn);
        // Raised to the time of the last edit here, so that the deletion doesn't look older than
        // that edit.
        payment->serviceModifiedOn() = std::max(payment->serviceModifiedOn(), payment->localModifiedOn);
        co_await storeDeletion(connected(m_ledgerEntryDAO), payment, true);
    }
}

Async<> InvoiceDbCache::takeDeletionBack(InvoicePtr invoice, QList<RecordPtr> payments) {
    // The sale may still be stored under its negative ID if this is the answer to its first
    // upload, hence the second search.
    RecordPtr sale = co_await storedRecord(dao(), *invoice, invoice->invoiceID);
    if (!sale && invoice->localID < 0) // this is the answer to its upload
        sale = co_await storedRecord(dao(), *invoice, invoice->localID);
    const qint64 deletedOn = sale ? sale->localDeletedOn : 0;
    if (deletedOn == 0)
        co_return;
    co_await forgetEdits(dao(), sale);
    // deleteOwnedRows() gave the sale's time to the payments that it deleted. If the sale was
    // deleted at 900, payments with 900 come back, while one deleted on its own at 600 stays
    // deleted.
    for (const RecordPtr &payment : std::as_const(payments))
        if (payment->localDeletedOn == deletedOn) {
            // A restored payment with a negative ID has no ID of the service yet, so the sale must
            // go up once more to take it along.
            m_owesPayments = m_owesPayments || payment->getID() < 0;
            co_await forgetEdits(connected(m_ledgerEntryDAO), payment);
        }
    m_warning = QStringLiteral("%1 wasn't deleted, since somebody has entered a payment on it meanwhile.")
                    .arg(nameOf(*invoice));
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
    // Payments of a copy from the service were stored by writeReferredRows() already. What remains
    // is to mark the sale as edited if it owes the service a payment, unless it waits to be sent
    // anyway.
    if (!written->isFromServer)
        co_await storePayments(invoice, read);
    else if (m_owesPayments && !waitsToBeSent(dao(), *invoice))
        co_await markEdited(invoice->invoiceID);
}

Async<> InvoiceDbCache::storePayments(InvoicePtr invoice, InvoicePtr previous) {
    const QList<LedgerEntryPtr> payments = invoice->payments;
    const QList<LedgerEntryPtr> known = previous ? previous->payments : QList<LedgerEntryPtr>();
    for (const LedgerEntryPtr &payment : payments) {
        // A new payment never matches a previous one, even if their IDs are equal; it is always
        // written.
        const auto read = std::ranges::find_if(known, [&](const LedgerEntryPtr &other) {
            return !payment->isNew() && other->entryID == payment->entryID;
        });
        const LedgerEntryPtr version = read == known.end() ? nullptr : *read;
        // An unchanged payment isn't written: it would count as edited, and undo what others have corrected
        // or deleted since.
        if (version && version != payment && payment->isLike(*version))
            continue;
        payment->forInvoice = true;
        payment->invoice = std::weak_ptr(invoice);
        co_await storePerson(payment, nullptr, nullptr, invoice->customer, false);
        co_await store(connected(m_ledgerEntryDAO), payment, version, false);
    }
}

Async<> InvoiceDbCache::deleteOwnedRows(const QueueItemPtr &item) {
    // Everything needed from the item is taken before the first wait, as the item is only a
    // reference here.
    const InvoicePtr invoice = recordIn(item);
    const bool isFromServer = item->isFromServer;
    co_await deleteDescribedRows(dao(), invoice->invoiceID, false);
    const QList<LedgerEntryPtr> payments = invoice->payments;
    for (const LedgerEntryPtr &payment : payments) {
        // A payment that was deleted earlier keeps its own time, which keeps it apart from those
        // that go with the sale.
        if (payment->localDeletedOn == 0)
            payment->localDeletedOn = invoice->localDeletedOn;
        co_await storeDeletion(connected(m_ledgerEntryDAO), payment, isFromServer);
    }
}
