#include "service/SyncKind.h"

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
constexpr SyncKind::Downloads Data{"getCountAfterTimestamp", "getDataAfterTimestamp",
                                   "getDeletedCountAfterTimestamp", "getDeletedDataAfterTimestamp"};
constexpr SyncKind::Downloads Invoices{"getInvoiceCountAfterTimestamp", "getInvoicesAfterTimestamp",
                                       "getDeletedInvoiceCountAfterTimestamp",
                                       "getDeletedInvoicesAfterTimestamp"};

QStringList sendingClient(const Record &record) {
    const User &client = static_cast<const User &>(record);
    return {QStringLiteral("Syncing Client ") + client.firstName + u' ' + client.lastName};
}

QString numberOf(const Record &record) {
    return QString::number(static_cast<const Invoice &>(record).invoiceNumber);
}

QStringList sendingInvoice(const Record &invoice) {
    return {QStringLiteral("Syncing 1 Invoice"), QStringLiteral("Syncing Invoice ") + numberOf(invoice)};
}

QString sentInvoice(const Record &invoice) {
    return QStringLiteral("Invoice %1 Synced").arg(numberOf(invoice));
}

template <class R>
SyncKind kind(const char *filename, WebServiceCache::Service service, const SyncKind::Downloads &downloads,
              const char *label, SyncRules rules = {}) {
    const auto make = []() -> RecordPtr { return std::make_shared<R>(); };
    return {filename, service, R::describe, make, downloads, label, rules};
}

} // namespace

const std::vector<SyncKind> &SyncKind::all() {
    using WS = WebServiceCache;
    using Rules = SyncRules;
    static const std::vector<SyncKind> kinds{
        kind<Role>("_roles", WS::RoleWS, Data, "Roles"),
        kind<SessionType>("_sessiontypes", WS::SessionTypeWS, Paged, "Session Types",
                          {.secondElement = "PrimarySessionType"}),
        kind<Equipment>("_equipment", WS::EquipmentWS, Paged, "Equipment"),
        kind<Location>("_locations", WS::LocationWS, Paged, "Locations"),
        kind<User>("_users", WS::UserWS, Paged, "Clients",
                   {.end = Rules::Always, .namesDeleted = true, .sending = sendingClient}),
        kind<Task>("_projects", WS::TaskWS, Paged, "Projects",
                   {.end = Rules::UnlessFirst, .namesDeleted = true}),
        kind<Session>("_calendar", WS::SessionWS, Paged, "Agenda"),
        kind<CalendarFilter>("_filters", WS::CalendarFilterWS, Paged, "Calendar Filters"),
        kind<Product>("_products", WS::ProductWS, Data, "Products"),
        kind<Invoice>(
            "_invoices", WS::InvoiceWS, Invoices, "Invoices",
            {.lastLabel = "Invoice", .tellsCount = true, .sending = sendingInvoice, .sent = sentInvoice}),
        kind<Account>("_accounts", WS::AccountWS, Data, "Accounts"),
        kind<LedgerEntry>("_bookkeeping", WS::LedgerEntryWS, Data, "Ledger Entries",
                          {.lastLabel = "Ledger Entry"}),
        kind<LedgerEntryType>("_entrytypes", WS::LedgerEntryTypeWS, Data, "Payment Types",
                              {.namesDeleted = true}),
        kind<ProductList>("_productLists", WS::ProductListWS, Data, "Product Lists"),
        kind<Tag>("_tags", WS::TagWS, Data, "Tags"),
        kind<DateType>("_dateTypes", WS::DateTypeWS, Data, "Date Types"),
        kind<RelationshipType>("_relationshipTypes", WS::RelationshipTypeWS, Data, "Relationship Types"),
        kind<Organization>("_organizations", WS::OrganizationWS, Data, "Organizations"),
        kind<WorkflowCategory>("_pipelines", WS::WorkflowCategoryWS, Data, "Pipelines"),
    };
    return kinds;
}
