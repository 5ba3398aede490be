#pragma once

#include "dbCache/SelectCallback.h"
#include "records/Record.h"
#include "records/queue/QueueItem.h"

class BaseDbCache;
class PopUps;

// The writes of one screen, one at a time. The screen shows that one runs, and why the last one failed; the
// record that it holds changes when the write has succeeded, not before.
class Saving : public QObject {
    Q_OBJECT
    Q_PROPERTY(bool busy READ busy NOTIFY changed)
    Q_PROPERTY(QString trouble READ trouble NOTIFY changed)

public:
    using QObject::QObject;
    // Gets the record as it is stored now, also when the screen has gone meanwhile.
    using Done = SelectCallback<RecordPtr>;

    // Stores a copy of the record on the screen in which something was changed. `comfort` is said after a
    // fault.
    void save(BaseDbCache &cache, const RecordPtr &edited, const RecordPtr &shown, Done done,
              const QString &comfort = {});
    // Deletes the record; `one` is what the user calls it, `by` who the user is.
    void remove(BaseDbCache &cache, const RecordPtr &shown, const QString &one, Done done,
                const QString &by = {});

    bool busy() const { return m_busy; }
    const QString &trouble() const { return m_trouble; }
    // The screen shows something else now. What is being written ends without it.
    void forget();

    // Where to show what the user should know of what was stored, and a fault when the screen has gone
    // meanwhile or shows something else.
    PopUps *popUps = nullptr;

signals:
    void changed();

private:
    void write(BaseDbCache &cache, const QueueItemPtr &item, const Done &done, const QString &refusal);
    void set(bool busy, const QString &trouble);

    int m_writes = 0; // counts the writes; the screen shows the last one
    bool m_busy = false;
    QString m_trouble;
};
