#include "app/KestrowMobilePOS.h"
#include "ui/ScreenTest.h"
#include "ui/views/DetailSectionView.h"
#include "ui/views/work/PipelineCallout.h"
#include "ui/views/work/ViewTasks.h"

#include <QTest>

namespace {

struct WorkScreensTest : ScreenTest {
    explicit WorkScreensTest(const QString &section = "Tasks")
        : ScreenTest(section) {}

    ViewTasks &tasks() const {
        const auto *container = qobject_cast<DetailSectionView *>(app->shell.navigator.top());
        return *qobject_cast<ViewTasks *>(container->screens.top());
    }
    void create(const QString &name) {
        ASSERT_TRUE(sees("Save"));
        type(name);
        tap("Save");
        ASSERT_TRUE(seesNot("Save"));
        ASSERT_TRUE(sees(name));
    }
};
struct ProjectScreensTest : WorkScreensTest {
    ProjectScreensTest()
        : WorkScreensTest("Projects") {}
};
struct BookkeepingTest : ScreenTest {
    BookkeepingTest()
        : ScreenTest("Bookkeeping") {}
};

} // namespace

TEST_F(WorkScreensTest, ATaskIsCreatedChangedInItsRowAndCompleted) {
    ASSERT_TRUE(sees("No open tasks. Create one with New task."));
    tap("New task");
    ASSERT_TRUE(sees("Save"));
    tap("Save");
    ASSERT_TRUE(sees("The task name is a required field"));
    answer("OK");
    create("Order prints");
    EXPECT_EQ(stored("SELECT TaskID || ' ' || TaskParentID || ' ' || TaskPriority FROM tbltasks"),
              "-12 -10 3");

    tasks().choosePriority(0);
    ASSERT_TRUE(sees("Select Priority"));
    type("5");
    tap("Save");
    ASSERT_TRUE(waitFor([&] { return stored("SELECT TaskPriority FROM tbltasks") == "5"; }));
    EXPECT_TRUE(sees("Order prints"));

    // The upper picker is stored first; the lower one, opened before, leaves that alone.
    tasks().choosePriority(0);
    tasks().chooseDeadline(0);
    ASSERT_TRUE(sees("Select Date"));
    tap("OK");
    ASSERT_TRUE(sees("Select Priority"));
    type("4");
    tap("Save");
    ASSERT_TRUE(waitFor([&] { return stored("SELECT TaskPriority FROM tbltasks") == "4"; }));
    EXPECT_NE(stored("SELECT TaskDueDate FROM tbltasks"), "");

    tap("Mark Completed");
    ASSERT_TRUE(seesNot("Order prints"));
    EXPECT_NE(stored("SELECT TaskCompletedOn FROM tbltasks"), "");
}

TEST_F(WorkScreensTest, ACompletionThatFailsKeepsTheRowAndSaysSo) {
    tap("New task");
    create("Order prints");
    stored("CREATE TRIGGER broken BEFORE UPDATE ON tbltasks BEGIN SELECT RAISE(ABORT, 'no'); END");
    tap("Mark Completed");
    ASSERT_TRUE(sees("This couldn't be saved."));
    EXPECT_TRUE(sees("Order prints"));
}

TEST_F(ProjectScreensTest, AnUntouchedStageListLeavesAProjectInItsPipeline) {
    stored("INSERT INTO tblworkflowcategories (WorkflowCategoryID, StudioID, WorkflowCategoryName,"
           " WorkflowCategoryParentID) VALUES (5, 'kestrow', 'Weddings', 0), (6, 'kestrow', 'Booked', 5)");
    bool loaded = false;
    QObject::connect(&app->application.lists, &LookupLists::loaded, &tasks(), [&] { loaded = true; });
    app->application.loadMemoryVariables();
    ASSERT_TRUE(waitFor([&] { return loaded; }));
    tap("New project");
    create("Smith wedding");
    tasks().choosePipeline(0);
    auto *picker = qobject_cast<PipelineCallout *>(app->shell.callouts.top());
    ASSERT_TRUE(picker);
    picker->selectPipeline(0);
    picker->ok();
    ASSERT_TRUE(waitFor([&] { return stored("SELECT WorkflowID FROM tbltasks") == "5"; }));
    EXPECT_TRUE(sees("Weddings"));
}

TEST_F(BookkeepingTest, AnAccountShowsWhatCameInAndWhatIsDue) {
    stored("INSERT INTO tblaccounts (AccountID, StudioID, AccountName) VALUES (1, 'kestrow', 'bank')");
    stored(QString(
               "INSERT INTO tblledgerentries (LedgerEntryID, StudioID, AccountID, LedgerEntryDateOccurred,"
               " LedgerEntryAmount, LedgerEntryIsRevenue, IsPaymentPlan, PersonOther) VALUES"
               " (1, 'kestrow', 1, '%1', 300, 1, 0, 'Ann Lee'), (2, 'kestrow', 1, '%1', 20, 0, 0, 'Bob Ray'),"
               " (3, 'kestrow', 1, '%1', 200, 1, 1, 'Cole Carter')")
               .arg(device.now()));
    app->application.switchViews("Bookkeeping");
    ASSERT_TRUE(sees("bank"));
    tap("bank");
    EXPECT_TRUE(sees("$300.00"));
    EXPECT_TRUE(sees("-$20.00"));
    EXPECT_TRUE(sees("Cole Carter"));
}

TEST_F(WorkScreensTest, DISABLED_Pictures) {
    for (const char *name :
         {"Order prints for the album of the Smith wedding and send the proofs", "Call Ann"}) {
        tap("New task");
        create(name);
    }
    for (const QSize size : {QSize(1180, 820), QSize(820, 1180), QSize(390, 844)})
        picture(QString("tasks-%1").arg(size.width()), size);
    tap("New task");
    ASSERT_TRUE(sees("Save"));
    picture("task-editor-390", {390, 844});
    picture("task-editor-1180", {1180, 820});
}
