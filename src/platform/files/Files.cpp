#include "platform/files/Files.h"

#include <QSaveFile>

bool files::write(const QString &path, const QByteArray &content) {
    QSaveFile file(path);
    return file.open(QIODevice::WriteOnly) && file.write(content) == content.size() && file.commit();
}
