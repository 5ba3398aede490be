/*
 * Describes how e-mail messages are stored: the table and entity names, the record's own
 * description and the list of columns, returned as one value.
 */
#include "stores/mail/EmailDAO.h"

#include "records/mail/Email.h"

TableDescription EmailDAO::describe() {
    return {
        .table = "tblemailmessages",
        .entity = "EmailMessage",
        .record = Email::describe(),
        .columns = {"EmailAccountID", "Subject", "HtmlMessage", "TextMessage", "IncludeStudioData",
                    "StudioDataText", "IncludeCanSpamLink", "CanSpamLinkText"},
        .dueSinceReceived = "",
        .changes = "",
        .endsInCache = true,
    };
}
