#pragma once

#include "records/Lazy.h"
#include "records/Record.h"
#include "records/Reference.h"

// How to read and write the members that hold other records: pointers, references and lists of them.
namespace holders {

inline QList<RecordPtr> alone(const RecordPtr &record) {
    return record ? QList<RecordPtr>{record} : QList<RecordPtr>();
}

template <class R>
struct Single {
    using Inner = R;
    static constexpr bool list = false, always = false;
    static std::shared_ptr<R> first(const QList<RecordPtr> &records) {
        return records.isEmpty() ? nullptr : std::static_pointer_cast<R>(records.first());
    }
    static bool points(const auto &) { return false; }
};

template <class Holder>
struct Look;

template <class R>
struct Look<std::shared_ptr<R>> : Single<R> {
    static QList<RecordPtr> get(const std::shared_ptr<R> &holder) { return alone(holder); }
    static void set(std::shared_ptr<R> &holder, const QList<RecordPtr> &records) {
        holder = Single<R>::first(records);
    }
    static Record &toRead(std::shared_ptr<R> &holder) {
        return holder ? *holder : *(holder = std::make_shared<R>());
    }
};

template <class R>
struct Look<Lazy<R>> : Single<R> {
    static constexpr bool always = true;
    static QList<RecordPtr> get(const Lazy<R> &holder) {
        return holder.isMade() ? alone(holder.get()) : QList<RecordPtr>();
    }
    static void set(Lazy<R> &holder, const QList<RecordPtr> &records) { holder = Single<R>::first(records); }
    static Record &toRead(Lazy<R> &holder) { return *holder; }
};

template <class R>
struct Look<Reference<R>> : Single<R> {
    static constexpr bool always = true;
    static QList<RecordPtr> get(const Reference<R> &holder) { return alone(holder.find()); }
    static void set(Reference<R> &holder, const QList<RecordPtr> &records) {
        holder.turnTo(Single<R>::first(records));
    }
    static Record &toRead(Reference<R> &holder) { return *holder.get(); }
    static bool points(const Reference<R> &holder) { return holder.points(); }
};

template <class R>
struct Look<QList<std::shared_ptr<R>>> : Single<R> {
    static constexpr bool list = true;
    static QList<RecordPtr> get(const QList<std::shared_ptr<R>> &holder) {
        QList<RecordPtr> records{holder.begin(), holder.end()};
        records.removeAll(nullptr); // an empty entry is no record
        return records;
    }
    static void set(QList<std::shared_ptr<R>> &holder, const QList<RecordPtr> &records) {
        holder.clear();
        for (const RecordPtr &record : records)
            holder.append(std::static_pointer_cast<R>(record));
    }
    static Record &toRead(QList<std::shared_ptr<R>> &holder) {
        return *holder.emplaceBack(std::make_shared<R>());
    }
};

} // namespace holders

// A member that holds a record or a list of them, whatever their class and its own type.
class Nested {
public:
    template <class Holder>
    explicit Nested(Holder Record::*member)
        : list(holders::Look<Holder>::list)
        , always(holders::Look<Holder>::always)
        , m_member(reinterpret_cast<Member>(member))
        , m_look(&lookInto<Holder>) {}

    const bool list;
    const bool always; // an absent record counts as a new one

    RecordPtr make() const { return m_look->make(); }
    QList<RecordPtr> get(const Record &record) const { return m_look->get(record, m_member); }
    void set(Record &record, const QList<RecordPtr> &inner) const { m_look->set(record, m_member, inner); }
    // The record to read into: a new entry of a list, otherwise the one that is there or comes into being.
    Record &toRead(Record &record) const { return m_look->toRead(record, m_member); }

    // False for a reference to a record that somebody else owns.
    bool owns(const Record &record) const { return !m_look->points(record, m_member); }
    // The records to write and show: like get(), with a new record in place of an absent one.
    QList<RecordPtr> shown(const Record &record) const {
        const QList<RecordPtr> inner = get(record);
        return inner.isEmpty() && always ? QList<RecordPtr>{make()} : inner;
    }

private:
    // A pointer to a member whose type only the functions below know.
    using Member = char Record::*;

    struct Functions {
        RecordPtr (*make)();
        QList<RecordPtr> (*get)(const Record &, Member);
        void (*set)(Record &, Member, const QList<RecordPtr> &);
        Record &(*toRead)(Record &, Member);
        bool (*points)(const Record &, Member);
    };

    template <class Holder>
    static auto &in(auto &record, Member member) {
        return record.*reinterpret_cast<Holder Record::*>(member);
    }
    template <class Holder, class Look = holders::Look<Holder>>
    static constexpr Functions lookInto{
        .make = []() -> RecordPtr { return std::make_shared<typename Look::Inner>(); },
        .get = [](const Record &record, Member member) { return Look::get(in<Holder>(record, member)); },
        .set = [](Record &record, Member member,
                  const QList<RecordPtr> &inner) { Look::set(in<Holder>(record, member), inner); },
        .toRead = [](Record &record, Member member) -> Record & {
            return Look::toRead(in<Holder>(record, member));
        },
        .points = [](const Record &record,
                     Member member) { return Look::points(in<Holder>(record, member)); },
    };

    Member m_member;
    const Functions *m_look;
};
