#include "ui/Taps.h"

#include <QGuiApplication>
#include <QPointerEvent>
#include <QQuickItem>
#include <QQuickWindow>
#include <QStyleHints>

namespace {

constexpr qreal Near = 44; // as large as the smallest control
constexpr int HoldTime = 700;
constexpr qreal HoldRoom = 20; // to each side

QPointF placeOf(const QEvent *event) {
    return static_cast<const QPointerEvent *>(event)->points().first().scenePosition();
}

// Whether a key leads from one control to the next.
bool leads(int key) {
    return key == Qt::Key_Tab || key == Qt::Key_Backtab || (key >= Qt::Key_Left && key <= Qt::Key_Down);
}

// Whether a key leads back to the screen below.
bool leadsBack(const QKeyEvent &event) {
    return event.key() == Qt::Key_Back ||
           (event.key() == Qt::Key_Left && event.modifiers() == Qt::AltModifier);
}

// Whether a key that is held goes on typing there.
bool types(int key, const QQuickItem *item) {
    const bool endsLine = key == Qt::Key_Return || key == Qt::Key_Enter;
    return item && item->flags().testFlag(QQuickItem::ItemAcceptsInputMethod) &&
           (!endsLine || item->inherits("QQuickTextEdit"));
}

// The innermost control at a place of the window.
QQuickItem *controlAt(const QQuickItem *root, QPointF place) {
    QQuickItem *control = nullptr;
    for (const QQuickItem *item = root; item;) {
        QQuickItem *child = item->childAt(place.x(), place.y());
        if (child) {
            place = item->mapToItem(child, place);
            if (child->inherits("QQuickAbstractButton"))
                control = child;
        }
        item = child;
    }
    return control;
}

} // namespace

Taps::Taps() {
    m_hold.setSingleShot(true);
    m_hold.setInterval(HoldTime);
    connect(&m_hold, &QTimer::timeout, this, &Taps::held);
}

void Taps::watch(QQuickWindow *window) {
    m_window = window;
    window->installEventFilter(this);
}

bool Taps::eventFilter(QObject *, QEvent *event) {
    switch (event->type()) {
    case QEvent::KeyRelease:
        return strays(*static_cast<QKeyEvent *>(event));
    case QEvent::KeyPress:
        if (strays(*static_cast<QKeyEvent *>(event)))
            return true;
        m_wasKey = true;
        if (leads(static_cast<QKeyEvent *>(event)->key()))
            setByKeyboard(true);
        if (QQuickItem *item = m_window->activeFocusItem()) {
            m_control = item;
            m_place = item->mapToScene(item->boundingRect().center());
        }
        return false;
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonDblClick:
    case QEvent::TouchBegin:
        m_wasKey = false;
        setByKeyboard(false);
        m_dropping = pressed(placeOf(event));
        if (!m_dropping) {
            m_hold.start();
            emit touched();
        }
        return m_dropping;
    case QEvent::MouseMove:
    case QEvent::TouchUpdate:
        if (const QPointF way = placeOf(event) - m_place;
            std::abs(way.x()) > HoldRoom || std::abs(way.y()) > HoldRoom)
            m_hold.stop();
        return m_dropping;
    case QEvent::MouseButtonRelease:
    case QEvent::TouchEnd:
    case QEvent::TouchCancel:
        m_hold.stop();
        return std::exchange(m_dropping, false);
    default:
        return false;
    }
}

// One press acts once, on the control that had the focus then. Only what types or leads on repeats.
bool Taps::strays(const QKeyEvent &event) {
    const int key = event.key();
    QQuickItem *item = m_window->activeFocusItem();
    Stroke &stroke = m_strokes[key];
    if (event.type() == QEvent::KeyRelease && !event.isAutoRepeat())
        return std::exchange(stroke.end, event.timestamp()) != 0 || stroke.control != item;
    // On a busy device, X11's repetitions come as strokes of their own, each in the moment in which the last
    // one ends. Only a keyboard has scan codes; what a program types may be as quick.
    const bool repeats =
        event.isAutoRepeat() || (event.nativeScanCode() != 0 && stroke.end == event.timestamp());
    if (repeats)
        return leadsBack(event) ||
               !(leads(key) || key == Qt::Key_Backspace || (stroke.control == item && types(key, item)));
    stroke = {item};
    return leadsBack(event) && !m_late.hasExpired();
}

bool Taps::pressed(QPointF place) {
    if (!m_late.hasExpired())
        return true;
    const bool isNear = (place - m_place).manhattanLength() < Near;
    const int patience = m_moved.contains(place) ? reaction
                         : isNear                ? QGuiApplication::styleHints()->mouseDoubleClickInterval()
                                                 : 0;
    const bool isSecond = m_sinceChange.isValid() && m_sinceChange.elapsed() < patience;
    m_place = place;
    if (!isSecond) {
        m_control = controlAt(m_window->contentItem(), place);
        m_sinceChange.invalidate(); // this tap was meant for what is seen now, and so are those after it
    }
    return isSecond;
}

void Taps::setByKeyboard(bool byKeyboard) {
    if (std::exchange(m_byKeyboard, byKeyboard) != byKeyboard)
        emit byKeyboardChanged();
}
