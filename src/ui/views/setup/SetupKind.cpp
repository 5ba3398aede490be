/*
 * Describes the setup lists of the application as data: for each list its place in the menu, its
 * texts, the record fields of its form and the cache that holds its records. kinds() builds the
 * descriptions, with pipelines() and taskTemplates() supplying the groups that differ in a few
 * words, and `in` derives the record and cache functions from a cache member of the application.
 * setupKinds() builds them on its first call, lets check() compare their names with the sections
 * and the record tables, and returns the same vector from then on. A wrong name thus stops the
 * program before a form uses it.
 */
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
#include "records/RecordTable.h"
#include "ui/views/Section.h"

#include <algorithm>

namespace {

// The records of one of the application's caches.
template <auto Member>
constexpr SetupKind::Records in = [] {
    using Cache =
        typename std::remove_cvref_t<decltype(std::declval<KestrowMobilePOS>().*Member)>::element_type;
    // The member pointer alone decides everything: the cache class is what the application's smart
    // pointer points to, and the record class is what that cache's list of records holds. The
    // three functions are set by position, so their order has to match SetupKind::Records. They
    // capture nothing and are given the application when called, which lets a description exist
    // without one.
    return SetupKind::Records{
        []() -> RecordPtr { return std::make_shared<typename Cache::Records::value_type::element_type>(); },
        [](const KestrowMobilePOS &application) -> std::unique_ptr<BaseDbCache> {
            // Each call makes a separate cache on the application's connection, for the studio
            // that is set at that moment, and the caller owns it. The function after this one only
            // lends the cache that the application itself keeps, so its result must not be
            // deleted.
            return std::make_unique<Cache>(application.dbConn, application.studio, nullptr, nullptr,
                                           application.isDebug);
        },
        [](const KestrowMobilePOS &application) -> BaseDbCache * { return (application.*Member).get(); },
    };
}();

// The pipelines of one type; `word` is what moves through them.
SetupKind pipelines(const char *name, const QString &word, const QString &type) {
    // The lower-case form goes into running text and the word as given into titles. "Order" yields
    // "order pipeline", "order pipelines" and the question about "this order pipeline", but also
    // "Manage Order Pipelines" and the menu key "SetupOrderPipelines".
    const QString one = word.toLower() + QStringLiteral(" pipeline");
    // The same type goes into both `fixed` and `filter`. The form writes it into each pipeline it
    // saves, and the list selects by it. If the two differed, a pipeline created here would be
    // missing from its own list and turn up under another type.
    return {
        .name = name,
        .menu = {QStringLiteral("Setup%1Pipelines").arg(word), "Projects",
                 QStringLiteral("Setup %1 Pipelines").arg(word), "linear_scale"},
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
        .records = in<&KestrowMobilePOS::workflowCategoryDbCache>,
    };
}

// Task templates have a row in the menu, and no list yet.
SetupKind taskTemplates(const QString &type, const QString &details) {
    // The braces leave everything that isn't set below empty. That includes records.make, and
    // check() takes its absence to mean that there are no fields to compare.
    SetupKind kind{};
    // The four task template entries share this name, so it can't tell them apart. The menu key
    // passed as `type`, such as "SetupClientTasks", can.
    kind.name = "ClientTaskTemplateSVN";
    kind.menu = {type, "Projects", details, "checklist"};
    return kind;
}

// Designated initializers have to follow the order in which SetupKind declares its members, and a
// member left out keeps its default. The names in `fields` and `fixed` are looked up in the
// record's table, so they must match it exactly, while the labels are free. The name comes first
// in each form because SetupEditDetails::save() tests the first text for being empty. A new list
// needs an entry here and a section that exists.
std::vector<SetupKind> kinds() {
    // Several lists share a cache and are kept apart by their filter. Products, services and
    // packages all use productDbCache with the types "Photo", "Session" and "Package", and `fixed`
    // writes that same type into what the form saves. Calendar and sub calendar types share
    // sessionTypeDbCache at levels 0 and 1; there the form of the sub types has a parentID field
    // instead, and take() refuses to leave it at 0. Changing a filter without its counterpart
    // would let new records drop out of their list.
    return {
        {
            .name = "DateTypeSVN",
            .menu = {"SetupDates", "Clients", "Setup Dates", "event_note"},
            .title = "Manage Date Types",
            .one = "date type",
            .many = "date types",
            .newTitle = "New Date Type",
            .editTitle = "Edit Date Type",
            .deleteTitle = "Delete Date Type",
            .deleteQuestion = "Are you sure you want to delete this date type?",
            .deletePageView = "deleteDateType",
            .fields = {{"name", "Name"}},
            .records = in<&KestrowMobilePOS::dateTypeDbCache>,
        },
        {
            .name = "TagSVN",
            .menu = {"SetupTags", "Clients", "Setup Tags", "sell"},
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
            .records = in<&KestrowMobilePOS::tagDbCache>,
        },
        {
            .name = "OrganizationSVN",
            .menu = {"SetupOrganizations", "Clients", "Setup Organizations", "business"},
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
            .records = in<&KestrowMobilePOS::organizationDbCache>,
        },
        {
            .name = "RelationshipTypeSVN",
            .menu = {"SetupRelationships", "Clients", "Setup Relationships", "people"},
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
            .records = in<&KestrowMobilePOS::relationshipTypeDbCache>,
        },
        {
            .name = "CalendarTypeSVN",
            .menu = {"SetupCalendar", "Calendar", "Setup Calendar Types", "calendar_today"},
            .title = "Manage Calendar Types",
            .one = "calendar type",
            .many = "calendar types",
            .newTitle = "New Calendar Type",
            .editTitle = "Edit Calendar Type",
            .deleteTitle = "Delete Calendar Type",
            .deleteQuestion = "Are you sure you want to delete this calendar type?",
            .deletePageView = "deleteSessionType",
            .fields = {{"name", "Name"},
                       {"description", "Description"},
                       {"defaultLength", "Default Length in Minutes", SetupKind::Minutes},
                       {"color", "Color", SetupKind::Color}},
            .filter = SessionTypeDbCache::ofLevel(0),
            .showsSaved = true,
            .records = in<&KestrowMobilePOS::sessionTypeDbCache>,
        },
        {
            .name = "SubCalendarTypeSVN",
            .menu = {"SetupSubCalendar", "Calendar", "Setup Sub-Calendar Types", "calendar_view_day"},
            .title = "Manage Sub Calendar Types",
            .one = "sub calendar type",
            .many = "sub calendar types",
            .newTitle = "New Sub Calendar Type",
            .editTitle = "Edit Sub Calendar Type",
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
            .records = in<&KestrowMobilePOS::sessionTypeDbCache>,
        },
        {
            .name = "CalendarFilterSVN",
            .menu = {"SetupFilters", "Calendar", "Setup Calendar Filters", "filter_list"},
            .title = "Manage Calendar Filters",
            .one = "calendar filter",
            .many = "calendar filters",
            .newTitle = "New Calendar Filter",
            .editTitle = "Edit Calendar Filter",
            .deleteTitle = "Delete Calendar Filter",
            .deleteQuestion = "Are you sure you want to delete this calendar filter?",
            .deletePageView = "deleteCalendarFilter",
            .fields = {{"name", "Name"}},
            .records = in<&KestrowMobilePOS::calendarFilterDbCache>,
        },
        {
            .name = "ProductSVN",
            .menu = {"SetupProducts", "Point of Sale", "Setup Products", "photo", "Invoices"},
            .title = "Manage Products",
            .one = "product",
            .many = "products",
            .newTitle = "New Product",
            .editTitle = "Edit Product",
            .deleteTitle = "Delete Product",
            .deleteQuestion = "Are you sure you want to delete this product?",
            .deletePageView = "deleteProduct",
            .fields = {{"name", "Name"}},
            .fixed = {{"type", "Photo"}},
            .filter = ProductDbCache::ofTypes({"Photo"}),
            .hasPictures = true,
            .records = in<&KestrowMobilePOS::productDbCache>,
        },
        {
            .name = "ServiceSVN",
            .menu = {"SetupServices", "Point of Sale", "Setup Services", "camera_alt", "Invoices"},
            .title = "Manage Services",
            .one = "service",
            .many = "services",
            .newTitle = "New Service",
            .editTitle = "Edit Service",
            .deleteTitle = "Delete Service",
            .deleteQuestion = "Are you sure you want to delete this service?",
            .deletePageView = "deleteProduct",
            .fields = {{"name", "Name"}},
            .fixed = {{"type", "Session"}},
            .filter = ProductDbCache::ofTypes({"Session"}),
            .hasPictures = true,
            .records = in<&KestrowMobilePOS::productDbCache>,
        },
        {
            .name = "PackageSVN",
            .menu = {"SetupPackages", "Point of Sale", "Setup Packages", "inventory_2", "Invoices"},
            .title = "Manage Packages",
            .one = "package",
            .many = "packages",
            .newTitle = "New Package",
            .editTitle = "Edit Package",
            .deleteTitle = "Delete Package",
            .deleteQuestion = "Are you sure you want to delete this package?",
            .deletePageView = "deleteProduct",
            .fields = {{"name", "Name"}},
            .fixed = {{"type", "Package"}},
            .filter = ProductDbCache::ofTypes({"Package"}),
            .hasPictures = true,
            .records = in<&KestrowMobilePOS::productDbCache>,
        },
        {
            .name = "PriceListSVN",
            .menu = {"SetupPriceLists", "Point of Sale", "Setup Price Lists", "receipt_long", "Invoices"},
            .title = "Manage Price Lists",
            .one = "price list",
            .many = "price lists",
            .newTitle = "PriceListEditDetails",
            .editTitle = "PriceListEditDetails",
            .deleteTitle = "Delete Price List",
            .deleteQuestion = "Are you sure you want to delete this price list?",
            .deletePageView = "deleteProductList",
            .fields = {{"name", "Name"}},
            .hasForm = false,
            .records = in<&KestrowMobilePOS::productListDbCache>,
        },
        {
            .name = "AccountSVN",
            .menu = {"SetupAccounts", "Bookkeeping", "Setup Accounts", "account_balance"},
            .title = "Manage Accounts",
            .one = "account",
            .many = "accounts",
            .newTitle = "New Account",
            .editTitle = "Edit Account",
            .deleteTitle = "Delete Account",
            .deleteQuestion = "Are you sure you want to delete this account?",
            .deletePageView = "deleteAccount",
            .fields = {{"name", "Name"}},
            .records = in<&KestrowMobilePOS::accountDbCache>,
        },
        {
            .name = "LedgerCategorySVN",
            .menu = {"SetupCategories", "Bookkeeping", "Setup Categories", "category"},
            .title = "Manage LedgerCategorys",
            .one = "category",
            .many = "categories",
            .newTitle = "New Category",
            .editTitle = "Edit Category",
            .deleteTitle = "Delete Category",
            .deleteQuestion = "Are you sure you want to delete this category?",
            .deletePageView = "deleteLedgerCategory",
            .fields = {{"name", "Name"}},
            .records = in<&KestrowMobilePOS::ledgerCategoryDbCache>,
        },
        pipelines("ClientPipelineSVN", "Client", WorkflowCategory::TYP_CLIENT),
        pipelines("EventPipelineSVN", "Event", WorkflowCategory::TYP_EVENT),
        pipelines("OrderPipelineSVN", "Order", WorkflowCategory::TYP_ORDER),
        pipelines("ProjectPipelineSVN", "Project", WorkflowCategory::TYP_PROJ),
        taskTemplates("SetupClientTasks", "Setup Client Task Templates"),
        taskTemplates("SetupEventTasks", "Setup Event Task Templates"),
        taskTemplates("SetupOrderTasks", "Setup Order TaskTemplates"),
        taskTemplates("SetupProjectTasks", "Setup Project Task Templates"),
    };
}

// Has to agree with the types that SetupEditDetails.cpp fetches for each look, because std::get
// throws there on any other. A new look with a member type of its own needs a case here as well as
// in setupText() and take().
bool canShow(const Field &field, SetupKind::Look look) {
    switch (look) {
    // Minutes are only what the form shows; the member holds milliseconds as a qint64.
    // defaultLength passes with this look and would be refused as a line of text.
    case SetupKind::Minutes:
        return std::holds_alternative<qint64 Record::*>(field.member);
    // The member holds the ID of the chosen parent, not its name, hence an int.
    case SetupKind::CalendarType:
        return std::holds_alternative<int Record::*>(field.member);
    // Colours fall under this case too, since they are stored as the text of a number.
    default:
        return std::holds_alternative<QString Record::*>(field.member);
    }
}

// A name in a description that nothing bears is a slip: the program stops and says which.
void check(const SetupKind &kind) {
    // The section has to equal one of the names exactly, including upper and lower case: "Point of
    // Sale" would not be found as "Point of sale". This comes before the return below, so that
    // entries without records are checked for it as well.
    if (std::ranges::none_of(sections(), [&](const Section &section) {
            return kind.menu.section == QLatin1String(section.name);
        }))
        qFatal("There is no section %s for %s", qPrintable(kind.menu.section), kind.name);
    // The task templates end here: they have a row in the menu but no record class whose table
    // could be asked.
    if (!kind.records.make)
        return;
    // Made only to reach the table of its class. It is never stored and goes away when the check
    // ends.
    const RecordPtr record = kind.records.make();
    const auto checkField = [&](const char *name, SetupKind::Look look) {
        if (!canShow(record->table().at(name), look))
            qFatal("%s can't show the field %s in this way", kind.name, name);
    };
    for (const SetupKind::Field &field : kind.fields)
        checkField(field.name, field.look);
    // Fixed values are texts that take() writes through a QString member. Checking them with the
    // look of a plain line demands just that type.
    for (const SetupKind::Fixed &fixed : kind.fixed)
        checkField(fixed.name, SetupKind::Line);
}

} // namespace

// The vector is built once and lives until the program ends, so references to a kind stay valid
// for as long as a view may hold them. Initializing a local static is also guarded by the language
// if two threads make the first call together.
const std::vector<SetupKind> &setupKinds() {
    static const std::vector<SetupKind> checked = [] {
        std::vector<SetupKind> all = kinds();
        // Runs inside the initializer, so no caller can get hold of the vector before each entry
        // has passed. The first entry that fails ends the program through qFatal, and later ones
        // aren't reported until it is corrected.
        std::ranges::for_each(all, check);
        return all;
    }();
    return checked;
}
