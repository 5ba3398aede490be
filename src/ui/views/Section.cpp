#include "ui/views/Section.h"

#include "ui/views/DetailSetupView.h"
#include "ui/views/books/DetailBookkeepingView.h"
#include "ui/views/calendar/SVNDaily.h"
#include "ui/views/calendar/ViewDailyAgenda.h"
#include "ui/views/calendar/ViewScheduler.h"
#include "ui/views/clients/SVNClients.h"
#include "ui/views/home/DetailMainView.h"
#include "ui/views/home/DetailSettingsView.h"
#include "ui/views/home/InformationView.h"
#include "ui/views/sales/ViewDetailedInvoices.h"
#include "ui/views/sync/FlowView.h"
#include "ui/views/work/ViewTasks.h"
#include "ui/views/work/ViewTimecard.h"

namespace {

template <class Screen>
std::unique_ptr<View> make(Shell &shell) {
    return std::make_unique<Screen>(shell);
}

template <const SaleKind &kind>
std::unique_ptr<View> sales(Shell &shell) {
    return std::make_unique<ViewDetailedInvoices>(shell, kind);
}

} // namespace

const std::vector<Section> &sections() {
    static const std::vector<Section> sections{
        {.name = "Home", .screen = make<DetailMainView>},
        {.name = "Clients", .syncMode = 7, .first = make<SVNClients>},
        {.name = "Prospective Clients", .syncMode = 7, .first = make<SVNProspectiveClients>},
        {.name = "Calendar", .syncMode = 9, .first = make<SVNDaily>},
        {.name = "Wizard", .syncMode = 9, .first = make<SVNDaily>, .title = "Calendar"},
        {.name = "Scheduler", .syncMode = 9, .first = make<ViewScheduler>},
        {.name = "Agenda", .syncMode = 9, .first = make<ViewDailyAgenda>},
        {.name = "Invoices", .syncMode = 8, .first = sales<SaleKind::Invoices>},
        {.name = "Estimates/Quotes", .syncMode = 8, .first = sales<SaleKind::Estimates>},
        {.name = "Projects", .syncMode = 10, .first = make<ViewProjects2>},
        {.name = "Tasks", .syncMode = 10, .first = make<ViewTasks>},
        {.name = "Bookkeeping", .first = make<DetailBookkeepingView>},
        {.name = "Timecard", .first = make<ViewTimecard>},
        {.name = "Setup", .screen = make<DetailSetupView>},
        {.name = "Sync", .screen = FlowView::loginToSync},
        {.name = "Settings", .screen = make<DetailSettingsView>},
        {.name = "Introduction", .screen = [](Shell &) { return InformationView::introduction(); }},
    };
    return sections;
}
