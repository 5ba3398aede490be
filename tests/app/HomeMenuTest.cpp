/*
 * Checks that the home menu lists the sections a role may open and that the remembered indexes
 * follow the rows, by admitting a role's permissions and then building the menu, in that order.
 */
#include "app/HomeMenu.h"

#include "records/authentication/Permissions.h"
#include "records/authentication/Role.h"

#include <gtest/gtest.h>

TEST(HomeMenuTest, HoldsTheSectionsThatTheRoleOpens) {
    const auto names = [](const HomeMenu &menu) {
        QStringList names;
        for (const QVariant &row : menu.acListData)
            names.append(row.toMap()["Name"].toString());
        return names.join(',');
    };
    HomeMenu menu;
    Role role;
    role.name = "Administrator";
    menu.admit(Permissions(role));
    menu.build();
    menu.build(); // each login lists them once
    EXPECT_EQ(names(menu),
              "Home,Clients,Prospective Clients,Calendar,Scheduler,Agenda,Invoices,Estimates/Quotes,"
              "Projects,Tasks,Bookkeeping,Timecard");
    EXPECT_EQ(menu.timecardIndex, 11);

    role.name = "Assistant";
    role.permissions =
        "<permissions><permissions><MobileDevices>10</MobileDevices><MobileAccess>"
        "<Calendar>1</Calendar><Timecard>1</Timecard></MobileAccess></permissions></permissions>";
    menu.admit(Permissions(role));
    menu.build();
    EXPECT_EQ(names(menu), "Home,Calendar,Scheduler,Agenda,Timecard");
    EXPECT_EQ(menu.calendarIndex, 1);
    EXPECT_EQ(menu.timecardIndex, 4);
    // In the full list Invoices was row 6, counted from Home as 0. A section that drops out keeps
    // its last index, so an index alone doesn't tell whether the section is listed.
    EXPECT_EQ(menu.invoicesIndex, 6); // as it was
}
