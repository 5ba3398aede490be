#include "db/DBI.h"

#include <QLoggingCategory>
#include <QRegularExpression>

// Statements hold names and phone numbers, so their traces are off unless a developer turns them on with
// QT_LOGGING_RULES="kestrow.sql.debug=true".
Q_LOGGING_CATEGORY(sqlTrace, "kestrow.sql", QtWarningMsg)

QString DBIStatement::constructSQL() const {
    QString filled;
    qsizetype from = 0;
    for (const SqlValue &value : params) {
        const qsizetype mark = text.indexOf(QLatin1Char('?'), from);
        if (mark < 0)
            break;
        filled += text.mid(from, mark - from) + value.toText();
        from = mark + 1;
    }
    return filled + text.mid(from);
}

DBI::DBI(std::shared_ptr<SqlSession> sqlConnection, Callback resultCallback, Callback errorCallback,
         bool debug)
    : sqlConnection(std::move(sqlConnection))
    , m_resultCallback(std::move(resultCallback))
    , m_errorCallback(std::move(errorCallback))
    , m_debug(debug) {}

void DBI::query(const DBIStatement &statement) {
    lastQuery = statement.carriesCredential ? DBIStatement{.text = statement.text} : statement;
    trace("query", statement);
    statement.getSqlStatement(sqlConnection)(lastOperation,
                                             [this, life = std::weak_ptr(m_life)](const SqlAnswer &answer) {
                                                 if (!life.expired())
                                                     answered(answer);
                                             });
}

namespace {

// Calls for each named parameter in the text, such as ":id", but not for text in quotes.
void forEachName(const QString &text, const std::function<void(const QRegularExpressionMatch &)> &call) {
    static const QRegularExpression names(QStringLiteral("'[^']*'|([:@$][A-Za-z_]\\w*)"));
    for (const QRegularExpressionMatch &found : names.globalMatch(text))
        if (found.hasCaptured(1))
            call(found);
}

} // namespace

QString DBI::constructManualSQL(const QString &text, const QMap<QString, SqlValue> &params) {
    QString filled;
    qsizetype from = 0;
    forEachName(text, [&](const QRegularExpressionMatch &name) {
        filled += text.mid(from, name.capturedStart() - from) + params.value(name.captured()).toText();
        from = name.capturedEnd();
    });
    return filled + text.mid(from);
}

void DBI::manualQuery(const QString &text, const QMap<QString, SqlValue> &params) {
    lastQuery = {};
    trace("manualQuery", {.text = constructManualSQL(text, params)});
    // SQLite numbers named parameters in the order in which they first appear.
    QStringList names;
    DBIStatement statement{.text = text};
    forEachName(text, [&](const QRegularExpressionMatch &name) {
        if (names.contains(name.captured()))
            return;
        names.append(name.captured());
        statement.params.append(params.value(name.captured()));
    });
    statement.getSqlStatement(sqlConnection)(lastOperation, {});
}

void DBI::batchQuery(const QString &text, const QList<QList<SqlValue>> &rows) {
    // The answer of the first row that failed, or else of the last one.
    const auto outcome = std::make_shared<SqlAnswer>(SqlAnswer{.text = text, .operation = lastOperation});
    const auto ended = [this, life = std::weak_ptr(m_life), outcome](const SqlAnswer &answer) {
        if (!outcome->error)
            outcome->error = answer.error;
        if (!life.expired())
            answered(*outcome);
    };
    for (const QList<SqlValue> &row : rows)
        trace("batchQuery", {.text = text, .params = row});
    // The transaction has to end even when this object has been deleted. The session may be used here, since
    // it calls no handlers once it is deleted itself.
    sqlConnection->begin([=, session = sqlConnection.get()](const SqlAnswer &begun) {
        if (begun.error) {
            ended(begun);
            return;
        }
        for (const QList<SqlValue> &row : rows)
            session->run(text, row, outcome->operation, [outcome](const SqlAnswer &answer) {
                if (!outcome->error)
                    *outcome = answer;
            });
        // Runs after all rows, so that their outcome is known in its handler.
        session->run(QStringLiteral("SELECT 0;"), {}, {}, [=](const SqlAnswer &) {
            if (outcome->error)
                session->rollback(ended);
            else
                session->commit(ended);
        });
    });
}

int DBI::affectedRows() const {
    return lastResult.result != 1 || !sqlConnection->connection()->isConnected()
               ? -1
               : lastResult.sqlResult.changedRows;
}

qint64 DBI::lastInsertID() const {
    return lastResult.result != 1 || !sqlConnection->connection()->isConnected()
               ? -1
               : lastResult.sqlResult.lastInsertID;
}

void DBI::trace(const char *operation, const DBIStatement &statement) const {
    if (!m_debug || !sqlTrace().isDebugEnabled())
        return;
    qCDebug(sqlTrace).noquote()
        << QStringLiteral("[DBI:%1] currentOperation: %2").arg(QLatin1String(operation), lastOperation);
    qCDebug(sqlTrace).noquote() << QStringLiteral("[DBI:%1] SQL: ").arg(QLatin1String(operation)) +
                                       (statement.carriesCredential ? statement.text
                                                                    : statement.constructSQL());
}

void DBI::answered(const SqlAnswer &answer) {
    lastResult = {.result = !answer.error, .statement = {.text = answer.text}, .sqlResult = answer};
    const Callback &callback = answer.error ? m_errorCallback : m_resultCallback;
    if (callback)
        callback(answer);
}
