#pragma once

#include "sync/Flow.h"

class WebServiceCache;

// Replaces the device's data with the studio's backup from the file host. Until a whole database has arrived
// and what only this device has is sent or given up, nothing changes.
class SnapshotRestore {
public:
    enum Outcome { Restored, NotDownloaded, Kept };

    // `word` is the name for the backup in the texts: "Backup" or "Snapshot".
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
    // Sends what only this device has, and asks the user about what can't be sent. Returns whether the data
    // may be replaced.
    Async<bool> mayReplace();
    Async<bool> reopened();

    KestrowMobilePOS &m_application;
    WebServiceCache &m_service;
    Flow &m_flow;
    const QString m_word;
    QString m_trouble;
};
