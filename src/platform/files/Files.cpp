#include "platform/files/Files.h"

#include <QDir>
#include <QSaveFile>

bool files::write(const QString &path, const QByteArray &content) {
    QSaveFile file(path);
    // Unbuffered, for commit() overlooks a fault that occurs while it empties the buffer.
    return file.open(QIODevice::WriteOnly | QIODevice::Unbuffered) && file.write(content) == content.size() &&
           file.commit();
}

bool files::makeFolder(const QString &path) {
    QFile::remove(path); // removes no folder
    return QDir().mkpath(path);
}
