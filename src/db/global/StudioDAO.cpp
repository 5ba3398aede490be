#include "db/global/StudioDAO.h"

#include "records/global/Studio.h"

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
        .ofStudio = false,
        .carriesCredential = true,
    };
}

void StudioDAO::getItemByName(const QString &name) {
    // One that the service knows comes before one that only this device does.
    static const QString text =
        table().select +
        QLatin1String("WHERE tblstudios.StudioName = ? COLLATE NOCASE"
                      " ORDER BY tblstudios.StudioID <= 0, ABS(tblstudios.StudioID) LIMIT 1;");
    query("getItemByName", text, {name});
}
