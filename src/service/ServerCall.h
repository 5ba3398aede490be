#pragma once

#include "dbCache/BaseDbCache.h"
#include "service/SyncKind.h"

// One exchange of one kind of record with the online service: what was changed on the device goes up, what
// was changed and deleted there comes down. It may break off anywhere: the next exchange goes on from there,
// and no record is lost or there twice.
class ServerCall {
public:
    enum Way { BothWays, OnlyUp };

    // `progress` hears what is being done.
    ServerCall(const SyncKind &kind, StudioPtr studio, BaseDbCache &cache, WebServiceCache &service,
               std::function<void(const QString &)> progress = {});

    // `since` is the service's time before the last exchange, 0 when there was none; `now` its time shortly
    // before this one, if it is known. Gives whether everything came: the time of the last exchange may move
    // on then. What has ended it early is thrown: a SoapFault, or the Fault of a statement.
    Async<bool> run(qint64 since, Way way = BothWays, qint64 now = 0);
    // What the user should know when all is through, each in a sentence.
    QStringList notes() const;

private:
    void tell(const QString &text) const;

    Async<> upload();
    // The record as the service gets it.
    RecordPtr toSend(const Record &record) const;
    // Gives the ID that the record has at the service.
    Async<int> send(RecordPtr record);
    Async<> confirm(RecordPtr answer, RecordPtr sent);
    Async<> note(void (BaseDbCache::*what)(const QueueItemPtr &), RecordPtr record);
    // Whether the service has the record, which it last changed at that time.
    Async<bool> isAtService(int id, qint64 changedOn);
    // A new record whose answer was lost may be at the service already.
    Async<> findLost();
    Async<bool> isAnswerTo(RecordPtr sent, RecordPtr candidate);

    // Gives how many there were.
    Async<int> download(bool deleted);
    Async<int> count(bool deleted);
    Async<RecordList> page(bool deleted, int start);
    Async<ServiceAnswer> read(QString operation, SoapArguments arguments);
    RecordList recordsIn(const ServiceAnswer &answer) const;
    bool isOfStudio(const Record &record) const;
    Async<> store(RecordPtr record, RecordPtr sent = {});

    const SyncKind &m_kind;
    const StudioPtr m_studio;
    BaseDbCache &m_cache;
    WebServiceCache &m_service;
    const std::function<void(const QString &)> m_progress;
    qint64 m_since = 1, m_changedSince = 1;
    qint64 m_now = 0;
    bool m_isWhole = true; // nothing was missed so far
    int m_unreadable = 0;
    QStringList m_notes;
};
