/*
 * Holds the record collections for mail, marketing and support, and binds to each the operations
 * that callers use on it. An operation works on the collection named in its braces, so a change to
 * one list doesn't reach the others. The default and verified flags of the accounts have methods
 * of their own, which read emailAccounts directly.
 */
#pragma once

#include "records/feedback/Request.h"
#include "records/mail/Email.h"
#include "records/mail/EmailAccount.h"
#include "records/marketing/MarketingCampaign.h"
#include "records/support/TroubleTicket.h"
#include "stores/lists/Operations.h"

// The studio's e-mails, mail accounts, marketing campaigns and support tickets.
struct StudioMail : virtual Notifier {
    RecordCollection<Email> emails{*this, "emails"};
    RecordCollection<EmailAccount> emailAccounts{*this, "emailAccounts"};
    RecordCollection<MarketingCampaign> marketingCampaigns{*this, "marketingCampaigns"};
    RecordCollection<TroubleTicket> troubleTickets{*this, "troubleTickets"};
    RecordCollection<Request> requests{*this, "requests"};

    LastIndex<Email> getEmailIndex{emails};
    LastIndexByID<Email> getEmailIndexByID{emails};
    Update<Email> updateEmail{emails};

    ReplaceAll<EmailAccount> updateEmailAccountsColl{emailAccounts};
    LastIndex<EmailAccount> getEmailAccountIndex{emailAccounts};
    LastIndexByID<EmailAccount> getEmailAccountIndexByID{emailAccounts};
    Update<EmailAccount> updateEmailAccount{emailAccounts};
    // The account that mail is sent from; a new one when there is none.
    EmailAccountPtr getDefaultEmailAccount() const;
    // Clears the flag on each account but takes none out of the list. From then on
    // getDefaultEmailAccount gives a new account, until one is flagged again.
    void removeDefaultEmailAccount();
    // One verified account is enough, and it needn't be the default one; an empty list gives
    // false.
    bool checkVerifiedAccount() const;

    ReplaceAll<MarketingCampaign> updateMarketingCampaignColl{marketingCampaigns};
    LastIndex<MarketingCampaign> getMarketingCampaignIndex{marketingCampaigns};
    LastIndexByID<MarketingCampaign> getMarketingCampaignIndexByID{marketingCampaigns};
    LastByID<MarketingCampaign> getMarketingCampaignByID{marketingCampaigns};
    Update<MarketingCampaign> updateMarketingCampaign{marketingCampaigns};
    Append<MarketingCampaign> addMarketingCampaign{marketingCampaigns};
    Remove<MarketingCampaign> removeMarketingCampaignFromColl{marketingCampaigns};

    LastIndex<TroubleTicket> getTroubleTicketIndex{troubleTickets};
    LastIndexByID<TroubleTicket> getTroubleTicketIndexByID{troubleTickets};
    Update<TroubleTicket> updateTroubleTicket{troubleTickets};

    ReplaceAll<Request> updateRequestColl{requests};
    LastIndex<Request> getRequestIndex{requests};
};
