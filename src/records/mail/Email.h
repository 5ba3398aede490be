#pragma once

#include "records/Record.h"

#include <QStringList>

// An e-mail message of the studio.
struct Email : RecordOf<Email> {
    static const RecordTable &describe();

    void readFromXML(XmlElement element) { readXMLData(element); }
    // An element of that name with an `Address` element for each address.
    static XmlDocument addressesToXML(const char *name, const QStringList &addresses);

    int localID = 0;
    int emailMessageID = 0;
    QString studioID;
    int emailAccountID = 0; // the account that sends it
    QString subject;
    QString htmlMessage;
    QString textMessage;
    QString attachment;
    bool canSendViaKestrow = true;
    QString errorMessage;
    QString lastModifiedBy;
    qint64 lastModifiedOn = 0;
    bool includeStudioData = false;
    QString studioData;
    bool includeCanSpamLink = false;
    QString canSpamText;
    QStringList toAddr;
    QStringList ccAddr;
    QStringList bccAddr;
    QStringList attachments;
    QStringList embeddedImages;
};

using EmailPtr = std::shared_ptr<Email>;
