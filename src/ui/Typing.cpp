/*
 * Tracks typing with a single-shot timer: note() remembers the focused item and restarts the
 * timer, and isOn() holds while it runs and the focus still suits. Key presses reach note()
 * through the event filter, a screen keyboard through the moving text cursor. look() emits ended()
 * whenever isOn() is false, so it can come repeatedly, even if nobody typed before.
 */
#include "ui/Typing.h"

#include <QGuiApplication>
#include <QInputMethod>

Typing::Typing() {
    m_rest.setSingleShot(true);
    connect(&m_rest, &QTimer::timeout, this, [this] {
        if (m_window && !m_window->isActive()) // who looks into another app comes back
            m_rest.start(pause);
        else
            look();
    });
    // A keyboard on the screen sends no keys.
    connect(QGuiApplication::inputMethod(), &QInputMethod::cursorRectangleChanged, this, [this] {
        if (m_window && takesText(m_window->activeFocusItem()))
            note();
    });
}

void Typing::watch(QQuickWindow *window) {
    m_window = window;
    window->installEventFilter(this);
    // Coming back restarts a running pause, so the user gets all of it again.
    connect(window, &QQuickWindow::activeChanged, this, [this] {
        if (m_rest.isActive())
            m_rest.start(pause);
    });
    // Later, since it may go through other items.
    connect(window, &QQuickWindow::activeFocusItemChanged, this, &Typing::look, Qt::QueuedConnection);
}

void Typing::note() {
    if (!m_window)
        return;
    m_field = m_window->activeFocusItem();
    m_rest.start(pause);
}

bool Typing::isOn() const {
    if (!m_rest.isActive() || !m_window)
        return false;
    if (!m_window->isActive())
        return true;
    const QQuickItem *item = m_window->activeFocusItem();
    if (!item)
        return false;
    // An item without this property gives 0, which is neither of the two Tab reasons.
    const int reason = item->property("focusReason").toInt();
    const bool isPassed =
        reason == Qt::TabFocusReason || reason == Qt::BacktabFocusReason; // on the way to a field
    return item == m_field || takesText(item) || isPassed;
}

bool Typing::eventFilter(QObject *, QEvent *event) {
    if (event->type() == QEvent::KeyPress)
        note();
    // The key must still reach the focused item.
    return false;
}

bool Typing::takesText(const QQuickItem *item) {
    return item && item->flags().testFlag(QQuickItem::ItemAcceptsInputMethod);
}

void Typing::look() {
    if (!isOn())
        emit ended();
}
