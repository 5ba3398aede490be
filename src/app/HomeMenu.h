#pragma once

#include <QVariantList>

struct Permissions;

// The home menu behind every section drop-down: the sections that the role of whoever is logged in opens.
struct HomeMenu {
    // Takes over what a role allows.
    void admit(const Permissions &permissions);
    // Lists the open sections anew.
    void build();
    // Whether the role opens the section of that name; those that aren't in the menu are open to everybody.
    bool opens(const QString &section) const;

    QVariantList acListData; // maps of "Name" and "Icon"

    bool enableClientsB = true;
    bool enableCalendarB = true;
    bool enableInvoiceB = true;
    bool enableEstimateB = true;
    bool enableProjectB = true;
    bool enableBookkeepingB = true;
    bool enableTimeCardB = true;

    // The row of each section; one that isn't in the menu keeps its last.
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
