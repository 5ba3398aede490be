#pragma once

#include "service/WebServiceCache.h"

// The present time, or a moment later where another record has it already: new records are known again by the
// time of their sending.
qint64 timeOfSending(qint64 notBefore = 0);

// Exceptions in the exchange of one kind of record. Most kinds have none.
struct SyncRules {
    // When the user is told that the changed records are complete: before the deleted ones, at once, or at
    // once except in the first exchange.
    enum End { BeforeDeleted, Always, UnlessFirst };

    End end = BeforeDeleted;
    bool namesDeleted = false;       // calls deleted records deleted while they arrive
    const char *lastLabel = nullptr; // another label for the last text
    bool tellsCount = false;
    QStringList (*sending)(const Record &) = nullptr; // texts for the user about each record that is uploaded
    QString (*sent)(const Record &) = nullptr;
    const char *secondElement = nullptr; // a second name that the service uses for its records
    void (*prepare)(Record &) = nullptr; // changes each record before it is uploaded
    void (*clean)(Record &) = nullptr;   // changes each downloaded record before it is stored
};

// One kind of record that is exchanged with the online service. Its table's description says whether its
// changes go up.
struct SyncKind {
    // The names of the four operations with which a service gives its records.
    struct Downloads {
        const char *countChanged, *pageChanged, *countDeleted, *pageDeleted;
    };

    const char *name;     // for traces
    const char *filename; // ends the name of the file with the time of the last exchange
    WebServiceCache::Service service;
    const RecordTable &(*record)();
    RecordPtr (*make)();
    const Downloads &downloads;
    const char *label; // for the texts that tell the progress
    SyncRules rules = {};

    // In the order in which they are exchanged.
    static const std::vector<SyncKind> &all();
};
