#include "records/marketing/MarketingCampaign.h"

#include "records/RecordTable.h"
#include "records/mail/Email.h"
#include "records/mail/EmailAccount.h"

const RecordTable &MarketingCampaign::describe() {
    using Campaign = MarketingCampaign;
    static const RecordTable table{
        .name = "MarketingCampaign",
        .fields =
            {
                {&Campaign::localModifiedBy, "localModifiedBy", "MarketingCampaignLocalLastModifiedBy",
                 Xml::No},
                {&Campaign::localModifiedOn, "localModifiedOn", "MarketingCampaignLocalLastModifiedOn",
                 Xml::No},
                {&Campaign::localDeletedOn, "localDeletedOn", "MarketingCampaignLocalDeletedOn", Xml::No},
                {&Campaign::lastSentSynch, "lastSentSynch", "MarketingCampaignLastSentSynch", Xml::No},
                {&Campaign::lastReceivedSynch, "lastReceivedSynch", "MarketingCampaignLastReceivedSynch",
                 Xml::No},
                {&Campaign::campaignID, "campaignID", "MarketingCampaignID", Xml::No},
                {&Campaign::name, "name", "MarketingCampaignName", Xml::No},
                {&Campaign::description, "description", "MarketingCampaignDescription", Xml::No},
                {&Campaign::startDate, "startDate", "MarketingCampaignStartDate", Xml::No},
                {&Campaign::endDate, "endDate", "MarketingCampaignEndDate", Xml::No},
                {&Campaign::completed, "completed", "MarketingCampaignCompleted", Xml::No},
                {&Campaign::emailMessage, "emailMessage", "EmailMessageID", Xml::No},
                {&Campaign::email, "email", "EmailAccountID", Xml::No},
                {&Campaign::clientsPerEmail, "clientsPerEmail", "ClientsPerEmail", Xml::No},
                {&Campaign::emailsPerDay, "emailsPerDay", "EmailsPerDay", Xml::No},
                {&Campaign::emailSubject, "emailSubject", "MarketingCampaignSubject", Xml::No},
                {&Campaign::emailText, "emailText", "MarketingCampaignText", Xml::No},
                {&Campaign::totalUnsubscribed, "totalUnsubscribed", "MarketingCampaignTotalUnsubscribed",
                 Xml::No},
                {&Campaign::updateContactInfoLink, "updateContactInfoLink", "MarketingCampaignUpdateInfoLink",
                 Xml::No},
                {&Campaign::includeStudioInfo, "includeStudioInfo", "MarketingCampaignIncludeStudioInfo",
                 Xml::No},
                {&Campaign::includeUnsubscribeLink, "includeUnsubscribeLink",
                 "MarketingCampaignIncludeUnsubscribeLink", Xml::No},
                {&Campaign::canSpamAddress, "canSpamAddress", "MarketingCampaignCanSpamAddress", Xml::No},
                {&Campaign::canSpamLink, "canSpamLink", "MarketingCampaignCanSpamLink", Xml::No},
                {&Campaign::xmlString, "xmlString", "MarketingCampaignXML", Xml::No},
                {&Campaign::campaignStatus, "campaignStatus", "MarketingCampaignStatus", Xml::No},
                {&Campaign::lastModifiedBy, "lastModifiedBy", "MarketingCampaignLastModifiedBy", Xml::No},
                {&Campaign::lastModifiedOn, "lastModifiedOn", "MarketingCampaignLastModifiedOn", Xml::No},
                {&Campaign::deletedOn, "deletedOn", "MarketingCampaignDeletedOn", Xml::No},
            },
        .id = &Campaign::campaignID,
        .localID = &Campaign::localID,
        .modifiedOn = &Campaign::lastModifiedOn,
    };
    return table;
}
