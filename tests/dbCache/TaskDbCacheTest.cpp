/*
 * Checks how tasks and projects made on the device get local numbers, go up to the service and
 * take its numbers in return, and how the cache's lists and searches choose and order them. The
 * fixture plays both sides: made stores a task as the device would, and answer builds the
 * service's reply to it. Saving that reply replaces the local number wherever other rows hold it.
 * A project therefore has to be confirmed before its tasks are read again for sending.
 */
#include "dbCache/tasks/TaskDbCache.h"
#include "testing/Caches.h"
#include "testing/TestDevice.h"

#include <gtest/gtest.h>

namespace {

struct TaskDbCacheTest : CacheTest {
    TestDevice device;
    TaskDbCache tasks{database.connection, studio};

    // The cache writes the new number into the object it is given, so the caller can read taskID
    // afterwards. The check is an EXPECT because a googletest ASSERT needs a function that returns
    // void.
    TaskPtr made(const QString &name, int parentID) {
        const auto task = std::make_shared<Task>();
        task->name = name;
        task->parentID = parentID;
        EXPECT_TRUE(write(tasks, &BaseDbCache::createItem,
                          std::make_shared<QueueItem>(QueueItem::UpdateConst, task, task)));
        return task;
    }
    // The local number goes back as localID, which lets the cache find the row to renumber. Fields
    // such as sessions or workflowIndex are left out on purpose, so that tests can see whether
    // they survive.
    static TaskPtr answer(int id, const Task &sent) {
        return fromXML<Task>(
            QString("<Task><localID>%1</localID><taskID>%2</taskID><parentID>%3</parentID><name>%4</name>"
                    "<modifiedOn>1700000000000</modifiedOn></Task>")
                .arg(sent.taskID)
                .arg(id)
                .arg(sent.parentID)
                .arg(sent.name));
    }
    // Keeps the order of the records. The names in these tests are single words, so the spaces
    // also tell how many there are.
    static QString names(const TaskDbCache::Records &found) {
        QStringList names;
        for (const TaskPtr &task : found)
            names.append(task->name);
        return names.join(' ');
    }
    QString read(void (TaskDbCache::*read)(const StudioPtr &, SelectCallback<TaskDbCache::Records>)) {
        return names(answerOf<TaskDbCache::Records>([&](auto callback) { (tasks.*read)(studio, callback); }));
    }
};

} // namespace

TEST_F(TaskDbCacheTest, AProjectGoesUpBeforeItsTasksWhichThenCarryItsID) {
    // The stored -3 does not make the next number -4. Numbering starts at -12, below the -10 that
    // as a parent means no project, so a new project can't be mistaken for that mark.
    database.run("INSERT INTO tbltasks (TaskID, StudioID, TaskParentID) VALUES (40, 'north', 0), "
                 "(-3, 'north', -10)");
    const TaskPtr project = made("Album", 0);
    EXPECT_EQ(project->taskID, -12);
    EXPECT_EQ(made("Retouch", project->taskID)->taskID, -13);
    made("Call", Task::NoProject);
    made("Print", 40);
    QStringList sent;
    // The list is read anew in each round, because confirming Album as 302 changes the parent of
    // Retouch from -12 to 302. The bound of 310 ends the loop if a confirmed task keeps coming
    // back. The two rows put in by SQL don't come up for sending.
    for (int id = 301;; ++id) {
        const auto due =
            answerOf<TaskDbCache::Records>([&](auto callback) { tasks.getDataNotSynched(studio, callback); });
        if (due.isEmpty() || id == 310)
            break;
        sent.append(QString("%1:%2").arg(due[0]->name).arg(due[0]->parentID));
        ASSERT_TRUE(save(tasks, answer(id, *due[0]), due[0], true));
    }
    EXPECT_EQ(sent, QStringList({"Print:40", "Album:0", "Retouch:302", "Call:-10"}));
}

TEST_F(TaskDbCacheTest, AConfirmedTaskKeepsWhatTheServiceDoesNotKnowAndTakesItAlong) {
    const TaskPtr task = made("Retouch", 0);
    task->sessions = {4, 6};
    task->workflowIndex = 7;
    task->invoiceID = 9;
    task->alertFired = true;
    ASSERT_TRUE(save(tasks, task, task));
    // -12 is the number the task got in the empty table. These rows refer to it and must follow it
    // to 300.
    database.run("INSERT INTO tblemailmessages (EmailMessageID, TaskID) VALUES (1, -12)");
    database.run("INSERT INTO jtbltimecardproject (TimeCardID, ProjectID) VALUES (1, -12)");
    ASSERT_TRUE(save(tasks, answer(300, *task), task, true));
    const TaskPtr confirmed = stored<Task>(tasks, 300);
    ASSERT_TRUE(confirmed);
    EXPECT_EQ(confirmed->sessions, QList<int>({4, 6}));
    EXPECT_EQ(confirmed->workflowIndex, 7);
    EXPECT_EQ(confirmed->invoiceID, 9);
    EXPECT_TRUE(confirmed->alertFired);
    EXPECT_EQ(confirmed->dueOnDate.toMSecsSinceEpoch(), 0);
    EXPECT_EQ(database.value("SELECT TaskID FROM tblemailmessages"), "300");
    EXPECT_EQ(database.value("SELECT ProjectID FROM jtbltimecardproject"), "300");
    // Two rows show that the links to sessions 4 and 6 were neither lost nor doubled.
    EXPECT_EQ(database.value("SELECT COUNT(*) FROM jtbltasksession"), "2");
}

TEST_F(TaskDbCacheTest, OpenWorkAndDeadlinesAreFoundHoweverTheTimesAreStored) {
    // SQLite compares by stored type, so both column types are tried. As text, 999999999999 sorts
    // after 1000000000001 because 9 is greater than 1; as numbers it is the earlier one. Late and
    // Soon have these two times to tell the cases apart.
    for (const char *type : {"INTEGER", "TEXT"}) {
        for (const char *column : {"TaskDueDate", "TaskCompletedOn"}) {
            database.run(QString("ALTER TABLE tbltasks RENAME COLUMN %1 TO %1Not%2").arg(column, type));
            database.run(QString("ALTER TABLE tbltasks ADD COLUMN %1 %2 DEFAULT ''").arg(column, type));
        }
        database.run("INSERT INTO tbltasks (TaskID, StudioID, TaskParentID, TaskName, TaskDueDate, "
                     "TaskCompletedOn, TaskPriority, TaskIsTemplate) VALUES "
                     "(1, 'north', 0, 'Album', '', '', 1, 0), (2, 'north', 0, 'Old', '5', '7', 1, 0), "
                     "(3, 'north', 1, 'Late', '999999999999', '', 2, 0), (4, 'north', 1, 'Soon', "
                     "'1000000000001', '0', 5, 0), (5, 'north', 1, 'Done', '1000000000001', '8', 5, 0), "
                     "(6, 'north', 1, 'Model', '', '', 5, 1), (7, 'north', -10, 'Call', '', '', 3, 0)");
        EXPECT_EQ(read(&TaskDbCache::getProjects), "Album Old") << type;
        EXPECT_EQ(read(&TaskDbCache::getAllIncompleteProjects), "Album") << type;
        // Both an empty completion time and 0 mean open. Priorities 5, 3 and 2 give the order, and
        // the template Model is left out despite its 5.
        EXPECT_EQ(read(&TaskDbCache::getAllIncompleteTasks), "Soon Call Late") << type;
        const auto project = std::make_shared<Task>();
        project->taskID = 1;
        EXPECT_EQ(names(answerOf<TaskDbCache::Records>(
                      [&](auto callback) { tasks.getDataByParentID(studio, project, callback); })),
                  "Late Soon Done")
            << type;
        // Both bounds are exclusive: Late is due at exactly 999999999999 and is missing after it.
        // Tasks without a date pass a search with just an upper bound, but drop out once a lower
        // one is set. Asking for completed work leaves out open work.
        const std::pair<TaskSearch, const char *> searches[] = {
            {{.wantTasks = true}, "Call Late Soon Model"},
            {{.wantTasks = true, .text = "o"}, "Soon Model"},
            {{.wantTasks = true, .wantCompleted = true}, "Done"},
            {{.wantCompleted = true}, "Old"},
            {{.wantTasks = true, .dueAfter = 999999999999}, "Soon"},
            {{.wantTasks = true, .dueAfter = 1, .dueBefore = 1000000000001}, "Late"},
            {{.wantTasks = true, .dueBefore = 1000000000001}, "Call Late Model"},
        };
        for (const auto &[search, found] : searches) {
            EXPECT_EQ(names(answerOf<TaskDbCache::Records>([&](auto callback) {
                          tasks.findProjectOrTaskByName(studio, search, 0, 25, callback);
                      })),
                      found)
                << type;
            EXPECT_EQ(answerOf<int>([&](auto callback) {
                          tasks.getCountFindProjectOrTaskByName(studio, search, callback);
                      }),
                      QString(found).count(' ') + 1)
                << type << found;
        }
        // The second round inserts the same IDs again.
        database.run("DELETE FROM tbltasks");
    }
}

TEST_F(TaskDbCacheTest, WorkDoneBeforeTheFirstLogInMovesToTheStudio) {
    made("Album", 0);
    // The new name comes first in the queue item and the old one second.
    ASSERT_TRUE(
        write(tasks, &BaseDbCache::updateStudioID,
              std::make_shared<QueueItem>(QueueItem::UpdateConst, QString("south"), QString("north"))));
    EXPECT_EQ(database.value("SELECT StudioID FROM tbltasks"), "south");
}
