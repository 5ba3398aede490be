#include "platform/sql/SqlFile.h"
#include "testing/Database.h"

#include <gtest/gtest.h>

#include <future>

using namespace Qt::StringLiterals;

namespace {

constexpr auto InsertTag = "INSERT INTO tbltags (TagID, StudioID, TagName) VALUES (?, 'north', ?)";

struct SqlConnectionTest : testing::Test {
    Database database;
    QStringList log;

    SqlConnection::Handler note(const QString &name) {
        return [this, name](const SqlAnswer &answer) { log.append(answer.error ? name + "!" : name); };
    }
    QString count() { return database.value("SELECT COUNT(*) FROM tbltags"); }
};

} // namespace

TEST_F(SqlConnectionTest, AnswersComeLaterInTheOrderOfTheirStatements) {
    SqlSession one(database.connection), other(database.connection);
    one.run("SELECT 1", {}, {}, note("a"));
    other.run("SELECT nonsense", {}, {}, note("b"));
    one.run("SELECT 2", {}, {}, note("c"));
    EXPECT_TRUE(log.isEmpty());
    ASSERT_TRUE(waitFor([&] { return log.size() == 3; }));
    EXPECT_EQ(log, QStringList({"a", "b!", "c"}));
}

TEST_F(SqlConnectionTest, AnAnswerIsWhatItsOwnStatementLeftBehind) {
    SqlSession session(database.connection);
    std::vector<SqlAnswer> answers;
    const auto keep = [&](const SqlAnswer &answer) { answers.push_back(answer); };
    session.run(InsertTag, {7, "First"}, "create", keep);
    session.run(InsertTag, {9, "Second"}, "createOther", keep);
    session.run("UPDATE tbltags SET TagType = 1", {}, "all", keep);
    session.run("SELECT TagID FROM tbltags WHERE TagID = 1", {}, "none", keep);
    ASSERT_TRUE(waitFor([&] { return answers.size() == 4; }));
    EXPECT_EQ(answers[0].lastInsertID, 7);
    EXPECT_EQ(answers[0].operation, "create");
    EXPECT_EQ(answers[0].text, InsertTag);
    EXPECT_EQ(answers[1].lastInsertID, 9);
    EXPECT_EQ(answers[2].changedRows, 2);
    EXPECT_EQ(answers[3].rows, nullptr);
    EXPECT_EQ(answers[3].changedRows, 0);
}

TEST_F(SqlConnectionTest, ValuesAreStoredAsTheColumnsExpectThem) {
    database.run("CREATE TABLE bound (value)");
    const std::pair<SqlValue, const char *> cases[] = {
        {SqlValue(), "text:"}, {QString(), "text:"},
        {true, "integer:1"},   {1372930205000.0, "integer:1372930205000"},
        {2.5, "real:2.5"},     {std::nan(""), "integer:0"},
        {"Zoë", "text:Zoë"},
    };
    for (const auto &[value, stored] : cases) {
        database.run("INSERT INTO bound VALUES (?)", {value});
        EXPECT_EQ(database.value("SELECT typeof(value) || ':' || value FROM bound").toStdString(), stored);
        database.run("DELETE FROM bound");
    }
}

TEST_F(SqlConnectionTest, AColumnAnswersInAnyCaseAndPastTheNullsOfAJoin) {
    const SqlAnswer answer = database.run("SELECT NULL AS TagID, 5 AS tagid, 'x' AS Name, NULL AS Gone");
    const SqlRow row = (*answer.rows)[0];
    EXPECT_EQ(row.integer("TAGID"), 5);
    EXPECT_EQ(row.text("name"), "x");
    EXPECT_EQ(row.text("Gone"), "");
    EXPECT_FALSE(row.text("Missing").isNull());
}

TEST_F(SqlConnectionTest, ARowHasTheColumnsThatWereAddedToItsTable) {
    const QString read = "SELECT * FROM tbltags";
    database.run(InsertTag, {1, "a"});
    database.run(read);
    database.run("ALTER TABLE tbltags ADD COLUMN Added TEXT DEFAULT 'new'");
    EXPECT_EQ((*database.run(read).rows)[0].text("Added"), "new");
}

TEST_F(SqlConnectionTest, ATransactionShutsOutEverybodyElse) {
    SqlSession writer(database.connection), other(database.connection);
    other.run(InsertTag, {1, "before"}, {}, note("before"));
    writer.begin(note("begin"));
    other.run(InsertTag, {2, "other"}, {}, note("other"));
    other.run("SELECT nonsense", {}, {}, note("fault"));
    writer.run(InsertTag, {3, "mine"}, {}, [&](const SqlAnswer &) {
        log.append("mine");
        writer.run(InsertTag, {4, "mine too"}, {}, note("mine too"));
        writer.rollback(note("rollback"));
    });
    ASSERT_TRUE(waitFor([&] { return log.size() == 7; }));
    EXPECT_EQ(log, QStringList({"before", "begin", "mine", "mine too", "rollback", "other", "fault!"}));
    EXPECT_EQ(database.value("SELECT group_concat(TagID) FROM tbltags"), "1,2");
}

TEST_F(SqlConnectionTest, ASessionThatIsDroppedLeavesNoTransactionBehind) {
    auto dropped = std::make_unique<SqlSession>(database.connection);
    dropped->begin(note("never"));
    dropped->run(InsertTag, {3, "half"}, {}, note("never"));
    dropped.reset();
    EXPECT_EQ(count(), "0");
    EXPECT_TRUE(log.isEmpty());
}

TEST_F(SqlConnectionTest, AReadThatNobodyNeedsIsCutShortAndNothingElseIs) {
    const QString endless = "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n%1) ";
    SqlSession one(database.connection), other(database.connection);
    one.run(endless.arg(QString()) + "SELECT COUNT(*) FROM n", {}, {}, note("endless"));
    one.run("INSERT INTO tbltags (TagID) " + endless.arg(" LIMIT 5000") + "SELECT i FROM n", {}, {},
            note("write"));
    other.run(endless.arg(" LIMIT 5000") + "SELECT COUNT(*) FROM n", {}, {}, note("other"));
    one.stopReads();
    one.run(endless.arg(" LIMIT 5000") + "SELECT COUNT(*) FROM n", {}, {}, note("next"));
    ASSERT_TRUE(waitFor([&] { return log.size() == 4; }));
    EXPECT_EQ(log, QStringList({"endless!", "write", "other", "next"}));
    EXPECT_EQ(count(), "5000");
}

TEST_F(SqlConnectionTest, TransactionsAnswerOnceAlsoWhenTheyAreRefused) {
    SqlSession session(database.connection);
    session.commit(note("commit"));
    session.begin(note("begin"));
    session.begin([&](const SqlAnswer &answer) {
        note("again")(answer);
        EXPECT_TRUE(session.inTransaction());
    });
    session.commit(note("commit"));
    ASSERT_TRUE(waitFor([&] { return log.size() == 4; }));
    EXPECT_EQ(log, QStringList({"commit!", "begin", "again!", "commit"}));
}

TEST_F(SqlConnectionTest, WhatWasHandedOverBehindAFaultGoesWithItsTransaction) {
    SqlSession session(database.connection);
    session.begin(note("begin"));
    session.run(InsertTag, {1, "a"}, {}, note("a"));
    session.run(InsertTag, {1, "again"}, {}, note("again"));
    session.run(InsertTag, {2, "b"}, {}, note("b"));
    session.commit(note("commit"));
    session.run(InsertTag, {3, "next"}, {}, note("next"));
    ASSERT_TRUE(waitFor([&] { return log.size() == 6; }));
    EXPECT_EQ(log, QStringList({"begin", "a", "again!", "b!", "commit!", "next"}));
    EXPECT_EQ(count(), "1");
}

TEST_F(SqlConnectionTest, KnownFaultsHaveTheirOwnCodes) {
    database.run(InsertTag, {1, "a"});
    EXPECT_EQ(database.run(InsertTag, {1, "b"}).error.code, SqlError::Constraint);
    const SqlError exists = database.run("ALTER TABLE tbltags ADD COLUMN TagName TEXT").error;
    EXPECT_EQ(exists.code, SqlError::ColumnExists);
    EXPECT_EQ(exists.detail, "column 'TagName' already exists");
}

TEST_F(SqlConnectionTest, AClosedConnectionAnswersWithAFault) {
    SqlSession session(database.connection);
    session.run("SELECT 1", {}, {}, note("open"));
    database.connection->close(note("closed"));
    session.run("SELECT 1", {}, {}, note("late"));
    session.begin(note("begin"));
    ASSERT_TRUE(waitFor([&] { return log.size() == 4; }));
    EXPECT_EQ(log, QStringList({"open", "closed", "late!", "begin!"}));
}

TEST_F(SqlConnectionTest, AFileThatIsNoDatabaseIsRefusedAndLeftAlone) {
    QTemporaryDir folder;
    QFile file(folder.filePath("Kestrow.s3db"));
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write(QByteArray(5000, 'x'));
    file.close();
    SqlConnection connection;
    for (const QString &path : {file.fileName(), folder.filePath("missing.s3db")}) {
        std::optional<SqlError> error;
        connection.open(path, [&](const SqlAnswer &answer) { error = answer.error; });
        ASSERT_TRUE(waitFor([&] { return error.has_value(); }));
        EXPECT_TRUE(*error);
        EXPECT_FALSE(error->advice().isEmpty());
        EXPECT_FALSE(connection.isConnected());
    }
    EXPECT_FALSE(QFile::exists(folder.filePath("missing.s3db")));
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    EXPECT_EQ(file.readAll(), QByteArray(5000, 'x'));
}

// Another program does that, while this one is in the middle of a change.
TEST_F(SqlConnectionTest, WhoeverReplacesTheFileWaitsForItsTransactionAndGetsNoOther) {
    const Database other;
    int told = 0;
    QObject::connect(database.connection.get(), &SqlConnection::replaced, [&] { ++told; });
    SqlSession session(database.connection);
    session.begin(note("begun"));
    session.run(InsertTag, {1, "a"}, {}, note("stored"));
    ASSERT_TRUE(waitFor([&] { return log.size() == 2; }));
    const auto replacing =
        std::async(std::launch::async, [&] { return sqlFile::replace(database.path(), other.path()); });
    EXPECT_EQ(replacing.wait_for(std::chrono::milliseconds(50)), std::future_status::timeout);
    session.commit(note("committed"));
    replacing.wait();
    ASSERT_TRUE(waitFor([&] { return log.size() == 3; }));
    EXPECT_EQ(log.last(), "committed");

    EXPECT_EQ(database.run("SELECT 1").error.code, SqlError::Replaced);
    session.begin(note("again"));
    ASSERT_TRUE(waitFor([&] { return log.size() == 4; }));
    EXPECT_EQ(log.last(), "again!");
    EXPECT_EQ(told, 2);
    database.connection->open(database.path(), {});
    EXPECT_EQ(count(), "0");
}
