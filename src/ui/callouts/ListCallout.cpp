/*
 * Marks the offered records, sorts them into rows, and later gathers the marked rows as the
 * answer. show() has to run before ok(), since it fills both the rows and m_notOffered.
 */
#include "ui/callouts/ListCallout.h"

#include "platform/text/Names.h"
#include "records/RecordTable.h"

void ListCallout::show(QList<RecordPtr> listAC, const QList<RecordPtr> &selectedItemsAC) {
    // The records are shared with the opener, so marks from an earlier choice may still be on
    // them.
    for (const RecordPtr &item : listAC)
        item->selected = false;
    m_notOffered.clear();
    for (const RecordPtr &chosen : selectedItemsAC) {
        const auto item = std::ranges::find(listAC, chosen->getID(), &Record::getID);
        if (item != listAC.end())
            (*item)->selected = true;
        else
            m_notOffered.append(chosen);
    }
    // The first record decides for the whole list; the check for an empty list must come before
    // first().
    const bool haveNames = !listAC.isEmpty() && listAC.first()->table().field("name");
    if (haveNames)
        std::ranges::stable_sort(listAC, [](const RecordPtr &a, const RecordPtr &b) {
            return names::compare(a->listName(), b->listName()) > 0;
        });
    rows.setRecords(listAC, QStringLiteral("There is nothing to choose from yet."));
}

void ListCallout::ok() {
    QList<RecordPtr> chosen;
    for (int row = 0; row < rows.rowCount(); ++row)
        if (const RecordPtr record = rows.record(row); record->selected)
            chosen.append(record);
    commit(chosen + m_notOffered);
}
