#pragma once

#include <QTimer>

#include "platform/async/Async.h"

#include <chrono>

// Lets a flow wait: co_await Pause(30s). Dropping the flow drops the timer.
class Pause {
public:
    explicit Pause(std::chrono::milliseconds length)
        : m_length(length) {}

    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> waiting) {
        m_timer.setSingleShot(true);
        m_timer.callOnTimeout([waiting] { waiting.resume(); });
        m_timer.start(m_length);
    }
    void await_resume() const {}

private:
    std::chrono::milliseconds m_length;
    QTimer m_timer;
};
