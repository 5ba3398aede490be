#include "db/global/SettingsDAO.h"

#include "records/global/Settings.h"
#include "records/global/Studio.h"

namespace {

const Studio &ownerOf(const RecordPtr &settings, const Studio &studio) {
    const Studio &own = *static_cast<const Settings &>(*settings).studio;
    return own.studioName.isEmpty() ? studio : own;
}

} // namespace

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
        .dueSinceReceived = "",
        .staysForGood = true,
        .endsInCache = true,
    };
}

void SettingsDAO::getNextLocalID(const Studio &) {
    query("getNextLocalID", QStringLiteral("SELECT MIN(SettingsID) FROM main.tblsettings;"), {});
}

void SettingsDAO::getRow(const char *operation, const Studio &studio) {
    static const QString text =
        table().select + QLatin1String("WHERE tblsettings.StudioID = ? ORDER BY SettingsID LIMIT 1;");
    query(operation, text, {studio.studioName});
}

void SettingsDAO::updateItem(const RecordPtr &record, const RecordPtr &, const Studio &studio) {
    static const QString text =
        QString(table().updateItemText).remove(QLatin1String(" AND tblsettings.SettingsID = ?"));
    query("updateItem", text, table().values(*record, studio) + table().scope(studio));
}

void SettingsDAO::create(const RecordPtr &record, const Studio &studio) {
    TableDAO::create(record, ownerOf(record, studio));
}

void SettingsDAO::createWithID(const RecordPtr &record, const Studio &studio) {
    TableDAO::createWithID(record, ownerOf(record, studio));
}
