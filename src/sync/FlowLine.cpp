/*
 * Keeps two queues in step: the flows, and their work in the line. Place 0 is the one running, so
 * whatever leaves one queue must leave the other.
 */
#include "sync/FlowLine.h"

namespace {

const QString Stopped = QStringLiteral("This was stopped, because the studio's data is being replaced.");
const QString GivenWay = QStringLiteral("A new sync has taken the place of this one.");

} // namespace

void FlowLine::add(const FlowPtr &flow) {
    // Unique, so a flow that is added again doesn't ask twice.
    connect(flow.get(), &Flow::asked, this, &FlowLine::asked, Qt::UniqueConnection);
    // Goes from the back, so erasing doesn't shift places still to be visited. The running flow
    // gives way only while it waits for the service.
    for (size_t place = m_flows.size(); place-- > 0;) {
        const FlowPtr old = m_flows[place];
        if (!old->givesWayTo(*flow) || (place == 0 && !old->waitsForService()))
            continue;
        m_flows.erase(m_flows.begin() + static_cast<std::ptrdiff_t>(place));
        m_line->drop(place);
        old->stop(GivenWay);
    }
    if (isBusy())
        flow->tell(QStringLiteral("Waiting For The Last Sync To End"), 0);
    m_flows.push_back(flow);
    flow->begin();
    m_line->add([flow] { return flow->steps(); },
                [this, flow](const std::exception_ptr &fault) {
                    // Removed before anybody is told, so listeners see the true queue.
                    m_flows.pop_front();
                    const auto tellsMore = [&](const FlowPtr &next) { return flow->givesWayTo(*next); };
                    if (fault && std::ranges::any_of(m_flows, tellsMore))
                        flow->stop(GivenWay);
                    else
                        flow->end(fault);
                    emit ended();
                });
}

void FlowLine::addAlone(const FlowPtr &flow) {
    stopAll();
    add(flow);
}

void FlowLine::silence() {
    m_line->dropWaiting();
    // The first flow stays, since its completion will pop it.
    while (m_flows.size() > 1) {
        m_flows.back()->stop(Stopped);
        m_flows.pop_back();
    }
    // Cuts all of its signals, including its questions.
    if (isBusy())
        m_flows.front()->disconnect();
}

void FlowLine::stopAll() {
    // Ends the work before it tells anybody, since listeners may start another flow.
    m_line = std::make_unique<WorkLine>();
    for (const FlowPtr &flow : std::exchange(m_flows, {}))
        flow->stop(Stopped);
}
