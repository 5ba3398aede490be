/*
 * Compares a record from the service with the one that was sent, field by field along the found
 * record's table. The sent one first goes through its own XML, so that both sides have been read
 * from XML. Nested parts are compared by the same walk, and the first difference ends it.
 */
#include "service/Content.h"

#include "records/RecordTable.h"

#include <algorithm>

namespace {

bool isNote(const Field &field) {
    static const QByteArrayList notes{
        "localModifiedBy",  "localModifiedOn", "localDeletedOn", "lastSentSynch", "lastReceivedSynch",
        "syncedWithServer", "modifiedBy",      "modifiedOn",     "deletedOn",     "syncID"};
    return notes.contains(field.name);
}

bool isSame(const Field &field, const Record &found, const Record &sent);

// Compares what both records' XML has in common.
bool saysTheSame(const Record &found, const Record &sent) {
    return std::ranges::all_of(found.table().fields, [&](const Field &field) {
        return !field.isRead() || !found.brings(field.element()) || !sent.brings(field.element()) ||
               isNote(field) || isSame(field, found, sent);
    });
}

bool isSame(const Field &field, const Record &found, const Record &sent) {
    if (const auto *nested = std::get_if<Nested>(&field.member)) {
        const QList<RecordPtr> inner = nested->get(found), sentInner = nested->get(sent);
        // Number and order count: a part that is missing on one side is a difference, and so are
        // two unlike parts that have changed places.
        return std::ranges::equal(inner, sentInner, [](const RecordPtr &one, const RecordPtr &other) {
            // Records that are only referred to may come with other details.
            return one->table().isPart ? saysTheSame(*one, *other)
                                       : other->getID() <= 0 || one->getID() == other->getID();
        });
    }
    if (const auto *number = std::get_if<int Record::*>(&field.member)) {
        const RecordTable &table = found.table();
        // If 0 or -5 was sent as the ID, whatever ID was found passes; if 7 was sent, only 7 does.
        const bool isID = field.rules.refersTo || *number == table.id.member;
        // A record made on the device has another ID at the service.
        if (*number == table.localID.member || ((isID || field.rules.given) && sent.**number <= 0))
            return true;
    }
    return columnValue(found, field).value() == columnValue(sent, field).value();
}

} // namespace

bool hasSameContent(const Record &found, const Record &sent) {
    // What toXML leaves out is missing in this copy, too, and so can't count as a difference.
    const RecordPtr asSent = sent.blank();
    asSent->readXMLData(sent.toXML().root());
    return saysTheSame(found, *asSent);
}
