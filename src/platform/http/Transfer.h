#pragma once

#include <QNetworkReply>

#include "platform/async/Async.h"

#include <functional>

// Lets a flow wait until a file has gone over the network: co_await transfer. Gives what went wrong, or "".
// Dropping the flow ends the transfer.
class Transfer {
public:
    using Progress = std::function<void(qint64 done, qint64 total)>;

    // Writes the content that arrives into the target, if there is one.
    explicit Transfer(QNetworkReply *reply, Progress progress = {}, QIODevice *target = nullptr);
    ~Transfer();
    Transfer(const Transfer &) = delete;
    Transfer &operator=(const Transfer &) = delete;

    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> waiting);
    QString await_resume();

private:
    void take();

    QNetworkReply *const m_reply;
    QIODevice *const m_target;
    bool m_isFull = false;
    QObject m_life; // a dropped flow isn't resumed
};
