#pragma once

#include "records/Notifier.h"

#include <concepts>
#include <utility>

// A function that the owner of the lists sets; calling it while there is none does nothing. Functions can't
// be compared, but a copy of a hook is the same function.
class Hook {
public:
    Hook() = default;
    template <std::invocable Function>
    Hook(Function function)
        : m_function(std::make_shared<std::function<void()>>(std::move(function))) {}

    void operator()() const {
        if (m_function)
            (*m_function)();
    }
    bool operator==(const Hook &) const = default;

private:
    std::shared_ptr<const std::function<void()>> m_function;
};

// A field whose owner tells its listeners when it is given another value. What changes inside the value, a
// record's field or a list's entries, isn't told.
template <class Value>
class Observable {
public:
    Observable(Notifier &owner, const char *name, Value value = {})
        : m_owner(owner)
        , m_name(name)
        , m_value(std::move(value)) {}
    Observable(const Observable &) = delete;
    Observable &operator=(const Observable &) = delete;

    void operator=(Value value) {
        if (value == m_value)
            return;
        const Value old = std::exchange(m_value, value);
        if (m_owner.hasEventListener(Notifier::PropertyChange))
            m_owner.dispatchEvent({Notifier::PropertyChange, QLatin1String(m_name), old, std::move(value)});
    }

    const Value &get() const { return m_value; }
    operator const Value &() const { return m_value; }
    const Value &operator->() const { return m_value; }
    auto &operator*() const { return *m_value; }

private:
    Notifier &m_owner;
    const char *m_name;
    Value m_value;
};
