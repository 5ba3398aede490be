#include "ui/Clock.h"

#include "platform/device/Device.h"

#include <QGuiApplication>
#include <QTimeZone>

Clock::Clock()
    : m_today(now().date())
    , m_zone(QTimeZone::systemTimeZoneId()) {
    m_nextMinute.setSingleShot(true);
    connect(&m_nextMinute, &QTimer::timeout, this, &Clock::look);
    // While the device sleeps, no timer runs.
    connect(qGuiApp, &QGuiApplication::applicationStateChanged, this, &Clock::look);
    look();
}

QDateTime Clock::now() {
    return QDateTime::fromMSecsSinceEpoch(device().now());
}

QDateTime Clock::momentAt(const QDate &day, QTime time) {
    QDateTime moment(day, time);
    // Clocks jump from one full minute to another.
    QDateTime shown(day, QTime(time.hour(), time.minute()), Qt::UTC);
    for (int left = 24 * 60; left > 0 && (!moment.isValid() || moment.time() != time); --left) {
        shown = shown.addSecs(60);
        time = shown.time();
        moment = QDateTime(shown.date(), time);
    }
    return moment;
}

// Once a minute, since the device's clock may be set.
void Clock::look() {
    m_nextMinute.start(60000 - static_cast<int>(device().now() % 60000));
    emit minuteBegan();
    const QDate before = std::exchange(m_today, now().date());
    const QByteArray zone = std::exchange(m_zone, QTimeZone::systemTimeZoneId());
    if (m_today != before || m_zone != zone)
        emit daysChanged(before, m_today);
}
