#include "db/addressbook/DateTypeDAO.h"

#include "records/addressbook/DateType.h"

TableDescription DateTypeDAO::describe() {
    return {
        .table = "tbldatetypes",
        .entity = "DateType",
        .record = DateType::describe(),
        .columns = {"DateTypeName", "DateTypeDescription"},
        .nameColumn = "DateTypeName",
        .referrers = {{"jtbluserdate", "DateTypeID", "StudioID = ?"}},
    };
}
