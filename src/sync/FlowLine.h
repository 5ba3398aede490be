#pragma once

#include "platform/async/WorkLine.h"
#include "sync/Flow.h"

#include <deque>

using FlowPtr = std::shared_ptr<Flow>;

// Runs the flows one after another, whether or not their screens are still there.
class FlowLine : public QObject {
    Q_OBJECT

public:
    // Starts when those before it have ended.
    void add(const FlowPtr &flow);
    // For what takes the studio's data away from under all others: they end first.
    void addAlone(const FlowPtr &flow);
    void stopAll();
    // For a log-out while the studio's data is being replaced, which is never cut off in the middle: the flow
    // that does it goes on, but nobody hears of it any more. Those behind it end.
    void silence();

    bool isBusy() const { return !m_flows.empty(); }

signals:
    // Some flow has a question for the user.
    void asked(const Question &question);
    // Data may have come.
    void ended();

private:
    std::deque<FlowPtr> m_flows;
    std::unique_ptr<WorkLine> m_line = std::make_unique<WorkLine>();
};
