#pragma once

#include "dbCache/BaseDbCache.h"
#include "service/SyncKind.h"

// Exchanges one kind of record with the online service once: changes made on the device go up, then changed
// and deleted records come down. It may break off anywhere: the next exchange goes on from there, and no
// record is lost or duplicated.
class ServerCall {
public:
    // Reading only the changes, it also looks for new records whose upload got no answer.
    enum Way { BothWays, OnlyUp, OnlyChanges };

    // `progress` gets texts for the user.
    ServerCall(const SyncKind &kind, StudioPtr studio, BaseDbCache &cache, WebServiceCache &service,
               std::function<void(const QString &)> progress = {});

    // `since` is the service's time before the last exchange, 0 when there was none; `now` its time shortly
    // before this one, if it is known. Gives whether everything came: only then may the time of the last
    // exchange move on. Throws what ended it early: a SoapFault, or the Fault of a statement.
    Async<bool> run(qint64 since, Way way = BothWays, qint64 now = 0);
    // Sentences for the user, to be shown after the exchange.
    QStringList notes() const;

    // Where other records go up inside these, such as a sale's payments: reads what others have changed in
    // them. It runs once, before the first record goes up that the service knows.
    std::function<Async<>()> readParts;

private:
    void tell(const QString &text) const;

    Async<> upload();
    // A copy of the record as it is uploaded.
    RecordPtr toSend(const Record &record) const;
    // Uploads the record and gives its ID at the service.
    Async<int> send(RecordPtr record);
    Async<> confirm(RecordPtr answer, RecordPtr sent);
    Async<> note(void (BaseDbCache::*what)(const QueueItemPtr &), RecordPtr record);
    // Whether the service still has the record with this ID, which it last changed at that time.
    Async<bool> isAtService(int id, qint64 changedOn);
    // Looks at the service for new records whose upload got no answer.
    Async<> findLost();
    Async<bool> isAnswerTo(RecordPtr sent, RecordPtr candidate);

    // Gives the number of records.
    Async<int> download(bool deleted, qint64 since);
    // Nothing where the service doesn't say it, or the page can't be read.
    Async<std::optional<int>> count(bool deleted, qint64 since);
    Async<std::optional<RecordList>> page(bool deleted, qint64 since, int start);
    // For a page that may hold the record that is looked for: asks again where it comes empty or broken.
    Async<std::optional<RecordList>> patientPage(bool deleted, qint64 since, int start);
    // Whether any of the kind's first pages holds something, also of those deleted; one alone may be empty
    // for good.
    Async<bool> givesAnything();
    Async<ServiceAnswer> read(QString operation, SoapArguments arguments);
    RecordList recordsIn(const ServiceAnswer &answer) const;
    bool isOfStudio(const Record &record) const;
    Async<> store(RecordPtr record, RecordPtr sent = {});

    const SyncKind &m_kind;
    const StudioPtr m_studio;
    BaseDbCache &m_cache;
    WebServiceCache &m_service;
    const std::function<void(const QString &)> m_progress;
    qint64 m_since = 1;
    qint64 m_heardOn = 1;    // changes up to that time have been read
    qint64 m_answeredOn = 0; // the service's time when it last stored something from here
    qint64 m_now = 0;
    bool m_isWhole = true; // nothing was missed so far
    int m_unreadable = 0;
    QStringList m_notes;
};
