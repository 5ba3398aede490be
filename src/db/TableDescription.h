#pragma once

#include "records/RecordTable.h"

class TableTexts;

// A column that writes fill. It gets the value of the field that is read from it, unless said otherwise.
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

// A column elsewhere that holds the key of this table's rows. It follows when a row takes the service's ID,
// so there is no operation such as updateAllUserTags.
struct Referrer {
    const char *table;
    const char *column;
    const char *where = nullptr; // a further condition; a "?" is the studio's name
};

// Rows that belong to a record: what one of its lists holds. They are read with the record, and written anew
// with each of its saves.
struct OwnedRows {
    const char *field; // the record's list of them, or its only one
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
    const char *order = nullptr; // in which they are read; otherwise as they were entered
    bool goWithRecord = false;   // an update that deletes the record removes them
    const char *needs = nullptr; // a record inside each row; a row without it isn't written
    bool keepWithoutNew = false; // a record that brings none leaves those that are there
};

// What distinguishes one record table from the next. The key and the eight columns that say who changed a row
// when are named after the entity.
struct TableDescription {
    const char *table;
    const char *entity;
    const char *one = nullptr, *many = nullptr; // what its records are called; for those that users change
    const RecordTable &record;                  // tells which field fills which column
    std::vector<Column> columns;                // the table's own, in the order of its inserts
    std::vector<Column> lastColumns = {};       // those behind the eight
    const char *nameColumn = nullptr;           // searched and sorted by
    const char *searchOrder = nullptr;          // when searches are sorted by another column
    const char *searched = nullptr;             // " AND …", for searches that ask for nothing but a name
    const char *alsoRead = nullptr;             // columns of joined tables that come with each row
    const char *joins = "";
    const char *uploadOrder = nullptr; // which of several changes is sent first
    // For rows that are due when they were changed here since they last came, whatever the time of the
    // service's last change. It ends the read of them: "" reads all, " LIMIT 1" the next.
    const char *dueSinceReceived = nullptr;
    bool staysForGood = false;             // never deleted on the device
    int reservedKey = -1;                  // new rows made on the device get keys below this one
    const char *studioColumn = "StudioID"; // holds the studio's name
    const char *changes = nullptr;         // begins the names of the eight, where it isn't the entity
    bool ofStudio = true;                  // false for the one table whose key alone finds a row
    bool carriesCredential = false;        // traced without its values
    bool isSent = false;                   // edits made on the device go to the service
    const char *sentAlone = nullptr;       // which of them; the others go along with another record
    bool receivesTimeOfEdit = false;       // "last received" says when what came was edited, not when it came
    bool endsInCache = false;              // writes end in the cache's callback, not in the item's
    std::vector<Referrer> referrers = {};
    std::vector<OwnedRows> owned = {};
    std::vector<const char *> movesAlong = {}; // tables whose rows go with these from one studio to another
};
