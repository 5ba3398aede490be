#pragma once

#include "records/Record.h"

#include <QStringList>

#include <memory>
#include <vector>

class BaseDbCache;
class KestrowMobilePOS;

// One list that a studio sets up once and then picks from. The setup screens are one pattern; this is all
// that distinguishes the list of tags from that of date types.
struct SetupKind {
    struct Field {
        const char *name; // in the record's table
        QString label;
        bool isLong = false; // a text of several lines
    };

    const char *action;    // the row of the setup menu that opens it
    const char *container; // the names of its screens
    QString title;
    QString one, many; // what the user calls the records
    QString newTitle, editTitle;
    QString missingName; // the message when the name is empty
    QString deleteTitle, deleteQuestion;
    QString deletePageView;
    std::vector<Field> fields; // of the form, the name first, and of the details

    RecordPtr (*makeRecord)();
    // The cache that the list reads through, and the one that takes the writes of the whole app.
    std::unique_ptr<BaseDbCache> (*makeListCache)(const KestrowMobilePOS &application);
    BaseDbCache *(*writeCache)(const KestrowMobilePOS &application);
};

// The kind that a row of the setup menu opens; none when its screens don't exist yet.
const SetupKind *setupKind(const QString &action);
