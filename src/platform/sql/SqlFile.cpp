/*
 * Works on whole SQLite files by way of a small wrapper that opens a file, closes it on
 * destruction and remembers the first fault. Once a statement has failed, the later ones run
 * through the same object do nothing, so the functions below chain their steps and look at the
 * error at the end. Several of them let SQL write SQL: a query on the schema returns finished
 * statements as text, which are then run one by one. Where a transaction is left open by a fault,
 * closing the file rolls it back.
 */
#include "platform/sql/SqlFile.h"

#include <QFile>
#include <QUrl>

#include <sqlite3.h>

#include <filesystem>
#include <memory>

namespace {

// A crash leaves no journal behind then, but a file that is of no use.
const QString NoJournalFile = QStringLiteral("PRAGMA journal_mode = MEMORY");

// Makes an SQL string literal by doubling the apostrophes: it's becomes 'it''s'. For values only;
// names of tables and columns go through printf's %w instead.
QString quoted(QString text) {
    return u'\'' + text.replace(u'\'', QLatin1String("''")) + u'\'';
}

// An open database file.
class File {
public:
    File(const QString &path, int mode) {
        // The URI flag also counts for databases attached later; without it, attachModel()
        // couldn't pass its address with a parameter.
        m_error = sqlite3_open_v2(path.toUtf8().constData(), &m_database, mode | SQLITE_OPEN_URI, nullptr);
        // A statement that meets a lock keeps trying for up to 5 seconds before it fails as busy.
        sqlite3_busy_timeout(m_database, 5000);
    }
    ~File() { sqlite3_close(m_database); }
    File(const File &) = delete;
    File &operator=(const File &) = delete;

    // Makes another database readable as "model", without a lock on it: other windows read it, too.
    void attachModel(const QString &path) {
        // The encoding turns a question mark or # in the path into a percent code, so only the
        // added parameter is read as one. An immutable file is read without any check for changes,
        // so nobody may write to the model meanwhile.
        const QByteArray address = QUrl::fromLocalFile(path).toEncoded() + "?immutable=1";
        run(QStringLiteral("ATTACH %1 AS model").arg(quoted(QString::fromLatin1(address))));
    }

    // Runs statements, unless an earlier one has failed. Gives the first column of their rows.
    QStringList run(const QString &text) {
        QStringList values;
        // Called for each row, with all values as text. A NULL becomes an empty entry, and
        // returning 0 lets the statement go on.
        const auto row = [](void *values, int, char **columns, char **) {
            static_cast<QStringList *>(values)->append(QString::fromUtf8(columns[0]));
            return 0;
        };
        // The text may hold several statements, whose rows end up in one list. Rows read before a
        // fault are still returned, so an answer alone doesn't prove success.
        if (m_error == SQLITE_OK)
            m_error = sqlite3_exec(m_database, text.toUtf8().constData(), row, &values, nullptr);
        return values;
    }

    void runAll(const QStringList &statements) {
        for (const QString &statement : statements)
            run(statement);
    }

    // Runs each statement, also after the fault of another.
    void tryAll(const QStringList &statements) {
        // Neither looks at m_error nor sets it, so faults in here never show up in error().
        for (const QString &statement : statements)
            sqlite3_exec(m_database, statement.toUtf8().constData(), nullptr, nullptr, nullptr);
    }

    SqlError error() const {
        // The low byte is the basic result code: the extended code 3850, a failed lock, gives 10,
        // the general I/O error. The text is still taken from the full code.
        return m_error == SQLITE_OK ? SqlError()
                                    : SqlError{m_error & 0xff, QString::fromUtf8(sqlite3_errstr(m_error))};
    }

private:
    sqlite3 *m_database = nullptr;
    int m_error = SQLITE_OK;
};

} // namespace

std::optional<QStringList> sqlFile::missingTables(const QString &path, const QString &model) {
    File file(path, SQLITE_OPEN_READONLY);
    file.attachModel(model);
    const QStringList missing =
        file.run(QStringLiteral("SELECT name FROM model.sqlite_master WHERE type = 'table' AND "
                                "name LIKE '%tbl%' EXCEPT "
                                "SELECT name FROM main.sqlite_master WHERE type = 'table'"));
    // An empty list means that no table is missing; only a fault gives no list at all.
    return file.error() ? std::nullopt : std::make_optional(missing);
}

SqlError sqlFile::complete(const QString &path, const QString &model, bool isBackup) {
    const QString missingTables =
        QStringLiteral("SELECT sql FROM model.sqlite_master WHERE type = 'table' AND name NOT IN "
                       "(SELECT name FROM main.sqlite_master)");
    // Writes statements such as ALTER TABLE main."tblA" ADD COLUMN "Note" TEXT DEFAULT NULL.
    // Tables whose CREATE text equals one in the model are passed over, and those unknown to the
    // model yield no columns. Names that differ only in letter case count as the same column,
    // since SQLite would refuse the second one.
    const QString missingColumns = QStringLiteral(
        "SELECT printf('ALTER TABLE main.\"%w\" ADD COLUMN \"%w\" %s DEFAULT %s', t.name, c.name, c.type, "
        "IFNULL(c.dflt_value, 'NULL')) FROM main.sqlite_master t, pragma_table_info(t.name, 'model') c "
        "WHERE t.type = 'table' AND t.sql NOT IN (SELECT sql FROM model.sqlite_master WHERE type = 'table') "
        "AND "
        "(t.name, c.name COLLATE NOCASE) NOT IN "
        "(SELECT t.name, c.name FROM main.sqlite_master t, pragma_table_info(t.name, 'main') c "
        "WHERE t.type = 'table' AND t.rootpage > 0)"); // without virtual tables, whose module may be missing
    // Indexes that SQLite makes by itself for keys have no SQL text, so the comparison leaves them
    // out.
    const QString missingIndexes =
        QStringLiteral("SELECT sql FROM model.sqlite_master WHERE type = 'index' AND sql <> '' AND "
                       "name NOT IN (SELECT name FROM main.sqlite_master)");
    // A view takes its triggers along, so they go first.
    const QString removals = QStringLiteral("SELECT printf('DROP %s main.\"%w\"', type, name) FROM "
                                            "main.sqlite_master WHERE type IN ('trigger', 'view') "
                                            "ORDER BY type");

    File file(path, SQLITE_OPEN_READWRITE);
    if (isBackup) {
        file.run(NoJournalFile);
        file.runAll(file.run(removals));
    }
    file.attachModel(model);
    // The file's own number tells how many tables it has had.
    const QString tables =
        file.run(QStringLiteral("SELECT COUNT(*) FROM model.sqlite_master WHERE type = 'table'")).value(0);
    // With 12 tables in the model and 10 noted in the file, the file is old: it gets what it lacks
    // and the number 12. From then on the numbers agree, and a table that gets lost isn't made
    // again.
    const bool isOld = file.run(QStringLiteral("PRAGMA main.user_version")).value(0) != tables;
    // Takes the write lock before looking for what is missing, so no other program can add the
    // same column between the search and the change.
    file.run(QStringLiteral("BEGIN IMMEDIATE"));
    // Both lists are made before anything is changed. New tables need no ALTER, as their CREATE
    // text brings all columns.
    const QStringList missing =
        (isOld || isBackup ? file.run(missingTables) : QStringList()) + file.run(missingColumns);
    file.runAll(missing);
    // Belongs to the transaction, so the number is only kept together with the tables it stands
    // for.
    if (isOld && !isBackup)
        file.run(QStringLiteral("PRAGMA main.user_version = ") + tables);
    file.run(QStringLiteral("COMMIT"));
    file.tryAll(file.run(missingIndexes)); // they only save time, and may need much space
    // On a working database a fault counts only when something was found missing; on a backup it
    // always counts.
    return isBackup || !missing.isEmpty() ? file.error() : SqlError();
}

QStringList sqlFile::read(const QString &path, const QString &statement) {
    return File(path, SQLITE_OPEN_READONLY).run(statement);
}

SqlError sqlFile::change(const QString &path, const QStringList &statements) {
    File file(path, SQLITE_OPEN_READWRITE);
    file.run(NoJournalFile);
    // Stops at the first fault. What ran before it stays, unless the statements bring a
    // transaction of their own.
    file.runAll(statements);
    return file.error();
}

SqlError sqlFile::copyWithout(const QStringList &columns, const QString &path, const QString &copy) {
    // VACUUM INTO refuses a target that already has content.
    QFile::remove(copy);
    File file(path, SQLITE_OPEN_READWRITE); // a save that was cut off is undone first
    file.run(QStringLiteral("VACUUM INTO ") + quoted(copy));
    if (const SqlError error = file.error())
        return error;

    File copied(copy, SQLITE_OPEN_READWRITE);
    // Deleted content is overwritten with zeros, and the old values don't get into a journal file
    // on the disk.
    copied.run(QStringLiteral("PRAGMA journal_mode = MEMORY; PRAGMA secure_delete = ON"));
    // Virtual tables go, with what they keep in others, where their module is known here.
    copied.tryAll(copied.run(QStringLiteral("SELECT printf('DROP TABLE \"%w\"', name) FROM sqlite_master "
                                            "WHERE type = 'table' AND rootpage = 0")));
    QStringList matches;
    // The patterns Pin and Pass% become c.name LIKE 'Pin' OR c.name LIKE 'Pass%'. At least one is
    // needed, because empty brackets are a syntax error.
    for (const QString &column : columns)
        matches.append(QStringLiteral("c.name LIKE ") + quoted(column));
    const QStringList emptying = copied.run(
        QStringLiteral(
            "SELECT printf('UPDATE \"%w\" SET \"%w\" = ''''', t.name, c.name) FROM sqlite_master t, "
            "pragma_table_info(t.name) c WHERE t.type = 'table' AND t.rootpage > 0 AND (%1)")
            .arg(matches.join(QLatin1String(" OR "))));
    copied.runAll(emptying);
    // Rebuilds the file from its live content, without the pages that the emptying has freed.
    copied.run(QStringLiteral("VACUUM"));
    return copied.error();
}

std::shared_ptr<void> sqlFile::hold(const QString &path, std::chrono::milliseconds patience) {
    const auto file = std::make_shared<File>(path, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE);
    // Replaces the 5 seconds set on opening.
    file->run(QStringLiteral("PRAGMA busy_timeout = %1").arg(patience.count()));
    // This transaction is never ended by a statement. The lock lasts until the last copy of the
    // result is dropped, which closes the file.
    file->run(QStringLiteral("BEGIN EXCLUSIVE"));
    return file->error() ? nullptr : file;
}

bool sqlFile::replace(const QString &path, const QString &by) {
    // Stays open until the function returns, so the lock covers the removal of the journals and
    // the renaming. When there is no old file, opening fails, BEGIN is skipped and the new one
    // simply moves in.
    File old(path, SQLITE_OPEN_READWRITE);
    old.run(QStringLiteral("BEGIN EXCLUSIVE"));
    // SQLite would apply the old database's journals to the new one.
    for (const char *suffix : {"-journal", "-wal", "-shm"})
        QFile::remove(path + QLatin1String(suffix));
    std::error_code trouble;
    std::filesystem::rename(by.toStdU16String(), path.toStdU16String(), trouble);
    return !trouble;
}
