#pragma once

#include <memory>

// A record inside a record that is never missing: it comes into being when somebody first looks at it. A
// client alone would otherwise be made of fifteen objects, most of them never used.
template <class R>
class Lazy {
public:
    Lazy() = default;
    Lazy(std::shared_ptr<R> record)
        : m_record(std::move(record)) {}
    Lazy(const Lazy &) = default;
    Lazy(Lazy &&) = default;
    Lazy &operator=(Lazy &&) = default;
    // From here on both hold the same record, so it has to be there.
    Lazy &operator=(const Lazy &other) {
        m_record = other.get();
        return *this;
    }
    ~Lazy() = default;

    const std::shared_ptr<R> &get() const {
        if (!m_record)
            m_record = std::make_shared<R>();
        return m_record;
    }
    operator const std::shared_ptr<R> &() const { return get(); }
    R *operator->() const { return get().get(); }
    R &operator*() const { return *get(); }

    bool isMade() const { return m_record != nullptr; }

private:
    mutable std::shared_ptr<R> m_record;
};
