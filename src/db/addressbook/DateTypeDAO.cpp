#include "db/addressbook/DateTypeDAO.h"

#include "records/addressbook/DateType.h"

const TableTexts &DateTypeDAO::table() {
    return described([] {
        return TableDescription{
            .table = "tbldatetypes",
            .entity = "DateType",
            .record = DateType::describe(),
            .columns = {"DateTypeName", "DateTypeDescription"},
            .nameColumn = "DateTypeName",
            .stampsRekey = true,
            .referrers = {{"jtbluserdate", "DateTypeID", "StudioID = ?"}},
        };
    });
}
