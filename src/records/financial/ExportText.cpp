#include "records/financial/ExportText.h"

#include "platform/text/Numbers.h"

#include <QLocale>

QString exportText::oneLine(QString text) {
    return text.replace(QLatin1String("\r\n"), QLatin1String(" ")).replace(u'\r', u' ').replace(u'\n', u' ');
}

QDateTime exportText::localTime(const QString &date) {
    return QDateTime::fromMSecsSinceEpoch(numbers::toInt64(date.toStdString()));
}

QString exportText::localDate(qint64 milliseconds) {
    return QLocale::system().toString(QDateTime::fromMSecsSinceEpoch(milliseconds).date(),
                                      QLocale::ShortFormat);
}
