#include "ui/views/DetailSetupView.h"

#include "app/KestrowMobilePOS.h"
#include "ui/Shell.h"
#include "ui/views/setup/SetupEmptyPage.h"
#include "ui/views/setup/SetupSVN.h"

namespace {

struct Action {
    QString type, name, details, icon;
};

const std::vector<Action> &rows() {
    static const std::vector<Action> rows{
        {"SetupDates", "Clients", "Setup Dates", "event_note"},
        {"SetupTags", "Clients", "Setup Tags", "sell"},
        {"SetupOrganizations", "Clients", "Setup Organizations", "business"},
        {"SetupRelationships", "Clients", "Setup Relationships", "people"},
        {"SetupCalendar", "Calendar", "Setup Calendar Types", "calendar_today"},
        {"SetupSubCalendar", "Calendar", "Setup Sub-Calendar Types", "calendar_view_day"},
        {"SetupFilters", "Calendar", "Setup Calendar Filters", "filter_list"},
        {"SetupProducts", "Point of Sale", "Setup Products", "photo"},
        {"SetupServices", "Point of Sale", "Setup Services", "camera_alt"},
        {"SetupPackages", "Point of Sale", "Setup Packages", "inventory_2"},
        {"SetupPriceLists", "Point of Sale", "Setup Price Lists", "receipt_long"},
        {"SetupAccounts", "Bookkeeping", "Setup Accounts", "account_balance"},
        {"SetupCategories", "Bookkeeping", "Setup Categories", "category"},
        {"SetupClientPipelines", "Projects", "Setup Client Pipelines", "linear_scale"},
        {"SetupEventPipelines", "Projects", "Setup Event Pipelines", "linear_scale"},
        {"SetupOrderPipelines", "Projects", "Setup Order Pipelines", "linear_scale"},
        {"SetupProjectPipelines", "Projects", "Setup Project Pipelines", "linear_scale"},
        {"SetupClientTasks", "Projects", "Setup Client Task Templates", "checklist"},
        {"SetupEventTasks", "Projects", "Setup Event Task Templates", "checklist"},
        {"SetupOrderTasks", "Projects", "Setup Order TaskTemplates", "checklist"},
        {"SetupProjectTasks", "Projects", "Setup Project Task Templates", "checklist"},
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
    const QString area = std::ranges::find(rows(), type, &Action::type)->name;
    const QString section = area == QLatin1String("Point of Sale") ? QStringLiteral("Invoices") : area;
    if (!m_shell.application.homeMenu.opens(section))
        m_shell.showHint(QStringLiteral("Your role doesn't open %1.").arg(section));
    else if (const SetupKind *kind = setupKind(type))
        navigator()->push(std::make_unique<SetupSVN>(m_shell, *kind));
    else // the four kinds of task templates
        navigator()->push(std::make_unique<SetupEmptyPage>(QStringLiteral("ClientTaskTemplateSVN")));
}
