#include "records/calendar/Equipment.h"

#include "records/RecordTable.h"

const RecordTable &Equipment::describe() {
    static const RecordTable table{
        .name = "Equipment",
        .fields =
            {
                {&Equipment::equipmentID, "equipmentID", "EquipmentID"},
                {&Equipment::name, "name", "EquipmentName"},
                {&Equipment::description, "description", "EquipmentDescription"},
                {&Equipment::sortOrder, "sortOrder", "EquipmentSortOrder"},
                {&Equipment::modifiedBy, "modifiedBy", "EquipmentLastModifiedBy"},
                {&Equipment::modifiedOn, "modifiedOn", "EquipmentLastModifiedOn"},
                {&Equipment::deletedOn, "deletedOn", "EquipmentDeletedOn"},
                {&Equipment::errorCode, "errorCode", nullptr, Xml::In},
                {&Equipment::localModifiedBy, "localModifiedBy", "EquipmentLocalLastModifiedBy", Xml::No},
                {&Equipment::localModifiedOn, "localModifiedOn", "EquipmentLocalLastModifiedOn", Xml::No},
                {&Equipment::localDeletedOn, "localDeletedOn", "EquipmentLocalDeletedOn", Xml::No},
                {&Equipment::lastSentSynch, "lastSentSynch", "EquipmentLastSentSynch", Xml::No},
                {&Equipment::lastReceivedSynch, "lastReceivedSynch", "EquipmentLastReceivedSynch", Xml::No},
            },
        .text = {"equipmentID", "name", "description", "sortOrder", "modifiedBy", "modifiedOn", "errorCode"},
        .few = {"equipmentID", "name", "description", "sortOrder"},
        .id = &Equipment::equipmentID,
        .localID = &Equipment::localID,
        .tracksChanges = false,
    };
    return table;
}
