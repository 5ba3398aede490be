#pragma once

#include <QVariantList>

struct Permissions;

// The home menu, which every section drop-down shows: the sections that the logged-in user's role may open.
struct HomeMenu {
    // Sets which sections a role may open.
    void admit(const Permissions &permissions);
    // Rebuilds the list from these flags.
    void build();
    // Whether the role may open the section of that name. Sections outside the menu are open to everybody.
    bool opens(const QString &section) const;

    QVariantList acListData; // maps of "Name" and "Icon"

    bool enableClientsB = true;
    bool enableCalendarB = true;
    bool enableInvoiceB = true;
    bool enableEstimateB = true;
    bool enableProjectB = true;
    bool enableBookkeepingB = true;
    bool enableTimeCardB = true;

    // Each section's row in the menu. A section that isn't in the menu keeps its previous row.
    int homeIndex = 0;
    int clientsIndex = 1;
    int prospectiveClientsIndex = 2;
    int calendarIndex = 3;
    int schedulerIndex = 4;
    int agendaIndex = 5;
    int invoicesIndex = 6;
    int estimatesIndex = 7;
    int projectsIndex = 8;
    int tasksIndex = 9;
    int bookkeepingIndex = 10;
    int timecardIndex = 11;
};
