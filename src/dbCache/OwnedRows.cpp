#include "dbCache/BaseDbCache.h"
#include "records/RecordTable.h"

#include <QHash>

#include <algorithm>

// Reads, writes and deletes the rows that a record owns, as its table's description names them.

namespace {

// The records in the field; none where it holds numbers.
RecordList rowsIn(const Record &record, const Field &field) {
    if (const auto *nested = std::get_if<Nested>(&field.member))
        return nested->get(record);
    return {};
}

QList<int> numbersIn(const Record &record, const Field &field) {
    const auto *numbers = std::get_if<QList<int> Record::*>(&field.member);
    return numbers ? record.**numbers : QList<int>();
}

// The rows of one kind that a record owns, with the keys under which they will be written.
struct NewRows {
    const OwnedTexts &rows;
    RecordList entries;
    QList<int> keys;
};

NewRows newRows(const OwnedTexts &rows, const Record &owner, bool isFromServer) {
    const OwnedRows &kind = rows.description;
    const bool hasKey = kind.key || kind.ownsLinked;
    const auto isLinkToNothing = [&](const RecordPtr &row) {
        if (!hasKey && row->isNew())
            return true;
        if (!kind.needs)
            return false;
        const RecordList needed = rowsIn(*row, row->table().at(kind.needs));
        return needed.isEmpty() || needed.first()->isNew();
    };
    NewRows list{rows, rowsIn(owner, rows.field), {}};
    list.entries.removeIf(isLinkToNothing);
    // A new row must not take the key of one that is about to be written back.
    if (hasKey)
        std::ranges::stable_partition(list.entries, [](const RecordPtr &row) { return !row->isNew(); });
    // A negative key in a list from the service was given by another device: the row needs a new one. Lists
    // that didn't come hold this device's own rows.
    const bool came = isFromServer && owner.brings(rows.field.element());
    for (const RecordPtr &row : list.entries) {
        list.keys.append(came && row->getID() < 0 ? 0 : row->getID());
        if (rows.ownerID)
            (*row).*rows.ownerID = owner.getID();
    }
    return list;
}

} // namespace

Async<> BaseDbCache::readDescribedRows(TableDAO &dao, RecordList records) {
    QList<int> owners;
    for (const RecordPtr &record : records)
        owners.append(record->getID());
    std::vector<RequestLine::Answer> asked;
    for (const OwnedTexts &rows : dao.texts().owned) {
        dao.getOwned(rows, owners, *defaultStudio);
        asked.push_back(answer());
    }
    auto next = asked.begin();
    for (const OwnedTexts &rows : dao.texts().owned) {
        const SqlAnswer found = co_await *next++;
        const auto *nested = std::get_if<Nested>(&rows.field.member);
        QHash<int, RecordList> inner;
        QHash<int, QList<int>> numbers;
        const int ownerColumn = 0, firstColumn = 1;
        for (int i = 0; found.rows && i < found.rows->count(); ++i) {
            const SqlRow row = (*found.rows)[i];
            const int owner = static_cast<int>(row.integer(ownerColumn));
            if (nested)
                inner[owner].emplaceBack(nested->make())->fromDB(row);
            else
                numbers[owner].append(static_cast<int>(row.integer(firstColumn)));
        }
        for (const RecordPtr &record : records)
            if (nested)
                nested->set(*record, inner.value(record->getID()));
            else
                (*record).*std::get<QList<int> Record::*>(rows.field.member) = numbers.value(record->getID());
    }
}

Async<> BaseDbCache::deleteDescribedRows(TableDAO &dao, int id, bool onlyThoseThatGoWithIt) {
    std::vector<Issued> deletions;
    for (const OwnedTexts &rows : dao.texts().owned)
        for (const QString &text : rows.deleteTexts)
            if (rows.description.goWithRecord || !onlyThoseThatGoWithIt) {
                dao.deleteOwned(rows, text, id);
                deletions.push_back({answer()});
            }
    co_await ended(std::move(deletions));
}

Async<> BaseDbCache::writeDescribedRows(TableDAO &dao, RecordPtr record, bool isFromServer) {
    const auto keepsOld = [&](const OwnedTexts &rows) {
        const RecordList entries = rowsIn(*record, rows.field);
        // Rows that the service's copy doesn't mention stay: they may have come before the record, as stages
        // do before their pipeline.
        if (isFromServer && !record->brings(rows.field.element()) && entries.isEmpty() &&
            numbersIn(*record, rows.field).isEmpty())
            return true;
        return rows.description.keepWithoutNew &&
               std::ranges::all_of(entries, [](const RecordPtr &row) { return row->isNew(); });
    };
    std::vector<Issued> linked, others;
    std::vector<NewRows> lists;
    // Some kinds share a table, so all old rows are deleted before any new one is written.
    for (const OwnedTexts &rows : dao.texts().owned) {
        lists.push_back(newRows(rows, *record, isFromServer));
        if (!keepsOld(rows))
            for (const QString &text : rows.deleteTexts) {
                dao.deleteOwned(rows, text, record->getID());
                others.push_back({answer()});
            }
    }
    for (const auto &[rows, entries, keys] : lists)
        if (rows.description.ownsLinked)
            for (qsizetype i = 0; i < entries.size(); ++i) {
                dao.createLinked(rows, entries[i], keys[i], *defaultStudio);
                linked.push_back({answer(), entries[i]});
            }
    co_await ended(std::move(linked));
    for (const auto &[rows, entries, keys] : lists) {
        for (qsizetype i = 0; i < entries.size(); ++i) {
            dao.createOwned(rows, *record, entries[i], keys[i], 0, *defaultStudio);
            others.push_back({answer(), rows.description.key ? entries[i] : nullptr});
        }
        for (const int number : numbersIn(*record, rows.field)) {
            dao.createOwned(rows, *record, nullptr, 0, number, *defaultStudio);
            others.push_back({answer()});
        }
    }
    co_await ended(std::move(others));
}

Async<> BaseDbCache::ended(std::vector<Issued> statements) {
    for (const auto &[expected, row] : statements) {
        const SqlAnswer answer = co_await expected;
        if (row && answer.lastInsertID != row->getID())
            giveID(row, answer.lastInsertID);
    }
}
