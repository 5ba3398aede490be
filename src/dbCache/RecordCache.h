/*
 * Gives the untyped reads of BaseDbCache a typed face. A caller's callback for a list of R passes
 * through typed(), which wraps it in one for a RecordList, and the base then does the read. The
 * casts are unchecked, so they hold only while the base delivers records of type R.
 */
#pragma once

#include "dbCache/BaseDbCache.h"

// The cache of one kind of record, kept in the table of one table-access class. Its reads answer with records
// of that kind.
template <class R, class Dao, class Base = BaseDbCache>
class RecordCache : public Base {
public:
    using Base::Base;
    using Records = QList<std::shared_ptr<R>>;

    void getData(const StudioPtr &studio, SelectCallback<Records> selectCallback) {
        // The qualified name is needed because this method hides the base's method of the same
        // name.
        BaseDbCache::getData(studio, typed(selectCallback));
    }
    void getDataNotSynched(const StudioPtr &studio, SelectCallback<Records> selectCallback) {
        BaseDbCache::getDataNotSynched(studio, typed(selectCallback));
    }
    void getItemByID(const StudioPtr &studio, int id, SelectCallback<Records> selectCallback) {
        BaseDbCache::getItemByID(studio, id, typed(selectCallback));
    }
    void findByName(const StudioPtr &studio, const QString &text, SelectCallback<Records> selectCallback,
                    const SearchFilter &filter = {}) {
        BaseDbCache::findByName(studio, text, typed(selectCallback), filter);
    }
    void findByNamePaged(const StudioPtr &studio, const QString &text, const PageStart &start, int limit,
                         SelectCallback<Records> selectCallback, const SearchFilter &filter = {}) {
        BaseDbCache::findByNamePaged(studio, text, start, limit, typed(selectCallback), filter);
    }

protected:
    // m_dao starts out null and is handed to connected() at each call, so use dao() and not the
    // member.
    Dao &dao() override { return this->connected(m_dao); }
    RecordPtr makeRecord() const override { return std::make_shared<R>(); }

    // For reads of a kind's own: readRecords([=, this] { dao().getUsers(*studio); }, typed(selectCallback));
    static SelectCallback<RecordList> typed(const SelectCallback<Records> &selectCallback) {
        // The asker and the fault handler are carried over unchanged; only the answer is
        // converted. The new list shares the records and doesn't copy them.
        return selectCallback.template from<RecordList>([](const RecordList &records) {
            Records same;
            same.reserve(records.size());
            for (const RecordPtr &record : records)
                same.append(std::static_pointer_cast<R>(record));
            return same;
        });
    }
    static std::shared_ptr<R> recordIn(const QueueItemPtr &item) {
        return std::static_pointer_cast<R>(BaseDbCache::recordOf(item));
    }

private:
    std::unique_ptr<Dao> m_dao;
};
