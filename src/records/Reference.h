#pragma once

#include <memory>

// A record's reference to a record that may own it in turn: an invoice owns its payments, and each payment
// knows its invoice. Assigning only points, so the two never keep each other alive; own() is for whoever
// holds the payment alone. A reference to nothing, or to a record that is gone, gives a new one.
template <class R>
class Reference {
public:
    Reference &operator=(const std::weak_ptr<R> &record) {
        m_owned = nullptr;
        m_pointed = record;
        return *this;
    }
    // Nobody else would hold the record: it would be gone at the end of the statement.
    Reference &operator=(std::shared_ptr<R> &&) = delete;
    void own(std::shared_ptr<R> record) {
        m_owned = std::move(record);
        m_pointed.reset();
    }
    // Refers to another record in the same way as before.
    void turnTo(std::shared_ptr<R> record) {
        if (record && points())
            m_pointed = record;
        else
            own(std::move(record));
    }

    // The record if there is one.
    std::shared_ptr<R> find() const { return m_owned ? m_owned : m_pointed.lock(); }
    bool points() const { return !m_pointed.expired(); }

    std::shared_ptr<R> get() const {
        auto record = find();
        if (!record)
            record = m_owned = std::make_shared<R>();
        return record;
    }
    operator std::shared_ptr<R>() const { return get(); }
    std::shared_ptr<R> operator->() const { return get(); }

private:
    mutable std::shared_ptr<R> m_owned;
    std::weak_ptr<R> m_pointed;
};
