#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Studio;
struct User;

// Something that a user asks of the app's makers, with the votes for and against it.
struct Request : RecordOf<Request> {
    static const RecordTable &describe();

    int requestID = 0;
    QString type;
    QString name;
    QString description;
    int vote = 0;
    int totalVotes = 0;
    int votesFor = 0;
    int votesAgainst = 0;
    int votesIndifferent = 0;
    bool hasVoted = false;
    QString status = QStringLiteral("Open");
    QString comments;
    QString date;
    QString internalComments;
    QString clientDetails;
    Lazy<Studio> studio;
    Lazy<User> user;
};

using RequestPtr = std::shared_ptr<Request>;
