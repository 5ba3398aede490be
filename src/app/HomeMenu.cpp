/*
 * Builds the home menu from one table of rows, each tied by member pointers to the field for its
 * position and to the flag that admits it. admit() only sets the flags from a role's permissions,
 * so build() must follow it before the list and the positions agree with them; opens() reads the
 * flags directly.
 */
#include "app/HomeMenu.h"

#include "records/authentication/Permissions.h"

#include <algorithm>

namespace {

struct Row {
    const char *name;
    const char *icon;
    int HomeMenu::*index;
    bool HomeMenu::*enabled = nullptr; // none: always there
};

// The order here is the order in the menu. Rows may share a flag: without enableCalendarB,
// Calendar, Scheduler and Agenda all go.
constexpr Row rows[] = {
    {"Home", "home", &HomeMenu::homeIndex},
    {"Clients", "people", &HomeMenu::clientsIndex, &HomeMenu::enableClientsB},
    {"Prospective Clients", "person_add", &HomeMenu::prospectiveClientsIndex, &HomeMenu::enableClientsB},
    {"Calendar", "calendar_today", &HomeMenu::calendarIndex, &HomeMenu::enableCalendarB},
    {"Scheduler", "view_week", &HomeMenu::schedulerIndex, &HomeMenu::enableCalendarB},
    {"Agenda", "view_agenda", &HomeMenu::agendaIndex, &HomeMenu::enableCalendarB},
    {"Invoices", "receipt", &HomeMenu::invoicesIndex, &HomeMenu::enableInvoiceB},
    {"Estimates/Quotes", "request_quote", &HomeMenu::estimatesIndex, &HomeMenu::enableEstimateB},
    {"Projects", "assignment", &HomeMenu::projectsIndex, &HomeMenu::enableProjectB},
    {"Tasks", "check_circle", &HomeMenu::tasksIndex, &HomeMenu::enableProjectB},
    {"Bookkeeping", "account_balance", &HomeMenu::bookkeepingIndex, &HomeMenu::enableBookkeepingB},
    {"Timecard", "schedule", &HomeMenu::timecardIndex, &HomeMenu::enableTimeCardB},
};

} // namespace

void HomeMenu::admit(const Permissions &permissions) {
    enableClientsB = permissions.clients;
    enableCalendarB = permissions.calendar;
    enableInvoiceB = enableEstimateB = permissions.pointOfSale;
    enableProjectB = permissions.projects;
    enableBookkeepingB = permissions.bookkeeping;
    enableTimeCardB = permissions.timecard;
}

bool HomeMenu::opens(const QString &section) const {
    // Only a row with exactly this name and a flag that is off refuses. "Home" has no flag, so it
    // opens for every role.
    return std::ranges::none_of(rows, [&](const Row &row) {
        return row.enabled && !(this->*row.enabled) && section == QLatin1String(row.name);
    });
}

void HomeMenu::build() {
    acListData.clear();
    for (const Row &row : rows) {
        if (row.enabled && !(this->*row.enabled))
            continue;
        // The size before appending is the row's position. If only the clients' flag is off, both
        // client rows are skipped and Calendar gets 1 instead of 3.
        this->*row.index = static_cast<int>(acListData.size());
        acListData.append(QVariantMap{{QStringLiteral("Name"), QLatin1String(row.name)},
                                      {QStringLiteral("Icon"), QLatin1String(row.icon)}});
    }
}
