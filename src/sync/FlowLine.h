#pragma once

#include "platform/async/WorkLine.h"
#include "sync/Flow.h"

#include <deque>

using FlowPtr = std::shared_ptr<Flow>;

// Runs the flows one after another, whether or not their screens are still there.
class FlowLine : public QObject {
    Q_OBJECT

public:
    // Runs the flow when those before it have ended. It takes the place of those that give way to it and
    // haven't got through to the service; when one that has fails, this one tells how it ended.
    void add(const FlowPtr &flow);
    // Ends all other flows and runs this one, which will replace the studio's data.
    void addAlone(const FlowPtr &flow);
    void stopAll();
    // For a log-out while a flow is replacing the studio's data, which must never be cut off: that flow goes
    // on unseen, and those behind it end.
    void silence();

    bool isBusy() const { return !m_flows.empty(); }

signals:
    // Some flow has a question for the user.
    void asked(const Question &question);
    // A flow has ended, so there may be new data.
    void ended();

private:
    std::deque<FlowPtr> m_flows;
    std::unique_ptr<WorkLine> m_line = std::make_unique<WorkLine>();
};
