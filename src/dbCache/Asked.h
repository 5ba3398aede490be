#pragma once

#include "dbCache/BaseDbCache.h"

// Lets a flow wait for a cache, where it would otherwise leave a callback behind. Dropping the flow drops the
// waiting; a fault throws.
//
//     const auto read = [&](auto callback) { cache.getUsers(studio, callback); };
//     const QList<UserPtr> employees = co_await Asked<QList<UserPtr>>(read);
template <class Result>
class Asked {
public:
    explicit Asked(std::function<void(SelectCallback<Result>)> ask)
        : m_ask(std::move(ask)) {}

    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> waiting) {
        m_ask({&m_life,
               [=, this](const Result &result) {
                   m_result = result;
                   waiting.resume();
               },
               [=, this](const SqlError &error) {
                   m_error = error;
                   waiting.resume();
               }});
    }
    Result await_resume() {
        if (m_error)
            throw Fault(SqlAnswer{.error = m_error});
        return std::move(m_result);
    }

private:
    std::function<void(SelectCallback<Result>)> m_ask;
    QObject m_life;
    Result m_result{};
    SqlError m_error;
};

// The same for a write: co_await Written(cache, &BaseDbCache::updateItem, item). The item's own callbacks are
// taken.
class Written {
public:
    using Write = void (BaseDbCache::*)(const QueueItemPtr &);

    Written(BaseDbCache &cache, Write write, QueueItemPtr item)
        : m_cache(cache)
        , m_write(write)
        , m_item(std::move(item)) {}

    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> waiting) {
        const auto ended = [this, waiting, life = QPointer<QObject>(&m_life)](bool failed) {
            if (!life)
                return;
            m_failed = failed;
            waiting.resume();
        };
        m_item->callback = [ended](const QueueItemPtr &) { ended(false); };
        m_item->faultCallback = [ended](const QueueItemPtr &) { ended(true); };
        (m_cache.*m_write)(m_item);
    }
    void await_resume() const {
        if (m_failed)
            throw Fault(m_item->advice.isEmpty() ? m_item->errorMessage : m_item->advice);
    }

private:
    BaseDbCache &m_cache;
    Write m_write;
    QueueItemPtr m_item;
    QObject m_life;
    bool m_failed = false;
};
