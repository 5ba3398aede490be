/*
 * Gathers the SQL texts of one table's description into a single list, so that a test can go
 * through them in a loop.
 */
#pragma once

#include "db/TableTexts.h"

// The texts that a table's description leads to, as far as they stand for themselves.
inline QStringList statementsOf(const TableTexts &texts) {
    // A text member added to TableTexts isn't in the list until it is named here.
    QStringList all{texts.getNextLocalIDText,
                    texts.getDataText,
                    texts.getDataNotSynchedText,
                    texts.getDataNotSynchedWithIDText,
                    texts.createText,
                    texts.createWithIDText,
                    texts.keepText,
                    texts.getItemByIDText,
                    texts.updateSynchText,
                    texts.updateLastReceivedSynchText,
                    texts.updateLastSentSynchText,
                    texts.updateItemByLocalIDText,
                    texts.updateItemText,
                    texts.deleteItemText,
                    texts.removeText};
    all += texts.followTexts;
    // Owned rows can have several delete texts, so that list is appended whole.
    for (const OwnedTexts &rows : texts.owned)
        all += QStringList{rows.readText, rows.createText} + rows.deleteTexts;
    return all;
}
