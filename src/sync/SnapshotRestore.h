#pragma once

#include "sync/Flow.h"

class WebServiceCache;

// Replaces the device's data with the studio's backup from the file host. Until a whole database has arrived
// and what only this device has is sent or given up, nothing changes.
class SnapshotRestore {
public:
    enum Outcome { Restored, NotDownloaded, Kept };

    // The word is what the texts call it: "Backup" or "Snapshot".
    SnapshotRestore(KestrowMobilePOS &application, WebServiceCache &service, Flow &flow, const QString &word)
        : m_application(application)
        , m_service(service)
        , m_flow(flow)
        , m_word(word) {}

    Async<Outcome> run();
    // Why the download has failed.
    const QString &trouble() const { return m_trouble; }

private:
    Async<QString> download(QString file);
    // Whether nothing is lost, or the user agrees.
    Async<bool> mayReplace();
    Async<bool> reopened();

    KestrowMobilePOS &m_application;
    WebServiceCache &m_service;
    Flow &m_flow;
    const QString m_word;
    QString m_trouble;
};
