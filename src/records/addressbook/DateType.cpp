#include "records/addressbook/DateType.h"

#include "records/RecordTable.h"

const RecordTable &DateType::describe() {
    static const RecordTable table{
        .name = "DateType",
        .fields =
            {
                {&DateType::syncID, "syncID", nullptr, Xml::Out},
                {&DateType::localID, "localID"},
                {&DateType::localModifiedBy, "localModifiedBy", "DateTypeLocalLastModifiedBy"},
                {&DateType::localModifiedOn, "localModifiedOn", "DateTypeLocalLastModifiedOn"},
                {&DateType::localDeletedOn, "localDeletedOn", "DateTypeLocalDeletedOn"},
                {&DateType::lastSentSynch, "lastSentSynch", "DateTypeLastSentSynch"},
                {&DateType::lastReceivedSynch, "lastReceivedSynch", "DateTypeLastReceivedSynch"},
                {&DateType::syncedWithServer, "syncedWithServer"},
                {&DateType::dateTypeID, "dateTypeID", "DateTypeID"},
                {&DateType::name, "name", "DateTypeName"},
                {&DateType::description, "description", "DateTypeDescription"},
                {&DateType::modifiedBy, "modifiedBy", "DateTypeLastModifiedBy"},
                {&DateType::modifiedOn, "modifiedOn", "DateTypeLastModifiedOn"},
                {&DateType::deletedOn, "deletedOn", "DateTypeDeletedOn"},
                {&DateType::errorCode, "errorCode", nullptr, Xml::No},
            },
        .text = {"dateTypeID", "name", "description", "modifiedBy", "modifiedOn", "errorCode"},
        .few = {"dateTypeID", "name", "description"},
        .id = &DateType::dateTypeID,
        .localID = &DateType::localID,
    };
    return table;
}
