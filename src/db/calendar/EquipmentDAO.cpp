/*
 * Describes the equipment table with its name, description and sort order, and names
 * jtblsessionequipment as the table whose rows point to it.
 */
#include "db/calendar/EquipmentDAO.h"

#include "records/calendar/Equipment.h"

TableDescription EquipmentDAO::describe() {
    return {
        .table = "tblequipment",
        .entity = "Equipment",
        .one = "piece of equipment",
        .many = "pieces of equipment",
        .record = Equipment::describe(),
        .columns = {"EquipmentName", "EquipmentDescription", "EquipmentSortOrder"},
        .referrers = {{"jtblsessionequipment", "EquipmentID"}},
    };
}
