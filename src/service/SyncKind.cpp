/*
 * Builds the fixed list of the record kinds that are exchanged with the service. A ServerCall
 * works on one entry and takes from it what differs between kinds: the operations for counting and
 * paging, the factory for records, the texts for the user and the functions to call around an
 * upload or on downloaded records. The times that mark new records as sent are also made here, for
 * single records and for the payments inside a sale.
 */
#include "service/SyncKind.h"

#include "platform/device/Device.h"
#include "records/addressbook/DateType.h"
#include "records/addressbook/Organization.h"
#include "records/addressbook/RelationshipType.h"
#include "records/addressbook/Tag.h"
#include "records/addressbook/User.h"
#include "records/authentication/Role.h"
#include "records/calendar/CalendarFilter.h"
#include "records/calendar/Equipment.h"
#include "records/calendar/Location.h"
#include "records/calendar/Session.h"
#include "records/calendar/SessionType.h"
#include "records/financial/Account.h"
#include "records/financial/Invoice.h"
#include "records/financial/LedgerEntry.h"
#include "records/financial/LedgerEntryType.h"
#include "records/products/Product.h"
#include "records/products/ProductList.h"
#include "records/tasks/Task.h"
#include "records/workflow/WorkflowCategory.h"

namespace {

constexpr SyncKind::Downloads Paged{"getCountAfterTimestamp", "getPagedAfterTimestamp",
                                    "getCountDeletedAfterTimestamp", "getPagedDeletedAfterTimestamp"};
// For deleted records the word order differs from the names above, so neither set follows from the
// other by replacing a word.
constexpr SyncKind::Downloads Data{"getCountAfterTimestamp", "getDataAfterTimestamp",
                                   "getDeletedCountAfterTimestamp", "getDeletedDataAfterTimestamp"};
constexpr SyncKind::Downloads Invoices{"getInvoiceCountAfterTimestamp", "getInvoicesAfterTimestamp",
                                       "getDeletedInvoiceCountAfterTimestamp",
                                       "getDeletedInvoicesAfterTimestamp"};

QStringList sendingClient(const Record &record) {
    return {QStringLiteral("Syncing Client ") + record.listName()};
}

// The cast isn't checked: this function and those that call it fit only the entry for invoices.
QString numberOf(const Record &record) {
    return QString::number(static_cast<const Invoice &>(record).invoiceNumber);
}

QStringList sendingInvoice(const Record &invoice) {
    return {QStringLiteral("Syncing 1 Invoice"), QStringLiteral("Syncing Invoice ") + numberOf(invoice)};
}

// The number comes from the record that the service has confirmed, or from a copy of the sent one
// when a sale to be deleted was already gone there.
QString sentInvoice(const Record &invoice) {
    return QStringLiteral("Invoice %1 Synced").arg(numberOf(invoice));
}

// A sale goes up whole, but for instalments: the service would take them for money received. Its new
// payments have times of sending of their own.
void prepareInvoice(Record &record) {
    Invoice &sale = static_cast<Invoice &>(record);
    // ServerCall::toSend passes a copy, so the instalments are missing only from what is uploaded.
    sale.payments.removeIf([](const LedgerEntryPtr &payment) { return payment->paymentPlan; });
    // Payments with an ID from the service are left alone, and a new one whose time is later than
    // SentSometime keeps it. The others each get a different time, because every call moves on.
    for (const LedgerEntryPtr &payment : std::as_const(sale.payments))
        if (payment->entryID < 0 && payment->lastSentSynch <= Record::SentSometime)
            payment->lastSentSynch = timeOfSending();
}

template <class R>
SyncKind kind(const char *name, const char *filename, WebServiceCache::Service service,
              const SyncKind::Downloads &downloads, const char *label, SyncRules rules = {}) {
    const auto make = []() -> RecordPtr { return std::make_shared<R>(); };
    // The values are matched to the members of SyncKind by position, so a change of their order
    // there must be repeated here.
    return {name, filename, service, R::describe, make, downloads, label, rules};
}

} // namespace

// Gives a later time at each call, even within one millisecond: if the last was 5000 and the clock
// still says 5000, the result is 5001. It is never earlier than notBefore, so a new record isn't
// marked as sent before its last edit. Only a clock that was put back by more than a minute makes
// the times start lower again.
qint64 timeOfSending(qint64 notBefore) {
    static qint64 last = 0;
    const qint64 now = std::max(notBefore, device().now());
    // With a last time of 1000000, a clock at 900000 is over 60000 behind, and the result is
    // 900000. At 950000 it isn't, and counting goes on with 1000001.
    const bool wasAhead = last > now + 60000; // the clock, which has been put right since
    last = wasAhead ? now : std::max(last + 1, now);
    return last;
}

// The list is built at the first call and then stays in place, which matters because a ServerCall
// keeps only a reference to its kind.
const std::vector<SyncKind> &SyncKind::all() {
    using WS = WebServiceCache;
    using Rules = SyncRules;
    // Functions among the rules cast to the record type of their own entry, so they can't be moved
    // to another. With Always, the text that a download is complete follows whenever changed
    // records were counted; with UnlessFirst, not in a first exchange. Elements named by
    // secondElement are read as further records of the same kind, and clean is applied to changed
    // records but not to deleted ones.
    static const std::vector<SyncKind> kinds{
        kind<Role>("RoleServerCall", "_roles", WS::RoleWS, Data, "Roles"),
        kind<SessionType>("SessionTypeServerCall", "_sessiontypes", WS::SessionTypeWS, Paged, "Session Types",
                          {.secondElement = "PrimarySessionType"}),
        kind<Equipment>("EquipmentServerCall", "_equipment", WS::EquipmentWS, Paged, "Equipment"),
        kind<Location>("LocationServerCall", "_locations", WS::LocationWS, Paged, "Locations"),
        kind<User>("UserServerCall", "_users", WS::UserWS, Paged, "Clients",
                   {.end = Rules::Always,
                    .namesDeleted = true,
                    .sending = sendingClient,
                    .clean = [](Record &user) { static_cast<User &>(user).removeDuplicateRelationships(); }}),
        kind<Task>("TaskServerCall", "_projects", WS::TaskWS, Paged, "Projects",
                   {.end = Rules::UnlessFirst, .namesDeleted = true}),
        kind<Session>("SessionServerCall", "_calendar", WS::SessionWS, Paged, "Agenda"),
        kind<CalendarFilter>("CalendarFilterServerCall", "_filters", WS::CalendarFilterWS, Paged,
                             "Calendar Filters"),
        kind<Product>("ProductServerCall", "_products", WS::ProductWS, Data, "Products"),
        kind<Invoice>("InvoiceServerCall", "_invoices", WS::InvoiceWS, Invoices, "Invoices",
                      {.lastLabel = "Invoice",
                       .tellsCount = true,
                       .sending = sendingInvoice,
                       .sent = sentInvoice,
                       .prepare = prepareInvoice}),
        kind<Account>("AccountServerCall", "_accounts", WS::AccountWS, Data, "Accounts"),
        kind<LedgerEntry>("LedgerEntryServerCall", "_bookkeeping", WS::LedgerEntryWS, Data, "Ledger Entries",
                          {.lastLabel = "Ledger Entry"}),
        kind<LedgerEntryType>("LedgerEntryTypeServerCall", "_entrytypes", WS::LedgerEntryTypeWS, Data,
                              "Payment Types", {.namesDeleted = true}),
        kind<ProductList>("ProductListServerCall", "_productLists", WS::ProductListWS, Data, "Product Lists"),
        kind<Tag>("TagServerCall", "_tags", WS::TagWS, Data, "Tags"),
        kind<DateType>("DateTypeServerCall", "_dateTypes", WS::DateTypeWS, Data, "Date Types"),
        kind<RelationshipType>("RelationshipTypeServerCall", "_relationshipTypes", WS::RelationshipTypeWS,
                               Data, "Relationship Types"),
        kind<Organization>("OrganizationServerCall", "_organizations", WS::OrganizationWS, Data,
                           "Organizations"),
        kind<WorkflowCategory>("WorkflowCategoryServerCall", "_pipelines", WS::WorkflowCategoryWS, Data,
                               "Pipelines"),
    };
    return kinds;
}
