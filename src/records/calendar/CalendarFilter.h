#pragma once

#include "records/Record.h"

#include <QStringList>

struct InternalError;

// A saved selection for the calendar: it shows the sessions that have any of the listed IDs.
struct CalendarFilter : RecordOf<CalendarFilter> {
    static const RecordTable &describe();

    static QStringList splitString(const QString &text) { return text.split(QLatin1Char(',')); }
    static QString joinString(const QStringList &list) { return list.join(QLatin1Char(',')); }

    int localID = 0;
    int calendarFilterID = -1; // of a filter that isn't stored yet
    QString name;
    QStringList sessionTypes; // IDs as decimal texts, as are the next four
    QStringList photographers;
    QStringList assistants;
    QStringList equipment;
    QStringList locations;
    std::shared_ptr<InternalError> dbError; // of the last write that failed
};

using CalendarFilterPtr = std::shared_ptr<CalendarFilter>;
