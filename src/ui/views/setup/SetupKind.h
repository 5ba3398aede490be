#pragma once

#include "db/TableDAO.h"

#include <QStringList>

#include <memory>
#include <vector>

class BaseDbCache;
class KestrowMobilePOS;

// One list that a studio sets up once and then picks from. The setup screens are one pattern; this is all
// that distinguishes the list of tags from that of date types, from its row in the menu to its form.
struct SetupKind {
    // How a field is shown and typed.
    enum Look {
        Line,
        Text,         // of several lines
        Minutes,      // a time in milliseconds
        Color,        // the decimal text of an RGB number
        CalendarType, // the ID of one of them
    };
    struct Field {
        const char *name; // in the record's table
        QString label;
        Look look = Line;
        double share = 1; // of the width, where there is room
    };
    struct Fixed {
        const char *name;
        QString text;
    };

    // The row in the setup menu.
    struct MenuRow {
        QString type, area, details, icon;
        QString section = area; // which the role must open
    };
    struct Records {
        RecordPtr (*make)();
        // The cache that the list reads through, and the one that takes the writes of the whole app.
        std::unique_ptr<BaseDbCache> (*listCache)(const KestrowMobilePOS &application);
        BaseDbCache *(*writeCache)(const KestrowMobilePOS &application);
    };

    const char *name; // of its screen
    MenuRow menu;
    QString title;
    QString one, many; // what the user calls the records
    QString newTitle, editTitle;
    QString missingName = "The name is a required field"; // the message when the name is empty
    QString deleteTitle, deleteQuestion;
    QString deletePageView = {};   // the usage event of a deletion
    std::vector<Field> fields;     // of the form, the name first, and of the details
    std::vector<Fixed> fixed = {}; // what all records of the list have in common
    SearchFilter filter = {};      // finds them in a table that holds others, too
    bool hasPictures = false;      // in the rows of its list
    bool showsSaved = false;       // in the details, after the form
    bool comesBack = false;        // with an edit, after it was deleted elsewhere
    bool isLookedUp = true;        // the lists that pickers offer are read again after a change
    bool hasForm = true;
    Records records;
};

// In the order of the setup menu.
const std::vector<SetupKind> &setupKinds();
