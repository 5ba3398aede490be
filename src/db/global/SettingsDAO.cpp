#include "db/global/SettingsDAO.h"

#include "records/global/Settings.h"
#include "records/global/Studio.h"

TableDescription SettingsDAO::describe() {
    return {
        .table = "tblsettings",
        .entity = "Settings",
        .record = Settings::describe(),
        .columns = {"SalesTax", "IncludeSHInSalesTax", "SalesTaxXML", "DefaultPickup", "BackgroundImage",
                    "AppointmentReminder", "AppointmentReminderDays", "AppointmentReminderMessage",
                    "AppointmentReminderSummary", "ICSExportAllowed", "ICSIdentifier", "ShowTaxIDNumber",
                    "TaxIDNumber", "ProcessingXML", "GeneralXML", "CreateWorkflow"},
        .lastColumns = {"EnablePlatform"},
        .endsInCache = true,
    };
}

void SettingsDAO::getData(const Studio &studio) {
    static const QString text =
        table().select + QLatin1String("WHERE tblsettings.StudioID = ? ORDER BY SettingsID LIMIT 1;");
    query("getData", text, {studio.studioName});
}
