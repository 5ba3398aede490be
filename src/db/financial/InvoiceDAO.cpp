/*
 * Describes how a sale is stored with its employees, sessions and product lines, and builds the
 * queries that find sales. Searches put together a SearchFilter, whose condition and values have
 * to grow in the same order, and pass it to getLive, getLinked or a query over the joined tables.
 * The studio's values go before the filter's, since the live condition stands first in the text.
 * Estimates share the table with invoices, and queries that don't call addKinds return both.
 */
#include "db/financial/InvoiceDAO.h"

#include "db/calendar/SessionDAO.h"
#include "db/financial/InvoiceProductDAO.h"
#include "records/calendar/Session.h"
#include "records/financial/Invoice.h"

namespace {

// A database from the service may hold the dates as texts.
const QString Date = QStringLiteral("CAST(tblinvoices.OrderDate AS INTEGER)");

SqlValue dueDate(const Record &record) {
    const QString &date = static_cast<const Invoice &>(record).dueDate;
    // An empty due date is stored as the number 0 rather than as an empty text.
    return date.isEmpty() ? SqlValue(0) : date;
}

SqlValue dueDateSession(const Record &record) {
    const int id = static_cast<const Invoice &>(record).dueDateSession->sessionID;
    // Session::None means no session in the record, and the table has 0 for that.
    return id == Session::None ? 0 : id;
}

SearchFilter between(qint64 from, qint64 to) {
    // Both bounds apply as they are, so a 0 here is a real time and not an open end as in
    // openBetween.
    return {QStringLiteral(" AND %1 BETWEEN ? AND ?").arg(Date), {from, to}};
}

SearchFilter openBetween(qint64 from, qint64 to) {
    SearchFilter filter;
    // A bound above 0 adds its own comparison and value, in step. From 1000 to 0 gives just >= ?
    // with 1000, while 0 and 0 give an empty filter that lets all times through. Negative bounds
    // count as open, too.
    for (const auto &[bound, comparison] : {std::pair(from, " >= ?"), std::pair(to, " <= ?")})
        if (bound > 0) {
            filter.condition += QLatin1String(" AND ") + Date + QLatin1String(comparison);
            filter.values += QList<SqlValue>{bound};
        }
    return filter;
}

void addKinds(SearchFilter &filter, bool invoices, bool estimates) {
    // Where exactly one flag is set, estimates alone is the value to compare with: true finds
    // estimates, false finds invoices.
    if (invoices != estimates) {
        filter.condition += QLatin1String(" AND tblinvoices.InvoiceIsEstimate = ?");
        filter.values += QList<SqlValue>{estimates};
    }
}

void addPage(SearchFilter &filter, int limit, int offset) {
    // LIMIT has to close the statement, after any ORDER BY, so this is called last. A condition
    // added later would break the SQL.
    filter.condition += QLatin1String(" LIMIT ? OFFSET ?");
    filter.values += QList<SqlValue>{limit};
    filter.values += QList<SqlValue>{offset};
}

SearchFilter oneOf(const char *column, const QList<int> &ids) {
    // The whole list travels as one value, so the text stays the same however many keys there are.
    return {QLatin1String(" AND ") + sql::isIn(QLatin1String(column)), {sql::list(ids)}};
}

// LEFT JOIN keeps sales that have no customer, line or ledger entry. Lines and entries multiply: 2
// lines and 3 entries make 6 rows, and a sale with neither still makes 1.
const QString Joined = QStringLiteral(
    "FROM main.tblinvoices LEFT JOIN main.tblusers ON tblusers.UserID = tblinvoices.CustomerID"
    " LEFT JOIN main.jtblinvoiceproduct ON jtblinvoiceproduct.InvoiceID = tblinvoices.InvoiceID"
    " LEFT JOIN main.tblledgerentries ON tblledgerentries.InvoiceID = tblinvoices.InvoiceID WHERE ");

} // namespace

// The product lines take their columns and joins from InvoiceProductDAO, so a new column of a line
// is added there and not here.
TableDescription InvoiceDAO::describe() {
    return {
        .table = "tblinvoices",
        .entity = "Invoice",
        .one = "invoice or estimate",
        .many = "invoices or estimates",
        .record = Invoice::describe(),
        .columns = {"InvoiceNumber",
                    "CustomerID",
                    "OrderDate",
                    computed("DueDate", dueDate),
                    "InvoiceTotal",
                    "InvoiceDiscount",
                    "InvoiceDiscountType",
                    "InvoiceShipping",
                    "InvoiceSalesTax",
                    "InvoiceNote",
                    "InvoiceInternalNote",
                    "InvoiceAlbumName",
                    "InvoiceSalesGallery",
                    "InvoiceIncludeDueDate",
                    "InvoiceFromOnlineGallery",
                    computed("InvoiceDueDateSessionID", dueDateSession),
                    "FirstTaxName",
                    "FirstTaxValue",
                    "SecondTaxName",
                    "SecondTaxValue",
                    "ThirdTaxName",
                    "ThirdTaxValue",
                    "PiggyFirstSecond",
                    "PiggySecondThird",
                    "InvoiceCompleted"},
        .lastColumns = {"InvoiceIsEstimate", "SyncUniqueID"},
        .uploadOrder = "tblinvoices.InvoiceID",
        .isSent = true,
        .receivesTimeOfEdit = true,
        .referrers = {{"tblledgerentries", "InvoiceID"},
                      {"jtblinvoiceproduct", "InvoiceID"},
                      {"jtblinvoicesession", "InvoiceID"},
                      {"jtblinvoiceuser", "InvoiceID"},
                      {"tblemailmessages", "InvoiceID"},
                      {"tbltasks", "InvoiceID"}},
        .owned =
            {
                {.field = "employees",
                 .name = "InvoiceEmployees",
                 .table = "jtblinvoiceuser",
                 .owner = "InvoiceID",
                 .columns = {"UserID"},
                 .goWithRecord = true},
                {.field = "sessions",
                 .name = "InvoiceSessions",
                 .table = "jtblinvoicesession",
                 .owner = "InvoiceID",
                 .columns = {"SessionID"},
                 .linked = SessionDAO::table,
                 .liveOnly = true,
                 .goWithRecord = true},
                {.field = "products",
                 .name = "InvoiceProducts",
                 .table = "jtblinvoiceproduct",
                 .owner = "InvoiceID",
                 .columns = InvoiceProductDAO::ofInvoice(),
                 .key = "InvoiceProductID",
                 .alsoRead = InvoiceProductDAO::Names,
                 .joins = InvoiceProductDAO::NamesJoined,
                 .goWithRecord = true},
            },
    };
}

void InvoiceDAO::getNextInvoiceNumber(const Studio &studio) {
    // Where the studio has no live sale, MAX is NULL and NULL + 1 is NULL again, so the result is
    // NULL and not 1. Estimates count towards the maximum as well.
    query("getNextInvoiceNumber",
          QLatin1String("SELECT MAX(InvoiceNumber) + 1 AS NextInvoiceNumber FROM main.tblinvoices WHERE ") +
              texts().live,
          texts().scope(studio));
}

void InvoiceDAO::getInvoiceByNumber(int number, const Studio &studio) {
    getLive("getInvoiceByNumber", studio, {QStringLiteral(" AND tblinvoices.InvoiceNumber = ?"), {number}});
}

void InvoiceDAO::getPageInTimeframe(const Studio &studio, qint64 from, qint64 to, int offset, int limit,
                                    bool invoices, bool estimates) {
    SearchFilter filter = openBetween(from, to);
    addKinds(filter, invoices, estimates);
    // InvoiceID breaks ties between sales of the same date. Without it their order could change
    // between queries, and a sale could turn up on two pages or on none.
    filter.condition += QStringLiteral(" ORDER BY %1 DESC, tblinvoices.InvoiceID DESC").arg(Date);
    addPage(filter, limit, offset);
    getLive("getPageInTimeframe", studio, filter);
}

void InvoiceDAO::getDataInTimeframe(const Studio &studio, qint64 from, qint64 to, int limit, int offset,
                                    bool invoices, bool estimates) {
    SearchFilter filter = openBetween(from, to);
    addKinds(filter, invoices, estimates);
    // The limit counts joined rows here and not sales. Limit and offset also come in the other
    // order than in getPageInTimeframe, and as both are ints, a mix-up compiles.
    if (limit != -1 && offset != -1)
        addPage(filter, limit, offset);
    query("getDataInTimeframe",
          QStringLiteral("SELECT %1, tblusers.UserFirst, tblusers.UserLast, jtblinvoiceproduct.*, "
                         "tblledgerentries.* ")
                  .arg(texts().columns) +
              Joined + texts().live + filter.condition,
          texts().scope(studio) + filter.values);
}

void InvoiceDAO::getDataInTimeframeCount(const Studio &studio, qint64 from, qint64 to, bool invoices,
                                         bool estimates) {
    SearchFilter filter = between(from, to);
    addKinds(filter, invoices, estimates);
    // COUNT(*) runs over the same joins, so a sale with 2 lines and 3 ledger entries adds 6 to the
    // count.
    query("getDataInTimeframeCount",
          QLatin1String("SELECT COUNT(*) AS TotalCount ") + Joined + texts().live + filter.condition,
          texts().scope(studio) + filter.values);
}

void InvoiceDAO::getCompleteDataInTimeframe(const Studio &studio, qint64 from, qint64 to) {
    getLive("getCompleteDataInTimeframe", studio, between(from, to));
}

void InvoiceDAO::getDataByClient(const Studio &studio, int customerID) {
    getLive("getDataByClient", studio, {QStringLiteral(" AND tblinvoices.CustomerID = ?"), {customerID}});
}

void InvoiceDAO::getDataByClientInTimeframe(const Studio &studio, int customerID, qint64 from, qint64 to) {
    // The query runs under the operation name of the list form, not under this method's own.
    getDataByClientIDListInTimeframe(studio, {customerID}, from, to);
}

void InvoiceDAO::getDataByClientIDListInTimeframe(const Studio &studio, const QList<int> &customerIDs,
                                                  qint64 from, qint64 to) {
    SearchFilter filter = between(from, to);
    const SearchFilter clients = oneOf("tblinvoices.CustomerID", customerIDs);
    // Dates stand before clients in the condition and in the values, because placeholders are
    // filled by position.
    getLive("getDataByClientIDListInTimeframe", studio,
            {filter.condition + clients.condition, filter.values + clients.values});
}

void InvoiceDAO::getInvoicesByIDList(const Studio &studio, const QList<int> &invoiceIDs) {
    getLive("getInvoicesByIDList", studio, oneOf("tblinvoices.InvoiceID", invoiceIDs));
}

void InvoiceDAO::getLinked(const char *operation, const Studio &studio, const char *links, const char *column,
                           const QList<int> &ids, const SearchFilter &filter) {
    // The keys go last among the values since their placeholder ends the text. links and column
    // become part of the SQL itself, so they have to be names of a table and its column, not
    // values.
    query(operation,
          texts().select +
              QStringLiteral("INNER JOIN main.%1 AS link ON link.InvoiceID = tblinvoices.InvoiceID WHERE ")
                  .arg(QLatin1String(links)) +
              texts().live + filter.condition + QLatin1String(" AND ") +
              sql::isIn(QLatin1String("link.") + QLatin1String(column)),
          texts().scope(studio) + filter.values + QList<SqlValue>{sql::list(ids)});
}

void InvoiceDAO::getDataByEmployeeInTimeframe(const Studio &studio, int userID, qint64 from, qint64 to) {
    // With one end missing, the empty filter is passed and the employee's sales of all times are
    // found.
    getLinked("getDataByEmployeeInTimeframe", studio, "jtblinvoiceuser", "UserID", {userID},
              from > 0 && to > 0 ? between(from, to) : SearchFilter());
}

void InvoiceDAO::getInvoicesBySessionIDList(const Studio &studio, const QList<int> &sessionIDs) {
    getLinked("getInvoicesBySessionIDList", studio, "jtblinvoicesession", "SessionID", sessionIDs);
}
