#pragma once

#include "platform/sql/SqlAnswer.h"

#include <QStringList>

#include <chrono>
#include <memory>
#include <optional>

// Operations on whole database files, even while others have them open. They take long on large files.
namespace sqlFile {

// The tables of another database that this one lacks. Nothing when one of them can't be read.
std::optional<QStringList> missingTables(const QString &path, const QString &model);

// Adds the tables, columns and indexes that only the model has: those that came with a later version of the
// app. A working database may have lost a table with its rows; one that it has had before isn't made anew. A
// backup gets all and loses its triggers and views, which are another program's; it must not be open, and is
// of no use when this is cut off. Gives what has kept tables or columns from being added.
SqlError complete(const QString &path, const QString &model, bool isBackup);

// The first column of what a statement reads. Nothing when it can't be read.
QStringList read(const QString &path, const QString &statement);

// Runs statements on a database that nobody has open. Cut off, it leaves a file that is of no use.
SqlError change(const QString &path, const QStringList &statements);

// Copies a database as it stands. Columns whose names match one of the patterns of LIKE are empty in the
// copy, and what stood there is nowhere in its file.
SqlError copyWithout(const QStringList &columns, const QString &path, const QString &copy);

// Locks a file that serves as nothing but a lock, until the result is dropped or this process ends. Null when
// somebody else holds it for longer than `patience`.
std::shared_ptr<void> hold(const QString &path, std::chrono::milliseconds patience);

// Puts another database in the place of this one, if there is one. Waits until others have ended their
// transactions on the old one; they can begin no new ones.
[[nodiscard]] bool replace(const QString &path, const QString &by);

} // namespace sqlFile
