#pragma once

#include "records/Record.h"
#include "stores/lists/Observable.h"

#include <algorithm>
#include <concepts>

// The key of a list's entries. Kinds whose key isn't their ID have an overload of their own.
template <std::derived_from<Record> R>
int keyOf(const R &record) {
    return record.getID();
}

// A list of a memory cache. It keeps the order, repeated entries and the very records that it is given, and
// shares itself with whoever asks for it. Places count from 0, and -1 is nowhere.
template <class R>
class RecordCollection : public Observable<std::shared_ptr<QList<std::shared_ptr<R>>>> {
public:
    using Entry = std::shared_ptr<R>;
    using Entries = QList<Entry>;
    using Shared = std::shared_ptr<Entries>;
    using Key = std::decay_t<decltype(keyOf(std::declval<const R &>()))>;

    RecordCollection(Notifier &owner, const char *name)
        : Observable<Shared>(owner, name, std::make_shared<Entries>()) {}
    using Observable<Shared>::operator=;

    // A test for entries: whether this member, or what this function makes of them, is the value.
    template <class Value>
    static auto has(auto member, const Value &value) {
        return [=](const Entry &entry) { return entry && std::invoke(member, *entry) == value; };
    }
    static auto hasKey(const Key &key) {
        return has([](const R &entry) { return keyOf(entry); }, key);
    }

    int firstIndexWhere(auto test) const {
        const auto found = std::ranges::find_if(list(), test);
        return found == list().end() ? -1 : static_cast<int>(found - list().begin());
    }
    int lastIndexWhere(auto test) const {
        const auto found = std::find_if(list().rbegin(), list().rend(), test);
        return static_cast<int>(list().rend() - found) - 1;
    }
    Entry firstWhere(auto test) const { return list().value(firstIndexWhere(test)); }
    Entries where(auto test) const {
        Entries found;
        std::ranges::copy_if(list(), std::back_inserter(found), test);
        return found;
    }

    int firstIndexByID(const Key &id) const { return firstIndexWhere(hasKey(id)); }
    int lastIndexByID(const Key &id) const { return lastIndexWhere(hasKey(id)); }
    int firstIndex(const Entry &record) const { return record ? firstIndexByID(keyOf(*record)) : -1; }
    int lastIndex(const Entry &record) const { return record ? lastIndexByID(keyOf(*record)) : -1; }
    int firstIndexByName(const QString &name) const { return firstIndexWhere(has(&R::name, name)); }

    // The entry, or none.
    Entry firstByID(const Key &id) const { return list().value(firstIndexByID(id)); }
    Entry lastByID(const Key &id) const { return list().value(lastIndexByID(id)); }
    Entry firstByName(const QString &name) const { return list().value(firstIndexByName(name)); }
    Entry lastByName(const QString &name) const { return list().value(lastIndexWhere(has(&R::name, name))); }
    // The entry, or a new record that stays outside the list.
    Entry lastByIDOrNew(const Key &id) const { return orNew(lastByID(id)); }
    Entry lastByNameOrNew(const QString &name) const { return orNew(lastByName(name)); }

    // The list itself, which is also the caller's from then on.
    Shared shared() const { return this->get(); }
    void share(Shared records) { *this = std::move(records); }
    // Puts a new list with the same entries in its place, for listeners to hear of.
    void renew() { *this = std::make_shared<Entries>(list()); }

    void replaceAll(Entries records) { list() = std::move(records); }
    void append(const Entry &record) { list().append(record); }
    void appendAll(Entries records) { list().append(std::move(records)); }
    void appendNew(const Entry &record) {
        if (firstIndex(record) < 0)
            append(record);
    }

    // Puts the record in the place of every entry that passes the test; false when none does.
    bool replaceWhere(auto test, Entry record) {
        bool isReplaced = false;
        for (Entry &entry : list())
            if (test(entry)) {
                entry = record;
                isReplaced = true;
            }
        return isReplaced;
    }
    // Also replaces what stands under the ID that the record had before the service gave it one.
    bool update(const Entry &record) {
        const auto isSame = hasKey(keyOf(*record)), wasSame = hasKey(record->getLocalID());
        const bool hadOther = record->getLocalID() < 0;
        return replaceWhere([=](const Entry &entry) { return isSame(entry) || (hadOther && wasSame(entry)); },
                            record);
    }

    // These take or replace the first entry with the record's key.
    bool remove(const Entry &record) { return removeAt(firstIndex(record)); }
    void put(const Entry &record) { putAt(firstIndex(record), record); }
    void mergePage(Entries records) {
        for (const Entry &record : records)
            put(record);
    }
    void removePage(Entries records) {
        for (const Entry &record : records)
            remove(record);
    }
    // Merges a page; the caller's list keeps only the records that were new.
    void mergePageAndTell(Entries &records) {
        Entries merged = list(), added = records;
        for (Entry &entry : merged)
            if (const auto version = std::ranges::find_if(added, hasKey(keyOf(*entry)));
                version != added.end()) {
                entry = *version;
                added.erase(version);
            }
        records = added;
        replaceAll(merged + added);
    }

    // A place of -1 appends a new record, and removes none.
    void putAt(int place, const Entry &record) {
        if (place < 0)
            append(record);
        else
            list().replace(place, record);
    }
    bool removeAt(int place) {
        if (place >= 0)
            list().removeAt(place);
        return place >= 0;
    }

private:
    Entries &list() { return **this; }
    const Entries &list() const { return **this; }
    static Entry orNew(const Entry &entry) { return entry ? entry : std::make_shared<R>(); }
};
