#pragma once

#include <QByteArray>

#include <ctime>

// Puts the device into another time zone for as long as it lives.
class TimeZone {
public:
    explicit TimeZone(const char *name) { set(name); }
    ~TimeZone() { set(m_before); }

private:
    static void set(const QByteArray &name) {
        name.isNull() ? qunsetenv("TZ") : qputenv("TZ", name);
        tzset();
    }

    const QByteArray m_before = qgetenv("TZ");
};
