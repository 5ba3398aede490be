#pragma once

#include "platform/sql/SqlAnswer.h"

#include <QObject>

#include "platform/async/Async.h"

#include <deque>

// The reads and writes of one cache, in the order in which they were asked for. Reads run side by side, a
// write runs alone. Each is a coroutine that waits for the answers to its statements.
class RequestLine {
public:
    struct Request {
        bool writes = false;
        std::function<Async<>()> steps;
        std::function<void()> done = {};     // called at the end, when the next requests have started
        Async<> work = {};                   // may use what `steps` has captured
        std::optional<SqlAnswer> fault = {}; // of a statement whose answer nobody awaits
    };

    // The owner is the cache that holds the line. It may be deleted while a request ends.
    explicit RequestLine(const QObject &owner)
        : m_owner(owner) {}

    void enqueue(Request request);

    struct Expected {
        std::weak_ptr<Request> request;
        std::coroutine_handle<> waiting;
        std::optional<SqlAnswer> answer;
    };
    struct Answer {
        std::shared_ptr<Expected> expected;
        bool await_ready() const { return expected->answer.has_value(); }
        void await_suspend(std::coroutine_handle<> waiting) const { expected->waiting = waiting; }
        SqlAnswer await_resume() const;
    };
    // The answer to the statement just issued; call it before the next is issued, and await it now or later.
    // The fault of an answer that nobody awaits is thrown by the next one awaited.
    Answer answer() { return {m_expected.emplace_back(std::make_shared<Expected>(m_current))}; }
    void arrived(const SqlAnswer &answer);

private:
    using RequestPtr = std::shared_ptr<Request>;

    void startWaiting();
    void advance(const RequestPtr &request, std::coroutine_handle<> step);

    const QObject &m_owner;
    std::deque<RequestPtr> m_waiting;
    std::vector<RequestPtr> m_running;                // one write, or any number of reads
    std::deque<std::shared_ptr<Expected>> m_expected; // for statements not answered yet, in order
    RequestPtr m_current;                             // the request whose steps run at this moment
};

// The exception with which a failed statement ends the work that waits for it.
struct Fault {
    SqlAnswer answer;

    explicit Fault(SqlAnswer answer)
        : answer(std::move(answer)) {}
    explicit Fault(const QString &mistake)
        : answer{.error = {SqlError::Mistake, mistake}} {}

    // The exception just caught, as an answer. A mistake in the program ends a read or a write like a failed
    // statement.
    static SqlAnswer caught();
};
