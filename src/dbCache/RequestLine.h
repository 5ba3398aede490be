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
        std::function<void()> done = {}; // called when the work has ended and the next may begin
        Async<> work = {};               // may use what `steps` has captured
    };

    // The owner may go while a request ends.
    explicit RequestLine(const QObject &owner)
        : m_owner(owner) {}

    void enqueue(Request request);

    // The answer to the statement just issued, to be awaited. Nothing may be issued in between.
    auto answer() { return Answer{*this, {}}; }
    void arrived(const SqlAnswer &answer);

private:
    using RequestPtr = std::shared_ptr<Request>;
    struct Answer {
        RequestLine &line;
        SqlAnswer given;
        bool await_ready() const { return false; }
        void await_suspend(std::coroutine_handle<> waiting) {
            line.m_expected.push_back({waiting, &given, line.m_current});
        }
        SqlAnswer await_resume();
    };
    struct Expected {
        std::coroutine_handle<> waiting;
        SqlAnswer *answer;
        RequestPtr request;
    };

    void startWaiting();
    void advance(const RequestPtr &request, std::coroutine_handle<> step);

    const QObject &m_owner;
    std::deque<RequestPtr> m_waiting;
    std::vector<RequestPtr> m_running; // one write, or any number of reads
    std::deque<Expected> m_expected;   // the statements that are out, in the order of their answers
    RequestPtr m_current;              // whose steps run at this moment
};

// A statement has failed; ends the work that waited for it.
struct Fault {
    SqlAnswer answer;

    explicit Fault(SqlAnswer answer)
        : answer(std::move(answer)) {}
    explicit Fault(const QString &mistake)
        : answer{.error = {-1, mistake}} {}

    // What has just been caught: a mistake of the program ends a read or a write as a failed statement does.
    static SqlAnswer caught();
};
