/*
 * Turns a change or a deletion of a record into a queue item and hands it to the cache, whose
 * callbacks bring the result back to the screen. Both ways lead through write, which takes one
 * item at a time and numbers it. By that number the callbacks see whether the screen still waits
 * for them.
 */
#include "ui/Saving.h"

#include "dbCache/BaseDbCache.h"
#include "platform/device/Device.h"
#include "ui/popups/PopUp.h"

void Saving::save(BaseDbCache &cache, const RecordPtr &edited, const RecordPtr &shown, Done done,
                  const QString &comfort) {
    edited->localModifiedOn = device().now();
    write(cache, std::make_shared<QueueItem>(QueueItem::UpdateConst, edited, shown), done,
          QStringLiteral("This couldn't be saved. %1 ") + comfort);
}

void Saving::remove(BaseDbCache &cache, const RecordPtr &shown, const QString &one, Done done,
                    const QString &by) {
    const RecordPtr stamped = shown->copy();
    if (!by.isEmpty())
        stamped->localModifiedBy = by;
    stamped->localModifiedOn = stamped->localDeletedOn = device().now();
    // The second marker joins after arg has run, since arg would otherwise put `one` in both
    // places.
    write(cache, std::make_shared<QueueItem>(QueueItem::DeleteConst, stamped, shown), done,
          QStringLiteral("This %1 couldn't be deleted. ").arg(one) + QLatin1String("%1"));
}

void Saving::write(BaseDbCache &cache, const QueueItemPtr &item, const Done &done, const QString &refusal) {
    // While a write runs, another one is dropped without an answer to its `done`.
    if (m_busy)
        return;
    // With write 1 on its way, forget makes the count 2 and a new write 3: the end of 1 then
    // leaves the busy state of 3 alone.
    const auto isShown = [screen = QPointer(this), write = ++m_writes] {
        return screen && screen->m_writes == write;
    };
    item->callback = [this, isShown, done, popUps = popUps](const QueueItemPtr &written) {
        // Busy ends before the answer, so that `done` can start the next write at once.
        if (isShown())
            set(false, {});
        if (popUps && !written->advice.isEmpty())
            popUps->open(std::make_unique<PopUpError>(QStringLiteral("Please Note"), written->advice));
        done.answer(written->object.record());
    };
    item->faultCallback = [this, isShown, refusal, popUps = popUps](const QueueItemPtr &failed) {
        const QString trouble = refusal.arg(failed->advice).simplified();
        const QString name = failed->object.record()->listName();
        if (isShown())
            set(false, trouble);
        else if (popUps)
            popUps->open(
                std::make_unique<PopUpError>(name.isEmpty() ? QStringLiteral("Not Saved") : name, trouble));
    };
    set(true, {});
    cache.updateItem(item);
}

void Saving::forget() {
    ++m_writes;
    set(false, {});
}

void Saving::set(bool busy, const QString &trouble) {
    m_busy = busy;
    m_trouble = trouble;
    emit changed();
}
