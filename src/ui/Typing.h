#pragma once

#include <QPointer>
#include <QQuickItem>
#include <QQuickWindow>
#include <QTimer>

// Knows whether the user is typing, on whatever keyboard. Nothing that comes by itself may take the focus
// away then.
class Typing : public QObject {
    Q_OBJECT

public:
    Typing();

    void watch(QQuickWindow *window);

    // To be called when something was typed without a key.
    void note();

    // Until there is a pause, or the focus is where nothing is typed.
    bool isOn() const;
    int pause = 5000; // in milliseconds

    bool eventFilter(QObject *watched, QEvent *event) override;

signals:
    void ended();

private:
    static bool takesText(const QQuickItem *item);
    void look();

    QPointer<QQuickWindow> m_window;
    QPointer<QQuickItem> m_field; // was typed into, also where it is no text
    QTimer m_rest;                // of the pause
};
