/*
 * Recomputes the moment only when the day or the time differs from the one held, which keeps the
 * exact value from setValue() otherwise.
 */
#include "ui/controls/DateChoice.h"

#include "ui/Clock.h"

void DateChoice::setValue(const QDateTime &value) {
    m_day = value.date();
    m_time = value.time();
    m_value = value;
    emit changed();
}

void DateChoice::setDay(const QDate &day) {
    if (day != m_day) {
        m_day = day;
        m_value = hasTime ? Clock::momentAt(day, m_time) : Clock::noonOf(day);
    }
    emit changed();
}

void DateChoice::setTime(int hour, int minute) {
    if (hour == this->hour() && minute == this->minute())
        return;
    // From 10:15:42, choosing 10:15 changes nothing, but 10:16 gives 10:16:00.
    m_time = QTime(hour, minute);
    m_value = Clock::momentAt(m_day, m_time);
    emit changed();
}

void DateChoice::setToday() {
    setDay(Clock::now().date());
}
