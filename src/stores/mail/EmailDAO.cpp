#include "stores/mail/EmailDAO.h"

#include "records/global/Studio.h"
#include "records/mail/Email.h"

TableDescription EmailDAO::describe() {
    return {
        .table = "tblemailmessages",
        .entity = "EmailMessage",
        .record = Email::describe(),
        .columns = {"EmailAccountID", "Subject", "HtmlMessage", "TextMessage", "IncludeStudioData",
                    "StudioDataText", "IncludeCanSpamLink", "CanSpamLinkText"},
        .changes = "",
        .endsInCache = true,
    };
}

void EmailDAO::getDataNotSynched(const Studio &studio) {
    static const QString text =
        table().select +
        QLatin1String("WHERE tblemailmessages.StudioID = ? AND"
                      " tblemailmessages.LocalLastModifiedOn > tblemailmessages.LastReceivedSynch;");
    query("getDataNotSynched", text, {studio.studioName});
}
