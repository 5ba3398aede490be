#include "ui/views/DetailSetupView.h"

#include "app/KestrowMobilePOS.h"
#include "ui/Shell.h"
#include "ui/views/setup/SetupEmptyPage.h"
#include "ui/views/setup/SetupSVN.h"

#include <algorithm>

namespace {

struct Action {
    QString type, screen, name, details, icon;
};

const std::vector<Action> &rows() {
    static const std::vector<Action> rows{
        {"SetupDates", "DateTypeSVN", "Clients", "Setup Dates", "event_note"},
        {"SetupTags", "TagSVN", "Clients", "Setup Tags", "sell"},
        {"SetupOrganizations", "OrganizationSVN", "Clients", "Setup Organizations", "business"},
        {"SetupRelationships", "RelationshipTypeSVN", "Clients", "Setup Relationships", "people"},
        {"SetupCalendar", "CalendarTypeSVN", "Calendar", "Setup Calendar Types", "calendar_today"},
        {"SetupSubCalendar", "SubCalendarTypeSVN", "Calendar", "Setup Sub-Calendar Types",
         "calendar_view_day"},
        {"SetupFilters", "CalendarFilterSVN", "Calendar", "Setup Calendar Filters", "filter_list"},
        {"SetupProducts", "ProductSVN", "Point of Sale", "Setup Products", "photo"},
        {"SetupServices", "ServiceSVN", "Point of Sale", "Setup Services", "camera_alt"},
        {"SetupPackages", "PackageSVN", "Point of Sale", "Setup Packages", "inventory_2"},
        {"SetupPriceLists", "PriceListSVN", "Point of Sale", "Setup Price Lists", "receipt_long"},
        {"SetupAccounts", "AccountSVN", "Bookkeeping", "Setup Accounts", "account_balance"},
        {"SetupCategories", "LedgerCategorySVN", "Bookkeeping", "Setup Categories", "category"},
        {"SetupClientPipelines", "ClientPipelineSVN", "Projects", "Setup Client Pipelines", "linear_scale"},
        {"SetupEventPipelines", "EventPipelineSVN", "Projects", "Setup Event Pipelines", "linear_scale"},
        {"SetupOrderPipelines", "OrderPipelineSVN", "Projects", "Setup Order Pipelines", "linear_scale"},
        {"SetupProjectPipelines", "ProjectPipelineSVN", "Projects", "Setup Project Pipelines",
         "linear_scale"},
        {"SetupClientTasks", "ClientTaskTemplateSVN", "Projects", "Setup Client Task Templates", "checklist"},
        {"SetupEventTasks", "ClientTaskTemplateSVN", "Projects", "Setup Event Task Templates", "checklist"},
        {"SetupOrderTasks", "ClientTaskTemplateSVN", "Projects", "Setup Order TaskTemplates", "checklist"},
        {"SetupProjectTasks", "ClientTaskTemplateSVN", "Projects", "Setup Project Task Templates",
         "checklist"},
    };
    return rows;
}

} // namespace

QVariantList DetailSetupView::actions() const {
    QVariantList actions;
    for (const Action &row : rows())
        actions.append(QVariantMap{
            {"type", row.type}, {"name", row.name}, {"details", row.details}, {"icon", row.icon}});
    return actions;
}

void DetailSetupView::open(const QString &type) {
    const Action &row = *std::ranges::find(rows(), type, &Action::type);
    const QString section =
        row.name == QLatin1String("Point of Sale") ? QStringLiteral("Invoices") : row.name;
    if (!m_shell.application.homeMenu.opens(section))
        m_shell.showHint(QStringLiteral("Your role doesn't open %1.").arg(section));
    else if (const SetupKind *kind = setupKind(row.screen))
        navigator()->push(std::make_unique<SetupSVN>(m_shell, *kind));
    else // the four kinds of task templates
        navigator()->push(std::make_unique<SetupEmptyPage>(row.screen));
}
