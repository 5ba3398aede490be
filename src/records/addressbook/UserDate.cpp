#include "records/addressbook/UserDate.h"

#include "records/RecordTable.h"
#include "records/addressbook/DateType.h"

const RecordTable &UserDate::describe() {
    static const RecordTable table{
        .name = "UserDate",
        .fields =
            {
                {&UserDate::userDateID, "userDateID", "UserDateID"},
                {&UserDate::userID, "userID", "UserID", Xml::InOut, {.refersTo = "User"}},
                {&UserDate::timestamp, "timestamp", "UserDateTimeStamp"},
                {&UserDate::type, "type", "DateTypeID", Xml::InOut, {.element = "DateType", .leads = true}},
            },
        .few = {"userDateID", "userID", "timestamp", "type"},
        .id = &UserDate::userDateID,
        .knownBy = {"type", "timestamp"},
        .isPart = true,
        .tracksChanges = false,
    };
    return table;
}

QString UserDate::listName() const {
    return type->name;
}
