/*
 * Holds the table of the app's sections, each with a function that makes its screen when it is
 * called, so the table itself creates no views. Each entry sets either `first`, for a screen that
 * stands below the section's bar, or `screen`, for one that brings its own bar, and leaves the
 * other null.
 */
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

// Each Screen gives a plain function of its own that fits Section::Make; the class needs a
// constructor that takes only the shell.
template <class Screen>
std::unique_ptr<View> make(Shell &shell) {
    return std::make_unique<Screen>(shell);
}

// The kind is a template argument because Section::Make is a bare function pointer, which can't
// carry a value along.
template <const SaleKind &kind>
std::unique_ptr<View> sales(Shell &shell) {
    return std::make_unique<ViewDetailedInvoices>(shell, kind);
}

} // namespace

const std::vector<Section> &sections() {
    // Built at the first call and constant from then on, so references to its entries stay valid
    // while the app runs. Names differ, but Calendar and Wizard share a view name, so a search by
    // view from the front meets Calendar first. Wizard also sets its title, which would otherwise
    // be its name.
    static const std::vector<Section> sections{
        {.name = "Home", .view = "DetailMainView", .screen = make<DetailMainView>},
        {.name = "Clients", .view = "DetailClientsView", .first = make<SVNClients>},
        {.name = "Prospective Clients",
         .view = "DetailProspectiveClientsView",
         .first = make<SVNProspectiveClients>},
        {.name = "Calendar", .view = "DetailCalendarView", .first = make<SVNDaily>},
        {.name = "Wizard", .view = "DetailCalendarView", .first = make<SVNDaily>, .title = "Calendar"},
        {.name = "Scheduler", .view = "DetailSchedulerView", .first = make<ViewScheduler>},
        {.name = "Agenda", .view = "DetailAgendaView", .first = make<ViewDailyAgenda>},
        {.name = "Invoices", .view = "ViewInvoices", .first = sales<SaleKind::Invoices>},
        {.name = "Estimates/Quotes", .view = "ViewEstimates", .first = sales<SaleKind::Estimates>},
        {.name = "Projects", .view = "DetailProjectsView", .first = make<ViewProjects2>},
        {.name = "Tasks", .view = "DetailTaskView", .first = make<ViewTasks>},
        {.name = "Bookkeeping",
         .view = "DetailBookkeepingView",
         .canSync = false,
         .first = make<DetailBookkeepingView>},
        {.name = "Timecard", .view = "DetailTimecardView", .canSync = false, .first = make<ViewTimecard>},
        {.name = "Setup", .view = "DetailSetupView", .screen = make<DetailSetupView>},
        {.name = "Sync", .view = "DetailSyncView", .screen = FlowView::syncSection},
        {.name = "Settings", .view = "DetailSettingsView", .screen = make<DetailSettingsView>},
        {.name = "Introduction",
         .view = "IntroductionView",
         .screen = [](Shell &) { return InformationView::introduction(); }},
    };
    return sections;
}
