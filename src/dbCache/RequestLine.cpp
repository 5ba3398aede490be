/*
 * Runs the coroutines of queued requests and feeds them their answers. startWaiting begins what
 * may run, advance resumes a request until it waits or ends, and arrived hands each answer to the
 * oldest statement still open. Answers are matched by order alone, so every statement needs its
 * own call of answer().
 */
#include "dbCache/RequestLine.h"

#include <QPointer>

#include <algorithm>

void RequestLine::enqueue(Request request) {
    m_waiting.push_back(std::make_shared<Request>(std::move(request)));
    startWaiting();
}

void RequestLine::startWaiting() {
    const QPointer<const QObject> alive(&m_owner);
    const auto mayStart = [this] {
        return !m_waiting.empty() &&
               (m_running.empty() || (!m_running.front()->writes && !m_waiting.front()->writes));
    };
    // `alive` is tested first, because advance may have deleted the owner and this line with it.
    // Only the front is looked at, so a read never overtakes a waiting write.
    while (alive && mayStart()) {
        const RequestPtr next = std::move(m_waiting.front());
        m_waiting.pop_front();
        m_running.push_back(next);
        next->work = next->steps();
        advance(next, next->work.handle());
    }
}

void RequestLine::arrived(const SqlAnswer &answer) {
    const std::shared_ptr<Expected> expected = std::move(m_expected.front());
    m_expected.pop_front();
    expected->answer = answer;
    const RequestPtr request = expected->request.lock();
    // A count of 1 means that no Answer is left to await this one, so the request keeps the error.
    // The first such error stays.
    if (request && !request->fault && answer.error && expected.use_count() == 1)
        request->fault = answer;
    if (request && expected->waiting) // otherwise it is awaited later, or a fault has ended the work
        advance(request, expected->waiting);
}

void RequestLine::advance(const RequestPtr &request, std::coroutine_handle<> step) {
    m_current = request;
    if (step)
        step.resume();
    m_current.reset();
    if (!request->work.done())
        return;
    request->work.await_resume(); // throws what the steps haven't caught, which is a mistake in the program
    std::erase(m_running, request);
    // The next requests start first, because `done` may delete this cache.
    const QPointer<const QObject> alive(&m_owner);
    startWaiting();
    if (alive && request->done)
        request->done();
}

// An earlier fault goes first, even when this answer is good, and is cleared so that it is thrown
// once.
SqlAnswer RequestLine::Answer::await_resume() const {
    const RequestPtr request = expected->request.lock();
    if (request && request->fault)
        throw Fault(*std::exchange(request->fault, {}));
    if (expected->answer->error)
        throw Fault(std::move(*expected->answer));
    return std::move(*expected->answer);
}

SqlAnswer Fault::caught() {
    try {
        throw;
    } catch (const Fault &fault) {
        return fault.answer;
    } catch (const std::exception &mistake) {
        return {.error = {SqlError::Mistake, QString::fromUtf8(mistake.what())}};
    }
}
