#include "db/financial/LedgerEntryDAO.h"

#include "records/financial/LedgerEntry.h"
#include "records/financial/LedgerEntryType.h"

namespace {

// A database from the service may hold the dates as texts.
constexpr const char *Date = "CAST(tblledgerentries.LedgerEntryDateOccurred AS INTEGER)";

constexpr const char *InOrderOfEntry = " ORDER BY ABS(tblledgerentries.LedgerEntryID);";

SqlValue typeName(const Record &record) {
    const auto &entry = static_cast<const LedgerEntry &>(record);
    return entry.entryType->name.isEmpty() ? entry.entryTypeName : entry.entryType->name;
}

} // namespace

TableDescription LedgerEntryDAO::describe() {
    return {
        .table = "tblledgerentries",
        .entity = "LedgerEntry",
        .one = "payment or ledger entry",
        .many = "payments or ledger entries",
        .record = LedgerEntry::describe(),
        .columns = {"LedgerEntryDateOccurred", "LedgerEntryIsRevenue", "LedgerEntryTypeID",
                    computed("LedgerEntryType", typeName), "LedgerCategoryID", "AccountID",
                    "LedgerEntryAmount", "LedgerEntryCheckNumber", "LedgerEntryCreditCardType",
                    "LedgerEntryNote", "LedgerEntryReconciled", "LedgerEntryIsSplit", "LedgerEntryParentID",
                    "LedgerEntryReceived"},
        .lastColumns = {"LedgerEntryForInvoice", "PersonID", "PersonOther", "LedgerEntryQuantity",
                        "LedgerEntryUncollectable", "InvoiceID", "LedgerEntryStatus", "IsPaymentPlan",
                        "PaymentPlanDeadline", "PaymentPlanNotifiedOn"},
        .alsoRead = "tblaccounts.*, tblledgercategories.*, tblledgerentrytypes.*, tblledgerpersons.*, "
                    "tblusers.UserFirst, tblusers.UserLast, tblinvoices.*",
        .joins = " LEFT JOIN main.tblaccounts ON tblaccounts.AccountID = tblledgerentries.AccountID"
                 " LEFT JOIN main.tblledgercategories ON"
                 " tblledgercategories.LedgerCategoryID = tblledgerentries.LedgerCategoryID"
                 " LEFT JOIN main.tblledgerentrytypes ON"
                 " tblledgerentrytypes.LedgerEntryTypeID = tblledgerentries.LedgerEntryTypeID"
                 " LEFT JOIN main.tblledgerpersons ON"
                 " tblledgerpersons.LedgerPersonID = tblledgerentries.PersonID"
                 " LEFT JOIN main.tblusers ON tblusers.UserID = tblledgerpersons.UserID"
                 " LEFT JOIN main.tblinvoices ON tblinvoices.InvoiceID = tblledgerentries.InvoiceID",
        // A new entry that is split goes up before its parts, which then know its ID.
        .uploadOrder = "tblledgerentries.LedgerEntryParentID DESC",
        .isSent = true,
        // A new payment goes up within its sale, an instalment never.
        .sentAlone = "(tblledgerentries.LedgerEntryID > 0 OR tblledgerentries.InvoiceID = 0) AND"
                     " tblledgerentries.IsPaymentPlan = 0",
        .referrers = {{"tblemailmessages", "LedgerEntryID"}, {"tblledgerentries", "LedgerEntryParentID"}},
    };
}

void LedgerEntryDAO::getOfKind(const char *operation, const Studio &studio, qint64 from, qint64 to,
                               const char *idColumn, const char *deletedOn, int id) {
    SearchFilter filter;
    const auto add = [&](const QString &condition, const SqlValue &value) {
        filter.condition += QLatin1String(" AND ") + condition;
        filter.values += QList<SqlValue>{value};
    };
    if (from > 0)
        add(QLatin1String(Date) + QLatin1String(" >= ?"), from);
    if (to > 0)
        add(QLatin1String(Date) + QLatin1String(" <= ?"), to);
    if (id == 0)
        filter.condition += QStringLiteral(" AND (tblledgerentries.%1 = 0 OR IFNULL(%2, 1) > 0)")
                                .arg(QLatin1String(idColumn), QLatin1String(deletedOn));
    else if (id != -1)
        add(QStringLiteral("tblledgerentries.%1 = ?").arg(QLatin1String(idColumn)), id);
    getLive(operation, studio, filter);
}

void LedgerEntryDAO::getDataInTimeframe(const Studio &studio, qint64 from, qint64 to, int account) {
    getOfKind("getDataInTimeframe", studio, from, to, "AccountID", "tblaccounts.AccountDeletedOn", account);
}

void LedgerEntryDAO::getDataInTimeframeForCategory(const Studio &studio, qint64 from, qint64 to,
                                                   int category) {
    getOfKind("getDataInTimeframeForCategory", studio, from, to, "LedgerCategoryID",
              "tblledgercategories.LedgerCategoryDeletedOn", category);
}

void LedgerEntryDAO::getDataInTimeframeForAccounts(const Studio &studio, qint64 from, qint64 to,
                                                   const QList<int> &accountIDs) {
    SearchFilter filter{QStringLiteral(" AND %1 BETWEEN ? AND ?").arg(QLatin1String(Date)), {from, to}};
    if (!accountIDs.isEmpty()) {
        filter.condition += QLatin1String(" AND ") + sql::isIn(QStringLiteral("tblledgerentries.AccountID"));
        filter.values += QList<SqlValue>{sql::list(accountIDs)};
    }
    getLive("getDataInTimeframeForAccounts", studio, filter);
}

void LedgerEntryDAO::getPayments(const char *operation, const Studio &studio, const char *time, qint64 from,
                                 qint64 to, bool instalments, int clientID) {
    SearchFilter filter{
        QStringLiteral(" AND %1 BETWEEN ? AND ? AND tblledgerentries.LedgerEntryForInvoice = 1"
                       " AND tblledgerentries.IsPaymentPlan = ?")
            .arg(QLatin1String(time)),
        {from, to, instalments}};
    if (clientID != -1) {
        filter.condition += QLatin1String(" AND tblusers.UserID = ?");
        filter.values += QList<SqlValue>{clientID};
    }
    getLive(operation, studio, filter);
}

void LedgerEntryDAO::getInvoicePaymentsInTimeframe(const Studio &studio, qint64 from, qint64 to,
                                                   int clientID) {
    getPayments("getInvoicePaymentsInTimeframe", studio, Date, from, to, false, clientID);
}

void LedgerEntryDAO::getInvoicePaymentsDueInTimeframe(const Studio &studio, qint64 from, qint64 to,
                                                      int clientID) {
    getPayments("getInvoicePaymentsDueInTimeframe", studio, "tblledgerentries.PaymentPlanDeadline", from, to,
                true, clientID);
}

void LedgerEntryDAO::getTotalPaidByClientInTimeframe(const Studio &studio, qint64 from, qint64 to) {
    static const QString text =
        QStringLiteral(
            "SELECT tblusers.UserID, tblusers.UserFirst, tblusers.UserLast, IFNULL(paid.Total, 0) AS Total "
            "FROM main.tblusers LEFT JOIN (SELECT tblledgerpersons.UserID, SUM(IIF(LedgerEntryIsRevenue = 1, "
            "LedgerEntryAmount, -LedgerEntryAmount)) AS Total FROM main.tblledgerentries INNER JOIN "
            "main.tblledgerpersons ON tblledgerpersons.LedgerPersonID = tblledgerentries.PersonID WHERE %1 "
            "AND %2 BETWEEN ? AND ? AND LedgerEntryForInvoice = 1 AND IsPaymentPlan = 0 GROUP BY "
            "tblledgerpersons.UserID) AS paid ON paid.UserID = tblusers.UserID;")
            .arg(texts().live, QLatin1String(Date));
    query("getTotalPaidByClientInTimeframe", text, texts().scope(studio) + QList<SqlValue>{from, to});
}

void LedgerEntryDAO::getTransferCounterpart(const Studio &studio, const QString &fromAccount,
                                            const QString &toAccount, const QString &identifier,
                                            double amount) {
    static const QString text =
        texts().select +
        QLatin1String("WHERE tblledgerentries.StudioID = ? AND LedgerEntryNote LIKE '%<transferInfo>%' AND "
                      "LedgerEntryNote LIKE ? AND LedgerEntryNote LIKE ? AND LedgerEntryNote LIKE ? AND "
                      "LedgerEntryAmount = ?;");
    const auto tagged = [](const char *tag, const QString &value) {
        return QStringLiteral("%<%1>%2</%1>%").arg(QLatin1String(tag), value);
    };
    query("getTransferCounterpart", text,
          texts().scope(studio) + QList<SqlValue>{tagged("fromAccount", fromAccount),
                                                  tagged("toAccount", toAccount),
                                                  tagged("identifier", identifier), amount});
}

void LedgerEntryDAO::getLedgerEntriesForInvoices(const Studio &studio, const QList<int> &invoiceIDs) {
    // The plus keeps SQLite from going through all entries of the studio.
    static const QString text =
        texts().select + QLatin1String("WHERE +") + texts().live + QLatin1String(" AND ") +
        sql::isIn(QStringLiteral("tblledgerentries.InvoiceID")) +
        QLatin1String(" ORDER BY tblledgerentries.LedgerEntryID < 0, ABS(tblledgerentries.LedgerEntryID)");
    query("getLedgerEntriesForInvoices", text,
          texts().scope(studio) + QList<SqlValue>{sql::list(invoiceIDs)});
}

void LedgerEntryDAO::deleteAllLedgerEntriesForInvoice(int invoiceID, const Studio &studio) {
    query("deleteAllLedgerEntriesForInvoice",
          QStringLiteral("DELETE FROM main.tblledgerentries WHERE StudioID = ? AND InvoiceID = ?"
                         " AND InvoiceID NOT IN (0, -1);"),
          texts().scope(studio) + QList<SqlValue>{invoiceID});
}

void LedgerEntryDAO::getLedgerEntriesOfInvoice(const Studio &studio, const QList<int> &invoiceIDs) {
    query("getLedgerEntriesOfInvoice",
          texts().select + QLatin1String("WHERE +tblledgerentries.StudioID = ? AND ") +
              sql::isIn(QStringLiteral("tblledgerentries.InvoiceID")) + QLatin1String(InOrderOfEntry),
          texts().scope(studio) + QList<SqlValue>{sql::list(invoiceIDs)});
}

void LedgerEntryDAO::getUnnumberedPayments(const Studio &studio, qint64 sentOn, qint64 date) {
    query("getUnnumberedPayments",
          texts().select +
              QLatin1String("WHERE +tblledgerentries.StudioID = ? AND tblledgerentries.LedgerEntryID"
                            " < -1 AND tblledgerentries.InvoiceID > 0 AND"
                            " LedgerEntryLastSentSynch > 0 AND tblledgerentries.IsPaymentPlan = 0"
                            " AND (LedgerEntryLastSentSynch = ? OR ") +
              QLatin1String(Date) + QLatin1String(" = ?)") + QLatin1String(InOrderOfEntry),
          texts().scope(studio) + QList<SqlValue>{sentOn, date});
}

QString LedgerEntryDAO::bookedText(const char *idColumn) {
    return QStringLiteral("IFNULL((SELECT SUM(IIF(LedgerEntryIsRevenue = 1, LedgerEntryAmount, "
                          "-LedgerEntryAmount)) FROM main.tblledgerentries WHERE %1 AND %2 = ? AND "
                          "LedgerEntryForInvoice = 0 AND IFNULL(%3, 0) >= ? AND IFNULL(%3, 0) < ?), 0)")
        .arg(table().live, QLatin1String(idColumn), QLatin1String(Date));
}
