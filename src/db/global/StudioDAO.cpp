#include "db/global/StudioDAO.h"

#include "records/global/Studio.h"

namespace {

const QString Named = QStringLiteral("WHERE tblstudios.StudioName = ? COLLATE NOCASE");

} // namespace

TableDescription StudioDAO::describe() {
    return {
        .table = "tblstudios",
        .entity = "Studio",
        .record = Studio::describe(),
        .columns = {"StudioName", "StudioDisplayName", "StudioContactFirst", "StudioContactLast",
                    "StudioContactEmail", "StudioStreet", "StudioCity", "StudioState", "StudioZip",
                    "StudioCountryCode", "StudioAreaCode", "StudioPhone", "StudioLogo", "StudioCountry",
                    "StudioLanguage", "StudioTimezone", "StudioCreated", "StudioWebsite", "StudioReferal"},
        .lastColumns = {"StudioPin", "OptedOutAnnouncements", "OptedOutCriticalAnnouncements",
                        "OptedOutThirdPartyEmails"},
        .nameColumn = "StudioName",
        .dueSinceReceived = "",
        .staysForGood = true,
        .ofStudio = false,
        .carriesCredential = true,
    };
}

void StudioDAO::getRows(const char *operation, const QString &condition, const QList<SqlValue> &values) {
    query(operation, table().select + condition + u';', values);
}

void StudioDAO::getNextLocalID(const Studio &) {
    query("getNextLocalID", QStringLiteral("SELECT MIN(StudioID) FROM main.tblstudios;"), {});
}

void StudioDAO::getData(const Studio &studio) {
    getRows("getData", Named, {studio.studioName});
}

void StudioDAO::getDataNotSynched(const Studio &studio) {
    getRows("getDataNotSynched",
            Named + QLatin1String(" AND StudioLocalLastModifiedOn > StudioLastReceivedSynch"),
            {studio.studioName});
}

void StudioDAO::getItemByName(const QString &name) {
    // A studio that the service knows comes before one that only this device does.
    getRows("getItemByName",
            Named + QLatin1String(" ORDER BY tblstudios.StudioID <= 0, ABS(tblstudios.StudioID) LIMIT 1"),
            {name});
}

void StudioDAO::getAllData() {
    getRows("getAllData", QStringLiteral("WHERE tblstudios.StudioName != ''"));
}

void StudioDAO::getSupportData() {
    getRows("getSupportData", {});
}

void StudioDAO::getSupportDataNotSynched() {
    query("getSupportDataNotSynched", table().getDataNotSynchedText, {});
}
