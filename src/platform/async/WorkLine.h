#pragma once

#include <QObject>

#include "platform/async/Async.h"

#include <deque>
#include <functional>

// Runs flows one after another, from outside of any other. Dropping it drops the one that runs and those that
// wait.
class WorkLine {
public:
    using Work = std::function<Async<>()>;
    // Gets what the flow has thrown, or nothing; may drop the line.
    using Ended = std::function<void(std::exception_ptr)>;

    void add(Work work, Ended ended = {});
    bool isBusy() const { return !m_flows.empty(); }
    // Those behind the one that runs never begin, and nobody is told.
    void dropWaiting() { m_flows.resize(std::min<size_t>(m_flows.size(), 1)); }

private:
    struct Flow {
        Work work;
        Ended ended;
        Async<> running = {}; // may use what `work` has captured
    };

    void startNext();
    Async<> runFirst();
    void endFirst(std::exception_ptr fault);

    std::deque<Flow> m_flows; // the first one runs
    QObject m_life;
};
