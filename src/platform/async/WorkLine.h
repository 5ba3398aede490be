#pragma once

#include <QObject>

#include "platform/async/Async.h"

#include <deque>
#include <functional>

// Runs flows one after another, for callers that are no flows themselves. Deleting it drops the flow that
// runs and those that wait.
class WorkLine {
public:
    using Work = std::function<Async<>()>;
    // Called when the flow has ended, with what it has thrown or null; may delete the line.
    using Ended = std::function<void(std::exception_ptr)>;

    void add(Work work, Ended ended = {});
    bool isBusy() const { return !m_flows.empty(); }
    // Drops a flow, without calling its `Ended`. The first one, which runs, must be waiting for something.
    void drop(size_t place);
    // Drops the flows that haven't begun, without calling their `Ended`.
    void dropWaiting() { m_flows.resize(std::min<size_t>(m_flows.size(), 1)); }

private:
    struct Flow {
        Work work;
        Ended ended;
        Async<> running = {}; // destroyed before `work`, whose captures it may use
    };

    void startNext();
    Async<> runFirst();
    void endFirst(std::exception_ptr fault);

    std::deque<Flow> m_flows; // the first one runs
    QObject m_life;
};
