#pragma once

#include "db/TableDAO.h"

// The studio's sales, invoices and estimates alike, with their lines, sessions and employees. Times are
// milliseconds since 1970; both ends of a time frame belong to it.
struct InvoiceDAO : TableDAOOf<InvoiceDAO> {
    static TableDescription describe();

    // One more than the highest number in use.
    void getNextInvoiceNumber(const Studio &studio);
    void getInvoiceByNumber(int number, const Studio &studio);

    // For lists: the latest sales first, one page of them. A time of 0 leaves that end open; asking for
    // neither kind gives both.
    void getPageInTimeframe(const Studio &studio, qint64 from, qint64 to, int offset, int limit,
                            bool invoices, bool estimates);
    // A row for each of a sale's lines with each of its ledger entries, deleted ones included. A limit or
    // offset of -1 gives all rows. The count has no open ends.
    void getDataInTimeframe(const Studio &studio, qint64 from, qint64 to, int limit, int offset,
                            bool invoices = true, bool estimates = true);
    void getDataInTimeframeCount(const Studio &studio, qint64 from, qint64 to, bool invoices = true,
                                 bool estimates = true);

    void getCompleteDataInTimeframe(const Studio &studio, qint64 from, qint64 to);
    void getDataByClient(const Studio &studio, int customerID);
    void getDataByClientInTimeframe(const Studio &studio, int customerID, qint64 from, qint64 to);
    void getDataByClientIDListInTimeframe(const Studio &studio, const QList<int> &customerIDs, qint64 from,
                                          qint64 to);
    // A sale comes once for each link that matches. The time frame counts when both its ends are given.
    void getDataByEmployeeInTimeframe(const Studio &studio, int userID, qint64 from, qint64 to);
    void getInvoicesBySessionIDList(const Studio &studio, const QList<int> &sessionIDs);
    void getInvoicesByIDList(const Studio &studio, const QList<int> &invoiceIDs);

private:
    void getLinked(const char *operation, const Studio &studio, const char *links, const char *column,
                   const QList<int> &ids, const SearchFilter &filter = {});
};
