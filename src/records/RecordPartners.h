#pragma once

#include "records/Record.h"

#include <QHash>

// Pairs the versions of the same records in two lists, of which the second one is ours, as
// Record::knownAgain() tells. No record has two partners.
class Partners {
public:
    enum By { AnySign, ID };

    Partners(const QList<RecordPtr> &list, const QList<RecordPtr> &ours, By by);
    // For lists inside records. What isn't a part is only named there, by its ID.
    Partners(const QList<RecordPtr> &list, const QList<RecordPtr> &ours);

    // The record's partner, or null.
    RecordPtr of(const RecordPtr &record) const { return m_partners.value(record.get()); }

private:
    QHash<const Record *, RecordPtr> m_partners;
};
