#pragma once

#include <QDateTime>
#include <QObject>

// A date and a time of day while they are being chosen. What nobody touches stays as it was, to the
// millisecond.
class DateChoice : public QObject {
    Q_OBJECT
    Q_PROPERTY(int year READ year NOTIFY changed)
    Q_PROPERTY(int month READ month NOTIFY changed) // from 0, as the month grid counts
    Q_PROPERTY(int day READ day NOTIFY changed)
    Q_PROPERTY(int hour READ hour NOTIFY changed)
    Q_PROPERTY(int minute READ minute NOTIFY changed)

public:
    using QObject::QObject;

    const QDateTime &value() const { return m_value; }
    void setValue(const QDateTime &value);

    int year() const { return m_value.date().year(); }
    int month() const { return m_value.date().month() - 1; }
    int day() const { return m_value.date().day(); }
    int hour() const { return m_value.time().hour(); }
    int minute() const { return m_value.time().minute(); }

    Q_INVOKABLE void setDay(int year, int month, int day);
    Q_INVOKABLE void setTime(int hour, int minute);
    Q_INVOKABLE void setNow();

signals:
    void changed();

private:
    QDateTime m_value;
};
