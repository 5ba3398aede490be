#include "db/addressbook/DateTypeDAO.h"

#include "records/addressbook/DateType.h"

TableDescription DateTypeDAO::describe() {
    return {
        .table = "tbldatetypes",
        .entity = "DateType",
        .one = "date type",
        .many = "date types",
        .record = DateType::describe(),
        .columns = {"DateTypeName", "DateTypeDescription"},
        .nameColumn = "DateTypeName",
        .referrers = {{"jtbluserdate", "DateTypeID"}},
    };
}
