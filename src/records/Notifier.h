#pragma once

#include <QList>
#include <QString>

#include <any>
#include <functional>
#include <memory>
#include <utility>

class Notifier;

// A message to listeners. The field and its two values are set for a changed property.
struct Notice {
    QString kind;
    QString field = {};
    std::any oldValue = {};
    std::any newValue = {};
    const Notifier *source = nullptr; // set by the dispatcher
};

// An object that others can listen to.
class Notifier {
public:
    using Listener = std::function<void(const Notice &)>;
    using ListenerPtr = std::shared_ptr<const Listener>;

    static inline const QString PropertyChange = QStringLiteral("propertyChange");

    Notifier() = default;
    Notifier(const Notifier &) = delete;
    Notifier &operator=(const Notifier &) = delete;

    // Higher priorities hear first, equal ones in the order in which they came. A weak listener is only heard
    // from while somebody else holds it. A capturing one is registered, but waits for notices to objects
    // inside this one, and there are none.
    void addEventListener(const QString &kind, const ListenerPtr &listener, bool capture = false,
                          int priority = 0, bool weak = false);
    void removeEventListener(const QString &kind, const ListenerPtr &listener, bool capture = false);
    // Returns when all listeners have been called; false when there was none.
    bool dispatchEvent(Notice notice) const;
    bool hasEventListener(const QString &kind) const;
    bool willTrigger(const QString &kind) const;

private:
    struct Registration {
        QString kind;
        std::weak_ptr<const Listener> listener;
        ListenerPtr kept; // unless it is weak
        bool capture;
        int priority;
    };

    QList<Registration> m_registrations;
};

// Sets fields of a record and notifies the views that watch them. A copy of the record starts without
// listeners.
class Changes : public Notifier {
public:
    Changes() = default;
    Changes(const Changes &) {}
    Changes &operator=(const Changes &) { return *this; }

    template <class Value>
    void set(Value &field, const char *name, std::type_identity_t<Value> value) {
        if (field == value)
            return;
        const Value old = std::exchange(field, std::move(value));
        dispatchEvent({PropertyChange, QLatin1String(name), old, field});
    }
};
