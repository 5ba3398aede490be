#include "db/calendar/EquipmentDAO.h"

#include "records/calendar/Equipment.h"

const TableTexts &EquipmentDAO::table() {
    return described([] {
        return TableDescription{
            .table = "tblequipment",
            .entity = "Equipment",
            .record = Equipment::describe(),
            .columns = {"EquipmentName", "EquipmentDescription", "EquipmentSortOrder"},
            .stampsInsert = true,
            .referrers = {{"jtblsessionequipment", "EquipmentID"}},
        };
    });
}
