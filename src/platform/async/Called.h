#pragma once

#include "platform/async/Async.h"

#include <functional>
#include <memory>

// Lets a flow wait for an operation that calls back once. Dropping the flow drops the waiting.
//
//     const auto replace = [&](auto done) { application.replaceDatabase(file, done); };
//     const bool replaced = co_await Called<bool>(replace);
template <class Result>
class Called {
public:
    using Done = std::function<void(Result)>;

    explicit Called(std::function<void(Done)> start)
        : m_start(std::move(start)) {}

    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> waiting) {
        const auto start = std::move(m_start); // the flow may end before this returns
        start([this, waiting, life = std::weak_ptr(m_life)](Result result) {
            if (life.expired())
                return;
            m_result = std::move(result);
            waiting.resume();
        });
    }
    Result await_resume() { return std::move(m_result); }

private:
    std::function<void(Done)> m_start;
    const std::shared_ptr<char> m_life = std::make_shared<char>();
    Result m_result{};
};
