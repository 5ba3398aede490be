#pragma once

#include <QDateTime>
#include <QObject>

// A day, or a day and a time of day, while it is being chosen. What nobody touches stays as it was, to the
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

    // Whether a time of day can be chosen, too. Otherwise the chosen day stands at noon.
    bool hasTime = false;

    const QDateTime &value() const { return m_value; }
    void setValue(const QDateTime &value);

    int year() const { return m_day.year(); }
    int month() const { return m_day.month() - 1; }
    int day() const { return m_day.day(); }
    int hour() const { return m_time.hour(); }
    int minute() const { return m_time.minute(); }

    Q_INVOKABLE void setDay(int year, int month, int day) { setDay(QDate(year, month + 1, day)); }
    // Goes so many months on, to the same day or the last one of a shorter month.
    Q_INVOKABLE void turn(int months) { setDay(m_day.addMonths(months)); }
    Q_INVOKABLE void setTime(int hour, int minute);
    Q_INVOKABLE void setToday();

signals:
    void changed();

private:
    void setDay(const QDate &day);

    // As chosen, also where the clocks of that day skip the time.
    QDate m_day;
    QTime m_time;
    QDateTime m_value;
};
