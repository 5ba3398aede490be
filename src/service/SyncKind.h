#pragma once

#include "service/WebServiceCache.h"

// What is special about the exchange of one kind of record. Most kinds have none of it.
struct SyncRules {
    // When the end of the changed records is told: before the deleted ones, at once, or at once unless this
    // was the first exchange.
    enum End { BeforeDeleted, Always, UnlessFirst };

    End end = BeforeDeleted;
    bool namesDeleted = false;       // says of deleted records that they are deleted while they arrive
    const char *lastLabel = nullptr; // in the last text, where it is another
    bool tellsCount = false;
    QStringList (*sending)(const Record &) = nullptr; // texts for each record that goes up
    QString (*sent)(const Record &) = nullptr;
    const char *secondElement = nullptr; // the service has two names for its records
    void (*prepare)(Record &) = nullptr; // what is to be done to each record before it goes up
    void (*clean)(Record &) = nullptr;   // what is to be done to each changed record that comes
    QByteArrayList knownBy = {};         // the fields that tell a record that has come with an old backup
};

// One kind of record that is exchanged with the online service. Whether its changes go up, too, is told by
// its table.
struct SyncKind {
    // The names of the four operations with which a service gives its records.
    struct Downloads {
        const char *countChanged, *pageChanged, *countDeleted, *pageDeleted;
    };

    const char *name;     // of its exchange, in the trace
    const char *filename; // the end of the name of the file that keeps the time of its last exchange
    WebServiceCache::Service service;
    const RecordTable &(*record)();
    RecordPtr (*make)();
    const Downloads &downloads;
    const char *label; // in the texts that tell how far it is
    SyncRules rules = {};

    // In the order in which they are exchanged.
    static const std::vector<SyncKind> &all();
};
