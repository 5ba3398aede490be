/*
 * Keeps the flows in a queue whose first entry runs. add() starts a flow only if it is alone in
 * the queue; otherwise endFirst() or drop() starts it once those before it are gone.
 */
#include "platform/async/WorkLine.h"

void WorkLine::add(Work work, Ended ended) {
    m_flows.push_back({std::move(work), std::move(ended)});
    if (m_flows.size() == 1)
        startNext();
}

void WorkLine::drop(size_t place) {
    m_flows.erase(m_flows.begin() + static_cast<std::ptrdiff_t>(place));
    if (place == 0 && !m_flows.empty())
        startNext();
}

void WorkLine::startNext() {
    // Stored before it starts, so that the queue owns the coroutine while it waits.
    m_flows.front().running = runFirst();
    m_flows.front().running.handle().resume();
}

Async<> WorkLine::runFirst() {
    std::exception_ptr fault;
    try {
        co_await m_flows.front().work();
    } catch (...) {
        fault = std::current_exception();
    }
    // Later, since endFirst() destroys this coroutine.
    QMetaObject::invokeMethod(
        &m_life, [=, this] { endFirst(fault); }, Qt::QueuedConnection);
}

void WorkLine::endFirst(std::exception_ptr fault) {
    // Moved out, since pop_front() destroys the entry. It is called last, when this object is no
    // longer needed.
    const Ended ended = std::move(m_flows.front().ended);
    m_flows.pop_front();
    if (!m_flows.empty())
        startNext();
    if (ended)
        ended(fault);
}
