#include "stores/mail/EmailDAO.h"

#include "records/mail/Email.h"

const TableTexts &EmailDAO::table() {
    return described([] {
        return TableDescription{
            .table = "tblemailmessages",
            .entity = "EmailMessage",
            .record = Email::describe(),
            .columns = {"EmailAccountID", "Subject", "HtmlMessage", "TextMessage", "IncludeStudioData",
                        "StudioDataText", "IncludeCanSpamLink", "CanSpamLinkText"},
            .changes = "",
            .newerThan = "LastReceivedSynch",
            .endsInCache = true,
        };
    });
}
