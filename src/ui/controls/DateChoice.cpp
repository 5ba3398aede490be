#include "ui/controls/DateChoice.h"

#include "platform/device/Device.h"

void DateChoice::setValue(const QDateTime &value) {
    if (value == m_value)
        return;
    m_value = value;
    emit changed();
}

void DateChoice::setDay(int year, int month, int day) {
    const QDate date(year, month + 1, day);
    if (date != m_value.date())
        setValue(QDateTime(date, m_value.time()));
}

void DateChoice::setTime(int hour, int minute) {
    if (hour != this->hour() || minute != this->minute())
        setValue(QDateTime(m_value.date(), QTime(hour, minute)));
}

void DateChoice::setNow() {
    setValue(QDateTime::fromMSecsSinceEpoch(device().now()));
}
