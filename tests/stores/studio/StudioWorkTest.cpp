/*
 * Checks how pay periods are found by time and how subtasks get the name of their task.
 */
#include "stores/studio/StudioWork.h"

#include "stores/Records.h"
#include "testing/TestDevice.h"

TEST(StudioWorkTest, FindsThePayPeriodThatEndsLast) {
    StudioWork work;
    const auto add = [&](int id, qint64 start, qint64 end) {
        work.addPayPeriod(
            std::make_shared<PayPeriod>(PayPeriod{.payPeriodID = id, .start = start, .end = end}));
    };
    // A period from 0 to 0 isn't found even at time 0, where a blank one with ID 0 comes back.
    add(1, 0, 0);
    add(2, 10, 20);
    add(3, 15, 30);
    add(4, 15, 30);
    // Both ends count. At 15 and 20 the periods overlap and the one that ends last wins; 3 and 4
    // end together, so the first added is taken.
    for (const auto &[time, id] : {std::pair(0, 0), {10, 2}, {15, 3}, {20, 3}, {30, 3}, {31, 0}})
        EXPECT_EQ(work.getPayPeriodByDate(time)->payPeriodID, id) << time;

    const TestDevice device;
    add(5, device.time, device.time);
    EXPECT_EQ(work.getCurrentPayPeriod()->payPeriodID, 5);
}

TEST(StudioWorkTest, NamesSubtasksAfterTheirTask) {
    StudioWork work;
    const auto album = make<Task>(1), cover = make<Task>(2), lost = make<Task>(3);
    album->name = "Album";
    album->dueOn = "86400000";
    cover->parentID = 1;
    lost->parentID = 9;
    lost->ParentName = "Frame";
    work.addTask(album);
    // Task 9 isn't there, so lost keeps the ParentName it came with.
    work.updateSubtaskColl({cover, lost});
    EXPECT_EQ(album->dueOnDate.toMSecsSinceEpoch(), 86400000);
    EXPECT_EQ(cover->ParentName, "Album");
    EXPECT_EQ(lost->ParentName, "Frame");
}
