/*
 * Waits and databases for tests: answers arrive through the event loop, so waitFor runs that loop
 * until a condition holds, and the constructor, run and value build on it. value goes through run,
 * which opens a session on the shared connection for its statement.
 */
#include "testing/Database.h"

#include "testing/TestDevice.h"

#include <QDeadlineTimer>
#include <QDir>
#include <QEventLoop>
#include <QFile>
#include <QFileInfo>
#include <QThread>

#include <gtest/gtest.h>

bool waitFor(const std::function<bool()> &condition) {
    QEventLoop loop;
    const QDeadlineTimer deadline(qEnvironmentVariableIsSet("PATIENCE")
                                      ? qEnvironmentVariableIntValue("PATIENCE")
                                      : 60000); // on a busy machine everything takes its time
    while (!condition()) {
        if (deadline.hasExpired())
            return false;
        // Sleeps only when there was nothing to process, so waiting doesn't keep the processor
        // busy and events aren't held up.
        if (!loop.processEvents())
            QThread::usleep(50);
    }
    return true;
}

Database::Database()
    : connection(std::make_shared<SqlConnection>()) {
    EXPECT_TRUE(QFile::copy(QStringLiteral(KESTROW_SEED), path()));
    // A copy takes over the seed's permissions, and a read-only seed would give a database that
    // can't be written.
    QFile::setPermissions(path(), QFile::ReadOwner | QFile::WriteOwner);
    connection->open(path(), {});
    EXPECT_TRUE(waitFor([&] { return connection->isConnected(); }));
}

SqlAnswer Database::run(const QString &text, const QList<SqlValue> &values) {
    SqlSession session(connection);
    std::optional<SqlAnswer> answer;
    session.run(text, values, {}, [&](const SqlAnswer &given) { answer = given; });
    EXPECT_TRUE(waitFor([&] { return answer.has_value(); }));
    return answer.value_or(SqlAnswer());
}

QString Database::value(const QString &text, const QList<SqlValue> &values) {
    const SqlAnswer answer = run(text, values);
    EXPECT_FALSE(answer.error) << answer.error.toString().toStdString();
    return answer.rows ? (*answer.rows)[0].text(0) : QString();
}

QString TestDevice::installFolder() const {
    return QFileInfo(QStringLiteral(KESTROW_SEED)).dir().filePath("..");
}
