#pragma once

#include "records/Record.h"

#include <QStringList>

// Leaves out records without a name. A link whose other end has been deleted, or isn't on this device yet,
// has none: it is stored and sent, but neither shown nor offered.
template <class R>
QList<std::shared_ptr<R>> named(QList<std::shared_ptr<R>> records) {
    records.removeIf([](const std::shared_ptr<R> &record) { return record->listName().isEmpty(); });
    return records;
}

// The names of the records that have one, as one text.
template <class R>
QString namesOf(const QList<std::shared_ptr<R>> &records) {
    QStringList names;
    for (const std::shared_ptr<R> &record : named(records))
        names.append(record->listName());
    return names.join(QLatin1String(", "));
}
