#pragma once

#include <QByteArray>
#include <QString>

namespace files {

// Replaces a file's content, or makes the file. After a fault or a crash the old content still stands.
[[nodiscard]] bool write(const QString &path, const QByteArray &content);

// Makes a folder, also where a backup has brought a file of its name.
bool makeFolder(const QString &path);

} // namespace files
