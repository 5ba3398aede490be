#pragma once

#include <QDeadlineTimer>
#include <QElapsedTimer>
#include <QHash>
#include <QKeyEvent>
#include <QPointer>
#include <QQuickItem>
#include <QQuickWindow>
#include <QTimer>

// Sees each tap and each key before the screens do. It remembers the control that was tapped, beside which a
// callout opens, and tells when it is held. It drops what was meant for something else than what would get it
// now: the second tap of a double tap when the screen has changed after the first, a tap on a screen that has
// just closed by itself, and the rest of a key's stroke that began on another control.
class Taps : public QObject {
    Q_OBJECT
    // Whether the keyboard leads from control to control: until a tap, and again from the next key that does.
    Q_PROPERTY(bool byKeyboard READ byKeyboard NOTIFY byKeyboardChanged)

public:
    Taps();

    void watch(QQuickWindow *window);

    // To be called when the window, or a part of it that is seen, shows something else.
    Q_INVOKABLE void sceneChanged() { moved({}); }
    // To be called when all that is seen in a part of the window gets another place. Any tap there may be a
    // late one then, not only one near the last tap.
    Q_INVOKABLE void moved(const QRectF &part) {
        m_sinceChange.start();
        m_moved = part;
    }

    // To be called when a screen closes that the user hasn't left.
    void closedByItself() { m_late.setRemainingTime(reaction); }
    int reaction = 500; // so long, in milliseconds, a tap or the Back key may be meant for what was there

    // The control that was last pressed, by finger, mouse or keyboard; none when it wasn't a control.
    Q_INVOKABLE QQuickItem *control() const { return m_control; }
    // The place of that press in the window.
    Q_INVOKABLE QPointF place() const { return m_place; }

    // Whether a key was pressed since the last tap.
    Q_INVOKABLE bool wasKey() const { return m_wasKey; }

    bool byKeyboard() const { return m_byKeyboard; }

    bool eventFilter(QObject *watched, QEvent *event) override;

signals:
    // The finger, or the mouse, went down, and has rested since then.
    void touched();
    void held();
    void byKeyboardChanged();

private:
    struct Stroke {
        QPointer<QQuickItem> control; // had the focus when the key went down
        quint64 end = 0;              // when it was let go
    };

    bool pressed(QPointF place);
    bool strays(const QKeyEvent &event);
    void setByKeyboard(bool byKeyboard);

    QPointer<QQuickWindow> m_window;
    QPointer<QQuickItem> m_control;
    QPointF m_place{-1000, -1000};
    QElapsedTimer m_sinceChange;
    QRectF m_moved;
    QDeadlineTimer m_late;
    QHash<int, Stroke> m_strokes; // the last one of each key
    QTimer m_hold;
    bool m_dropping = false; // until the finger is lifted
    bool m_wasKey = false;
    bool m_byKeyboard = true;
};
