#pragma once

#include <QDateTime>
#include <QTimer>

// The device's clock. It tells when another minute, another day or, on a journey, another time zone has come.
class Clock : public QObject {
    Q_OBJECT

public:
    Clock();

    static QDateTime now();
    // The moment when the clocks of a day show this time. Where they skip it, it is the one when they go on.
    static QDateTime momentAt(const QDate &day, QTime time);
    // Stands for a whole day: it is the same one in the zones around.
    static QDateTime noonOf(const QDate &day) { return momentAt(day, QTime(12, 0)); }

signals:
    void minuteBegan();
    // Another day has begun, or the time zone has changed.
    void daysChanged(const QDate &before, const QDate &today);

private:
    void look();

    QTimer m_nextMinute;
    QDate m_today;
    QByteArray m_zone;
};
