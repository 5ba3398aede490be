#include "db/addressbook/DateTypeDAO.h"

#include "records/addressbook/DateType.h"
#include "records/addressbook/UserDate.h"
#include "records/global/Studio.h"

namespace {

const TableDescription Table{
    .table = "tbldatetypes",
    .entity = "DateType",
    .record = DateType::describe(),
    .columns = {"DateTypeName", "DateTypeDescription"},
    .nameColumn = "DateTypeName",
    .sharedLookup = true,
    .stampsRekey = true,
};
const TableTexts Texts(Table);
const QStringList LinkColumns{"UserDateID", "StudioID", "UserID", "DateTypeID", "UserDateTimeStamp"};

} // namespace

const QString DateTypeDAO::getUserDatesText =
    QStringLiteral("SELECT jtbluserdate.UserDateID, jtbluserdate.StudioID, jtbluserdate.UserID, "
                   "jtbluserdate.DateTypeID, jtbluserdate.UserDateTimeStamp, %1 FROM main.jtbluserdate "
                   "LEFT JOIN main.tbldatetypes ON jtbluserdate.DateTypeID = tbldatetypes.DateTypeID "
                   "WHERE %2 AND jtbluserdate.UserID = ?;")
        .arg(Texts.columns, Texts.live);
const QString DateTypeDAO::updateAllUserDatesText = QStringLiteral(
    "UPDATE main.jtbluserdate SET DateTypeID=? WHERE jtbluserdate.DateTypeID=? AND jtbluserdate.StudioID=?;");
const QString DateTypeDAO::deleteAllUserDatesText = QStringLiteral(
    "DELETE FROM main.jtbluserdate WHERE jtbluserdate.UserID = ? AND jtbluserdate.StudioID = ?;");
const QString DateTypeDAO::createUserDateText =
    sql::insert("jtbluserdate", LinkColumns, sql::newKey("jtbluserdate", "UserDateID"));
const QString DateTypeDAO::createUserDateWithIDText = sql::insert("jtbluserdate", LinkColumns);

DateTypeDAO::DateTypeDAO()
    : TableDAO(Table, Texts) {}

void DateTypeDAO::getUserDates(const Studio &studio, int userID) {
    run("getUserDates", {getUserDatesText, {studio.studioName, userID}});
}

void DateTypeDAO::updateAllUserDates(const Studio &studio, int oldDateTypeID, int newDateTypeID) {
    run("updateAllUserDates", {updateAllUserDatesText, {newDateTypeID, oldDateTypeID, studio.studioName}});
}

void DateTypeDAO::deleteAllUserDates(const Studio &studio, int userID) {
    run("deleteAllUserDates", {deleteAllUserDatesText, {userID, studio.studioName}});
}

void DateTypeDAO::createUserDate(const std::shared_ptr<UserDate> &userDate, const Studio &studio) {
    run("createUserDate",
        {createUserDateText,
         {studio.studioName, userDate->userID, userDate->type->dateTypeID, userDate->timestamp},
         userDate});
}

void DateTypeDAO::createUserDateWithID(const std::shared_ptr<UserDate> &userDate, const Studio &studio) {
    run("createUserDateWithID", {createUserDateWithIDText,
                                 {userDate->userDateID, studio.studioName, userDate->userID,
                                  userDate->type->dateTypeID, userDate->timestamp},
                                 userDate});
}
