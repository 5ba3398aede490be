#pragma once

#include <QDateTime>

// Pieces of text that the export formats share.
namespace exportText {

// A line break inside a field would end the export's line.
QString oneLine(QString text);
// The local time of a record's date, which is the decimal text of milliseconds since 1970.
QDateTime localTime(const QString &date);
// A date as the device's owner is used to seeing it.
QString localDate(qint64 milliseconds);

} // namespace exportText
