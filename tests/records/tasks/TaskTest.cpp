/*
 * Checks how a task gets its creator, flags and dates from rows and XML, and what it keeps of the
 * stored copy when a new one comes from the service. Flags and dates have different forms outside
 * and inside the record, so most checks follow one value through such a change.
 */
#include "records/tasks/Task.h"

#include "records/RoundTrip.h"
#include "records/addressbook/User.h"
#include "records/global/Studio.h"
#include "testing/Database.h"

ROUND_TRIPS(Tasks, {"Task", makeRecord<Task>, "tbltasks"});

TEST(TaskTest, ARowNamesTheCreatorBesideTheClient) {
    Database database;
    // The second creator is 4294967296 + 42. Cut to 32 bits it would pass for user 42, so it has
    // to become 0. The private flag of 2 reads as false.
    database.run("INSERT INTO tbltasks (TaskID, TaskCreatedBy, UserID, TaskIsTemplate, TaskIsPrivate) "
                 "VALUES (1, 42, 7, 1, 2), (2, 4294967338, 7, 0, 0)");
    const SqlAnswer answer = database.run("SELECT * FROM tbltasks ORDER BY TaskID");
    const QList<TaskPtr> tasks = recordsOf<Task>(answer.rows.get());
    const TaskPtr &task = tasks[0];
    EXPECT_EQ(task->createdBy->userID, 42);
    EXPECT_EQ(task->userID, 7);
    EXPECT_TRUE(task->taskTemplate);
    EXPECT_FALSE(task->taskPrivate);
    EXPECT_EQ(columnValue(*task, *Task::describe().field("createdBy")).toText(), "42");
    EXPECT_EQ(tasks[1]->createdBy->userID, 0);
}

TEST(TaskTest, TheServiceWritesFlagsAsNumbersAndTakesThemAsWords) {
    Task task;
    // Set beforehand to show that an element without a creator resets the key to 0.
    task.createdBy->userID = 3;
    // Reading takes the number 1 as true but not the word, whereas toXML below writes the word.
    task.readXMLData(XmlDocument::parse(QByteArray("<Task><taskTemplate>1</taskTemplate>"
                                                   "<taskPrivate>true</taskPrivate></Task>"))
                         .root());
    EXPECT_TRUE(task.taskTemplate);
    EXPECT_FALSE(task.taskPrivate);
    EXPECT_EQ(task.createdBy->userID, 0);
    EXPECT_EQ(task.createdOn, "");

    task.studio->studioName = "north";
    const XmlDocument sent = task.toXML();
    EXPECT_FALSE(sent.root().first_attribute());
    EXPECT_EQ(xml::text(sent.root().child("taskTemplate")), "true");
    EXPECT_EQ(xml::text(sent.root().child("studioID")), "north");
}

TEST(TaskTest, AServiceCopyKeepsTheInvoiceAndTheStage) {
    Task stored, fromService;
    stored.invoiceID = 5;
    stored.workflowIndex = 6;
    stored.alertFired = true;
    stored.syncID = "a1";
    stored.name = "Old";
    // Called on the arriving copy with the stored task as source. The name isn't taken over, so
    // the old one can't hide what the service sent.
    fromService.keepUncarried(stored);
    EXPECT_EQ(fromService.invoiceID, 5);
    EXPECT_EQ(fromService.workflowIndex, 6);
    EXPECT_TRUE(fromService.alertFired);
    EXPECT_EQ(fromService.syncID, "a1");
    EXPECT_EQ(fromService.name, "");
}

TEST(TaskTest, AnEmptyDeadlineLeavesTheDate) {
    Task task;
    const QDateTime made = task.dueOnDate;
    // A new task is due at its time of creation, which createdOn holds as text in milliseconds.
    EXPECT_EQ(task.createdOn, QString::number(made.toMSecsSinceEpoch()));
    task.setDates();
    EXPECT_EQ(task.dueOnDate, made);
    task.dueOn = "1372930205000";
    task.setDates();
    EXPECT_EQ(task.dueOnDate.toMSecsSinceEpoch(), 1372930205000);
}
