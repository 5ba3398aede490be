#pragma once

#include <QElapsedTimer>
#include <QPointer>
#include <QQuickItem>
#include <QQuickWindow>

// Sees each tap before the screens do. What a tap has brought stands beside the control that was tapped, and
// the second tap of a double tap, which was meant for what is gone, reaches nobody.
class Taps : public QObject {
    Q_OBJECT

public:
    using QObject::QObject;

    void watch(QQuickWindow *window);

    // Something else stands in the window now, or in a part of it.
    Q_INVOKABLE void sceneChanged() { m_sinceChange.start(); }

    // The control that was last pressed, by finger, mouse or keyboard; none when it wasn't a control.
    Q_INVOKABLE QQuickItem *control() const { return m_control; }
    // Where that was in the window.
    Q_INVOKABLE QPointF place() const { return m_place; }

    bool eventFilter(QObject *watched, QEvent *event) override;

private:
    bool pressed(QPointF place);

    QPointer<QQuickWindow> m_window;
    QPointer<QQuickItem> m_control;
    QPointF m_place{-1000, -1000};
    QElapsedTimer m_sinceChange;
    bool m_dropping = false; // until the finger is lifted
};
