/*
 * Drives the app's work screens through a window: the tests tap and type, wait for texts to appear
 * or go, and compare the database or the demo service's records. The fixtures differ in the
 * section they open and in whether a demo studio stands behind them. Rows written by SQL go past
 * the app, so a list has to be read again before it shows them. Several tests are about taps that
 * follow a change of the screen at once; waiting there would take away what they check.
 */
#include "app/KestrowMobilePOS.h"
#include "testing/DemoStudio.h"
#include "ui/ScreenTest.h"
#include "ui/callouts/CurrencyStepperCallout.h"
#include "ui/views/DetailSectionView.h"
#include "ui/views/SplitView.h"
#include "ui/views/work/PipelineCallout.h"
#include "ui/views/work/ViewTasks.h"
#include "ui/views/work/ViewTimecard.h"

#include <QTest>

namespace {

struct WorkScreensTest : ScreenTest {
    explicit WorkScreensTest(const QString &section = "Tasks")
        : ScreenTest(section) {}

    // Works only while the section is on top of the shell's navigator with its list on top in
    // turn, as the casts give null for anything else.
    ViewTasks &tasks() const {
        const auto *container = qobject_cast<DetailSectionView *>(app->shell.navigator.top());
        return *qobject_cast<ViewTasks *>(container->screens.top());
    }
    // Expects an open editor with the focus in its name field. The name is looked for only after
    // Save has gone, since the editor would show the same text.
    void create(const QString &name) {
        ASSERT_TRUE(sees("Save"));
        type(name);
        tap("Save");
        ASSERT_TRUE(seesNot("Save"));
        ASSERT_TRUE(sees(name));
    }
    // Shows five tasks in the order of their names.
    void listFive() {
        stored("INSERT INTO tbltasks (StudioID, TaskName, TaskParentID, TaskPriority) VALUES"
               " ('kestrow', 'Album', -10, 5), ('kestrow', 'Backup', -10, 4), ('kestrow', 'Call', -10, 3),"
               " ('kestrow', 'Design', -10, 2), ('kestrow', 'E-mail', -10, 1)");
        app->application.switchViews("Setup");
        app->shell.navigator.top()->back(); // what was covered reads again
        ASSERT_TRUE(sees("Album"));
    }
    // The button that completes a task.
    QPoint circleOf(const QString &task) {
        window->grabWindow(); // lays out what has just appeared
        // Takes the column from the first button found and the height from the task's own text.
        // The point is fixed: it doesn't follow the row when the list moves.
        const qreal x = find("Mark Completed")->mapToScene({20, 0}).x();
        return QPointF(x, find(task)->mapToScene({0, 20}).y()).toPoint();
    }
    // SQLite casts an empty text to 0, so an empty or zero completion time counts as open; NULL
    // stays NULL and isn't counted.
    QString openTasks() {
        return stored(
            "SELECT group_concat(TaskName) FROM tbltasks WHERE CAST(TaskCompletedOn AS INTEGER) = 0");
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

// DemoStudio is the first base, so it is constructed before the screens and destroyed after them.
struct TimecardTest : DemoStudio, ScreenTest {
    TimecardTest()
        : ScreenTest("Timecard") {}

    QPoint placeOf(const QString &text) {
        window->grabWindow(); // lays out what has just appeared
        const QQuickItem *item = find(text);
        return item->mapToScene(item->boundingRect().center()).toPoint();
    }
    // Presses a button as soon as it takes a press.
    void press(const QString &text) {
        // Looks the button up anew on each try, as the item may be replaced while the screen
        // changes.
        ASSERT_TRUE(waitFor([&] { return find(text) && find(text)->isEnabled(); })) << text.toStdString();
        tap(text);
    }
    // Asks the service itself, so a call whose answer was lost counts too.
    qsizetype calls(const QString &operation) const {
        return service.get("calls").count("TimeCardDAO " + operation);
    }
};

// The demo's studio, logged in.
struct StudioScreensTest : DemoStudio, ScreenTest {
    void logIn() {
        ASSERT_TRUE(sees("Login With A Kestrow Account"));
        fill({"Northlight", "ann", "demo"});
        tap("Login With A Kestrow Account");
        ASSERT_TRUE(sees("Welcome to Kestrow!"));
    }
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
    // The date picker was confirmed untouched, so this is today at noon local time, in
    // milliseconds. It has to survive the priority saved after it.
    EXPECT_EQ(stored("SELECT TaskDueDate FROM tbltasks"),
              QString::number(QDateTime(Clock::now().date(), QTime(12, 0)).toMSecsSinceEpoch()));

    tap("Mark Completed");
    ASSERT_TRUE(seesNot("Order prints"));
    EXPECT_NE(stored("SELECT TaskCompletedOn FROM tbltasks"), "");
}

// Parent 0 puts Smith wedding among the projects. The new task doesn't get the chosen project as
// its parent, so the filtered list leaves it out and only the message tells that it exists.
TEST_F(WorkScreensTest, ANewTaskBesideTheChosenProjectIsSaidToBeSaved) {
    stored("INSERT INTO tbltasks (TaskID, StudioID, TaskName, TaskParentID) VALUES (7, 'kestrow', 'Smith "
           "wedding', 0)");
    tap("Projects");
    tap("Smith wedding");
    ASSERT_TRUE(sees("This project has no tasks."));
    tap("New task");
    type("Order prints");
    tap("Save");
    EXPECT_TRUE(sees("The task is saved, but not shown here: it doesn't belong to this project."));
}

TEST_F(WorkScreensTest, HoldingAValueOpensTheMenuOfItsRow) {
    tap("New task");
    create("Order prints");
    window->grabWindow();
    const QQuickItem *priority = find("3");
    const QPoint place = priority->mapToScene(priority->boundingRect().center()).toPoint();
    // Only the press is sent, so the menu has to open while the finger is still down.
    QTest::mousePress(window, Qt::LeftButton, {}, place);
    ASSERT_TRUE(sees("Delete Task"));
    QTest::qWait(300); // whoever else counts the time has done so
    QTest::mouseRelease(window, Qt::LeftButton, {}, place);
    // A second callout would mean that letting go had also opened the priority picker.
    EXPECT_EQ(app->shell.callouts.depth(), 1);
    tap("Delete Task");
    EXPECT_TRUE(seesNot("Order prints"));
}

TEST_F(WorkScreensTest, AListSaysThatItIsEmptyOnlyOnceItHasBeenRead) {
    SqlSession busy(app->application.dbConn);
    for (const auto &[section, none] :
         {std::pair{"Agenda", "No sessions on this day. Create one with New session."},
          {"Projects", "No open projects. Create one with New project."},
          {"Bookkeeping", "No accounts yet. Create the first one in Setup."}}) {
        bool waits = false;
        // The open transaction keeps the list from reading, which stretches the moment before its
        // rows arrive. Without waiting for the begin, the section's own reading could come first.
        busy.begin([&](const SqlAnswer &) { waits = true; });
        ASSERT_TRUE(waitFor([&] { return waits; }));
        app->application.switchViews(section);
        window->grabWindow();
        EXPECT_FALSE(find(none)) << section;
        busy.rollback({});
        EXPECT_TRUE(sees(none));
    }
}

TEST_F(WorkScreensTest, ATaskThatIsEditedStaysInItsProject) {
    stored("INSERT INTO tbltasks (TaskID, StudioID, TaskName, TaskParentID, TaskCreatedBy) VALUES"
           " (3, 'kestrow', 'Smith wedding', 0, 8), (7, 'kestrow', 'Retouch', 3, 8)");
    stored("INSERT INTO jtbltasksession VALUES (7, 4)");
    app->application.switchViews("Setup");
    app->shell.navigator.top()->back();
    ASSERT_TRUE(sees("Retouch")); // the list was covered and has read again
    tasks().property("rows").value<RecordRows *>()->hold(0);
    tap("Edit Task");
    ASSERT_TRUE(sees("Save"));
    // Selects the old name, so that the typing in create replaces it.
    QTest::keyClick(window, Qt::Key_A, Qt::ControlModifier);
    create("Retouch the best");
    // Only the name may change: parent 3, creator 8 and the link to session 4 stay. Without the
    // link the join would give no row.
    EXPECT_EQ(stored("SELECT TaskName || ' ' || TaskParentID || ' ' || TaskCreatedBy || ' ' || "
                     "jtbltasksession.SessionID "
                     "FROM tbltasks JOIN jtbltasksession USING (TaskID)"),
              "Retouch the best 3 8 4");
}

TEST_F(WorkScreensTest, ATapCompletesTheTaskThatStoodThereWhenTheFingerCameDown) {
    listFive();
    const QPoint album = circleOf("Album"), backup = circleOf("Backup"), call = circleOf("Call");
    tapAgain(call);
    ASSERT_TRUE(seesNot("Call"));
    tapAgain(backup); // hasn't moved
    ASSERT_TRUE(seesNot("Backup"));
    // With Call and Backup gone, Design has moved up to Backup's old place and E-mail to Call's.
    // Taps right after the move must complete neither, while Album, above them, hasn't moved and
    // takes its tap.
    tapAgain(backup);
    tapAgain(call);
    tapAgain(album);
    ASSERT_TRUE(seesNot("Album"));
    EXPECT_EQ(openTasks(), "Design,E-mail");
}

TEST_F(WorkScreensTest, AtTheEndOfALongListTheTasksAboveACompletedOneMove) {
    // Too low for five rows, so the list can stand at its end. When Design goes there, the content
    // gets shorter and the rows above come down.
    window->resize(1180, 320);
    listFive();
    QQuickItem *list = find("Album");
    while (!list->property("contentY").isValid())
        list = list->parentItem();
    QMetaObject::invokeMethod(list, "positionViewAtEnd");
    const QPoint call = circleOf("Call"), design = circleOf("Design");
    tapAgain(design);
    ASSERT_TRUE(seesNot("Design"));
    tapAgain(call);
    // Another row has just come down to where Call stood. A completion started by the tap would
    // still be busy now.
    EXPECT_FALSE(tasks().property("saving").value<Saving *>()->busy());
}

TEST_F(WorkScreensTest, ATaskThatGoesTakesNoTapFromTheDatePickerOverTheList) {
    const qint64 due = QDateTime(QDate(2026, 5, 15), QTime(12, 0)).toMSecsSinceEpoch();
    stored(QString("INSERT INTO tbltasks (StudioID, TaskName, TaskParentID, TaskDueDate) VALUES"
                   " ('kestrow', 'Album', -10, ''), ('kestrow', 'Backup', -10, '%1')")
               .arg(due));
    app->shell.navigator.uncover();
    ASSERT_TRUE(sees("Backup"));
    tap(texts().filter("15").value(0));
    ASSERT_TRUE(sees("May 2026"));
    stored("DELETE FROM tbltasks WHERE TaskName = 'Album'"); // as a sync may
    // The list under the picker reads again and Backup moves up. Ignoring taps on rows that have
    // just moved must not cost the picker its tap on 17.
    app->shell.navigator.uncover();
    ASSERT_TRUE(seesNot("Album"));
    const QQuickItem *day = find("17");
    tapAgain(day->mapToScene(day->boundingRect().center()).toPoint());
    tap("OK");
    ASSERT_TRUE(seesNot("OK"));
    EXPECT_TRUE(waitFor(
        [&] { return stored("SELECT TaskDueDate FROM tbltasks").toLongLong() - due == 2 * 24 * 3600000; }));
}

TEST_F(WorkScreensTest, AListThatCantBeReadSaysSo) {
    for (const char *table : {"tbltasks", "tblaccounts", "tblsessions", "tblcalendarfilters"})
        stored(QStringLiteral("ALTER TABLE %1 RENAME TO gone%1").arg(table));
    for (const auto &[section, trouble] : {std::pair{"Tasks", "The tasks couldn't be read."},
                                           {"Projects", "The projects couldn't be read."},
                                           {"Bookkeeping", "The accounts couldn't be read."},
                                           {"Agenda", "The sessions couldn't be read."}}) {
        app->application.switchViews(section);
        EXPECT_TRUE(sees(trouble));
    }
    tap("Filter");
    EXPECT_TRUE(sees("The filters couldn't be read."));
}

TEST_F(WorkScreensTest, ACompletionThatFailsKeepsTheRowAndSaysSo) {
    tap("New task");
    create("Order prints");
    // Makes the database itself abort the update, so the row must not go before the write has
    // succeeded.
    stored("CREATE TRIGGER broken BEFORE UPDATE ON tbltasks BEGIN SELECT RAISE(ABORT, 'no'); END");
    tap("Mark Completed");
    ASSERT_TRUE(sees("This couldn't be saved."));
    EXPECT_TRUE(sees("Order prints"));
}

TEST_F(ProjectScreensTest, AnUntouchedStageListLeavesAProjectInItsPipeline) {
    stored("INSERT INTO tblworkflowcategories (WorkflowCategoryID, StudioID, WorkflowCategoryName,"
           " WorkflowCategoryParentID) VALUES (5, 'kestrow', 'Weddings', 0), (6, 'kestrow', 'Booked', 5)");
    bool loaded = false;
    // Weddings is the pipeline and Booked, with parent 5, a stage in it. The lists are loaded anew
    // to know them, and the connection is made first so that the signal can't be missed.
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
    // Only the pipeline was chosen, so its own ID 5 is stored and not the stage's 6.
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
    window->resize(820, 1180);
    tap("bank");
    EXPECT_TRUE(sees("$300.00"));
    // Amounts are stored without a sign: 20 with LedgerEntryIsRevenue 0 is shown as -$20.00.
    EXPECT_TRUE(sees("-$20.00"));
    EXPECT_TRUE(sees("Cole Carter"));
    window->resize(390, 844);
    tap("Back to the accounts");
    EXPECT_TRUE(sees("bank"));
    // Entry 2 now belongs to no known account, and the list of all accounts has to show it
    // nonetheless.
    stored("UPDATE tblledgerentries SET AccountID = 0 WHERE LedgerEntryID = 2");
    tap("All accounts");
    EXPECT_TRUE(sees("Bob Ray"));
    EXPECT_TRUE(sees("Ann Lee"));
}

TEST_F(TimecardTest, ABadLineMakesNoSecondCardAndLosesNoNotes) {
    ASSERT_TRUE(sees("You are clocked out."));
    const QPoint place = placeOf("Clock In");
    service.post("trouble?kind=cut&operation=create&times=1"); // the card is made, the answer lost
    tap(place);
    tap(place);
    ASSERT_TRUE(sees("Try again"));
    // With the answer lost, a card may exist already, and offering Clock In could make a second
    // one. Trying again finds the card from the first tap, so two taps lead to one create.
    EXPECT_FALSE(find("Clock In"));
    press("Try again");
    ASSERT_TRUE(sees("Clock Out"));
    EXPECT_EQ(calls("create"), 1);

    tap(placeOf("Notes") + QPoint(0, 40));
    type("Fish & <b>chips</b>");
    // Refuses the next edit only, so the notes have to stay on the screen for the second Clock
    // Out.
    service.post("trouble?kind=refuse&operation=edit&times=1");
    press("Clock Out");
    ASSERT_TRUE(sees("The online service has refused this. Please try again."));
    EXPECT_TRUE(sees("Fish & <b>chips</b>"));
    press("Clock Out");
    ASSERT_TRUE(sees("You are clocked out."));
    const QString card = service.get("records?kind=TimeCard&studio=0&deleted");
    EXPECT_TRUE(card.contains("<notes>Fish &amp; &lt;b&gt;chips&lt;/b&gt;</notes>")) << card.toStdString();
    press("Clock In");
    ASSERT_TRUE(sees("Clock Out"));
    EXPECT_FALSE(find("Fish & <b>chips</b>"));

    tap(placeOf("Notes") + QPoint(0, 40));
    type("Album for Lee");
    EXPECT_TRUE(sees("At work since " + app->application.settings.formatDateTime(Clock::now())));
    app->application.switchViews("Home");
    app->application.switchViews("Timecard");
    EXPECT_TRUE(sees("Album for Lee"));
}

TEST_F(TimecardTest, ADoubleTapOnTryAgainClocksNobodyIn) {
    ASSERT_TRUE(sees("Clock In"));
    service.post("trouble?kind=cut&operation=getLatestTimeCard&times=1");
    app->application.switchViews("Home");
    app->application.switchViews("Timecard");
    press("Try again");
    const auto waits = [&] { return find("Clock In") && find("Clock In")->isEnabled(); };
    ASSERT_TRUE(waitFor(waits));
    // Stands for the second half of a double tap, which comes when Clock In has already appeared.
    // Had it started to clock in, the button would be gone or disabled.
    tapAgain();
    EXPECT_TRUE(waits());
}

TEST_F(TimecardTest, WhatNobodySeesTakesNoDigitFromAnAmount) {
    ASSERT_TRUE(sees("Clock In"));
    // The time card and the tag form stay alive after their sections are left, so both can change
    // later while Home is shown.
    const auto *section = qobject_cast<DetailSectionView *>(app->shell.navigator.top());
    auto *card = qobject_cast<ViewTimecard *>(section->screens.top());
    window->resize(390, 844);
    app->application.switchViews("Setup");
    tap("Setup Tags");
    tap("New tag");
    ASSERT_TRUE(sees("Save"));
    View *form = qobject_cast<SplitView *>(app->shell.navigator.top())->detailsNavigator.top();
    app->application.switchViews("Home");
    const std::function<void()> changes[] = {[&] { card->ask(); }, [&] { form->back(); }};
    for (const auto &change : changes) {
        double amount = 0;
        QObject asker;
        app->shell.callouts.push(std::make_unique<CurrencyStepperCallout>(
            app->shell, SelectCallback<double>{&asker, [&](double typed) { amount = typed; }}));
        tap("1");
        tap("0");
        change();
        ASSERT_TRUE(waitFor([&] { return !card->busy(); }));
        // Taps 0 again right after the hidden change, so 1, 0, 0 makes 100. If that change counted
        // as one on the screen, the tap would be dropped and leave 10.
        tapAgain();
        tap("Save");
        EXPECT_EQ(amount, 100);
    }
}

// Not a test: takes pictures of a studio's screens to look at, in KESTROW_PICTURES.
TEST_F(StudioScreensTest, DISABLED_Pictures) {
    // The width tells the pictures apart, as in projects-820 and projects-390, so no two sizes may
    // share one.
    const auto pictures = [&](const QString &name) {
        for (const QSize size : {QSize(820, 1180), QSize(390, 844), QSize(1180, 820)})
            picture(QString("%1-%2").arg(name).arg(size.width()), size);
    };
    const auto leave = [&] { QTest::keyClick(window, Qt::Key_Escape); };
    logIn();
    app->application.switchViews("Projects");
    ASSERT_TRUE(sees("Mark Completed"));
    pictures("projects");
    tap("New project");
    ASSERT_TRUE(sees("Save"));
    pictures("project-editor");
    tap("Pipeline");
    pictures("pipeline-picker");
    // The first Escape closes the pipeline picker, the second the project editor under it.
    leave();
    leave();
    app->application.switchViews("Tasks");
    ASSERT_TRUE(sees("Mark Completed"));
    pictures("tasks");
    // Gives a known name to a project that has tasks: the lowest parent above 0 that a task refers
    // to.
    stored("UPDATE tbltasks SET TaskName = 'Zora Lee, wedding' WHERE TaskID = (SELECT MIN(TaskParentID) FROM "
           "tbltasks WHERE TaskParentID > 0)");
    tap("Projects");
    pictures("project-picker");
    tap("Zora Lee, wedding");
    pictures("tasks-of-project");
    app->application.switchViews("Bookkeeping");
    ASSERT_TRUE(sees("Checking"));
    pictures("accounts");
    tap("Checking");
    tap("Today");
    pictures("timeframe");
    tap("All Time");
    tap("OK");
    QTest::qWait(500);
    pictures("entries");
    app->application.switchViews("Timecard");
    ASSERT_TRUE(sees("Clock In"));
    pictures("clocked-out");
    tap("Clock In");
    ASSERT_TRUE(sees("Clock Out"));
    pictures("clocked-in");
    app->application.switchViews("Setup");
    pictures("setup");
}
