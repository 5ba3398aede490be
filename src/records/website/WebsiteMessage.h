#pragma once

#include "records/Record.h"

// A message that somebody sent to the studio through its web site.
struct WebsiteMessage : RecordOf<WebsiteMessage> {
    static const RecordTable &describe();

    int websiteMessageID = 0;
    int studioID = 0;
    QString studioName;
    int customerID = 0;
    QString name;
    QString email;
    QString subject;
    QString message;
    QString comments;
    qint64 created = 0;
    bool read = false;
};
