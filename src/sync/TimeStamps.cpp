/*
 * Keeps each time as a short XML text in the device's storage folder, and also reads files that
 * hold just a bare number.
 */
#include "sync/TimeStamps.h"

#include "platform/device/Device.h"
#include "platform/files/Files.h"
#include "platform/text/Numbers.h"
#include "platform/xml/Xml.h"

#include <QDir>
#include <QFile>

QString TimeStamps::file(const QString &kind) const {
    // Studio 12 and the kind _users give 12_users_timestamp.txt.
    return QDir(device().storageFolder())
        .filePath(QStringLiteral("%1%2_timestamp.txt").arg(m_studioID).arg(kind));
}

qint64 TimeStamps::read(const QString &kind) const {
    QFile stored(file(kind));
    if (!stored.open(QIODevice::ReadOnly))
        return 0;
    const QByteArray text = stored.readAll().trimmed();
    if (numbers::isNumber(text.toStdString()))
        return numbers::toInt64(text.toStdString());
    const XmlDocument document = XmlDocument::parse(text);
    return numbers::toInt64(document.root().child_value("timestamp"));
}

void TimeStamps::write(qint64 time, const QString &kind) const {
    XmlDocument document;
    // The root and its child share a name; read() takes the text of the child, so the number
    // mustn't move up into the root.
    const XmlElement root = document.addRoot("timestamp");
    xml::add(root, "timestamp", QString::number(time));
    xml::add(root, "count", QStringLiteral("0"));
    [[maybe_unused]] const bool isKept = files::write(file(kind), xml::markup(root).toUtf8());
}
