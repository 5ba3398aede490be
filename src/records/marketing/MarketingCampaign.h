#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Email;
struct EmailAccount;
struct User;

// An e-mail campaign: a message that goes to many clients, a few at a time.
struct MarketingCampaign : RecordOf<MarketingCampaign> {
    static const RecordTable &describe();

    int localID = 0;
    int campaignID = 0;
    QString name;
    QString description;
    qint64 startDate = 0;
    qint64 endDate = 0;
    bool completed = false;
    Lazy<Email> emailMessage;
    int clientsPerEmail = 200;
    int emailsPerDay = 1;
    QString emailSubject;
    QString emailText;
    int totalUnsubscribed = 0;
    QString updateContactInfoLink;
    bool includeStudioInfo = true;
    bool includeUnsubscribeLink = true;
    QString canSpamAddress;
    QString canSpamLink;
    QString xmlString; // a document
    int campaignStatus = 0;
    QString lastModifiedBy;
    qint64 lastModifiedOn = 0;
    int error = 0;
    Lazy<EmailAccount> email; // the account that sends it
    QList<std::shared_ptr<User>> clients;
};
