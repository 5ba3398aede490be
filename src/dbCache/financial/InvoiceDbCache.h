#pragma once

#include "db/addressbook/UserDAO.h"
#include "db/calendar/SessionDAO.h"
#include "db/financial/InvoiceDAO.h"
#include "db/financial/LedgerEntryDAO.h"
#include "dbCache/RecordCache.h"
#include "dbCache/financial/LedgerCache.h"
#include "records/financial/Invoice.h"

// Invoices and estimates with everything that belongs to them. InvoiceDAO tells what each read finds.
//
// Payments are ledger entries. A save writes those that the invoice brings and never removes another: only a
// deletion takes money away.
class InvoiceDbCache : public RecordCache<Invoice, InvoiceDAO, LedgerCache> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

    // The next invoice that waits to be sent; after that ID, unless it is 0.
    using RecordCache::getDataNotSynched;
    void getDataNotSynched(const StudioPtr &studio, int afterID, SelectCallback<Records> selectCallback);

    // 0 when there is no invoice yet.
    void getNextInvoiceNumber(const StudioPtr &studio, SelectCallback<int> selectCallback);
    void getInvoiceByNumber(const StudioPtr &studio, int number, SelectCallback<Records> selectCallback);
    void getPageInTimeframe(const StudioPtr &studio, qint64 from, qint64 to, int offset, int limit,
                            bool invoices, bool estimates, SelectCallback<Records> selectCallback);
    void getDataInTimeframe(const StudioPtr &studio, qint64 from, qint64 to, int limit, int offset,
                            bool invoices, bool estimates, SelectCallback<SqlAnswer> selectCallback);
    void getDataInTimeframeCount(const StudioPtr &studio, qint64 from, qint64 to, bool invoices,
                                 bool estimates, SelectCallback<int> selectCallback);
    void getCompleteDataInTimeframe(const StudioPtr &studio, qint64 from, qint64 to,
                                    SelectCallback<Records> selectCallback);
    void getDataByClient(const StudioPtr &studio, int customerID, SelectCallback<Records> selectCallback);
    void getDataByClientInTimeframe(const StudioPtr &studio, int customerID, qint64 from, qint64 to,
                                    SelectCallback<Records> selectCallback);
    void getDataByClientIDListInTimeframe(const StudioPtr &studio, const QList<int> &customerIDs, qint64 from,
                                          qint64 to, SelectCallback<Records> selectCallback);
    void getDataByEmployeeInTimeframe(const StudioPtr &studio, int userID, qint64 from, qint64 to,
                                      SelectCallback<Records> selectCallback);
    void getInvoicesBySessionIDList(const StudioPtr &studio, const QList<int> &sessionIDs,
                                    SelectCallback<Records> selectCallback);
    void getInvoicesByIDList(const StudioPtr &studio, const QList<int> &invoiceIDs,
                             SelectCallback<Records> selectCallback);

protected:
    Async<> readOwnedRows(const RecordList &records) override;
    Async<> writeReferredRows(const QueueItemPtr &item) override;
    Async<> writeOwnedRows(const QueueItemPtr &item) override;
    Async<> deleteOwnedRows(const QueueItemPtr &item) override;
    void keepFault(const QueueItemPtr &item, const SqlAnswer &answer) override {
        recordIn(item)->dbError = faultReport(item, answer, "invoice");
    }

    Async<> noteWhole(RecordPtr record, Note note) override;
    QString sumWarning(const Record &record, bool keepsMine) const override;

private:
    Async<> readPayments(RecordList invoices);
    Async<> readCustomers(RecordList invoices);
    Async<> readDueDateSessions(RecordList invoices);
    Async<> storePayments(InvoicePtr invoice, InvoicePtr previous);
    // `answered` is the version that was sent, when the sale is the answer to it.
    Async<> storeServicesPayments(InvoicePtr invoice, InvoicePtr answered);
    // Those of a sale that was deleted at the service.
    Async<> deletePayments(RecordList payments, qint64 deletedOn);
    // A sale that was deleted here lives on when a payment comes that its deleter has never seen.
    Async<> takeDeletionBack(InvoicePtr invoice, QList<RecordPtr> payments);

    bool m_owesPayments = false; // the sale that comes lives on with payments that the service doesn't have
    std::unique_ptr<LedgerEntryDAO> m_ledgerEntryDAO;
    std::unique_ptr<UserDAO> m_userDAO;
    std::unique_ptr<SessionDAO> m_sessionDAO;
};
