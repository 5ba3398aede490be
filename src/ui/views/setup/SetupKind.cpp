#include "ui/views/setup/SetupKind.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/addressbook/DateTypeDbCache.h"
#include "dbCache/addressbook/OrganizationDbCache.h"
#include "dbCache/addressbook/RelationshipTypeDbCache.h"
#include "dbCache/addressbook/TagDbCache.h"
#include "dbCache/calendar/CalendarFilterDbCache.h"
#include "dbCache/calendar/SessionTypeDbCache.h"
#include "dbCache/financial/AccountDbCache.h"
#include "dbCache/financial/LedgerCategoryDbCache.h"
#include "dbCache/products/ProductDbCache.h"
#include "dbCache/products/ProductListDbCache.h"
#include "dbCache/workflow/WorkflowCategoryDbCache.h"

#include <algorithm>

namespace {

template <class R>
RecordPtr make() {
    return std::make_shared<R>();
}

template <class Cache>
std::unique_ptr<BaseDbCache> makeCache(const KestrowMobilePOS &application) {
    return std::make_unique<Cache>(application.dbConn, application.studio, nullptr, nullptr,
                                   application.isDebug);
}

template <auto Cache>
BaseDbCache *longLived(const KestrowMobilePOS &application) {
    return (application.*Cache).get();
}

// The pipelines of one type; `word` is what moves through them.
SetupKind pipelines(const char *name, const QString &word, const QString &type) {
    const QString one = word.toLower() + QStringLiteral(" pipeline");
    return {
        .name = name,
        .title = QStringLiteral("Manage %1 Pipelines").arg(word),
        .one = one,
        .many = one + QLatin1Char('s'),
        .newTitle = QStringLiteral("New %1 Pipeline").arg(word),
        .editTitle = QStringLiteral("Edit %1 Pipeline").arg(word),
        .missingName = "The name is a required fields",
        .deleteTitle = "Delete WorkflowCategory",
        .deleteQuestion = QStringLiteral("Are you sure you want to delete this %1?").arg(one),
        .deletePageView = "deleteWorkflowCategory",
        .fields = {{"name", "Name"}},
        .fixed = {{"pipelineType", type}},
        .filter = WorkflowCategoryDbCache::ofType(type),
        .isLookedUp = false,
        .makeRecord = make<WorkflowCategory>,
        .makeListCache = makeCache<WorkflowCategoryDbCache>,
        .writeCache = longLived<&KestrowMobilePOS::workflowCategoryDbCache>,
    };
}

const std::vector<SetupKind> &kinds() {
    static const std::vector<SetupKind> kinds{
        {
            .name = "DateTypeSVN",
            .title = "Manage Date Types",
            .one = "date type",
            .many = "date types",
            .newTitle = "New Date Type",
            .editTitle = "Edit Date Type",
            .missingName = "The name is a required field",
            .deleteTitle = "Delete Date Type",
            .deleteQuestion = "Are you sure you want to delete this date type?",
            .deletePageView = "deleteDateType",
            .fields = {{"name", "Name"}},
            .makeRecord = make<DateType>,
            .makeListCache = makeCache<DateTypeDbCache>,
            .writeCache = longLived<&KestrowMobilePOS::dateTypeDbCache>,
        },
        {
            .name = "TagSVN",
            .title = "Manage Tags",
            .one = "tag",
            .many = "tags",
            .newTitle = "New Tag",
            .editTitle = "Edit Tag",
            .missingName = "The name is a required fields",
            .deleteTitle = "Delete Tag",
            .deleteQuestion = "Are you sure you want to delete this tag?",
            .deletePageView = "deleteTag",
            .fields = {{"name", "Name"}, {"description", "Description", SetupKind::Text}},
            .makeRecord = make<Tag>,
            .makeListCache = makeCache<TagDbCache>,
            .writeCache = longLived<&KestrowMobilePOS::tagDbCache>,
        },
        {
            .name = "OrganizationSVN",
            .title = "Manage Organizations",
            .one = "organization",
            .many = "organizations",
            .newTitle = "New Organization",
            .editTitle = "Edit Organization",
            .missingName = "The name is a required fields",
            .deleteTitle = "Delete Organization",
            .deleteQuestion = "Are you sure you want to delete this organization?",
            .deletePageView = "deleteOrganization",
            .fields = {{"name", "Name"},
                       {"type", "Type", SetupKind::Line, 0.5},
                       {"address", "Address", SetupKind::Line, 0.5},
                       {"city", "City", SetupKind::Line, 0.5},
                       {"state", "State", SetupKind::Line, 0.5},
                       {"postal", "Postal Code", SetupKind::Line, 0.5},
                       {"phone", "Phone", SetupKind::Line, 0.5},
                       {"fax", "Fax", SetupKind::Line, 0.5},
                       {"website", "Web Site", SetupKind::Line, 0.5},
                       {"notes", "Notes", SetupKind::Text}},
            .comesBack = true,
            .makeRecord = make<Organization>,
            .makeListCache = makeCache<OrganizationDbCache>,
            .writeCache = longLived<&KestrowMobilePOS::organizationDbCache>,
        },
        {
            .name = "RelationshipTypeSVN",
            .title = "Manage RelationshipTypes",
            .one = "relationship type",
            .many = "relationship types",
            .newTitle = "New RelationshipType",
            .editTitle = "Edit RelationshipType",
            .missingName = "The name is a required fields",
            .deleteTitle = "Delete RelationshipType",
            .deleteQuestion = "Are you sure you want to delete this relationship type?",
            .deletePageView = "deleteRelationshipType",
            .fields = {{"name", "Name"}},
            .makeRecord = make<RelationshipType>,
            .makeListCache = makeCache<RelationshipTypeDbCache>,
            .writeCache = longLived<&KestrowMobilePOS::relationshipTypeDbCache>,
        },
        {
            .name = "CalendarTypeSVN",
            .title = "Manage Calendar Types",
            .one = "calendar type",
            .many = "calendar types",
            .newTitle = "New Calendar Type",
            .editTitle = "Edit Calendar Type",
            .missingName = "The name is a required field",
            .deleteTitle = "Delete Calendar Type",
            .deleteQuestion = "Are you sure you want to delete this calendar type?",
            .deletePageView = "deleteSessionType",
            .fields = {{"name", "Name"},
                       {"description", "Description"},
                       {"defaultLength", "Default Length in Minutes", SetupKind::Minutes},
                       {"color", "Color", SetupKind::Color}},
            .filter = SessionTypeDbCache::ofLevel(0),
            .showsSaved = true,
            .makeRecord = make<SessionType>,
            .makeListCache = makeCache<SessionTypeDbCache>,
            .writeCache = longLived<&KestrowMobilePOS::sessionTypeDbCache>,
        },
        {
            .name = "SubCalendarTypeSVN",
            .title = "Manage Sub Calendar Types",
            .one = "sub calendar type",
            .many = "sub calendar types",
            .newTitle = "New Sub Calendar Type",
            .editTitle = "Edit Sub Calendar Type",
            .missingName = "The name is a required field",
            .deleteTitle = "Delete Subcalendar Type",
            .deleteQuestion = "Are you sure you want to delete this subcalendar type?",
            .deletePageView = "deleteSessionType",
            .fields = {{"name", "Name"},
                       {"description", "Description"},
                       {"defaultLength", "Default Length in Minutes", SetupKind::Minutes},
                       {"color", "Color", SetupKind::Color},
                       {"parentID", "Calendar Type", SetupKind::CalendarType}},
            .filter = SessionTypeDbCache::ofLevel(1),
            .showsSaved = true,
            .makeRecord = make<SessionType>,
            .makeListCache = makeCache<SessionTypeDbCache>,
            .writeCache = longLived<&KestrowMobilePOS::sessionTypeDbCache>,
        },
        {
            .name = "CalendarFilterSVN",
            .title = "Manage Calendar Filters",
            .one = "calendar filter",
            .many = "calendar filters",
            .newTitle = "New Calendar Filter",
            .editTitle = "Edit Calendar Filter",
            .missingName = "The name is a required field",
            .deleteTitle = "Delete Calendar Filter",
            .deleteQuestion = "Are you sure you want to delete this calendar filter?",
            .deletePageView = "deleteCalendarFilter",
            .fields = {{"name", "Name"}},
            .makeRecord = make<CalendarFilter>,
            .makeListCache = makeCache<CalendarFilterDbCache>,
            .writeCache = longLived<&KestrowMobilePOS::calendarFilterDbCache>,
        },
        {
            .name = "ProductSVN",
            .title = "Manage Products",
            .one = "product",
            .many = "products",
            .newTitle = "New Product",
            .editTitle = "Edit Product",
            .missingName = "The name is a required field",
            .deleteTitle = "Delete Product",
            .deleteQuestion = "Are you sure you want to delete this product?",
            .deletePageView = "deleteProduct",
            .fields = {{"name", "Name"}},
            .fixed = {{"type", "Photo"}},
            .filter = ProductDbCache::ofTypes({"Photo"}),
            .hasPictures = true,
            .makeRecord = make<Product>,
            .makeListCache = makeCache<ProductDbCache>,
            .writeCache = longLived<&KestrowMobilePOS::productDbCache>,
        },
        {
            .name = "ServiceSVN",
            .title = "Manage Services",
            .one = "service",
            .many = "services",
            .newTitle = "New Service",
            .editTitle = "Edit Service",
            .missingName = "The name is a required field",
            .deleteTitle = "Delete Service",
            .deleteQuestion = "Are you sure you want to delete this service?",
            .deletePageView = "deleteProduct",
            .fields = {{"name", "Name"}},
            .fixed = {{"type", "Session"}},
            .filter = ProductDbCache::ofTypes({"Session"}),
            .hasPictures = true,
            .makeRecord = make<Product>,
            .makeListCache = makeCache<ProductDbCache>,
            .writeCache = longLived<&KestrowMobilePOS::productDbCache>,
        },
        {
            .name = "PackageSVN",
            .title = "Manage Packages",
            .one = "package",
            .many = "packages",
            .newTitle = "New Package",
            .editTitle = "Edit Package",
            .missingName = "The name is a required field",
            .deleteTitle = "Delete Package",
            .deleteQuestion = "Are you sure you want to delete this package?",
            .deletePageView = "deleteProduct",
            .fields = {{"name", "Name"}},
            .fixed = {{"type", "Package"}},
            .filter = ProductDbCache::ofTypes({"Package"}),
            .hasPictures = true,
            .makeRecord = make<Product>,
            .makeListCache = makeCache<ProductDbCache>,
            .writeCache = longLived<&KestrowMobilePOS::productDbCache>,
        },
        {
            .name = "PriceListSVN",
            .title = "Manage Price Lists",
            .one = "price list",
            .many = "price lists",
            .newTitle = "PriceListEditDetails",
            .editTitle = "PriceListEditDetails",
            .deleteTitle = "Delete Price List",
            .deleteQuestion = "Are you sure you want to delete this price list?",
            .deletePageView = "deleteProductList",
            .fields = {{"name", "Name"}},
            .makeListCache = makeCache<ProductListDbCache>,
            .writeCache = longLived<&KestrowMobilePOS::productListDbCache>,
        },
        {
            .name = "AccountSVN",
            .title = "Manage Accounts",
            .one = "account",
            .many = "accounts",
            .newTitle = "New Account",
            .editTitle = "Edit Account",
            .missingName = "The name is a required field",
            .deleteTitle = "Delete Account",
            .deleteQuestion = "Are you sure you want to delete this account?",
            .deletePageView = "deleteAccount",
            .fields = {{"name", "Name"}},
            .makeRecord = make<Account>,
            .makeListCache = makeCache<AccountDbCache>,
            .writeCache = longLived<&KestrowMobilePOS::accountDbCache>,
        },
        {
            .name = "LedgerCategorySVN",
            .title = "Manage LedgerCategorys",
            .one = "category",
            .many = "categories",
            .newTitle = "New Category",
            .editTitle = "Edit Category",
            .missingName = "The name is a required field",
            .deleteTitle = "Delete Category",
            .deleteQuestion = "Are you sure you want to delete this category?",
            .deletePageView = "deleteLedgerCategory",
            .fields = {{"name", "Name"}},
            .makeRecord = make<LedgerCategory>,
            .makeListCache = makeCache<LedgerCategoryDbCache>,
            .writeCache = longLived<&KestrowMobilePOS::ledgerCategoryDbCache>,
        },
        pipelines("ClientPipelineSVN", "Client", WorkflowCategory::TYP_CLIENT),
        pipelines("EventPipelineSVN", "Event", WorkflowCategory::TYP_EVENT),
        pipelines("OrderPipelineSVN", "Order", WorkflowCategory::TYP_ORDER),
        pipelines("ProjectPipelineSVN", "Project", WorkflowCategory::TYP_PROJ),
    };
    return kinds;
}

} // namespace

const SetupKind *setupKind(const QString &name) {
    const auto found = std::ranges::find_if(
        kinds(), [&](const SetupKind &kind) { return name == QLatin1String(kind.name); });
    return found == kinds().end() ? nullptr : &*found;
}
