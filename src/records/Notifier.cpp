/*
 * Keeps registrations sorted by priority and calls the matching listeners for a notice. The weak
 * pointer in a registration serves for calling, the shared one beside it keeps a listener alive
 * that isn't registered as weak.
 */
#include "records/Notifier.h"

#include <algorithm>

void Notifier::addEventListener(const QString &kind, const ListenerPtr &listener, bool capture, int priority,
                                bool weak) {
    // Registering again moves a listener to its new priority instead of having it called twice.
    // Expired registrations go as well.
    removeEventListener(kind, listener, capture);
    const auto next = std::ranges::find_if(
        m_registrations, [&](const Registration &other) { return other.priority < priority; });
    m_registrations.insert(next, {kind, listener, weak ? nullptr : listener, capture, priority});
}

void Notifier::removeEventListener(const QString &kind, const ListenerPtr &listener, bool capture) {
    m_registrations.removeIf([&](const Registration &known) {
        const ListenerPtr held = known.listener.lock();
        return !held || (held == listener && known.kind == kind && known.capture == capture);
    });
}

bool Notifier::dispatchEvent(Notice notice) const {
    notice.source = this;
    // Listeners may come and go meanwhile, and so may this object.
    QList<std::weak_ptr<const Listener>> listeners;
    for (const Registration &known : m_registrations)
        if (known.kind == notice.kind && !known.capture)
            listeners.append(known.listener);
    bool isHeard = false;
    // Only local variables are used from here on. A listener that an earlier one has removed is
    // skipped once nobody holds it.
    for (const auto &known : listeners)
        if (const ListenerPtr listener = known.lock()) {
            (*listener)(notice);
            isHeard = true;
        }
    return isHeard;
}

bool Notifier::hasEventListener(const QString &kind) const {
    // Counts capturing listeners too, which dispatchEvent() passes over; willTrigger() doesn't.
    return std::ranges::any_of(m_registrations, [&](const Registration &known) {
        return known.kind == kind && !known.listener.expired();
    });
}

bool Notifier::willTrigger(const QString &kind) const {
    return std::ranges::any_of(m_registrations, [&](const Registration &known) {
        return known.kind == kind && !known.capture && !known.listener.expired();
    });
}
