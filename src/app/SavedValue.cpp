/*
 * Stores one value as a JSON object with two keys: the kind, which is a record's table name or
 * "Text", and the value itself. Reading uses the kind to choose how the value is turned back, and
 * writing uses it to see whether the path is already taken by something else.
 */
#include "app/SavedValue.h"

#include "platform/device/Device.h"
#include "platform/files/Files.h"
#include "records/RecordTable.h"
#include "records/addressbook/User.h"
#include "records/global/Studio.h"

#include <QFile>
#include <QJsonDocument>
#include <QJsonObject>

namespace {

const QString Kind = QStringLiteral("kind");
const QString Value = QStringLiteral("value");
const QString Text = QStringLiteral("Text");

QString kindOf(const QueueValue &value) {
    if (const RecordPtr record = value.record())
        return QLatin1String(record->table().name);
    return value ? Text : QString();
}

} // namespace

QueueValue savedValue::read(const QString &path) {
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly))
        return {};
    // Damaged JSON gives an empty object, thus an empty kind, which matches nothing below and ends
    // as no value.
    const QJsonObject saved = QJsonDocument::fromJson(file.readAll()).object();
    const QString kind = saved[Kind].toString();
    if (kind == Text)
        return saved[Value].toString();
    for (const RecordPtr &record :
         {RecordPtr(std::make_shared<Studio>()), RecordPtr(std::make_shared<User>())}) {
        if (kind == kindOf(record)) {
            record->fromSaved(saved[Value].toObject());
            return record;
        }
    }
    return {};
}

bool savedValue::write(const QueueValue &value, const QString &path) {
    // A file that can't be understood has an empty kind, so it too is renamed before a text or
    // record is written.
    const bool holdsOther = QFile::exists(path) && kindOf(read(path)) != kindOf(value);
    if (holdsOther && !QFile::rename(path, QStringLiteral("%1.%2").arg(path).arg(device().now())))
        return false;
    const RecordPtr record = value.record();
    const QJsonValue saved = record ? QJsonValue(record->toSaved()) : QJsonValue(value.text());
    return files::write(path, QJsonDocument({{Kind, kindOf(value)}, {Value, saved}}).toJson());
}
