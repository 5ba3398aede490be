#include "dbCache/LocalChanges.h"

#include "dbCache/RequestLine.h"
#include "platform/async/Called.h"

namespace {

struct Kind {
    const char *table, *entity, *one, *many;
};

constexpr Kind kinds[] = {
    {"tblusers", "User", "client or employee", "clients or employees"},
    {"tblsessions", "Session", "session", "sessions"},
    {"tbltasks", "Task", "project or task", "projects or tasks"},
    {"tblinvoices", "Invoice", "invoice or estimate", "invoices or estimates"},
    {"tblledgerentries", "LedgerEntry", "payment or ledger entry", "payments or ledger entries"},
    {"tblproducts", "Product", "product, service or package", "products, services or packages"},
    {"tblproductlists", "ProductList", "price list", "price lists"},
    {"tblaccounts", "Account", "account", "accounts"},
    {"tblledgercategories", "LedgerCategory", "ledger category", "ledger categories"},
    {"tblledgerentrytypes", "LedgerEntryType", "payment type", "payment types"},
    {"tbltaxprofiles", "TaxProfile", "tax profile", "tax profiles"},
    {"tblsessiontypes", "SessionType", "calendar type", "calendar types"},
    {"tblcalendarfilters", "CalendarFilter", "calendar filter", "calendar filters"},
    {"tblequipment", "Equipment", "piece of equipment", "pieces of equipment"},
    {"tbllocations", "Location", "location", "locations"},
    {"tblorganizations", "Organization", "organization", "organizations"},
    {"tbltags", "Tag", "tag", "tags"},
    {"tbldatetypes", "DateType", "date type", "date types"},
    {"tblrelationshiptypes", "RelationshipType", "relationship type", "relationship types"},
    {"tblworkflowcategories", "WorkflowCategory", "pipeline", "pipelines"},
};

// Counts the rows changed here after the service's last word on them; not what was made and deleted here.
QString countText() {
    QStringList counts;
    for (const Kind &kind : kinds)
        counts.append(QStringLiteral("SELECT COUNT(*) AS COUNT FROM %1 WHERE %2LocalLastModifiedOn > "
                                     "%2LastModifiedOn AND (%2ID > 0 OR %2LocalDeletedOn = 0)")
                          .arg(QLatin1String(kind.table), QLatin1String(kind.entity)));
    return counts.join(QLatin1String(" UNION ALL "));
}

Async<SqlAnswer> answerTo(std::shared_ptr<SqlConnection> connection, QString text) {
    SqlSession session(connection);
    const auto read = [&](const auto &done) { session.run(text, {}, {}, done); };
    SqlAnswer answer = co_await Called<SqlAnswer>(read);
    if (answer.error)
        throw Fault(answer);
    co_return answer;
}

} // namespace

Async<QList<StudioPtr>> localChanges::studios(std::shared_ptr<SqlConnection> connection) {
    const SqlAnswer found =
        co_await answerTo(connection, QStringLiteral("SELECT * FROM tblstudios WHERE StudioID > 0"));
    co_return recordsOf<Studio>(found.rows.get());
}

Async<QString> localChanges::describe(std::shared_ptr<SqlConnection> connection) {
    SqlAnswer counted;
    try {
        counted = co_await answerTo(connection, countText());
    } catch (const Fault &) {
        co_return QStringLiteral("data that can't be read any more");
    }
    QStringList changes;
    for (int row = 0; counted.rows && row < counted.rows->count(); ++row)
        if (const int count = static_cast<int>((*counted.rows)[row].integer("COUNT")); count > 0)
            changes.append(QStringLiteral("%1 %2").arg(count).arg(
                QLatin1String(count == 1 ? kinds[row].one : kinds[row].many)));
    const QString last = changes.isEmpty() ? QString() : changes.takeLast();
    co_return changes.isEmpty() ? last : changes.join(QLatin1String(", ")) + QStringLiteral(" and ") + last;
}
