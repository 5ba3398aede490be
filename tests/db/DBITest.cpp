/*
 * Runs statements through a DBI and checks what its two callbacks receive and what the database
 * holds afterwards. Answers arrive later than the calls, so a test issues its statements, waits
 * with finish() and then looks at results or faults. An answer carries the operation name that was
 * set when its statement was issued, and a batch gives a single answer.
 */
#include "db/DBI.h"
#include "testing/Database.h"

#include <QLoggingCategory>

#include <gtest/gtest.h>

namespace {

// dbi comes last because it is built from database.connection and its callbacks write into results
// and faults; destroyed first, it can't outlive them.
struct DBITest : testing::Test {
    Database database;
    std::vector<SqlAnswer> results, faults;
    DBI dbi{std::make_shared<SqlSession>(database.connection),
            [this](const SqlAnswer &answer) { results.push_back(answer); },
            [this](const SqlAnswer &answer) { faults.push_back(answer); }, true};

    // Counts the answers since the start of the test, so a second round waits for 2, not 1.
    void finish(size_t answers) {
        ASSERT_TRUE(waitFor([&] { return results.size() + faults.size() == answers; }));
    }
};

const QString InsertTag = QStringLiteral("INSERT INTO tbltags (TagID, TagName) VALUES (?, ?);");

QStringList traced;

} // namespace

TEST_F(DBITest, ResultsAndFaultsGoTheirWaysWithTheNameUnderWhichTheyWereIssued) {
    dbi.lastOperation = QStringLiteral("first");
    dbi.query({QStringLiteral("SELECT 1;")});
    dbi.lastOperation = QStringLiteral("second");
    dbi.query({QStringLiteral("SELECT nothing;")});
    dbi.lastOperation = QStringLiteral("third");
    finish(2);
    ASSERT_EQ(results.size(), 1u);
    EXPECT_EQ(results[0].operation, "first");
    EXPECT_EQ(faults[0].operation, "second");
    EXPECT_EQ(dbi.affectedRows(), -1);
}

TEST_F(DBITest, ABatchHappensWholeOrNotAtAll) {
    dbi.lastOperation = QStringLiteral("fill");
    dbi.batchQuery(InsertTag, {{1, "a"}, {2, "b"}});
    dbi.lastOperation = QStringLiteral("later");
    finish(1);
    EXPECT_EQ(results[0].operation, "fill");
    // 3 goes in before the key 1 collides, so it has to be taken back, and 4 never gets in.
    dbi.batchQuery(InsertTag, {{3, "c"}, {1, "twice"}, {4, "d"}});
    finish(2);
    ASSERT_EQ(faults.size(), 1u);
    EXPECT_EQ(faults[0].error.code, SqlError::Constraint);
    EXPECT_EQ(database.value("SELECT group_concat(TagID) FROM tbltags"), "1,2");
}

TEST_F(DBITest, AManualQueryTakesItsValuesByName) {
    // The name :id must not be replaced inside the quotes or at the front of :idea, and the value
    // of :idea, itself :id, must not be replaced again.
    const QString text =
        QStringLiteral("INSERT INTO tbltags (TagID, TagType, TagName) VALUES (:id, :id, ':id' || :idea);");
    const QMap<QString, SqlValue> values{{":id", 4}, {":idea", ":id"}};
    EXPECT_EQ(DBI::constructManualSQL(text, values),
              "INSERT INTO tbltags (TagID, TagType, TagName) VALUES (4, 4, ':id' || :id);");
    dbi.manualQuery(text, values);
    EXPECT_EQ(database.value("SELECT TagID || TagType || TagName FROM tbltags"), "44:id:id");
    EXPECT_TRUE(results.empty());
}

TEST_F(DBITest, AFullDiskLeavesNothingOfABatch) {
    database.run("PRAGMA max_page_count = 1"); // the file can't grow
    // The million characters of row 2 need new pages, so the failure comes in mid-batch and row 1
    // has to go as well.
    dbi.batchQuery(InsertTag, {{1, "a"}, {2, QString(1000000, 'x')}, {3, "c"}});
    finish(1);
    EXPECT_EQ(faults.size(), 1u);
    EXPECT_EQ(database.value("SELECT COUNT(*) FROM tbltags"), "0");
}

TEST_F(DBITest, ARunnerThatIsGoneHearsNothingAndLeavesNoTransactionOpen) {
    const auto session = std::make_shared<SqlSession>(database.connection);
    const auto fail = [](const SqlAnswer &) { ADD_FAILURE(); };
    {
        // Destroyed while answers may be outstanding: the three rows are still written, but
        // neither callback may run.
        DBI gone(session, fail, fail);
        gone.query({InsertTag, {1, "a"}});
        gone.batchQuery(InsertTag, {{2, "b"}, {3, "c"}});
    }
    dbi.query({QStringLiteral("SELECT 1;")}); // would wait for that transaction
    finish(1);
    EXPECT_EQ(database.value("SELECT group_concat(TagID) FROM tbltags"), "1,2,3");
}

TEST_F(DBITest, ATraceNeverShowsACredential) {
    QLoggingCategory::setFilterRules(QStringLiteral("kestrow.sql.debug=true"));
    traced.clear();
    const auto before = qInstallMessageHandler(
        [](QtMsgType, const QMessageLogContext &, const QString &text) { traced.append(text); });
    // Each query logs two messages, the operation and the SQL. The question mark within the first
    // value must not take the null meant for the second placeholder.
    const QString text = QStringLiteral("SELECT ?, ?;");
    dbi.query({text, {"what?", SqlValue()}});
    dbi.query({.text = text, .params = {"ann", "secret"}, .carriesCredential = true});
    // Handler and filter rules hold for the whole process, so both are put back before an
    // assertion can leave the test.
    qInstallMessageHandler(before);
    QLoggingCategory::setFilterRules({});
    ASSERT_EQ(traced.size(), 4);
    EXPECT_EQ(traced[0], "[DBI:query] currentOperation: ");
    EXPECT_EQ(traced[1], "[DBI:query] SQL: SELECT what?, null;");
    EXPECT_EQ(traced[3], "[DBI:query] SQL: SELECT ?, ?;");
    finish(2);
}
