#pragma once

#include "records/RecordTable.h"

class TableTexts;

// A column that inserts and updates write. Its value is the record's field that is read from the same column,
// unless one of the members below says otherwise.
struct Column {
    Column(const char *name, const char *field = nullptr, const char *lookup = nullptr)
        : name(name)
        , field(field)
        , lookup(lookup) {}

    QByteArray name;
    const char *field; // another field of the record
    // A statement in brackets that finds the value by the studio's name and the field's value.
    const char *lookup;
    bool ofOwner = false;
    bool onlyNew = false;                        // an update leaves it as it is
    SqlValue (*value)(const Record &) = nullptr; // works out what no single field holds
};

// A column that only inserts fill.
inline Column onlyNew(const char *name, const char *field) {
    Column column(name, field);
    column.onlyNew = true;
    return column;
}

inline Column computed(const char *name, SqlValue (*value)(const Record &)) {
    Column column(name);
    column.value = value;
    return column;
}

// A column of the record to which a row belongs, for the tables of owned rows.
inline Column ofOwner(const char *name, const char *field) {
    Column column(name, field);
    column.ofOwner = true;
    return column;
}

// A column in another table that holds keys of this one. It is updated when a row takes the service's ID.
struct Referrer {
    const char *table;
    const char *column;
    const char *where = nullptr; // a further condition
};

// Rows that belong to a record, such as the entries of one of its lists. They are read with the record and
// written anew each time it is saved.
struct OwnedRows {
    const char *field; // the record's field that holds them: a list or a single record
    const char
        *name; // names the statements: getUserTags, deleteAllUserTags and createUserTags are "UserTags"
    const char *table;
    const char *owner;                       // its column with the record's key
    std::vector<Column> columns;             // the others; "StudioID" gets the studio's name
    const char *key = nullptr;               // the rows' own key, where they have one
    const TableTexts &(*linked)() = nullptr; // a table to which the rows lead, and which is read with them
    bool ownsLinked = false;        // the linked rows belong to the record alone and are written with it
    bool liveOnly = false;          // of deleted rows, only the link is read, not what they hold
    const char *alsoRead = nullptr; // columns of further tables
    const char *joins = "";
    const char *where = nullptr; // which rows are read
    bool keepsUnread = false;    // the others stay when the record is saved
    const char *order = nullptr; // in which they are read; otherwise as they were entered
    bool goWithRecord = false;   // an update that deletes the record removes them
    const char *needs = nullptr; // a record inside each row; a row without it isn't written
    bool keepWithoutNew = false; // a record that brings none leaves those that are there
};

// Describes the table of one kind of record. The names of its key and of the eight columns that say who
// changed a row and when begin with the entity.
struct TableDescription {
    const char *table;
    const char *entity;
    const char *one = nullptr, *many = nullptr; // what its records are called; for those that users change
    const RecordTable &record;                  // tells which field fills which column
    std::vector<Column> columns;                // the table's own, in the order of its inserts
    std::vector<Column> lastColumns = {};       // columns that stand behind the eight
    const char *nameColumn = nullptr;           // searched and sorted by
    const char *searchOrder = nullptr;          // when searches are sorted by another column
    const char *searched = nullptr;             // " AND …", for searches that ask for nothing but a name
    const char *alsoRead = nullptr;             // columns of joined tables that come with each row
    const char *joins = "";
    const char *uploadOrder = nullptr; // decides which of several changes is sent first
    // For tables whose rows are sent when they were changed here since they last came from the service,
    // whatever its own time of change. The text ends that query: "" reads all rows, " LIMIT 1" the next.
    const char *dueSinceReceived = nullptr;
    bool staysForGood = false;             // never deleted on the device
    int reservedKey = -1;                  // new rows made on the device get keys below this one
    const char *studioColumn = "StudioID"; // holds the studio's name
    const char *changes = nullptr;         // prefix of the eight columns' names, where it isn't the entity
    bool ofStudio = true;                  // false for the one table whose key alone finds a row
    bool carriesCredential = false;        // traced without its values
    bool isSent = false;                   // edits made on the device go to the service
    const char *sentAlone = nullptr;       // condition for them; others go up within another record
    bool receivesTimeOfEdit = false;       // "last received" says when what came was edited, not when it came
    bool endsInCache = false;              // writes end in the cache's callback, not in the item's
    std::vector<Referrer> referrers = {};
    std::vector<OwnedRows> owned = {};
};
