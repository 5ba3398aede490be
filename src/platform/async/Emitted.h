#pragma once

#include <QTimer>

#include "platform/async/Async.h"

#include <chrono>

// Lets a flow wait for a signal, but not for ever. Gives whether it came.
//
//     const bool ended = co_await Emitted(reply, &QNetworkReply::finished, 60s);
template <class Sender>
class Emitted {
public:
    Emitted(const Sender *sender, void (Sender::*signal)(), std::chrono::milliseconds patience)
        : m_sender(sender)
        , m_signal(signal)
        , m_patience(patience) {}

    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> waiting) {
        QObject::connect(m_sender, m_signal, &m_timer, [this, waiting] {
            m_came = true;
            waiting.resume();
        });
        m_timer.setSingleShot(true);
        m_timer.callOnTimeout([waiting] { waiting.resume(); });
        m_timer.start(m_patience);
    }
    bool await_resume() const { return m_came; }

private:
    const Sender *m_sender;
    void (Sender::*m_signal)();
    const std::chrono::milliseconds m_patience;
    QTimer m_timer;
    bool m_came = false;
};
