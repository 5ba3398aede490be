#pragma once

#include "platform/sql/SqlAnswer.h"

#include <QStringList>

#include <chrono>
#include <memory>
#include <optional>

// What is done with whole database files, whoever has them open. It takes as long as the file is large.
namespace sqlFile {

// The tables of another database that this one lacks. Nothing when one of them can't be read.
std::optional<QStringList> missingTables(const QString &path, const QString &model);

// Runs statements on a database that nobody has open. Cut off, it leaves a file that is of no use.
SqlError change(const QString &path, const QStringList &statements);

// Copies a database as it stands. Columns whose names match one of the patterns of LIKE are empty in the
// copy, and what stood there is nowhere in its file.
SqlError copyWithout(const QStringList &columns, const QString &path, const QString &copy);

// Holds a file, made for nothing else, for as long as the answer lives, or until this process has ended in
// whatever way. Nothing when somebody else holds it for longer than that.
std::shared_ptr<void> hold(const QString &path, std::chrono::milliseconds patience);

// Puts another database in the place of this one, if there is one. Whoever has the old one open ends his
// transaction first and can begin no other.
[[nodiscard]] bool replace(const QString &path, const QString &by);

} // namespace sqlFile
