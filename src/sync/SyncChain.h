#pragma once

#include "service/ServerCall.h"
#include "sync/Flow.h"

// Brings the kinds of record in step with the online service, one after another. New records go up after
// those that they refer to, so that the service knows whom they mean.
class SyncChain {
public:
    // The flow that runs the chain. Each has its own labels, and leaves out the kinds that have none.
    enum Driver { Login, QuickSync, LoginThenSync };

    SyncChain(KestrowMobilePOS &application, WebServiceCache &service, Flow &flow)
        : m_application(application)
        , m_service(service)
        , m_flow(flow) {}

    // Whether all kinds that a log-in brings have been exchanged at least once.
    static bool hasBroughtAll(int studioID);

    // Each kind that is through keeps its time, also when a later one fails.
    Async<> run(Driver driver);

    // Sends what was changed on this device for any of the studios that it knows, one of which may be about
    // to leave it. Ends quietly when the service can't be reached.
    Async<> sendChanges();

private:
    Async<> exchangeAll(Driver driver);
    // Gives whether everything came.
    Async<bool> exchange(const SyncKind &kind, StudioPtr studio, BaseDbCache &cache,
                         ServerCall::Way way = ServerCall::BothWays);

    KestrowMobilePOS &m_application;
    WebServiceCache &m_service;
    Flow &m_flow;
    QStringList m_notes;    // what the user should know in the end
    qint64 m_now = 0;       // the service's time when the chain began
    bool m_isFirst = false; // nothing has ever come into this database
};
