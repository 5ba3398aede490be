#include "records/mail/Email.h"

#include "records/RecordTable.h"

const RecordTable &Email::describe() {
    const auto addresses = [](const char *element) {
        return FieldRules{.element = element, .entities = true, .entry = "Address"};
    };
    static const RecordTable table{
        .name = "Email",
        .fields =
            {
                {&Email::localModifiedBy, "localModifiedBy", "LocalLastModifiedBy", Xml::No},
                {&Email::localModifiedOn, "localModifiedOn", "LocalLastModifiedOn", Xml::No},
                {&Email::localDeletedOn, "localDeletedOn", "LocalDeletedOn", Xml::No},
                {&Email::lastSentSynch, "lastSentSynch", "LastSentSynch", Xml::No},
                {&Email::lastReceivedSynch, "lastReceivedSynch", "LastReceivedSynch", Xml::No},
                {&Email::emailMessageID, "emailMessageID", "EmailMessageID", Xml::No},
                {&Email::studioID, "studioID"},
                {&Email::emailAccountID, "emailAccountID", "EmailAccountID"},
                {&Email::subject, "subject", "Subject"},
                {&Email::htmlMessage, "htmlMessage", "HtmlMessage"},
                {&Email::textMessage, "textMessage", "TextMessage"},
                {&Email::attachment, "attachment"},
                {&Email::canSendViaKestrow, "canSendViaKestrow"},
                {&Email::errorCode, "errorCode"},
                {&Email::errorMessage, "errorMessage"},
                {&Email::includeStudioData, "includeStudioData", "IncludeStudioData"},
                {&Email::studioData, "studioData", "StudioDataText"},
                {&Email::includeCanSpamLink,
                 "includeCanSpamLink",
                 "IncludeCanSpamLink",
                 Xml::InOut,
                 {.anyNonZero = true}},
                {&Email::canSpamText, "canSpamText", "CanSpamLinkText"},
                {&Email::toAddr, "toAddr", nullptr, Xml::InOut, addresses("ToAddresses")},
                {&Email::ccAddr, "ccAddr", nullptr, Xml::InOut, addresses("CcAddresses")},
                {&Email::bccAddr, "bccAddr", nullptr, Xml::InOut, addresses("BccAddresses")},
                {&Email::lastModifiedBy, "lastModifiedBy", "LastModifiedBy", Xml::No},
                {&Email::lastModifiedOn, "lastModifiedOn", "LastModifiedOn", Xml::No},
                {&Email::deletedOn, "deletedOn", "DeletedOn", Xml::No},
            },
        .id = &Email::emailMessageID,
        .localID = &Email::localID,
        .idAttribute = false,
        .modifiedOn = &Email::lastModifiedOn,
    };
    return table;
}

XmlDocument Email::addressesToXML(const char *name, const QStringList &addresses) {
    XmlDocument document;
    const XmlElement list = document.addRoot(name);
    for (const QString &address : addresses)
        xml::add(list, "Address", address);
    return document;
}
