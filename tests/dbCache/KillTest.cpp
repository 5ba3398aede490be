#include "dbCache/addressbook/UserDbCache.h"
#include "records/addressbook/UserTag.h"
#include "testing/Database.h"

#include <QElapsedTimer>
#include <QFileInfo>

#include <gtest/gtest.h>

#include <array>
#include <csignal>
#include <random>

#include <sys/wait.h>
#include <unistd.h>

namespace {

constexpr int Kills = 50;

// Each save writes a generation: its number stands in every row, and how many rows there are depends on it.
// In turn a new person is stored, changed, and given the service's ID. Until then the person has a local one.
UserPtr personOf(int generation, int localID = 0) {
    const auto person = std::make_shared<User>();
    person->userID = std::array{0, localID, generation}[generation % 3];
    person->localUserID = person->userID > 0 ? localID : 0;
    person->lastName = QString::number(generation);
    for (int link = 0; link <= generation % 7; ++link) {
        person->tags.append(std::make_shared<UserTag>());
        person->tags.last()->userTagID = generation * 10 + link + 1;
        person->tags.last()->tagID = 40;
    }
    if (person->userID <= 0)
        return person;
    const auto answer = std::make_shared<User>();
    answer->readXMLData(person->toXML().root());
    return answer;
}

// What is stored after that save, in the words of the statement below.
std::string rowsOf(int generation) {
    if (generation < 0)
        return "0 people";
    const UserPtr person = personOf(generation);
    QString rows = QString("%1 people").arg(generation / 3 + 1);
    for (const auto &tag : person->tags)
        rows += QString(", %1 on %2 %3").arg(tag->userTagID).arg(person->userID).arg(person->lastName);
    return rows.toStdString();
}

const char *const StoredRows =
    "SELECT (SELECT COUNT(*) FROM tblusers) || ' people' ||"
    " IFNULL(group_concat(', ' || UserTagID || ' on ' || MAX(link.UserID, 0) || ' ' || IFNULL(UserLast, "
    "'?'), ''), "
    "'')"
    " FROM jtblusertag AS link LEFT JOIN tblusers ON tblusers.UserID = link.UserID"
    " WHERE link.UserID = (SELECT UserID FROM tblusers ORDER BY CAST(UserLast AS INTEGER) DESC LIMIT 1)";

// Looks at what the process before it left, then saves one generation after another and tells of each.
[[noreturn]] void saveUntilKilled(Database &database, int told, int pipe) {
    database.connection = std::make_shared<SqlConnection>();
    database.connection->open(database.path(), {});
    const std::string rows = database.value(StoredRows).toStdString();
    int generation = rows == rowsOf(told) ? told : told + 1;
    EXPECT_EQ(rows, rowsOf(generation)) << "The last save told of was " << told;
    EXPECT_EQ(database.value("PRAGMA integrity_check").toStdString(), "ok");

    const auto studio = std::make_shared<Studio>();
    studio->studioName = "north";
    UserDbCache cache(database.connection, studio);
    int localID = database.value("SELECT MIN(UserID) FROM tblusers").toInt();
    while (!testing::Test::HasFailure() && write(pipe, &generation, sizeof generation) > 0) {
        const UserPtr person = personOf(++generation, localID);
        bool saved = false;
        cache.updateItem(std::make_shared<QueueItem>(
            QueueItem::UpdateConst, person, person, [&](const QueueItemPtr &) { saved = true; },
            person->localUserID != 0));
        EXPECT_TRUE(waitFor([&] { return saved; }));
        localID = std::min(person->userID, 0);
    }
    fflush(nullptr);
    _exit(1);
}

struct KillTest : testing::TestWithParam<int> {};

} // namespace

TEST_P(KillTest, ASaveIsStoredWholeOrNotAtAll) {
    std::mt19937 random(GetParam());
    Database database;
    database.connection.reset(); // a process that forks must have no other thread
    int told = -1;
    int halfway = 0;
    for (int kills = 0; kills <= Kills; ++kills) { // one process more, to look at what the last kill left
        int pipe[2];
        ASSERT_EQ(::pipe(pipe), 0);
        const pid_t saver = fork();
        ASSERT_NE(saver, -1);
        if (saver == 0) {
            close(pipe[0]); // so that it ends when this process does
            saveUntilKilled(database, told, pipe[1]);
        }
        close(pipe[1]);
        const auto hear = [&] { return read(pipe[0], &told, sizeof told) > 0; };
        hear();
        // The kill may come at any moment of a save, however long the disk takes for one.
        QElapsedTimer timer;
        timer.start();
        hear();
        usleep(random() % (1 + timer.nsecsElapsed() / 1000));
        kill(saver, SIGKILL);
        int status = 0;
        waitpid(saver, &status, 0);
        while (hear()) {
        }
        close(pipe[0]);
        ASSERT_TRUE(testing::KilledBySignal(SIGKILL)(status)) << "after " << kills << " kills";
        halfway += QFileInfo(database.path() + "-journal").size() > 0;
    }
    EXPECT_GT(halfway, Kills / 10) << "Too few kills came in the middle of a save";
}

// The test runner works on these side by side: most of their time they wait for the disk.
INSTANTIATE_TEST_SUITE_P(Seed, KillTest, testing::Range(0, 4));
